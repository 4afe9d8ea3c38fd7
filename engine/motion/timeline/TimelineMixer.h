#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "engine/motion/timeline/Timeline.h"

namespace engine {

class Object;

// What one track does to its bound object while a timeline plays. A higher folder makes a custom kind known
// in one of its source files; its constructor reads the clips' `values` (see readMotionText):
//
//     const CustomTrack<FadeMixer> fades("FadeTrack");
class TimelineMixer {
  public:
    struct Input {
        double weight, time, duration;  // the time counts from the clip's start
    };

    virtual ~TimelineMixer() = default;

    // Once a frame, with one input for each clip of the track.
    virtual void mix(Object& bound, std::span<const Input> inputs) = 0;

    // None for a track of signals only and, with an error in the log, for an unknown class. The track must
    // outlive its mixer.
    static std::unique_ptr<TimelineMixer> of(const TimelineTrack& track);

    using Make = std::unique_ptr<TimelineMixer> (*)(const TimelineTrack& track);
    static void addKind(std::string_view name, Make make);
};

template <class Mixer>
struct CustomTrack {
    explicit CustomTrack(std::string_view name) {
        TimelineMixer::addKind(name, [](const TimelineTrack& track) -> std::unique_ptr<TimelineMixer> {
            return std::make_unique<Mixer>(track);
        });
    }
};

}  // namespace engine
