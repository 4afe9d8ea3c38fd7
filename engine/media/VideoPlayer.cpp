/*
 * Keeps the film's time and lets picture and sound follow it. play only records the wish; frame
 * then takes the state from preparing to prepared and counts the time on, and lateFrame starts or
 * drops the sound and has the screen paint. A change of position drops the sound channel, because
 * a channel is told its place only when it begins.
 */
#include "engine/media/VideoPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Graphics.h"
#include "engine/media/AudioSource.h"
#include "engine/media/VideoScreen.h"
#include "engine/scene/Clock.h"

namespace engine {

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::enabled() {
    if (playsWhenShown && ownClip) play();
}

void VideoPlayer::setClip(AssetPtr<VideoClip> clip) {
    if (clip == ownClip) return;
    ownClip = std::move(clip);
    // Set before stop, which would otherwise work out a start position from the new clip, and
    // there may be none.
    state = State::Idle;
    screen = nullptr;
    stop();
    if (isActive()) enabled();
}

void VideoPlayer::prepare() {
    if (state == State::Idle) state = State::Preparing;
}

void VideoPlayer::play() {
    prepare();
    if (isPrepared() && seconds >= length()) seconds = 0;
    wantsToPlay = isShown = true;
}

void VideoPlayer::pause() {
    wantsToPlay = false;
    sound = nullptr;
}

void VideoPlayer::stop() {
    pause();
    isShown = false;
    seconds = isPrepared() ? startPosition() : 0;
}

void VideoPlayer::setPosition(double position) {
    seconds = std::clamp(position, 0.0, length());
    sound = nullptr;
}

double VideoPlayer::startPosition() const {
    return std::clamp(static_cast<double>(startFrame) / ownClip->frameRate, 0.0, length());
}

void VideoPlayer::frame() {
    if (state == State::Preparing) {
        finishPreparing();
        if (waitsForFirstFrame) return;
    }
    if (isPlaying()) advance();
}

void VideoPlayer::finishPreparing() {
    if (length() <= 0) {
        state = State::Idle;
        stop();
        error(ownClip ? "Cannot read the video " + ownClip->name : "There is no video to play");
        return;
    }
    state = State::Prepared;
    // A position set before preparing is kept; only 0 gives way to the start frame.
    if (seconds == 0) seconds = startPosition();
    prepared();
}

void VideoPlayer::advance() {
    seconds += time().unscaledFrameTime * std::max(speed, 0.f);
    if (!Clock::covers(seconds, length())) return;
    // With a length of 10, 10.25 goes on at 0.25. Should Clock::covers accept a time just short of
    // the end, the max turns it into 0 instead of leaving it there.
    setPosition(loop ? std::fmod(std::max(seconds, length()), length()) : length());
    // Set before the event, so that a handler may call play or stop and have the last word.
    wantsToPlay = loop;
    endReached();
}

void VideoPlayer::lateFrame() {
    if (!isPrepared() || !isShown) return;
    followWithSound();
    if (!canDraw()) return;
    if (!screen) screen = std::make_unique<VideoScreen>(*ownClip);
    screen->show(*this);
}

void VideoPlayer::followWithSound() {
    if (!wantsToPlay || speed <= 0 || !ownClip->soundTrack) {
        sound = nullptr;
        return;
    }
    const bool begins = !sound;
    if (begins) sound = Loudspeaker::open(*ownClip->soundTrack);
    if (!sound) return;
    sound->adjust(listenerVolume(), speed, false);
    if (begins) sound->play(seconds);
}

}  // namespace engine
