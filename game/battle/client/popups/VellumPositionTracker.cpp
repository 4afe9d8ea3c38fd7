/*
 * Moves a widget after its target late in each frame. lateFrame finds the scene's camera and makes
 * sure that there is a target, on which both versions of Place rely.
 */
#include "game/battle/client/popups/VellumPositionTracker.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"
#include "game/battle/client/popups/PopUpPlacement.h"

namespace RBattleSystem::Client {

void VellumPositionTracker::enabled() {
    if (!trackingTarget) setEnabled(false);
}

void VellumPositionTracker::lateFrame() {
    if (!cam) cam = engine::Camera::main();
    if (cam && trackingTarget) Place(*cam);
}

void VellumPositionTracker::Place(const engine::Camera& sceneCamera) {
    if (!uiCam) uiCam = FirstWidgetCamera();
    if (!uiCam) return;
    WorldToVellumPos(*object(), trackingTarget->position(), offset, &sceneCamera, uiCam);
}

void VellumPositionTrackerForRenderTexture::Place(const engine::Camera& sceneCamera) {
    if (!targetTextrue) return;
    // The viewport point is looked up within the widget's rect, so no HUD camera is needed; the
    // offset is not scaled here.
    const glm::vec2 inView = sceneCamera.worldToViewport(trackingTarget->position());
    object()->setPosition(targetTextrue->object()->toWorld({targetTextrue->localRect().at(inView), 0}));
    ShiftPopUp(*object(), offset);
}

}  // namespace RBattleSystem::Client
