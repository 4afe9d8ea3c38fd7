/*
 * Keeps its object and audio source across scene loads; after a Single load, cached values are
 * dropped before the volume is read again.
 */
#include "game/shell/sound/LastingPlayer.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

void LastingPlayer::created() {
    source = object()->getOrAdd<engine::AudioSource>();
    object()->surviveLoads();
    engine::Runtime::current().scenes().loaded += {this, &LastingPlayer::OnSceneLoaded};
}

void LastingPlayer::OnSceneLoaded(const engine::SceneHandle&, engine::SceneMode mode) {
    if (mode != engine::SceneMode::Single) return;
    ForgetCached();
    RefreshVolume();
}
