#pragma once

#include <memory>
#include <string>

#include "engine/draw/Image.h"
#include "engine/media/AudioClip.h"

namespace engine {

// The pictures or the sound of a film in memory, decoded one piece after the other. The video libraries take
// long to load, so what needs them is a module of its own, which the first film opens.
class VideoStream {
  public:
    enum class Kind { Pictures, Sound };
    static std::unique_ptr<VideoStream> open(std::shared_ptr<const std::string> film, Kind kind);  // or none
    virtual ~VideoStream() = default;

    virtual double length() const = 0;
    virtual double frameRate() const = 0;
    virtual glm::ivec2 size() const = 0;

    virtual bool moveTo(double seconds) = 0;  // false if the picture at that time is the present one
    virtual Image picture() = 0;

    virtual Samples readSound() = 0;  // all of it
};

}  // namespace engine

// What the module offers: a new stream, or nullptr.
extern "C" engine::VideoStream* openVideoStream(std::shared_ptr<const std::string>&& film,
                                                engine::VideoStream::Kind kind);
