/*
 * Plays one track at a time and moves its volume through fades that frame() advances. A new track
 * during playback is held in nextclip until the old one has faded out, then BeginTrack starts it
 * and fades it in. All fades head for or start from the member volume, which is the volume aimed
 * at and not the one heard at the moment.
 */
#include "game/shell/sound/MusicPlayer.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

namespace {

float Since(double start) {
    return static_cast<float>(engine::time().gameTime - start);
}

bool IsThere(const MusicPlayer::Clip& clip) {
    if (!clip) engine::logWarning("AudioClip is null.");
    return clip != nullptr;
}

}  // namespace

engine::AudioSource& MusicPlayer::source() const {
    return *object()->getOrAdd<engine::AudioSource>();
}

float MusicPlayer::cubicInOut(float t, float b, float c, float d) {
    // t is the time passed, b the start, c the change and d the duration, which must not be 0. For
    // b = 0, c = 1 and d = 2, the result is 0.0625 at t = 0.5, 0.5 at t = 1 and 1 at t = 2.
    t /= d / 2;
    if (t < 1) return b + c / 2 * t * t * t;
    t -= 2;
    return b + c / 2 * (t * t * t + 2);
}

void MusicPlayer::playMusic(const Clip& clip, float fadeOutSeconds, float fadeInSeconds) {
    if (!IsThere(clip)) return;
    object()->name = "Music Emitter - " + clip->name;
    fadeIn = fadeInSeconds;
    // With nothing to fade out, the new track begins at once and fadeOutSeconds is not used.
    if (!source().isPlaying()) return BeginTrack(clip);
    nextclip = clip;
    stopMusic(fadeOutSeconds);
}

void MusicPlayer::playNoFade(const Clip& clip) {
    if (!IsThere(clip)) return;
    source().playOneShot(clip);
    status = MusicPlayerStatus::Playing;
}

void MusicPlayer::stopMusic(float fadeOutSeconds) {
    status = MusicPlayerStatus::FadingOut;
    fadeOut = fadeOutSeconds;
    fadeStart = engine::time().gameTime;
}

void MusicPlayer::unpauseMusic() {
    if (!source().isPlaying()) source().play();
}

void MusicPlayer::setMusicVolume(float target, float duration) {
    volume = std::clamp(target, 0.f, 1.f);
    smoothVolume = duration > 0;
    smoothVolumeBeginValue = source().volume;
    smoothVolumeDuration = duration;
    smoothVolumeStart = engine::time().gameTime;
    // During a fade the source is left alone, because the fade sets it each frame and a fade-in
    // ends at the new volume anyway.
    if (duration == 0 && status == MusicPlayerStatus::Playing) source().volume = volume;
}

void MusicPlayer::BeginTrack(Clip clip) {
    // The clip is passed by value because FadeOut hands in nextclip itself, which is emptied here.
    nextclip = nullptr;
    status = MusicPlayerStatus::FadingIn;
    fadeStart = engine::time().gameTime;
    // Sets the starting volume before play(), so the track is not heard at the old one.
    FadeIn();
    source().stop();
    source().setClip(std::move(clip));
    source().play();
}

void MusicPlayer::frame() {
    // Fades take precedence: easing that is under way when one begins is dropped, not resumed.
    if (status != MusicPlayerStatus::Playing) smoothVolume = false;
    if (smoothVolume) EaseVolume();
    if (status == MusicPlayerStatus::FadingIn) FadeIn();
    if (status == MusicPlayerStatus::FadingOut) FadeOut();
}

void MusicPlayer::EaseVolume() {
    smoothVolume = !engine::time().hasPassed(smoothVolumeDuration, smoothVolumeStart);
    const float way = volume - smoothVolumeBeginValue;
    source().volume =
        smoothVolume ? cubicInOut(Since(smoothVolumeStart), smoothVolumeBeginValue, way, smoothVolumeDuration)
                     : volume;
}

void MusicPlayer::FadeIn() {
    const bool hasEnded = engine::time().hasPassed(fadeIn, fadeStart);
    source().volume = hasEnded ? volume : cubicInOut(Since(fadeStart), 0, volume, fadeIn);
    if (hasEnded) status = MusicPlayerStatus::Playing;
}

void MusicPlayer::FadeOut() {
    if (!engine::time().hasPassed(fadeOut, fadeStart)) {
        source().volume = volume - cubicInOut(Since(fadeStart), 0, volume, fadeOut);
        return;
    }
    source().stop();
    source().volume = 0;
    // Playing here means that no fade is running, even if the source is silent. It has to be set
    // before BeginTrack, which changes it again.
    status = MusicPlayerStatus::Playing;
    if (nextclip) BeginTrack(nextclip);
}
