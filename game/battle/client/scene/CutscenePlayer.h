#pragma once

#include "engine/assets/Template.h"
#include "engine/scene/Component.h"
#include "game/battle/client/playback/IBattleSceneSystem.h"

namespace engine {
class Tween;
}

namespace RBattleSystem::Client {

// Shows the cut-ins of skills. They are built far from the field and seen through their own cameras.
class CutscenePlayer : public engine::Component {
  public:
    // Ends when the cut-in reports its end. Stopped before that, it takes the cut-in away.
    engine::Routine<> PlayCutscene(int unitID, int skillID, glm::vec3 vfxPos,
                                   engine::AssetPtr<engine::Template> vfxPrefab);
    // Darkens the background, or brightens it again.
    engine::Routine<> Transition(bool transIn, float durationSec);

  private:
    void StackCameras(engine::Object& cutin) const;

    engine::Ref<IBattleSceneSystem> battleSceneSystem;
    engine::Ref<engine::SpriteRenderer> bgSprite;
    engine::Ref<engine::Tween> uiTransEffect;
    engine::Ref<engine::Camera> cutinCam;  // drawn over a cut-in that has no video

    FIELDS(CutscenePlayer, Component, battleSceneSystem, bgSprite, uiTransEffect, cutinCam)
    ACTIONS(Transition)
};

}  // namespace RBattleSystem::Client
