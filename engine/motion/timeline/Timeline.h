#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/motion/Clip.h"

namespace engine {

// A moment of a timeline that others react to. Its file, with the ending "signal", says nothing but its name.
class Signal : public AssetBase {};

// A stretch of a track.
struct TimelineClip {
    double start = 0;
    double duration = 0;    // without one, that of its clip
    AssetPtr<Clip> clip;    // on a clip track
    std::string animation;  // on a skeleton track
    bool loops = false;     // the same
    JsonValue values;       // on a custom track: whatever its mixer reads
    FIELDS(TimelineClip, void, start, duration, clip, animation, loops, values)

    double end() const { return start + duration; }
};

struct TimelineSignal {
    double time = 0;
    AssetPtr<Signal> signal;
    FIELDS(TimelineSignal, void, time, signal)
};

enum class TrackKind { Clip, Activation, Signal, Skeleton, Custom };
ENUM_NAMES(TrackKind, Clip, Activation, Signal, Skeleton, Custom)

struct TimelineTrack {
    std::string name;  // directors bind it by this
    TrackKind kind = TrackKind::Clip;
    bool muted = false;
    std::string mixer;                    // the class of a custom track, see TimelineMixer
    std::vector<TimelineClip> clips;      // in the order of their starts
    std::vector<TimelineSignal> signals;  // on a track of any kind
    FIELDS(TimelineTrack, void, name, kind, muted, mixer, clips, signals)

    bool isSkeletal() const { return kind == TrackKind::Skeleton; }
    // 0 outside the clip and 1 inside; where it overlaps a neighbour, the two cross linearly.
    double weight(size_t clip, double time) const;
};

// A little film, played by a TimelineDirector on the objects that it binds. Its file is a text:
//
//     {"tracks": [{"name": "Camera", "clips": [{"start": 0, "clip": "timeline/zoom"}]},
//                 {"name": "Flash", "kind": "Activation", "clips": [[0.9, 0.2]]},
//                 {"name": "Hits", "kind": "Signal", "signals": [[1, "timeline/hit"]]}]}
class Timeline : public AssetBase {
  public:
    double duration = 0;  // without one the last clip or signal ends it
    std::vector<TimelineTrack> tracks;

  private:
    FIELDS(Timeline, void, duration, tracks)
};

}  // namespace engine
