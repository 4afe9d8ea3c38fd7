#pragma once

#include <memory>
#include <string>

#include "engine/draw/Image.h"
#include "engine/media/AudioClip.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVIOContext;
struct AVPacket;
struct AVStream;
struct SwsContext;

namespace engine {

// The pictures or the sound of a film in memory, decoded one piece after the other.
class VideoStream {
  public:
    enum class Kind { Pictures, Sound };
    VideoStream(std::shared_ptr<const std::string> bytes, Kind kind);
    VideoStream(const VideoStream&) = delete;
    ~VideoStream();

    bool isOpen() const { return stream != nullptr; }  // nothing else may be called otherwise
    double length() const;
    double frameRate() const;
    glm::ivec2 size() const;

    bool moveTo(double seconds);  // false if the picture at that time is the present one
    Image picture();

    Samples readSound();  // all of it

  private:
    static int read(void* self, uint8_t* into, int count);
    static int64_t seek(void* self, int64_t offset, int from);

    void open(Kind kind);
    bool decodeNext();
    void jumpTo(double seconds);

    std::shared_ptr<const std::string> bytes;
    size_t readSoFar = 0;
    AVIOContext* input = nullptr;
    AVFormatContext* format = nullptr;
    AVStream* stream = nullptr;
    AVCodecContext* decoder = nullptr;
    AVPacket* packet = nullptr;
    AVFrame* present = nullptr;
    AVFrame* next = nullptr;
    SwsContext* converter = nullptr;
    double askedFor = 0;
    double presentTime = -1;  // below 0: there is no picture yet
};

}  // namespace engine
