/*
 * Copies effect templates into the scene, fitted to their parent's layer, and lets an area effect
 * be turned round or removed.
 */
#include "game/battle/client/effects/BattleVFX.h"

#include "engine/media/AudioSource.h"
#include "engine/scene/Object.h"
#include "game/battle/client/effects/SetLayer.h"
#include "game/battle/core/BattleDataCache.h"

namespace RBattleSystem::Client {

void VFXHandle::SetOrientation(int dir) {
    const glm::vec3 scale = object()->localScale();
    // Mirrors by the sign of x. The width is reset to 1 whatever it was, and a `dir` of 0 counts
    // as positive.
    object()->setLocalScale({dir < 0 ? -1 : 1, scale.y, scale.z});
}

void VFXHandle::Kill() {
    object()->destroyAfter(0.5);
}

engine::Object* CopyEffect(const engine::Template& prefab, engine::Object* parent) {
    engine::Object* effect = prefab.copy(parent);
    if (parent) SetLayer(*effect, parent->layer);
    // The sources stay on the copy but lose their clips, which leaves them nothing to play.
    if (BattleDataCache::isLobbyMode)
        for (engine::AudioSource* source : effect->getAllBelow<engine::AudioSource>(true))
            source->setClip(nullptr);
    return effect;
}

}  // namespace RBattleSystem::Client
