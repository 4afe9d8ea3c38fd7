#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

// Sound in memory. The channels of one moment lie side by side.
struct Samples {
    int rate = 44100;
    int channels = 1;  // 1 or 2
    std::vector<int16_t> values;
};

class SoundBuffer;

// A sound as an asset: a recording ("wav", "ogg", "flac", "mp3") or a "score" (Score.h). Its length is known
// from the start; its samples are only made when a loudspeaker first wants them.
class AudioClip : public AssetBase {
  public:
    explicit AudioClip(double length, std::function<Samples()> make = {})
        : seconds(length),
          make(std::move(make)) {}

    double length() const { return seconds; }
    Samples makeSamples() const { return make ? make() : Samples(); }

  private:
    friend class Loudspeaker;

    double seconds;
    std::function<Samples()> make;
    std::shared_ptr<SoundBuffer> buffer;
};

}  // namespace engine
