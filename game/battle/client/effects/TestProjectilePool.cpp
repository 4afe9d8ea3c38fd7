/*
 * Flies an effect from one place to another on a pooled carrier. SpawnProjectile borrows the
 * carrier, hangs a fresh copy of the effect below it and starts a tween; when the tween finishes,
 * the copy is destroyed and the carrier goes back to the pool.
 */
#include "game/battle/client/effects/TestProjectilePool.h"

#include "engine/motion/ClipPlayer.h"
#include "game/battle/client/effects/BattleVFX.h"

namespace RBattleSystem::Client {

void TestProjectile::created() {
    if (!spriteRenderer) spriteRenderer = object()->get<engine::SpriteRenderer>();
    if (!anim) anim = object()->get<engine::ClipPlayer>();
}

// The pool reactivates a carrier when it lends it out, so this starts the first clip again for a
// reused one.
void TestProjectile::enabled() {
    if (anim && !anim->clips.empty()) anim->play(anim->clips.begin()->first);
}

void TestProjectile::SetSprite(const engine::WorldSprite& sprite) {
    if (spriteRenderer) spriteRenderer->sprite = sprite;
}

engine::TweenHandle TestProjectilePool::SpawnProjectile(glm::vec3 posFrom, glm::vec3 posTo, float sec,
                                                        const engine::Template& effect) {
    constexpr glm::vec3 aboveFeet{0, 1.5f, -1};
    TestProjectile* projectile = SpawnObject();
    if (!projectile) return {};
    engine::Object* carrier = projectile->object();
    // Flying right, say from x 2 to x 5, mirrors the carrier. The scale is set for both directions
    // because a reused carrier still has that of its last flight.
    carrier->setLocalScale({posTo.x > posFrom.x ? -1 : 1, 1, 1});
    // CopyEffect returns a hidden copy, so it has to be activated here. It is held by a Ref so
    // that `land` can test whether it still exists.
    const engine::Ref<engine::Object> look = CopyEffect(effect, carrier);
    look->setLocalPosition({0, 0, 0});
    look->setActive(true);

    const auto land = [this, projectile, look] {
        if (look) look->destroy();
        Recycle(projectile);
    };
    return engine::tweenValue(projectile, posFrom + aboveFeet, posTo + aboveFeet, sec,
                              [carrier](glm::vec3 place) { carrier->setPosition(place); },
                              {.finished = land});
}

}  // namespace RBattleSystem::Client
