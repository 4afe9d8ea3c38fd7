#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/media/AudioClip.h"

namespace engine {

// A film as an asset ("mp4", "webm", "y4m"). One that can't be read has no length; players report it.
class VideoClip : public AssetBase {
  public:
    explicit VideoClip(std::string bytes);

    const std::shared_ptr<const std::string> bytes;
    double length = 0;
    double frameRate = 0;
    glm::ivec2 size{0, 0};
    AssetPtr<AudioClip> soundTrack;  // none for a silent film
};

}  // namespace engine
