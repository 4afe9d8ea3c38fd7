#pragma once

#include <memory>

#include "engine/media/AudioClip.h"

namespace engine {

class SoundDevice;

// Sound is heard as long as a loudspeaker exists; a window on the screen has one. Without it, or on a machine
// without a sound device, sounds keep their lengths and are silent.
class Loudspeaker {
  public:
    enum class Kind { Device, Memory };  // Memory: what would be heard is fetched with `listen`
    explicit Loudspeaker(Kind kind = Kind::Device);
    Loudspeaker(const Loudspeaker&) = delete;
    ~Loudspeaker();

    void setPaused(bool isPaused);  // all that is being heard goes on from the same place
    Samples listen(double seconds);

    // One clip that is being heard. It falls silent when it is destroyed.
    class Channel {
      public:
        Channel(std::shared_ptr<SoundBuffer> buffer, unsigned source);
        Channel(const Channel&) = delete;
        ~Channel();

        void adjust(float loudness, float pitch, bool loop);
        void play(double from);
        void pause();
        bool hasEnded() const;

      private:
        std::shared_ptr<SoundBuffer> buffer;
        unsigned source;
    };

    // None while sound is off, for a clip without samples, and when too many are heard already.
    static std::unique_ptr<Channel> open(AudioClip& clip);

  private:
    std::shared_ptr<SoundDevice> device;
};

}  // namespace engine
