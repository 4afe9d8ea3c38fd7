/*
 * Poses the fields of an object tree from a clip and sends its events. play binds the tracks to
 * fields and shows the first pose; move then works out the position from the clock, shows it and
 * sends what has come due, while showPose leaves the time to its caller. Writing a field or
 * sending an event can start or stop a clip, so `run` and `clip` are looked at again before the
 * work goes on.
 */
#include "engine/motion/ClipRun.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Messages.h"

namespace engine {

namespace {

void sendEvent(Object* to, const ClipEvent& event) {
    const JsonValue::Content& argument = event.argument.content;
    if (const bool* flag = std::get_if<bool>(&argument)) return send(to, event.action, *flag);
    if (const auto* text = std::get_if<std::string>(&argument)) return send(to, event.action, *text);
    const auto* number = std::get_if<JsonValue::Number>(&argument);
    if (!number) return send(to, event.action);
    // A number written 7 arrives as an integer, 7.5 as a double.
    if (const auto integer = parseLong(number->digits)) return send(to, event.action, *integer);
    send(to, event.action, parseDouble(number->digits).value_or(0));
}

}  // namespace

double ClipRun::now() const {
    return ignoresTimeScale ? time().unscaledTime : time().gameTime;
}

bool ClipRun::hasPassed(double seconds, double moment) const {
    return Clock::covers(now() - moment, seconds);
}

void ClipRun::play(Object& newRoot, AssetPtr<Clip> newClip, double from, double fade) {
    // Tells a show, move or sendEvents that is still under way that its clip has been replaced.
    ++run;
    clip = std::move(newClip);
    root = &newRoot;
    if (clip->loops && clip->length > 0) from = std::fmod(from, clip->length);
    fadeSince = now();
    fadeLength = fade;
    // Begun from 0.3 at time 10, the clip counts as started at 9.7.
    since = fadeSince - from;
    // Events before `from` are passed over; one right at it is still sent by the next move.
    nextEvent = 0;
    while (nextEvent < clip->events.size() && !Clock::covers(clip->events[nextEvent].time, from)) ++nextEvent;
    bind(fade > 0);
    show(from, fade > 0 ? 0 : 1);
}

void ClipRun::showPose(Object& newRoot, const AssetPtr<Clip>& newClip, double at, double weight) {
    if (root.get() != &newRoot || clip != newClip) {
        clip = newClip;
        root = &newRoot;
        bind(false);
    }
    // A blend starts from the values that the fields have now, so they are remembered anew on each
    // such call.
    if (weight < 1)
        for (Track& moved : tracks) moved.field.remember();
    show(at, weight);
}

void ClipRun::bind(bool isFading) {
    tracks.clear();
    for (const ClipTrack& track : clip->tracks) {
        Object* object = track.path.empty() ? root.get() : root->child(track.path);
        if (!object) {
            logError(clip->name + ": " + root->path() + " has no object " + track.path);
            continue;
        }
        std::optional<MovedField> field = MovedField::find(*object, track.field);
        if (!field) continue;
        if (isFading) field->remember();
        // The pointer leads into the clip's own list, so the clip must live as long as its tracks
        // are used.
        tracks.push_back({&track, std::move(*field)});
    }
}

void ClipRun::show(double position, double weight) {
    const int thisRun = run;
    for (Track& moved : tracks) {
        const ClipTrack& track = *moved.track;
        if (!track.keys.keys.empty()) moved.field.write(track.keys.at(static_cast<float>(position)), weight);

        // Finds the first step still to come; the one before it holds. With steps at 0 and 0.2,
        // position 0.1 gives step 0. Before the first step the result is -1 and nothing is
        // written.
        const auto next = std::ranges::partition_point(
            track.steps, [=](const ClipStep& step) { return Clock::covers(position, step.time); });
        const int step = static_cast<int>(next - track.steps.begin()) - 1;
        // Written only when the step changes, and without the weight: steps do not fade.
        if (step >= 0 && step != std::exchange(moved.lastStep, step))
            moved.field.write(track.steps[step].value);
        if (run != thisRun || !clip) return;  // what has moved stopped it
    }
}

void ClipRun::move() {
    if (!clip || !root) return stop();
    const AssetPtr<Clip> playing = clip;  // lives on while it is shown
    const int thisRun = run;
    const double passed = now() - since;
    const bool loops = clip->loops && clip->length > 0;
    // A fade longer than the clip keeps it going: with a length of 0.2 and a fade of 0.5, the last
    // pose is held until the fade is done.
    const bool hasEnded = !loops && hasPassed(clip->length, since) && hasPassed(fadeLength, fadeSince);
    const double weight = fadeLength > 0 ? std::min((now() - fadeSince) / fadeLength, 1.0) : 1;
    show(loops ? std::fmod(passed, clip->length) : std::min<double>(passed, clip->length), weight);
    if (run != thisRun || !clip) return;
    sendEvents();
    if (hasEnded && run == thisRun) stop();
}

void ClipRun::sendEvents() {
    const Clip& playing = *clip;
    const int thisRun = run;
    while (true) {
        while (nextEvent < playing.events.size()) {
            const ClipEvent& event = playing.events[nextEvent];
            if (!hasPassed(event.time, since)) return;
            // Counted before sending, as the receiver may call play, which sets nextEvent anew.
            ++nextEvent;
            sendEvent(root, event);
            if (run != thisRun || !clip || !root) return;
        }
        if (!playing.loops || playing.length <= 0 || !hasPassed(playing.length, since)) return;
        // Goes one round at a time, so that a long frame loses no events: 1.2 seconds into a clip
        // of 0.5, two whole rounds are sent and then what is due by 0.2.
        since += playing.length;
        nextEvent = 0;
    }
}

}  // namespace engine
