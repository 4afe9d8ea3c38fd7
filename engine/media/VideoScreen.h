#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/media/VideoStream.h"

namespace engine {

class VideoClip;
class VideoPlayer;

// The visible side of a video player: decodes the picture of the moment and paints it into the target.
class VideoScreen {
  public:
    explicit VideoScreen(const VideoClip& clip);
    void show(const VideoPlayer& player);

  private:
    RenderTexture& targetOf(const VideoPlayer& player);

    std::unique_ptr<VideoStream> stream;
    AssetPtr<Texture> picture;
    AssetPtr<RenderTexture> ownTarget;
};

}  // namespace engine
