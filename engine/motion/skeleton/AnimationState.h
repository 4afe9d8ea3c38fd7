#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/motion/skeleton/SkeletonPose.h"

namespace engine {

// One playing of an animation on a track.
class TrackEntry {
  public:
    const SkeletonAnimation* animation = nullptr;  // nullptr: the empty animation
    int track = 0;
    bool loop = false;
    double time = 0;  // counts on through the loops
    float timeScale = 1;
    float alpha = 1;       // how much of the lower tracks it covers
    float mixSeconds = 0;  // over which it takes over from the entry before

    Event<TrackEntry&> completed;  // at its end, and after each loop
    Event<TrackEntry&> ended;      // replaced or cleared

    float animationTime() const;  // within the animation
    bool isComplete() const { return completions > 0; }

  private:
    friend class AnimationState;

    float mix() const { return mixTime < mixSeconds ? static_cast<float>(mixTime / mixSeconds) : 1; }

    std::shared_ptr<TrackEntry> before;  // while it is being mixed out
    double mixTime = 0;
    int completions = 0;
    size_t nextEvent = 0;
};

// What a figure is playing: one entry on each track, higher tracks over lower ones. Handlers may set other
// animations.
class AnimationState {
  public:
    explicit AnimationState(AssetPtr<SkeletonData> data) : data(std::move(data)) {}

    float timeScale = 1;
    float defaultMix = 0;  // for pairs without their own
    void setMix(std::string_view from, std::string_view to, float seconds);

    // An unknown name throws std::invalid_argument and changes nothing.
    std::shared_ptr<TrackEntry> setAnimation(int track, std::string_view name, bool loop);
    std::shared_ptr<TrackEntry> setEmptyAnimation(int track, float mixSeconds);  // back to the set-up pose
    std::shared_ptr<TrackEntry> current(int track) const;                        // none for a free track
    void clearTrack(int track);  // the pose stays until something else is played
    void clearTracks();

    Event<TrackEntry&> started, completed, ended;
    Event<TrackEntry&, const SkeletonEvent&> event;

    void advance(double seconds);  // raises what has come up, in order
    void apply(SkeletonPose& pose);

  private:
    using Pair = std::pair<const SkeletonAnimation*, const SkeletonAnimation*>;

    const SkeletonAnimation& find(std::string_view name) const;
    std::shared_ptr<TrackEntry> begin(int track, const SkeletonAnimation* animation, bool loop, float mix);
    void end(TrackEntry& entry);
    void raiseEvents(const std::shared_ptr<TrackEntry>& entry);
    static void advance(TrackEntry& entry, double seconds);
    void apply(const TrackEntry& entry, const TrackEntry* next, SkeletonPose& pose);

    AssetPtr<SkeletonData> data;
    std::vector<std::shared_ptr<TrackEntry>> tracks;
    std::map<Pair, float> mixes;
    std::vector<const SkeletonAnimation*> applied;  // last time: what they moved goes back before the next
};

}  // namespace engine
