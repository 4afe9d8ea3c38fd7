#include "engine/motion/Clip.h"

#include <algorithm>

#include "engine/assets/FieldText.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

template <class List>
float lastTime(const List& list) {
    return list.empty() ? 0 : list.back().time;
}

float lastTime(const Clip& clip) {
    float last = lastTime(clip.events);
    for (const ClipTrack& track : clip.tracks)
        last = std::max({last, lastTime(track.keys.keys), lastTime(track.steps)});
    return last;
}

std::shared_ptr<Clip> readClip(const AssetFile& file) {
    JsonValue text;
    const JsonResult result = readJson(file.bytes, text);
    if (!result.hasValue()) {
        logError(file.address + ": " + result.message);
        return nullptr;
    }
    auto clip = std::make_shared<Clip>();
    const FieldText fields([](std::string_view) { return std::vector<Object*>(); },
                           [&](const std::string& message) { logError(file.address + ": " + message); });
    fields.read(text, typeOf<Clip>, clip.get());
    std::ranges::stable_sort(clip->events, {}, &ClipEvent::time);
    if (clip->length <= 0) clip->length = lastTime(*clip);
    return clip;
}

const AssetKind<Clip> clips({"clip"}, readClip);

}  // namespace

}  // namespace engine
