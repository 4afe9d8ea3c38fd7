// Components for the sounds that authors place in scenes and templates.
#pragma once

#include <vector>

#include "engine/media/AudioSource.h"

// Gives the audio sources of its object one of the player's volumes, once, and plays those that were to play
// on load at every showing.
class VolumeSynchronize : public engine::Component {
  public:
    void created() override;
    void enabled() override;

  private:
    virtual float Volume() const = 0;

    std::vector<engine::Ref<engine::AudioSource>> playOnEnable;
};

class BgmSynchronize : public VolumeSynchronize {
    float Volume() const override;
    FIELDS(BgmSynchronize, engine::Component)
};

class SfxSynchronize : public VolumeSynchronize {
    float Volume() const override;
    FIELDS(SfxSynchronize, engine::Component)
};

// Plays its clip when it is shown. Many copies that appear together, as in a list of rewards, sound once.
class SFXVolumeTrigger : public engine::Component {
  public:
    static constexpr int64_t CD_TIME_TICKS = 2'000'000;

    engine::AssetPtr<engine::AudioClip> sfx;

    static void CheckAndPlaySFX(const engine::AssetPtr<engine::AudioClip>& clip, int64_t now);
    void enabled() override;

  private:
    FIELDS(SFXVolumeTrigger, engine::Component, sfx)
};

// Lets a sound be a little different at every showing.
class RandomPitch : public engine::Component {
  public:
    engine::Ref<engine::AudioSource> AS;  // none: that of its object
    float Min = 0.9f;
    float Max = 1.3f;

    void enabled() override;

  private:
    FIELDS(RandomPitch, engine::Component, AS, Min, Max)
};
