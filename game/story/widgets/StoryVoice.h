#pragma once

#include "engine/media/AudioSource.h"
#include "game/shell/sound/CVManager.h"

// Cuts off what the source is saying, and speaks as loud as the player wants voices to be.
inline void PlayStoryVoice(engine::AudioSource& source, engine::AssetPtr<engine::AudioClip> clip) {
    source.stop();
    source.volume = CVManager::GetManager().getVolume();
    source.setClip(std::move(clip));
    source.play();
}
