// Sounds as assets: scores, and recordings, which libsndfile reads from memory.
#include <algorithm>
#include <cstring>
#include <sndfile.h>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/media/Score.h"

namespace engine {

namespace {

// Decodes a recording with libsndfile, which reads `bytes` through the callbacks below as if they
// were a file. The bytes are only viewed and must outlive this object. libsndfile keeps its
// address, so it must not be copied.
class Recording {
  public:
    explicit Recording(std::string_view bytes) : bytes(bytes) {
        // The gap is the callback for writing, not needed with SFM_READ.
        SF_VIRTUAL_IO access{size, seek, read, nullptr, tell};
        file = sf_open_virtual(&access, SFM_READ, &info, this);
    }
    Recording(const Recording&) = delete;
    ~Recording() {
        if (file) sf_close(file);
    }

    bool isUsable() const { return file && info.channels <= 2; }
    // Only after isUsable(), as the rate is 0 if opening failed. 88200 frames at 44100 are 2
    // seconds, whatever the channels.
    double length() const { return static_cast<double>(info.frames) / info.samplerate; }

    Samples readAll() {
        Samples samples{.rate = info.samplerate, .channels = info.channels, .values = {}};
        // libsndfile wants a multiple of the channels; 8192 is one for both mono and stereo.
        int16_t piece[8192];
        while (const sf_count_t count = sf_read_short(file, piece, std::ssize(piece)))
            samples.values.insert(samples.values.end(), piece, piece + count);
        return samples;
    }

  private:
    static Recording& of(void* self) { return *static_cast<Recording*>(self); }
    static sf_count_t size(void* self) { return std::ssize(of(self).bytes); }
    static sf_count_t tell(void* self) { return of(self).position; }
    static sf_count_t seek(sf_count_t offset, int from, void* self) {
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? tell(self) : size(self);
        // Staying within the bytes keeps the count in read() from going negative.
        return of(self).position = std::clamp<sf_count_t>(start + offset, 0, size(self));
    }
    static sf_count_t read(void* into, sf_count_t wanted, void* self) {
        // Fewer bytes than wanted, at last 0, tell libsndfile that the end is reached.
        const sf_count_t count = std::min(wanted, size(self) - tell(self));
        std::memcpy(into, of(self).bytes.data() + tell(self), count);
        of(self).position += count;
        return count;
    }

    std::string_view bytes;
    sf_count_t position = 0;
    SF_INFO info{};
    SNDFILE* file = nullptr;
};

std::shared_ptr<AudioClip> readRecording(const std::string& bytes) {
    // Opened here just to check and measure. The lambda owns a copy of the bytes and opens them
    // anew to decode.
    const Recording recording(bytes);
    if (!recording.isUsable()) throw std::invalid_argument("no recording of one or two channels");
    return std::make_shared<AudioClip>(recording.length(), [bytes] { return Recording(bytes).readAll(); });
}

std::shared_ptr<AudioClip> readScore(const std::string& text) {
    const Score score = Score::read(text);
    return std::make_shared<AudioClip>(score.length(), [score] { return synthesise(score); });
}

// Bad input ends as a line in the log and no clip; exceptions other than invalid_argument pass
// through.
std::shared_ptr<AudioClip> readClip(const AssetFile& file) {
    try {
        return file.ending == "score" ? readScore(file.bytes) : readRecording(file.bytes);
    } catch (const std::invalid_argument& error) {
        logError(file.address + ": " + error.what());
        return nullptr;
    }
}

const AssetKind<AudioClip> clips({"score", "wav", "ogg", "flac", "mp3"}, readClip);

}  // namespace

}  // namespace engine
