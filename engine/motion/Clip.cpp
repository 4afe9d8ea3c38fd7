/*
 * Reads clip files and gives them the shape that playing counts on: events in the order of their
 * times, and a length.
 */
#include "engine/motion/Clip.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/MotionText.h"

namespace engine {

namespace {

constexpr float SHORTEST_ROUND = 0.001f;  // or a frame would hold rounds without end

template <class List>
float lastTime(const List& list) {
    // Takes the last entry for the latest, so the list has to be in order of time.
    return list.empty() ? 0 : list.back().time;
}

float lastTime(const Clip& clip) {
    float last = lastTime(clip.events);
    for (const ClipTrack& track : clip.tracks)
        last = std::max({last, lastTime(track.keys.keys), lastTime(track.steps)});
    return last;
}

std::shared_ptr<Clip> readClip(const AssetFile& file) {
    auto clip = std::make_shared<Clip>();
    if (!readAssetText(file, typeOf<Clip>, clip.get())) return nullptr;
    // Events of the same time keep their order from the file. Sorting comes before lastTime, which
    // looks only at the last one.
    std::ranges::stable_sort(clip->events, {}, &ClipEvent::time);
    if (clip->length <= 0) clip->length = lastTime(*clip);
    if (clip->loops && clip->length > 0 && clip->length < SHORTEST_ROUND) {
        logError(file.name + " is too short to loop");
        clip->loops = false;
    }
    return clip;
}

const AssetKind<Clip> clips({"clip"}, readClip);

}  // namespace

}  // namespace engine
