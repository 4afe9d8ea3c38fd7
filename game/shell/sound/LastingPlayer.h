#pragma once

#include "engine/media/AudioSource.h"
#include "engine/scene/Scenes.h"

// The base of the voice and the effects player: an audio source that stays for the whole run, but begins each
// scene as if it were new.
class LastingPlayer : public engine::Component {
  public:
    engine::AudioSource& GetAudioSource() const { return *source; }
    virtual void RefreshVolume() = 0;  // from the player's settings

    void created() override;
    void enabled() override { RefreshVolume(); }

  protected:
    virtual void ForgetCached() = 0;

    engine::Ref<engine::AudioSource> source;

  private:
    void OnSceneLoaded(const engine::SceneHandle& scene, engine::SceneMode mode);
};
