/*
 * Registers the model's clips under fixed names and plays one on request, fading back to idle
 * while the caller waits out its length.
 */
#include "game/battle/legacy/units/Actor3D.h"

#include "engine/motion/ClipPlayer.h"

void Actor3D::started() {
    const std::pair<const char*, engine::AssetPtr<engine::Clip>> clips[] = {
        {"Idle", AnimationIdle},
        {"Action", AnimationAction},
        {"BeenAttacked", AnimationBeenAttacked},
        {"InCutin", AnimationInCutin}};
    for (const auto& [name, clip] : clips)
        if (clip) AnimClips->add(name, clip);
    AnimClips->play("Idle");
}

engine::Routine<> Actor3D::DoAnimate(std::string animnName) {
    // Cleared before the clip starts, so that whoever polls it doesn't take an earlier impact for
    // this one.
    IsHit = false;
    if (!AnimClips || !AnimClips->has(animnName)) co_return;
    AnimClips->crossFade(animnName, 0.2);
    AnimClips->crossFadeQueued("Idle", 0.3);
    co_await engine::seconds(AnimClips->length(animnName));
    IsHit = false;
    co_await engine::nextFrame();
}
