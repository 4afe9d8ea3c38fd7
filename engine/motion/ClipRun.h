#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Clip.h"
#include "engine/motion/MovedField.h"

namespace engine {

// One clip that is being played on an object and what stands below it: what clip players and state machines
// have in common.
class ClipRun {
  public:
    bool ignoresTimeScale = false;  // set it before playing

    // Shows the first pose now. With a fade the objects leave their present pose over so many seconds.
    void play(Object& newRoot, AssetPtr<Clip> newClip, double from = 0, double fade = 0);
    void stop() { clip = nullptr; }  // the pose stays
    bool isPlaying() const { return clip != nullptr; }

    // Shows the pose of this frame, then sends the events that have come up. They may play something else.
    void move();

    // For one who keeps the time itself: no events. A weight below 1 stays that much nearer to the present
    // pose.
    void showPose(Object& newRoot, const AssetPtr<Clip>& newClip, double at, double weight);

  private:
    struct Track {
        const ClipTrack* track;
        MovedField field;
        int lastStep = -1;
    };

    double now() const;
    bool hasPassed(double seconds, double moment) const;
    void bind(bool isFading);
    void show(double position, double weight);
    void sendEvents();

    AssetPtr<Clip> clip;
    Ref<Object> root;
    std::vector<Track> tracks;
    double since = 0;  // the time at which it was, or would have been, at its start
    double fadeSince = 0;
    double fadeLength = 0;
    size_t nextEvent = 0;
    int run = 0;  // tells whether an event has played something else
};

}  // namespace engine
