/*
 * PlayCutscene copies a cut-in's template, places and starts the copy, and waits until its
 * CutinControllor reports the end. A shared flag joins the two sides: the controller's callback
 * sets it, the wait reads it, and the guard consults it to see whether the copy must still be
 * removed. StackCameras fits the copy's cameras in with those already drawing. Transition stands
 * apart from this and fades the battle's background around the show.
 */
#include "game/battle/client/scene/CutscenePlayer.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/media/VideoPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Object.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/foundation/Hold.h"

namespace RBattleSystem::Client {

engine::Routine<> CutscenePlayer::PlayCutscene(int unitID, int skillID, glm::vec3 vfxPos,
                                               engine::AssetPtr<engine::Template> vfxPrefab) {
    if (!vfxPrefab) co_return engine::logError("???");
    const engine::Ref<engine::Object> cutin = vfxPrefab->copy();
    // Shared, since the controller keeps the callback and may call it after this routine has gone.
    const auto hasEnded = std::make_shared<bool>(false);
    // Covers each way out from here on, the missing controller below included. After a reported
    // end the copy is left alone: its controller destroys it once its Life is over, so a clip that
    // calls End() early can still play out.
    const Hold guard = MakeHold([cutin, hasEnded] {
        if (cutin && !*hasEnded) cutin->destroy();
    });
    auto* controller = cutin->get<CutinControllor>();
    if (!controller) co_return engine::logError("CutinControllor not found");

    cutin->setLocalPosition(vfxPos);
    cutin->setLocalScale({1, 1, 1});
    cutin->setActive(true);
    controller->Init(unitID, skillID, nullptr, false, [hasEnded] { *hasEnded = true; });
    StackCameras(*cutin);
    for (engine::VideoPlayer* video : cutin->getAllBelow<engine::VideoPlayer>())
        if (video->targetTexture) video->targetTexture->clear({0, 0, 0, 1});  // no frame of the last showing
    // A copy destroyed from elsewhere may never report its end, so its disappearance ends the wait
    // too.
    co_await engine::until([cutin, hasEnded] { return *hasEnded || !cutin; });
}

// A video is drawn with the HUD's cameras, just above the first of them.
void CutscenePlayer::StackCameras(engine::Object& cutin) const {
    const bool hasVideo = cutin.get<engine::VideoPlayer>() != nullptr;
    engine::Camera* base = IBattleUISystem::Instance ? IBattleUISystem::Instance->GetBaseCamera() : nullptr;
    for (engine::Camera* camera : cutin.getAllBelow<engine::Camera>()) {
        if (!hasVideo && cutinCam) camera->overlays.push_back(cutinCam);
        if (!hasVideo || !base) continue;
        camera->kind = engine::CameraKind::Overlay;
        camera->clears = false;
        camera->background = {0, 0, 0, 0};
        // Null entries go first, so that the place is counted among living cameras. Overlays A, B
        // become A, camera, B, and an empty list just gets the camera. A second camera of the same
        // cut-in also goes in at place 1 and so comes before the first one.
        std::erase(base->overlays, nullptr);
        base->overlays.emplace(base->overlays.begin() + (base->overlays.empty() ? 0 : 1), camera);
    }
}

engine::Routine<> CutscenePlayer::Transition(bool transIn, float durationSec) {
    constexpr float bright = 1, dark = 0.2f;
    if (!bgSprite && battleSceneSystem) bgSprite = battleSceneSystem->GetBackground();
    if (transIn && uiTransEffect) {
        uiTransEffect->object()->setActive(true);
        uiTransEffect->restart();
    }
    if (engine::SpriteRenderer* sprite = bgSprite)
        co_await engine::tweenValue(sprite, transIn ? bright : dark, transIn ? dark : bright, durationSec,
                                    [sprite](float c) { sprite->colour = {c, c, c, 1}; },
                                    {.easing = engine::Ease::InOutQuadratic});
    // On the way in the effect is left running; on the way out it is reset and hidden only after
    // the background is bright again. Without a background there is no wait and this happens at
    // once.
    if (transIn || !uiTransEffect) co_return;
    uiTransEffect->resetToStart();
    uiTransEffect->object()->setActive(false);
}

}  // namespace RBattleSystem::Client
