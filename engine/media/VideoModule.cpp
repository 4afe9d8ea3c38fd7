// The module that decodes films; see VideoStream.h.
#include "engine/media/VideoStream.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

constexpr int readingStep = 16384;
constexpr double rounding = 0.001;  // of the times of pictures
constexpr double farAhead = 2;      // seconds; nearer pictures are reached sooner by decoding than by a jump

// Playlists and the like, which would open other files and addresses, are no films.
constexpr const char* filmFormats = "mov,matroska,yuv4mpegpipe";

int64_t firstTick(const AVStream& stream) {
    // A stream may begin at a tick other than 0. Both decodeNext and jumpTo count their times from
    // here.
    return stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
}

// One instance serves one stream of the film: open picks pictures or sound, decodeNext is the step
// they share, and moveTo and readSound are built on it.
class Decoder : public VideoStream {
  public:
    explicit Decoder(std::shared_ptr<const std::string> film);
    // `input` holds the address of this object for its callbacks, so a copy would read through the
    // wrong one.
    Decoder(const Decoder&) = delete;
    ~Decoder() override;
    bool open(Kind kind);

    double length() const override;
    double frameRate() const override;
    glm::ivec2 size() const override;
    bool moveTo(double seconds) override;
    Image picture() override;
    Samples readSound() override;

  private:
    static int read(void* self, uint8_t* into, int count);
    static int64_t seek(void* self, int64_t offset, int from);

    bool decodeNext();
    void jumpTo(double seconds);

    std::shared_ptr<const std::string> bytes;
    // Never beyond the size of the film, or the subtraction in read would wrap round.
    size_t readSoFar = 0;
    AVIOContext* input = nullptr;
    AVFormatContext* format = nullptr;
    AVStream* stream = nullptr;
    AVCodecContext* decoder = nullptr;
    AVPacket* packet = nullptr;
    AVFrame* present = nullptr;
    // The spare frame that is decoded into. It trades places with `present` only on success.
    AVFrame* next = nullptr;
    SwsContext* converter = nullptr;
    double askedFor = 0;
    double presentTime = -1;  // below 0: there is no picture yet
};

Decoder::Decoder(std::shared_ptr<const std::string> film)
    : bytes(std::move(film)),
      packet(av_packet_alloc()),
      present(av_frame_alloc()),
      next(av_frame_alloc()) {
    av_log_set_level(AV_LOG_QUIET);
    // The buffer comes from av_malloc because libavformat may free it and put another in its
    // place.
    input = avio_alloc_context(static_cast<uint8_t*>(av_malloc(readingStep)), readingStep, 0, this, read,
                               nullptr, seek);
}

Decoder::~Decoder() {
    sws_freeContext(converter);
    av_frame_free(&next);
    av_frame_free(&present);
    av_packet_free(&packet);
    avcodec_free_context(&decoder);
    // The format goes before the input it reads through. The buffer is then freed by way of
    // `input`, as it may no longer be the first one, and avio_context_free leaves it alone.
    avformat_close_input(&format);
    av_freep(&input->buffer);
    avio_context_free(&input);
}

bool Decoder::open(Kind kind) {
    format = avformat_alloc_context();
    format->pb = input;
    // The context frees this text itself, so it gets a copy of its own.
    format->format_whitelist = av_strdup(filmFormats);
    if (avformat_open_input(&format, "", nullptr, nullptr) < 0) return false;
    if (avformat_find_stream_info(format, nullptr) < 0) return false;
    const AVCodec* codec = nullptr;
    const AVMediaType type = kind == Kind::Pictures ? AVMEDIA_TYPE_VIDEO : AVMEDIA_TYPE_AUDIO;
    const int index = av_find_best_stream(format, type, -1, -1, &codec, 0);
    if (index < 0) return false;
    decoder = avcodec_alloc_context3(codec);
    avcodec_parameters_to_context(decoder, format->streams[index]->codecpar);
    stream = format->streams[index];
    return avcodec_open2(decoder, codec, nullptr) == 0;
}

int Decoder::read(void* self, uint8_t* into, int count) {
    Decoder& film = *static_cast<Decoder*>(self);
    const size_t taken = std::min<size_t>(count, film.bytes->size() - film.readSoFar);
    std::memcpy(into, film.bytes->data() + film.readSoFar, taken);
    film.readSoFar += taken;
    // libavformat expects AVERROR_EOF at the end, not 0.
    return taken > 0 ? static_cast<int>(taken) : AVERROR_EOF;
}

int64_t Decoder::seek(void* self, int64_t offset, int from) {
    Decoder& film = *static_cast<Decoder*>(self);
    const int64_t size = std::ssize(*film.bytes);
    // Here only the size is asked for, and the reading place stays.
    if (from == AVSEEK_SIZE) return size;
    if ((from & ~AVSEEK_FORCE) != SEEK_SET || offset < 0 || offset > size) return AVERROR(EINVAL);
    film.readSoFar = offset;
    return offset;
}

double Decoder::length() const {
    // An unknown duration is a large negative number and becomes 0, which the player takes for a
    // film that can't be read.
    return std::max(0.0, static_cast<double>(format->duration) / AV_TIME_BASE);
}

double Decoder::frameRate() const {
    const AVRational rate = av_guess_frame_rate(format, stream, nullptr);
    // An unknown rate counts as 30, so that moveTo can divide by it.
    return rate.num > 0 && rate.den > 0 ? av_q2d(rate) : 30;
}

glm::ivec2 Decoder::size() const {
    return {decoder->width, decoder->height};
}

// Damaged pieces are passed over. At the end the last piece stays the present one.
bool Decoder::decodeNext() {
    for (int result; (result = avcodec_receive_frame(decoder, next)) != 0;) {
        if (result != AVERROR(EAGAIN)) return false;
        // At the end of the file an empty packet makes the decoder hand out the pictures it still
        // holds back. After them it reports the end, and the loop returns false.
        if (av_read_frame(format, packet) < 0)
            avcodec_send_packet(decoder, nullptr);
        else if (packet->stream_index == stream->index)
            avcodec_send_packet(decoder, packet);
        av_packet_unref(packet);
    }
    std::swap(present, next);
    const double ticks = static_cast<double>(present->best_effort_timestamp) - firstTick(*stream);
    // Kept from falling below 0, which would mean that there is no picture.
    presentTime = std::max(0.0, ticks * av_q2d(stream->time_base));
    return true;
}

// Decodes a picture at or before the moment. The key picture that a search finds may be shown only after it.
void Decoder::jumpTo(double seconds) {
    // Each try begins a second earlier: for 2.4 the searches start at 2.4, 1.4, 0.4 and 0. The one
    // from 0 is the last, whatever it finds.
    for (double from = seconds;; from = std::max(from - 1, 0.0)) {
        const auto tick = firstTick(*stream) + static_cast<int64_t>(from / av_q2d(stream->time_base));
        av_seek_frame(format, stream->index, tick, AVSEEK_FLAG_BACKWARD);
        // The decoder still holds pictures from the old place, and once it has reached the end it
        // takes no more packets until it is flushed.
        avcodec_flush_buffers(decoder);
        presentTime = -1;
        if ((decodeNext() && presentTime <= seconds + rounding) || from <= 0) return;
    }
}

bool Decoder::moveTo(double seconds) {
    // Where pictures come at uneven times the present one may be early: that is no reason to go back.
    const bool goesBack = seconds < std::exchange(askedFor, seconds) && seconds + rounding < presentTime;
    const bool jumps = goesBack || seconds > presentTime + farAhead;
    if (jumps) jumpTo(seconds);
    const double step = 1 / frameRate();
    // A jump that found no picture leaves presentTime at -1 and does not count as a move, so that
    // picture is not asked for.
    bool moved = jumps && presentTime >= 0;
    while ((presentTime < 0 || presentTime + step <= seconds + rounding) && decodeNext()) moved = true;
    return moved;
}

Image Decoder::picture() {
    const int width = present->width, height = present->height;
    // The converter is kept while size and format stay the same, and replaced when the film
    // changes them.
    converter = sws_getCachedContext(converter, width, height, static_cast<AVPixelFormat>(present->format),
                                     width, height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!converter) return Image({1, 1});
    Image image({width, height});
    constexpr int overshoot = 16;  // the converter writes whole blocks of pixels
    // Reserved before the address is taken below, since growing may move the pixels. The size of
    // the image stays as it was.
    image.pixels.reserve(image.pixels.size() + overshoot);
    uint8_t* const planes[4] = {&image.pixels[0].r};
    const int strides[4] = {width * 4};
    sws_scale(converter, present->data, present->linesize, 0, height, planes, strides);
    return image;
}

// Decodes the track into 16-bit stereo at its own rate. As the rate is not changed, a frame of
// 1024 samples adds 2048 values, and no rest has to be fetched from the mixer at the end.
Samples Decoder::readSound() {
    Samples sound{.rate = decoder->sample_rate, .channels = 2, .values = {}};
    AVChannelLayout stereo;
    av_channel_layout_default(&stereo, sound.channels);
    SwrContext* mixer = nullptr;
    swr_alloc_set_opts2(&mixer, &stereo, AV_SAMPLE_FMT_S16, sound.rate, &decoder->ch_layout,
                        decoder->sample_fmt, sound.rate, 0, nullptr);
    const bool works = mixer && swr_init(mixer) == 0;
    const int format = decoder->sample_fmt, channels = decoder->ch_layout.nb_channels;
    while (works && decodeNext()) {
        // The mixer was set up for one format and number of channels. Where these change, the
        // sound ends with what has been read so far.
        if (present->format != format || present->ch_layout.nb_channels != channels) break;
        const size_t before = sound.values.size();
        sound.values.resize(before + present->nb_samples * sound.channels);
        auto* into = reinterpret_cast<uint8_t*>(sound.values.data() + before);
        swr_convert(mixer, &into, present->nb_samples, const_cast<const uint8_t**>(present->extended_data),
                    present->nb_samples);
    }
    swr_free(&mixer);
    return sound;
}

}  // namespace

}  // namespace engine

engine::VideoStream* openVideoStream(std::shared_ptr<const std::string>&& film,
                                     engine::VideoStream::Kind kind) {
    // If opening fails, the unique_ptr destroys the half-open decoder; otherwise the caller owns
    // the result.
    auto decoder = std::make_unique<engine::Decoder>(std::move(film));
    return decoder->open(kind) ? decoder.release() : nullptr;
}
