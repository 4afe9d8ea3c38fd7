#pragma once

#include <string>

#include "engine/motion/Clip.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
}

// The model that stands for a unit without a portrait. It idles unless it is told otherwise.
class Actor3D : public engine::Component {
  public:
    bool IsHit = false;

    // "Action", "BeenAttacked" or "InCutin"; ends at once for a clip that the model doesn't have.
    engine::Routine<> DoAnimate(std::string animnName);
    void HitCallback() { IsHit = true; }  // for the clip's event at the moment of impact

    void started() override;

  private:
    engine::AssetPtr<engine::Clip> AnimationIdle, AnimationAction, AnimationBeenAttacked, AnimationInCutin;
    engine::Ref<engine::ClipPlayer> AnimClips;

    FIELDS(Actor3D, Component, AnimationIdle, AnimationAction, AnimationBeenAttacked, AnimationInCutin,
           AnimClips)
    ACTIONS(HitCallback)
};
