#include "engine/media/VideoClip.h"

#include "engine/media/VideoStream.h"

namespace engine {

static const AssetKind<VideoClip> videos({"mp4", "webm", "y4m"}, [](const AssetFile& file) {
    return std::make_shared<VideoClip>(file.bytes);
});

VideoClip::VideoClip(std::string film) : bytes(std::make_shared<const std::string>(std::move(film))) {
    const VideoStream pictures(bytes, VideoStream::Kind::Pictures);
    if (!pictures.isOpen()) return;
    length = pictures.length();
    frameRate = pictures.frameRate();
    size = pictures.size();
    if (!VideoStream(bytes, VideoStream::Kind::Sound).isOpen()) return;
    soundTrack = std::make_shared<AudioClip>(
        length, [bytes = bytes] { return VideoStream(bytes, VideoStream::Kind::Sound).readSound(); });
}

}  // namespace engine
