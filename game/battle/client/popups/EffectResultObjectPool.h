/*
 * Declares the pop-up that shows the outcome of a hit or a heal and the pool that spawns it at a
 * point of the field. Setup is given both the number and its type, and SpawnText_Dmg takes the
 * same two together with a place and a size.
 */
#pragma once

#include "game/battle/client/effects/ComponentPool.h"
#include "game/battle/client/playback/IBattleUISystem.h"

namespace engine {
class Label;
}

namespace RBattleSystem::Client {

// What a hit or a heal came to, in one of five looks.
class EffectResultObject : public engine::Component {
  public:
    void Setup(int value, EffectResultType effectResultType);

  private:
    // The damage, critical and heal parts have a label for their number; a miss and an immunity
    // have none.
    engine::Ref<engine::Object> damageObject, criticalObject, healObject, missObject, immunityObject;
    engine::Ref<engine::Label> damageValueLabel, criticalValueLabel, healValueLabel;

    FIELDS(EffectResultObject, Component, damageObject, damageValueLabel, criticalObject, criticalValueLabel,
           healObject, healValueLabel, missObject, immunityObject)
};

// Lets them jump out of the figures.
class EffectResultObjectPool : public ComponentPool<EffectResultObject> {
  public:
    void SpawnText_Dmg(const glm::vec3& worldPos, int value, EffectResultType effectResultType, float size);

  private:
    // Without a `parent` set, the items hang under the pool's own object.
    engine::Object* ParentOfItems() const override { return parent ? parent.get() : object(); }

    engine::Ref<engine::Object> parent;
    engine::Ref<engine::Camera> mainCam;

    FIELDS(EffectResultObjectPool, engine::Component, componentPrefab, capacity, maxSize, parent, mainCam)
};

}  // namespace RBattleSystem::Client
