/*
 * Plays clips through OpenAL. A loudspeaker opens a device and makes it known in `switchedOn`;
 * `open` loads a clip into a buffer of that device when needed and returns a channel, which owns
 * one OpenAL source. A channel shares its buffer and a buffer shares its device, so they are
 * released in that order. OpenAL works on the current context, so buffers and channels call `use`
 * before they touch their numbers.
 */
#include "engine/media/Loudspeaker.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr int memoryRate = 44100;

// Weak, so that it does not hold the device open by itself. The loudspeaker made last takes it
// over.
std::weak_ptr<SoundDevice> switchedOn;

}  // namespace

// Buffers share it, so it stays open until the last clip that was heard is gone.
class SoundDevice {
  public:
    SoundDevice(ALCdevice* handle, const ALCint* format)
        : handle(handle),
          context(alcCreateContext(handle, format)) {}
    SoundDevice(const SoundDevice&) = delete;
    ~SoundDevice() {
        // OpenAL refuses to destroy a context that is still current, and the device can only be
        // closed once its context is gone.
        if (alcGetCurrentContext() == context) alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        alcCloseDevice(handle);
    }

    void use() const { alcMakeContextCurrent(context); }

    ALCdevice* const handle;
    ALCcontext* const context;
};

class SoundBuffer {
  public:
    SoundBuffer(std::shared_ptr<SoundDevice> owner, const Samples& samples) : device(std::move(owner)) {
        device->use();
        alGenBuffers(1, &number);
        alBufferData(number, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
                     samples.values.data(), static_cast<ALsizei>(samples.values.size() * sizeof(int16_t)),
                     samples.rate);
    }
    SoundBuffer(const SoundBuffer&) = delete;
    ~SoundBuffer() {
        device->use();
        alDeleteBuffers(1, &number);
    }

    const std::shared_ptr<SoundDevice> device;
    ALuint number = 0;
};

Loudspeaker::Loudspeaker(Kind kind) {
    static constexpr ALCint memoryFormat[] = {ALC_FORMAT_CHANNELS_SOFT,
                                              ALC_MONO_SOFT,
                                              ALC_FORMAT_TYPE_SOFT,
                                              ALC_SHORT_SOFT,
                                              ALC_FREQUENCY,
                                              memoryRate,
                                              0};
    const bool isReal = kind == Kind::Device;
    if (ALCdevice* handle = isReal ? alcOpenDevice(nullptr) : alcLoopbackOpenDeviceSOFT(nullptr))
        device = std::make_shared<SoundDevice>(handle, isReal ? nullptr : memoryFormat);
    // Dropping the device here closes its handle, so the rest of the code can count on a context
    // wherever there is a device.
    if (device && !device->context) device = nullptr;
    if (!device) logWarning("There is no sound device: the game stays silent.");
    switchedOn = device;
}

Loudspeaker::~Loudspeaker() {
    // Clips may still hold the device through their buffers, so the weak pointer would not run out
    // by itself. If a newer loudspeaker has taken over, its device stays.
    if (switchedOn.lock() == device) switchedOn.reset();
}

void Loudspeaker::setPaused(bool isPaused) {
    if (device) isPaused ? alcDevicePauseSOFT(device->handle) : alcDeviceResumeSOFT(device->handle);
}

// Rendering is what moves time on in a memory device, so one call continues where the last ended.
// Half a second gives 22050 values, all zero without a device.
Samples Loudspeaker::listen(double seconds) {
    Samples heard{.rate = memoryRate,
                  .values = std::vector<int16_t>(static_cast<size_t>(seconds * memoryRate))};
    if (device)
        alcRenderSamplesSOFT(device->handle, heard.values.data(), static_cast<ALCsizei>(heard.values.size()));
    return heard;
}

std::unique_ptr<Loudspeaker::Channel> Loudspeaker::open(AudioClip& clip) {
    const std::shared_ptr<SoundDevice> device = switchedOn.lock();
    if (!device) return nullptr;
    // A buffer belongs to one device, so after a change of device the samples are made again.
    // Channels that still play the old buffer keep their own share of it.
    if (!clip.buffer || clip.buffer->device != device) {
        const Samples samples = clip.makeSamples();
        if (samples.values.empty()) return nullptr;
        clip.buffer = std::make_shared<SoundBuffer>(device, samples);
    }
    device->use();
    ALuint source = 0;
    alGenSources(1, &source);
    return source ? std::make_unique<Channel>(clip.buffer, source) : nullptr;
}

Loudspeaker::Channel::Channel(std::shared_ptr<SoundBuffer> heard, unsigned source)
    : buffer(std::move(heard)),
      source(source) {
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer->number));
}

// The source goes before the member `buffer` is released, as OpenAL does not delete a buffer that
// a source still uses.
Loudspeaker::Channel::~Channel() {
    buffer->device->use();
    alDeleteSources(1, &source);
}

void Loudspeaker::Channel::adjust(float loudness, float pitch, bool loop) {
    buffer->device->use();
    alSourcef(source, AL_GAIN, loudness);
    alSourcef(source, AL_PITCH, pitch);
    alSourcei(source, AL_LOOPING, loop);
}

// Rewinding lets the offset apply to the coming start, whether the source was playing, paused or
// stopped.
void Loudspeaker::Channel::play(double from) {
    buffer->device->use();
    alSourceRewind(source);
    alSourcef(source, AL_SEC_OFFSET, static_cast<float>(from));
    alSourcePlay(source);
}

void Loudspeaker::Channel::pause() {
    buffer->device->use();
    alSourcePause(source);
}

// A paused source does not count as ended, nor does a looping one that still runs.
bool Loudspeaker::Channel::hasEnded() const {
    buffer->device->use();
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED;
}

}  // namespace engine
