#pragma once

#include <string>

#include "game/shell/video/VideoAutoRatio.h"

// The one full-screen video layer of a scene, which other screens fill. It plays when it is shown.
class VideoController : public engine::Component {
  public:
    static void Open(const std::string& name);
    static void Open(const std::string& bundle, const std::string& name);
    static void Open(const engine::AssetPtr<engine::VideoClip>& clip);  // nothing without one
    static void Close() { Show(false); }
    static void ReOpen() { Show(true); }

    engine::Ref<engine::VideoPlayer> videoPlayer;

    void created() override;
    void started() override;

  private:
    static void Show(bool isShown);

    inline static engine::Ref<VideoController> ins;
    engine::Ref<VideoAutoRatio> autoRatio;

    FIELDS(VideoController, engine::Component, videoPlayer, autoRatio)
};
