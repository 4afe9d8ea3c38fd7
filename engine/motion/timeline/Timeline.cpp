/*
 * Reads timelines from their text and works out how strongly each clip counts at a given time.
 * Reading sorts the clips of a track and fills in the durations that the text leaves out, first of
 * clips and then of the whole timeline. The weights rely on that order, since they compare a clip
 * only with its direct neighbours.
 */
#include "engine/motion/timeline/Timeline.h"

#include <algorithm>

#include "engine/motion/MotionText.h"

namespace engine {

namespace {

// Gives the time at which the track ends.
double complete(TimelineTrack& track) {
    std::ranges::stable_sort(track.clips, {}, &TimelineClip::start);
    double last = 0;
    // Clip durations must be filled in before `end` is asked, or a clip without one would end
    // where it starts.
    for (TimelineClip& clip : track.clips) {
        if (clip.duration <= 0 && clip.clip) clip.duration = clip.clip->length;
        last = std::max(last, clip.end());
    }
    for (const TimelineSignal& signal : track.signals) last = std::max(last, signal.time);
    return last;
}

std::shared_ptr<Timeline> readTimeline(const AssetFile& file) {
    auto timeline = std::make_shared<Timeline>();
    if (!readAssetText(file, typeOf<Timeline>, timeline.get())) return nullptr;
    double last = 0;
    for (TimelineTrack& track : timeline->tracks) last = std::max(last, complete(track));
    if (timeline->duration <= 0) timeline->duration = last;
    return timeline;
}

const AssetKind<Timeline> timelines({"timeline"}, readTimeline);
const AssetKind<Signal> signals({"signal"}, [](const AssetFile&) { return std::make_shared<Signal>(); });

}  // namespace

// Clips at 0 to 2 and 1 to 3 cross between 1 and 2: at 1.5 the first gives (2 - 1.5) / 1 = 0.5 and
// the second (1.5 - 1) / 1 = 0.5. Without an overlap neither division is reached, so neither can
// divide by zero.
double TimelineTrack::weight(size_t place, double time) const {
    const TimelineClip& clip = clips[place];
    if (time < clip.start || time >= clip.end()) return 0;
    double result = 1;
    if (place > 0) {
        const double crossed = std::min(clips[place - 1].end(), clip.end());
        if (time < crossed) result = (time - clip.start) / (crossed - clip.start);
    }
    if (place + 1 < clips.size()) {
        const TimelineClip& next = clips[place + 1];
        const double crossed = std::min(next.end(), clip.end());
        if (time >= next.start && time < next.end()) result *= (crossed - time) / (crossed - next.start);
    }
    return result;
}

}  // namespace engine
