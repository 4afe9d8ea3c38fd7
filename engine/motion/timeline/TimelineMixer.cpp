/*
 * Turns the weights and times of a track's clips into changes of the bound object, with one mixer
 * for each kind of track. `of` picks the mixer, looking up custom ones by the name under which
 * they were added. Activation depends on the present inputs alone, whereas the clip and skeleton
 * mixers remember what they have shown; a director that wants them to forget makes new ones.
 */
#include "engine/motion/timeline/TimelineMixer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/skeleton/Skeleton.h"

namespace engine {

namespace {

// Kinds are added by the constructors of globals in other source files, whose order is not fixed;
// a static inside the function exists by the time the first of them needs it.
Dictionary<std::string, TimelineMixer::Make>& customKinds() {
    static Dictionary<std::string, TimelineMixer::Make> kinds;
    return kinds;
}

// Shows its object while a clip lasts.
class ActivationMixer : public TimelineMixer {
    void mix(Object& bound, std::span<const Input> inputs) override {
        bound.setActive(std::ranges::any_of(inputs, [](const Input& input) { return input.weight > 0; }));
    }
};

// A clip that is over leaves its last pose, however long the frame was.
class ClipMixer : public TimelineMixer {
  public:
    explicit ClipMixer(const TimelineTrack& track) : track(track), runs(track.clips.size()) {}

    void mix(Object& bound, std::span<const Input> inputs) override {
        // Poses are laid over each other in turn, each with its share of the weight so far. With
        // weights 0.25 and 0.75 the first is shown at 1 and the second at 0.75 / (0.25 + 0.75) =
        // 0.75, which leaves the first its 0.25.
        double below = 0;
        for (size_t i = 0; i < inputs.size(); ++i) {
            const auto& [weight, time, duration] = inputs[i];
            const AssetPtr<Clip>& clip = track.clips[i].clip;
            // The mark is updated even for a clip that is then skipped. A clip is shown once more
            // in the frame in which it ends, also when the frame leapt over all of it, and then
            // left alone until time goes back.
            const bool wasOver = std::exchange(runs[i].isOver, time >= duration);
            if (!clip || time < 0 || (wasOver && runs[i].isOver)) continue;
            // An ended clip has weight 0 but still gets its last pose in full if nothing with
            // weight was shown before it; a later clip then goes over it.
            const double at = std::min(time, duration);
            const bool loops = clip->loops && clip->length > 0;
            // A looping clip of length 1 that has run for 2.5 s is shown at 0.5.
            runs[i].run.showPose(bound, clip, loops ? std::fmod(at, clip->length) : at,
                                 below > 0 ? weight / (below + weight) : 1);
            below += weight;
        }
    }

  private:
    struct Run {
        ClipRun run;
        bool isOver = false;
    };

    const TimelineTrack& track;
    std::vector<Run> runs;
};

// Sets each clip's animation on track 0 when the clip begins.
class SkeletonMixer : public TimelineMixer {
  public:
    explicit SkeletonMixer(const TimelineTrack& track) : track(track) {}

    void mix(Object& bound, std::span<const Input> inputs) override {
        // The clips are sorted by start, so the number begun also tells the latest one: it is at
        // `begun - 1`.
        const size_t begun =
            std::ranges::count_if(inputs, [](const Input& input) { return input.time >= 0; });
        Skeleton* skeleton = bound.getBelow<Skeleton>(true);
        // `played` changes only once there is a skeleton with a state, so an animation that could
        // not be set yet is set later. Being stored before the lookup below, it also keeps a
        // missing animation from being logged every frame.
        if (!skeleton || !skeleton->state() || std::exchange(played, begun) == begun || begun == 0) return;

        const TimelineClip& clip = track.clips[begun - 1];
        if (!skeleton->data()->findAnimation(clip.animation))
            return logError(skeleton->description() + " has no animation " + clip.animation);
        const auto entry = skeleton->state()->setAnimation(0, clip.animation, clip.loops);
        // The frame rarely falls right on the start, so the animation begins as far in as the clip
        // already is.
        entry->time = inputs[begun - 1].time;
        // The overlap becomes the time of mixing: if the clip before ends at 2 and this one starts
        // at 1.5, they mix for 0.5 s. A gap gives 0.
        if (begun > 1) entry->mixSeconds = std::max(0.0, track.clips[begun - 2].end() - clip.start);
    }

  private:
    const TimelineTrack& track;
    size_t played = 0;
};

}  // namespace

void TimelineMixer::addKind(std::string_view name, Make make) {
    customKinds()[name] = make;
}

std::unique_ptr<TimelineMixer> TimelineMixer::of(const TimelineTrack& track) {
    if (track.kind == TrackKind::Clip) return std::make_unique<ClipMixer>(track);
    if (track.kind == TrackKind::Activation) return std::make_unique<ActivationMixer>();
    if (track.kind == TrackKind::Skeleton) return std::make_unique<SkeletonMixer>(track);
    if (track.kind == TrackKind::Signal) return nullptr;
    if (const Make* make = customKinds().get(track.mixer)) return (*make)(track);
    logError("the track " + track.name + " has the unknown mixer " + track.mixer);
    return nullptr;
}

}  // namespace engine
