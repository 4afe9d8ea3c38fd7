/*
 * Keeps the sounds of each source with positions of their own and passes them on to device
 * channels where there are any. A sound enters through `begin`, which opens its channel and puts
 * the source on a shared list. At Stage::Input the listed sources move their positions on and drop
 * what has ended; at Stage::Present their current volume, pitch and looping go to the channels.
 * Pausing is one flag for the whole source, so its clip and one-shots halt and go on together.
 */
#include "engine/media/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Runtime.h"

namespace engine {

// The sources that have something to play; silent ones cost nothing.
class SoundingSources {
  public:
    static SoundingSources& all() { return Runtime::current().part<SoundingSources>(); }

    void add(AudioSource& source) {
        // The flag keeps a source from being listed twice, and so from being advanced twice in a
        // frame; `advance` clears it when the source leaves the list.
        if (!std::exchange(source.isListed, true)) sources.emplace_back(&source);
    }

    // Before any hook, so that the whole frame sees the same state.
    static void advance() {
        std::erase_if(all().sources, [](const Ref<AudioSource>& source) {
            if (!source) return true;
            source->advance(time().unscaledFrameTime);
            source->isListed = !source->sounds.empty();
            return !source->isListed;
        });
    }

    static void adjust() {
        for (const Ref<AudioSource>& source : all().sources) {
            if (!source) continue;
            for (AudioSource::Sound& sound : source->sounds) source->adjust(sound);
        }
    }

    float listenerVolume = 1;

  private:
    std::vector<Ref<AudioSource>> sources;
};

static const StageWork advancing(Stage::Input, SoundingSources::advance);
static const StageWork adjusting(Stage::Present, SoundingSources::adjust);

float listenerVolume() {
    return SoundingSources::all().listenerVolume;
}

void setListenerVolume(float volume) {
    SoundingSources::all().listenerVolume = std::clamp(volume, 0.f, 1.f);
}

void AudioSource::enabled() {
    if (playOnLoad) play();
}

void AudioSource::setClip(AssetPtr<AudioClip> clip) {
    if (clip == ownClip) return;
    stopClip();
    ownClip = std::move(clip);
}

void AudioSource::play() {
    // Must be read before `goOn` clears the flag. A paused source that holds one-shots alone, or
    // nothing, is not in its clip, so the clip then starts afresh.
    const bool wasInClip = paused && !std::ranges::all_of(sounds, &Sound::isOneShot);
    goOn();
    if (wasInClip) return;
    stopClip();
    begin({.clip = ownClip});
}

void AudioSource::playOneShot(AssetPtr<AudioClip> clip, float volumeScale) {
    begin({.clip = std::move(clip), .scale = volumeScale, .isOneShot = true});
}

// Without a channel the sound is still kept: it is silent, but takes its time. A new sound also
// wakes a paused source, with all that was halted in it.
void AudioSource::begin(Sound sound) {
    if (!sound.clip || !isActive()) return;
    goOn();
    sound.channel = Loudspeaker::open(*sound.clip);
    adjust(sound);
    if (sound.channel) sound.channel->play(0);
    sounds.push_back(std::move(sound));
    SoundingSources::all().add(*this);
}

void AudioSource::pause() {
    paused = true;
    for (Sound& sound : sounds)
        if (sound.channel) sound.channel->pause();
}

void AudioSource::goOn() {
    if (!std::exchange(paused, false)) return;
    for (Sound& sound : sounds)
        if (sound.channel) sound.channel->play(sound.position);
}

void AudioSource::stop() {
    sounds.clear();
    paused = false;
}

void AudioSource::stopClip() {
    std::erase_if(sounds, [](const Sound& sound) { return !sound.isOneShot; });
}

double AudioSource::position() const {
    const auto sound = std::ranges::find(sounds, false, &Sound::isOneShot);
    return sound == sounds.end() ? 0 : sound->position;
}

// While paused only the number changes; `goOn` starts the channel from it later.
void AudioSource::setPosition(double seconds) {
    const auto sound = std::ranges::find(sounds, false, &Sound::isOneShot);
    if (sound == sounds.end()) return;
    sound->position = std::clamp(seconds, 0.0, sound->clip->length());
    if (sound->channel && !paused) sound->channel->play(sound->position);
}

float AudioSource::loudness(float volumeScale) const {
    if (mute) return 0;
    return std::clamp(volume, 0.f, 1.f) * volumeScale * (ignoreListenerVolume ? 1 : listenerVolume());
}

void AudioSource::adjust(Sound& sound) const {
    if (sound.channel) sound.channel->adjust(loudness(sound.scale), pitch, loops(sound));
}

// What is really heard ends when the device says so: a long frame must not cut off a sound begun late in it.
void AudioSource::advance(double seconds) {
    if (paused) return;
    for (Sound& sound : sounds) {
        // Pitch is speed too: at pitch 2, half a second moves on by one. A negative pitch stands
        // still.
        sound.position += seconds * std::max(pitch, 0.f);
        // A loop of 4 seconds goes from 4.5 to 0.5; a length of 0 would make `fmod` yield NaN.
        if (loops(sound) && sound.clip->length() > 0)
            sound.position = std::fmod(sound.position, sound.clip->length());
    }
    std::erase_if(sounds, [this](const Sound& sound) {
        if (sound.channel) return sound.channel->hasEnded();
        return !loops(sound) && Clock::covers(sound.position, sound.clip->length());
    });
}

}  // namespace engine
