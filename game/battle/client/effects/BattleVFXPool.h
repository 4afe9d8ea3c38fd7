#pragma once

#include "engine/draw/ParticleSystem.h"
#include "game/battle/client/effects/BattleVFX.h"
#include "game/battle/client/effects/ComponentPool.h"

namespace RBattleSystem::Client {

// Effects that come back by themselves when their time is over.
class BattleVFXPool : public ComponentPool<BattleVFX> {
  public:
    void SpawnVFX(const glm::vec3& pos, const glm::quat& orient = {1, 0, 0, 0});

  private:
    FIELDS(BattleVFXPool, engine::Component, componentPrefab, capacity, maxSize)
};

// The same for a template from a bundle, which need not say how long it lasts.
class BattleVFXObjectPool : public BattleVFXPool {
  public:
    void Setup(engine::AssetPtr<engine::Template> prefab, int capacity, int maxSize, float defaultLifeTime);

    void created() override { Setup(prefab, capacity, maxSize, defaultLifeTime); }

  private:
    BattleVFX* CreatePooledItem() override;

    engine::AssetPtr<engine::Template> prefab;
    float defaultLifeTime = 1;

    FIELDS(BattleVFXObjectPool, BattleVFXPool, prefab, defaultLifeTime)
};

class ParticleSystemPool : public ComponentPool<engine::ParticleSystem> {
  public:
    void SpawnPS(float lifeSpanSec, const glm::vec3& pos, const glm::quat& orient = {1, 0, 0, 0});

  private:
    FIELDS(ParticleSystemPool, engine::Component, componentPrefab, capacity, maxSize)
};

}  // namespace RBattleSystem::Client
