#pragma once

#include <string>
#include <unordered_map>

#include "game/shell/sound/LastingPlayer.h"

// Plays clicks and other effects, each over whatever plays. Their volume is also the listener's, so every
// sound that is placed in a scene follows it.
class SystemSFX : public LastingPlayer {
  public:
    using Clip = engine::AssetPtr<engine::AudioClip>;

    static SystemSFX& GetInstance();

    void Play(const std::string& name);  // an unknown one is silent
    void Play(const Clip& clip) { Play(*source, clip); }
    void Play(engine::AudioSource& on, const Clip& clip) const;

    void SetSFXVolume(float volume, float duration = 0);  // always at once
    float GetSFXVolume() const { return source->volume; }
    void RefreshVolume() override;

  private:
    void ForgetCached() override { AudioClips.clear(); }

    inline static engine::Ref<SystemSFX> ins;
    std::unordered_map<std::string, Clip> AudioClips;  // missing ones too
};
