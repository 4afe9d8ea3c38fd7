/*
 * Sets the volume of audio sources once when their object is created and restarts the remembered
 * ones at each enabling. Other components here play a clip on showing, unless that clip's name has
 * sounded a moment before, or give a source a random pitch.
 */
#include "game/shell/sound/PlacedSounds.h"

#include "engine/base/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"

namespace {

struct TriggeredClips {
    std::unordered_map<std::string, int64_t> sfxList;  // when each name was last played, in ticks
};

}  // namespace

void VolumeSynchronize::created() {
    for (engine::AudioSource* source : object()->getAll<engine::AudioSource>()) {
        // The flag is read and cleared in one step, so enabled() decides from now on when the
        // source starts.
        if (std::exchange(source->playOnLoad, false)) playOnEnable.emplace_back(source);
        source->stop();
        source->volume = Volume();
    }
}

// A source that stands behind this component is not active yet: it starts by itself, in a moment.
void VolumeSynchronize::enabled() {
    for (const auto& source : playOnEnable) {
        if (!source) continue;
        source->playOnLoad = !source->isActive();
        source->play();
    }
}

float BgmSynchronize::Volume() const {
    return MusicManager::getVolume();
}

float SfxSynchronize::Volume() const {
    return SystemSFX::GetInstance().GetSFXVolume();
}

void SFXVolumeTrigger::enabled() {
    if (sfx) CheckAndPlaySFX(sfx, engine::time().now().ticks);
}

void SFXVolumeTrigger::CheckAndPlaySFX(const engine::AssetPtr<engine::AudioClip>& clip, int64_t now) {
    int64_t& last = engine::Runtime::current().part<TriggeredClips>().sfxList[clip->name];
    // A dropped call leaves `last` alone, so the window runs from the last audible play. After one
    // at 5,000,000, a call at 7,000,000 is dropped and one at 7,000,001 sounds.
    if (last + CD_TIME_TICKS >= now) return;
    last = now;
    SystemSFX::GetInstance().Play(clip);
}

void RandomPitch::enabled() {
    if (!AS) AS = object()->get<engine::AudioSource>();
    if (AS) AS->pitch = engine::generalRandom().range(Min, Max);
}
