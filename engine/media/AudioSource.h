#pragma once

#include <memory>
#include <vector>

#include "engine/media/AudioClip.h"
#include "engine/media/Loudspeaker.h"
#include "engine/scene/Component.h"

namespace engine {

// Scales every source that does not ignore it: 0 to 1, and 1 at the start.
float listenerVolume();
void setListenerVolume(float volume);

// Plays its clip, and any number of one-shots over it, in real time. Hiding or destroying it stops them all.
class AudioSource : public Component {
  public:
    float volume = 1;  // 0 to 1
    float pitch = 1;
    bool loop = false;  // the clip; one-shots never do
    bool mute = false;
    bool playOnLoad = false;  // plays the clip at every showing
    bool ignoreListenerVolume = false;

    const AssetPtr<AudioClip>& clip() const { return ownClip; }
    void setClip(AssetPtr<AudioClip> clip);  // another one, or none, silences the one that plays

    // A hidden source plays nothing, and neither does a missing clip.
    void play();  // from the start, or on from where it was paused
    void playOneShot(AssetPtr<AudioClip> clip, float volumeScale = 1);
    void pause();
    void stop();
    using Component::stop;

    bool isPlaying() const { return !paused && !sounds.empty(); }
    double position() const;  // in the clip, in seconds; 0 unless it plays or is paused
    void setPosition(double seconds);
    float loudness(float volumeScale = 1) const;  // source x scale x listener

    // What is being played, the oldest first.
    struct Sound {
        AssetPtr<AudioClip> clip;
        float scale = 1;
        bool isOneShot = false;
        double position = 0;
        std::unique_ptr<Loudspeaker::Channel> channel = nullptr;
    };
    const std::vector<Sound>& playing() const { return sounds; }

    void enabled() override;
    void disabled() override { stop(); }

  private:
    friend class SoundingSources;

    void begin(Sound sound);
    void goOn();
    void advance(double seconds);
    void adjust(Sound& sound) const;
    bool loops(const Sound& sound) const { return loop && !sound.isOneShot; }
    void stopClip();

    AssetPtr<AudioClip> ownClip;
    std::vector<Sound> sounds;
    bool paused = false;
    bool isListed = false;

    FIELDS(AudioSource, Component, (clip, clip, setClip), volume, pitch, loop, mute, playOnLoad,
           ignoreListenerVolume)
    ACTIONS(play, pause)
};

}  // namespace engine
