/*
 * Spawns pooled effects and books their return to the pool, after a time that comes from the
 * effect itself or from the caller.
 */
#include "game/battle/client/effects/BattleVFXPool.h"

namespace RBattleSystem::Client {

void BattleVFXPool::SpawnVFX(const glm::vec3& pos, const glm::quat& orient) {
    BattleVFX* effect = SpawnAt(pos, orient);
    if (effect && effect->lifeTime > 0) RecycleAfter(effect, effect->lifeTime);
}

void BattleVFXObjectPool::Setup(engine::AssetPtr<engine::Template> prefab, int capacity, int maxSize,
                                float defaultLifeTime) {
    // Without a prefab nothing is built, and spawning from a pool never set up does nothing. The
    // prefab is stored before Build because CreatePooledItem copies from it.
    if (!prefab) return;
    this->prefab = std::move(prefab);
    this->defaultLifeTime = defaultLifeTime;
    Build(capacity, maxSize);
}

BattleVFX* BattleVFXObjectPool::CreatePooledItem() {
    engine::Object* effect = CopyEffect(*prefab, object());
    // The default applies just to a template without a BattleVFX; one that has it keeps its own
    // lifetime.
    if (!effect->get<BattleVFX>()) effect->add<BattleVFX>()->lifeTime = defaultLifeTime;
    return effect->get<BattleVFX>();
}

void ParticleSystemPool::SpawnPS(float lifeSpanSec, const glm::vec3& pos, const glm::quat& orient) {
    if (engine::ParticleSystem* particles = SpawnAt(pos, orient)) RecycleAfter(particles, lifeSpanSec);
}

}  // namespace RBattleSystem::Client
