#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "engine/motion/Moving.h"
#include "engine/motion/timeline/TimelineMixer.h"

namespace engine {

enum class TimelineWrap { None, Hold, Loop };  // at the end: stop, stay there, begin again
ENUM_NAMES(TimelineWrap, None, Hold, Loop)

// Plays a timeline on the objects that it binds to its tracks, in game time:
//
//     "TimelineDirector": {"timeline": "timeline/meteor", "bindings": {"Camera": "Rig/Camera", "Hits": ""}}
//
// Played while hidden, it waits at the start until it is shown. Hiding it stops it.
class TimelineDirector : public Moving {
  public:
    AssetPtr<Timeline> timeline;
    bool playsOnAwake = true;
    TimelineWrap wrap = TimelineWrap::None;
    Dictionary<std::string, Ref<Object>> bindings;  // by the name of the track; a change counts at once
    Event<TimelineDirector*> stopped;               // at the end, or by `stop`

    Object* boundTo(const TimelineTrack& track) const;
    // For this director alone: the timeline is shared.
    bool isMuted(const TimelineTrack& track) const;
    void setMuted(const TimelineTrack& track, bool muted) { mutes[track.name] = muted; }

    void play();  // one that plays goes on
    void stop();
    bool isPlaying() const { return playing; }
    double position() const { return now; }

    void evaluate();                     // shows the present moment, without signals
    void rebuild() { graph = nullptr; }  // the tracks forget what they have done to their objects

    void created() override;
    void enabled() override;
    void disabled() override { stop(); }
    void move() override;

  private:
    // The mixers of a timeline, one for each track.
    struct Graph {
        AssetPtr<Timeline> timeline;
        std::vector<std::unique_ptr<TimelineMixer>> mixers;
    };

    void rewind();
    void sendSignals();

    std::shared_ptr<Graph> graph;
    Dictionary<std::string, bool> mutes;
    bool playing = false;
    double now = 0;
    double movedAt = 0;     // the game time that `now` belongs to
    double signalled = -1;  // up to this time
    int run = 0;            // tells whether a reaction has stopped it

    FIELDS(TimelineDirector, Component, timeline, playsOnAwake, wrap, bindings, stopped)
    ACTIONS(play, stop)
};

}  // namespace engine
