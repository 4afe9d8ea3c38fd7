/*
 * Loads the video module on the first call and passes each film on to it, giving no stream if the
 * module or its opener can't be found.
 */
#include "engine/media/VideoStream.h"

#include <dlfcn.h>

#include "engine/base/Log.h"

namespace engine {

namespace {

// It lies beside the program and stays loaded.
decltype(&openVideoStream) loadModule() {
    void* module = dlopen("libvideo.so", RTLD_NOW);
    void* opener = module ? dlsym(module, "openVideoStream") : nullptr;
    if (!opener) logError(std::string("No film can be played: ") + dlerror());
    return reinterpret_cast<decltype(&openVideoStream)>(opener);
}

}  // namespace

std::unique_ptr<VideoStream> VideoStream::open(std::shared_ptr<const std::string> film, Kind kind) {
    // Tried once: a failure is remembered too, and logged a single time.
    static const auto openFromModule = loadModule();
    return std::unique_ptr<VideoStream>(openFromModule ? openFromModule(std::move(film), kind) : nullptr);
}

}  // namespace engine
