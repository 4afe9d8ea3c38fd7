/*
 * Turns the bytes of a film file into a clip, opening its streams just long enough to learn
 * length, frame rate and size.
 */
#include "engine/media/VideoClip.h"

#include "engine/media/VideoStream.h"

namespace engine {

static const AssetKind<VideoClip> videos({"mp4", "webm", "y4m"}, [](const AssetFile& file) {
    return std::make_shared<VideoClip>(file.bytes);
});

VideoClip::VideoClip(std::string film) : bytes(std::make_shared<const std::string>(std::move(film))) {
    const auto pictures = VideoStream::open(bytes, VideoStream::Kind::Pictures);
    if (!pictures) return;
    length = pictures->length();
    frameRate = pictures->frameRate();
    size = pictures->size();
    if (!VideoStream::open(bytes, VideoStream::Kind::Sound)) return;
    // The function holds its own share of the bytes, so it does not need the clip when it runs. It
    // counts on getting a stream, which is why sound is tried above first.
    soundTrack = std::make_shared<AudioClip>(
        length, [bytes = bytes] { return VideoStream::open(bytes, VideoStream::Kind::Sound)->readSound(); });
}

}  // namespace engine
