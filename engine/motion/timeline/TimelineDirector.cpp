/*
 * Moves a timeline along with game time, shows its tracks through their mixers and then sends the
 * signals that were passed. Each `move` adds the game time since the last one, evaluates, notifies
 * and finally handles the end. Mixers and signal receivers can stop or restart the director in the
 * middle of this, so each rewind raises `run`, and the steps compare it with the value they began
 * with before they go on.
 */
#include "engine/motion/timeline/TimelineDirector.h"

#include <algorithm>

#include "engine/motion/timeline/SignalReceiver.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

std::vector<TimelineMixer::Input> inputsOf(const TimelineTrack& track, double time) {
    std::vector<TimelineMixer::Input> inputs;
    for (size_t i = 0; i < track.clips.size(); ++i)
        inputs.push_back({track.weight(i, time), time - track.clips[i].start, track.clips[i].duration});
    return inputs;
}

void notify(const Object& object, const AssetPtr<Signal>& signal) {
    // Collected in full before the first call, because a reaction may add or destroy components of
    // this object.
    const std::vector<Component*> now = object.components();
    for (const Ref<Component>& component : std::vector<Ref<Component>>(now.begin(), now.end()))
        if (auto* taker = dynamic_cast<NoticeTaker*>(component.get())) taker->onNotice(signal);
}

}  // namespace

Object* TimelineDirector::boundTo(const TimelineTrack& track) const {
    const Ref<Object>* bound = bindings.get(track.name);
    return bound ? bound->get() : nullptr;
}

bool TimelineDirector::isMuted(const TimelineTrack& track) const {
    const bool* muted = mutes.get(track.name);
    return muted ? *muted : track.muted;
}

void TimelineDirector::created() {
    if (playsOnAwake) play();
}

void TimelineDirector::enabled() {
    Moving::enabled();
    // Game time went on while the director was hidden; without this the first move would leap over
    // that stretch.
    movedAt = time().gameTime;
}

void TimelineDirector::play() {
    if (!timeline) return;
    if (graph && graph->timeline != timeline) rewind();
    // One that already plays keeps its `movedAt`, or the time since its last move would be lost.
    if (!std::exchange(playing, true)) movedAt = time().gameTime;
}

void TimelineDirector::rewind() {
    ++run;
    now = 0;
    // Below zero, so that a signal at time 0 still counts as not yet sent.
    signalled = -1;
    rebuild();
}

void TimelineDirector::stop() {
    rewind();
    // The rewind comes first, so handlers find the director at 0 and may play it again. The event
    // is raised only if it was playing.
    if (std::exchange(playing, false)) stopped(this);
}

void TimelineDirector::evaluate() {
    if (!timeline) return;
    // Mixers are made anew after a rebuild or when another timeline was assigned, since they refer
    // to the tracks of the one they were made for.
    if (!graph || graph->timeline != timeline) {
        graph = std::make_shared<Graph>(timeline);
        for (const TimelineTrack& track : timeline->tracks) graph->mixers.push_back(TimelineMixer::of(track));
    }
    // The copy keeps the mixers alive while one of them runs, even if `rebuild` drops the graph;
    // the loop then ends because the two differ.
    const auto shown = graph;  // what a track shows may stop the director
    // The last moment still belongs to the clips that end with the timeline.
    const double time = std::min(now, timeline->duration - 1e-9);
    for (size_t i = 0; i < shown->mixers.size() && graph == shown; ++i) {
        const TimelineTrack& track = shown->timeline->tracks[i];
        Object* bound = boundTo(track);
        if (bound && shown->mixers[i] && !isMuted(track))
            shown->mixers[i]->mix(*bound, inputsOf(track, time));
    }
}

void TimelineDirector::sendSignals() {
    // The entries of `due` point into this timeline, while a reaction may assign another one to
    // the director.
    const AssetPtr<Timeline> played = timeline;
    // Due is what lies after `from` and up to `now`: going from 0.95 to 1.05 sends a signal at 1,
    // and the next frame finds it covered by `from`. A muted track's signals are passed over for
    // good, as the mark moves on regardless.
    const double from = std::exchange(signalled, now);
    std::vector<std::pair<const TimelineSignal*, const TimelineTrack*>> due;
    for (const TimelineTrack& track : played->tracks)
        for (const TimelineSignal& signal : track.signals)
            if (Clock::covers(now, signal.time) && !Clock::covers(from, signal.time) && !isMuted(track))
                due.emplace_back(&signal, &track);
    // Signals were gathered track by track; sorting puts them in order of time, and those of equal
    // time stay in the order of their tracks.
    std::ranges::stable_sort(due, {}, [](const auto& entry) { return entry.first->time; });

    const int thisRun = run;
    for (const auto& [signal, track] : due)
        if (Object* bound = boundTo(*track); bound && signal->signal && run == thisRun)
            notify(*bound, signal->signal);
}

void TimelineDirector::move() {
    if (!playing) return;
    if (!timeline) return stop();
    const int thisRun = run;
    const double duration = timeline->duration;
    // With a duration of 2, a frame of 0.1 from 1.95 reaches 2.05. The timeline is shown at 2 and
    // its last signals are sent; a loop then begins again at 0.05.
    const double reached = now + time().gameTime - std::exchange(movedAt, time().gameTime);
    now = std::min(reached, duration);
    evaluate();
    if (run == thisRun && timeline) sendSignals();
    // A held timeline goes on playing at its end and sends nothing twice, because `signalled`
    // stands there too.
    if (run != thisRun || !Clock::covers(reached, duration) || wrap == TimelineWrap::Hold) return;
    if (wrap == TimelineWrap::None) return stop();
    rewind();
    // `covers` allows a tiny shortfall, so the difference can fall just below zero.
    now = std::max(reached - duration, 0.0);
}

}  // namespace engine
