#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/timeline/TimelineDirector.h"
#include "game/battle/client/scene/TransformMarker.h"

namespace engine {
class Camera;
}

namespace RBattleSystem::Client {

// The root of an ultimate's timeline: plays it to its end and passes on its signals for damage numbers.
class SequenceController : public engine::Component {
  public:
    using Targets = std::vector<engine::Ref<engine::Object>>;

    engine::TimelineDirector* GetPlayableDirector();
    void SetCurrentBG(const engine::WorldSprite& bgSprite);
    void AddOverlayCamera(engine::Camera* cam);
    void RemoveOverlayCamera(engine::Camera* cam);

    // `ev` gets 0 for the first signal, 1 for the second …
    void SetDamageTextEventAndData(engine::Handler<int> ev);
    void PopDamageText();

    // Hangs one marker on each target; those that are left over are hidden.
    void SetVFXTargets(const Targets& targets, bool isEnemy = true);
    void ResetVFXTargets();

    engine::Routine<> PlaySequence(engine::Handler<> endCB = {});
    engine::Routine<> PlaySequence(engine::AssetPtr<engine::Timeline> playableAsset,
                                   engine::Handler<> endCB = {});

  private:
    engine::Ref<engine::TimelineDirector> playableDirector;
    engine::Ref<engine::SpriteRenderer> bg;
    TransformMarker::List enemyMarkers, allyMarkers;
    engine::Ref<engine::Camera> sequenceCam;
    engine::Handler<int> damageTextEvent;
    int damageTextIndex = 0;

    FIELDS(SequenceController, Component, playableDirector, bg, enemyMarkers, allyMarkers, sequenceCam)
    ACTIONS(PopDamageText)
};

}  // namespace RBattleSystem::Client
