/*
 * Chooses each frame how a prepared video fits the screen, and watches its position while it
 * plays. When the position has stood still for longer than stallTimeout, the player is moved a
 * little and started again.
 */
#include "game/shell/video/VideoAutoRatio.h"

#include <cmath>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

void VideoAutoRatio::started() {
    if (!videoPlayer) videoPlayer = object()->get<engine::VideoPlayer>();
    videoPlayer->error += [](const std::string& message) { engine::logError("[Video] Error: " + message); };
    videoPlayer->endReached += [] { engine::logInfo("[Video] Reached end"); };
    lastAdvanceAt = engine::time().gameTime;
    engine::Object* marker = nullptr;
    // Each visit overwrites marker, so the walk has to end at the first match, which the returned
    // pointer signals.
    object()->visitBelow(
        true, [&](engine::Object& below) { return (marker = below.name == "O" ? &below : nullptr); });
    if (marker) marker->setActive(false);
}

void VideoAutoRatio::frame() {
    if (!videoPlayer || !videoPlayer->isPrepared()) return;
    using Fit = engine::VideoPlayer::Fit;
    const glm::vec2 screen = engine::device().screenSize;
    // A 2400 by 1080 screen gives 2.22 and fits by width; 1024 by 768 gives 1.33 and fits by
    // height.
    videoPlayer->fit = screen.x / screen.y < 1.778f ? Fit::Height : Fit::Width;
    if (!videoPlayer->isPlaying()) return;

    const bool hasMoved = std::abs(videoPlayer->position() - lastTime) > 0.001;  // back too, as a loop does
    if (!hasMoved && engine::time().gameTime - lastAdvanceAt <= stallTimeout) return;
    if (!hasMoved) SeekPastStall();
    lastTime = videoPlayer->position();
    // Also reset after a push, so the next one waits a full stallTimeout.
    lastAdvanceAt = engine::time().gameTime;
}

void VideoAutoRatio::SeekPastStall() {
    engine::logWarning("[Video] Stall detected, trying small seek...");
    // Stays 0.1 short of the end: at 9.97 of 10 the target is 9.9, not 10.02.
    const double position = std::min(videoPlayer->position() + 0.05, videoPlayer->length() - 0.1);
    videoPlayer->setEnabled(false);
    videoPlayer->setPosition(position);
    videoPlayer->setEnabled(true);
    videoPlayer->play();
}
