/*
 * Prepares a clip, holds it on its first picture, and plays it with the animation once the delay
 * has run out and IsReady agrees.
 */
#include "game/shell/video/VideoPreloadVFX.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void VideoPreloadVFX::started() {
    if (!player) player = object()->get<engine::VideoPlayer>();
    if (!videoAutoRatio) videoAutoRatio = object()->get<VideoAutoRatio>();
    if (!_animation) _animation = object()->get<engine::ClipPlayer>();
    if (!player || !player->clip()) return;
    player->waitsForFirstFrame = true;
    player->startFrame = videoAutoRatio ? videoAutoRatio->startFrame : 0;
    player->speed = engine::time().timeScale();
    player->prepared += {this, &VideoPreloadVFX::OnPrepared};
    // A player that is already prepared may not report it again, so the handler is called
    // directly.
    player->isPrepared() ? OnPrepared() : player->prepare();
}

void VideoPreloadVFX::OnPrepared() {
    player->play();
    player->pause();  // the first picture now stands ready
    isPreloaded = true;
    engine::logInfo("[Video] Prepared");
}

void VideoPreloadVFX::frame() {
    // Never refilled, so after a new activation the effect starts as soon as it is ready.
    delay -= engine::time().frameTime;
    if (isPlayed || delay >= 0 || !IsReady()) return;
    isPlayed = true;
    Play();
}

void VideoPreloadVFX::Play() {
    // A subclass may override IsReady; without a preloaded video just the animation runs.
    if (isPreloaded) player->play();
    if (_animation && !_animation->clips.empty()) _animation->play(_animation->clips.begin()->first);
}
