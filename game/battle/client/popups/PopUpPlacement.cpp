/*
 * Carries points of the field over to the HUD and moves pop-ups once they are there. A point goes
 * from the scene's camera to the screen and from there through the HUD's camera; offsets and
 * motions are then applied to the local position, so a pop-up has to be placed before it is
 * shifted or raised.
 */
#include "game/battle/client/popups/PopUpPlacement.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/UIRoot.h"

namespace RBattleSystem::Client {

namespace {

constexpr float USUAL_UNIT_OF_FIELD = 40;  // on the HUD

}  // namespace

glm::vec3 VellumPosOf(const glm::vec3& worldPos, const engine::Camera& sceneCamera,
                      const engine::Camera& vellumCamera) {
    const glm::vec2 onScreen = sceneCamera.worldToScreen(worldPos);
    return {glm::vec2(vellumCamera.screenToWorld({onScreen, 0})), 0};
}

void WorldToVellumPos(engine::Object& target, const glm::vec3& refWorldPos, glm::vec2 offset,
                      const engine::Camera* sceneCamera, const engine::Camera* vellumCamera) {
    if (!vellumCamera) return engine::logWarning("Vellum Camera is missing!!");
    if (!sceneCamera) return;
    const glm::vec3 place = VellumPosOf(refWorldPos, *sceneCamera, *vellumCamera);
    // The place is set before any shift, because ShiftPopUp adds to the local position that
    // results from it.
    target.setPosition(place);

    const engine::UIRoot* screen = engine::UIRoot::of(&target);
    if (!screen) return ShiftPopUp(target, offset);
    // The same point one field unit higher shows how large the field now looks on the HUD. If that
    // unit takes 20 instead of the usual 40, an offset of 100 shrinks to 50. Without a UI root
    // there is nothing to measure by, and the offset is used as it is.
    const glm::vec3 above = VellumPosOf(refWorldPos + glm::vec3(0, 1, 0), *sceneCamera, *vellumCamera);
    const float unitOfField = screen->object()->toLocal(above).y - screen->object()->toLocal(place).y;
    ShiftPopUp(target, offset * unitOfField / USUAL_UNIT_OF_FIELD);
}

engine::Camera* FirstWidgetCamera() {
    const std::vector<engine::Camera*> cameras = engine::widgetCameras();
    return cameras.empty() ? nullptr : cameras.back();
}

void ShiftPopUp(engine::Object& popUp, glm::vec2 way) {
    popUp.setLocalPosition(popUp.localPosition() + glm::vec3(way, 0));
}

void ScalePopUp(engine::Object& popUp, float from, float to, double seconds) {
    engine::tweenValue(&popUp, from, to, seconds,
                       [&popUp](float scale) { popUp.setLocalScale(glm::vec3(scale)); });
}

void RaisePopUp(engine::Object& popUp, float height, std::function<void()> risen) {
    // The start is read once, at the call, so a later change of position is overwritten by the
    // next step of the tween.
    const glm::vec3 start = popUp.localPosition();
    engine::tweenValue(&popUp, start, start + glm::vec3(0, height, 0), 0.8,
                       [&popUp](glm::vec3 place) { popUp.setLocalPosition(place); },
                       {.easing = engine::Ease::OutBack, .finished = std::move(risen)});
}

}  // namespace RBattleSystem::Client
