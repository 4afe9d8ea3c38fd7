#pragma once

#include "engine/media/AudioSource.h"

// Fades the track of the audio source on its object out and the next one in, in game time. Screens go through
// MusicManager.
class MusicPlayer : public engine::Component {
  public:
    using Clip = engine::AssetPtr<engine::AudioClip>;
    enum class MusicPlayerStatus { Playing = 0, FadingOut = 1, FadingIn = 2 };

    void playMusic(const Clip& clip, float fadeOut, float fadeIn);
    void playNoFade(const Clip& clip);  // once, over whatever plays
    void stopMusic(float fadeOut);      // a track that waits for this fade still starts
    void pauseMusic() { source().pause(); }
    void unpauseMusic();

    // A running fade follows the new volume; otherwise it is reached in `duration` seconds.
    void setMusicVolume(float volume, float duration);
    float getMusicVolume() const { return volume; }
    void RefreshVolumn() { source().ignoreListenerVolume = true; }  // the listener's is the effects' volume

    engine::AudioSource& source() const;

    // Rises from b to b + c while t goes from 0 to d.
    static float cubicInOut(float t, float b, float c, float d);

    void enabled() override { RefreshVolumn(); }
    void frame() override;

  private:
    void BeginTrack(Clip clip);
    void EaseVolume();
    void FadeIn();
    void FadeOut();

    MusicPlayerStatus status = MusicPlayerStatus::Playing;
    Clip nextclip;  // starts when the fade-out ends
    float fadeOut = 0;
    float fadeIn = 0;
    double fadeStart = 0;
    float volume = 0.7f;
    bool smoothVolume = false;
    float smoothVolumeBeginValue = 0;
    float smoothVolumeDuration = 0;
    double smoothVolumeStart = 0;
};
