#pragma once

#include "engine/media/VideoPlayer.h"

// Makes a video cover the screen, and gives it a push when it has stalled.
class VideoAutoRatio : public engine::Component {
  public:
    engine::Ref<engine::VideoPlayer> videoPlayer;  // none: that of its object
    int64_t startFrame = 0;                        // of a preloaded video
    float stallTimeout = 2;

    void started() override;
    void frame() override;

  private:
    void SeekPastStall();

    double lastTime = 0;
    double lastAdvanceAt = 0;

    FIELDS(VideoAutoRatio, engine::Component, videoPlayer, (frame, startFrame), stallTimeout)
};
