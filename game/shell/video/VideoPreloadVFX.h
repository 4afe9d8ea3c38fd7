#pragma once

#include "engine/motion/ClipPlayer.h"
#include "game/shell/video/VideoAutoRatio.h"

// Prepares the video of an effect in advance, and after a delay starts it together with the effect's
// animation. References that are left out are taken from its object.
class VideoPreloadVFX : public engine::Component {
  public:
    float delay = 1;  // only before the first showing

    void Resume() { player->play(); }

    void started() override;
    void enabled() override { isPlayed = false; }
    void frame() override;

  protected:
    virtual bool IsReady() const { return isPreloaded && player->isPrepared(); }
    virtual void Play();

    engine::Ref<engine::VideoPlayer> player;

  private:
    void OnPrepared();

    engine::Ref<VideoAutoRatio> videoAutoRatio;
    engine::Ref<engine::ClipPlayer> _animation;
    bool isPlayed = false;
    bool isPreloaded = false;

    FIELDS(VideoPreloadVFX, engine::Component, player, videoAutoRatio, _animation, delay)
    ACTIONS(Resume)
};
