#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/battle/client/effects/ComponentPool.h"

namespace engine {
class ClipPlayer;
}

namespace RBattleSystem::Client {

// Carries a missile's effect through the air.
class TestProjectile : public engine::Component {
  public:
    void SetSprite(const engine::WorldSprite& sprite);

    void created() override;
    void enabled() override;

  private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::ClipPlayer> anim;

    FIELDS(TestProjectile, Component, spriteRenderer, anim)
};

class TestProjectilePool : public ComponentPool<TestProjectile> {
  public:
    // From one unit's feet to another's; the effect is drawn for a flight to the left.
    engine::TweenHandle SpawnProjectile(glm::vec3 posFrom, glm::vec3 posTo, float sec,
                                        const engine::Template& effect);

  private:
    FIELDS(TestProjectilePool, engine::Component, componentPrefab, capacity, maxSize)
};

}  // namespace RBattleSystem::Client
