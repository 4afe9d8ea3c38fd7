/*
 * Plays animations on numbered tracks and writes them into a SkeletonPose. A track holds its
 * newest entry, and the entries still being mixed out hang behind it in a chain through `before`.
 * `advance` moves the clocks of the chains first and then raises events for the entries that stand
 * on the tracks. `apply` takes back what the last call moved, then writes the tracks from low to
 * high and, within a chain, the oldest entry first. Handlers may set or clear animations, so
 * `tracks` is changed before they are called and looked at again afterwards.
 */
#include "engine/motion/skeleton/AnimationState.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/scene/Clock.h"

namespace engine {

namespace {

using Moves = SkeletonAnimation::Moves;
using Channel = SkeletonAnimation::Channel;

// A template, so that the same choice gives a constant number of the set-up pose or a writable one
// of the current pose. Callers deal with colours and pictures first, which leaves just ScaleY for
// the default.
template <class Pose>
auto& numberIn(Pose& bone, Moves moves) {
    switch (moves) {
        case Moves::X:
            return bone.at.x;
        case Moves::Y:
            return bone.at.y;
        case Moves::Turn:
            return bone.turn;
        case Moves::ScaleX:
            return bone.scale.x;
        default:
            return bone.scale.y;
    }
}

// Relies on Red, Green, Blue and Alpha standing in Moves in the order of a glm::vec4: Blue gives
// 2.
int colourPart(Moves moves) {
    return static_cast<int>(moves) - static_cast<int>(Moves::Red);
}

void write(const Channel& channel, float key, float weight, SkeletonPose& pose) {
    const auto [moves, target] = std::pair(channel.moves, channel.target);
    const auto approach = [=](float& number, float goal) { number += (goal - number) * weight; };
    // Pictures are tested first because Picture also lies above Red. They can't be blended, so the
    // change comes at half the weight.
    if (moves == Moves::Picture) {
        if (weight >= 0.5f) pose.slots[target].picture = static_cast<int>(key);
    } else if (moves >= Moves::Red) {
        approach(pose.slots[target].colour[colourPart(moves)], key);
    } else {
        // Bone keys are relative to the set-up pose, colour keys are not. A set-up turn of 10 and
        // a key of 20 aim at 30, while a set-up scale of 2 and a key of 1.5 aim at 3. At weight
        // 0.5 a turn that stands at 10 then comes to 20.
        const float setUp = numberIn(pose.data().bones[target].setUp, moves);
        approach(numberIn(pose.bones[target].pose, moves),
                 moves >= Moves::ScaleX ? setUp * key : setUp + key);
    }
}

// Only what the animation moves: tints that code has given to other slots stay.
void takeBack(const SkeletonAnimation& animation, SkeletonPose& pose) {
    const SkeletonData& data = pose.data();
    // A bone goes back whole even if just its turn was moved; of a slot, the one colour part or
    // the picture returns.
    for (const auto& [moves, target, keys] : animation.channels) {
        if (moves == Moves::Picture)
            pose.slots[target].picture = data.slots[target].picture;
        else if (moves >= Moves::Red)
            pose.slots[target].colour[colourPart(moves)] = data.slots[target].colour[colourPart(moves)];
        else
            pose.bones[target].pose = data.bones[target].setUp;
    }
}

// The empty animation (nullptr) moves nothing, so whatever it replaces fades out.
bool movesLike(const SkeletonAnimation* animation, const Channel& channel) {
    return animation && std::ranges::any_of(animation->channels, [&](const Channel& own) {
               return own.moves == channel.moves && own.target == channel.target;
           });
}

}  // namespace

float TrackEntry::animationTime() const {
    if (!animation || animation->duration <= 0) return 0;
    const double duration = animation->duration;
    // Wrapped while still a double, so that a long-running loop keeps its precision. With a
    // duration of 2, a time of 5 gives 1 when looping and stays at 2 otherwise.
    return static_cast<float>(loop ? std::fmod(time, duration) : std::min(time, duration));
}

const SkeletonAnimation& AnimationState::find(std::string_view name) const {
    const SkeletonAnimation* animation = data->findAnimation(name);
    if (!animation) throw std::invalid_argument("Animation not found: " + std::string(name));
    return *animation;
}

void AnimationState::setMix(std::string_view from, std::string_view to, float seconds) {
    mixes[{&find(from), &find(to)}] = seconds;
}

std::shared_ptr<TrackEntry> AnimationState::current(int track) const {
    return track >= 0 && track < std::ssize(tracks) ? tracks[track] : nullptr;
}

std::shared_ptr<TrackEntry> AnimationState::setAnimation(int track, std::string_view name, bool loop) {
    // Looked up before anything is touched, so an unknown name leaves the track as it was.
    const SkeletonAnimation& animation = find(name);
    const auto before = current(track);
    const auto mix = mixes.find({before ? before->animation : nullptr, &animation});
    // The pair's own mix comes first, then the default. On a free track there is nothing to mix
    // from, and 0 gives full weight at once.
    return begin(track, &animation, loop, mix != mixes.end() ? mix->second : before ? defaultMix : 0);
}

std::shared_ptr<TrackEntry> AnimationState::setEmptyAnimation(int track, float mixSeconds) {
    return begin(track, nullptr, false, mixSeconds);
}

std::shared_ptr<TrackEntry> AnimationState::begin(int track, const SkeletonAnimation* animation, bool loop,
                                                  float mix) {
    if (track < 0) throw std::invalid_argument("a track below 0");
    if (track >= std::ssize(tracks)) tracks.resize(track + 1);
    const auto entry = std::make_shared<TrackEntry>();
    entry->animation = animation;
    entry->track = track;
    entry->loop = loop;
    entry->mixSeconds = mix;
    if (const auto replaced = std::exchange(tracks[track], entry)) {
        // One that never got to be seen is not mixed out, so the chain can't grow while time stands still.
        entry->before = replaced->mixTime > 0 ? replaced : replaced->before;
        // The new entry already stands on the track, so an `ended` handler that asks for the
        // current one gets it.
        end(*replaced);
    }
    started(*entry);
    return entry;
}

void AnimationState::end(TrackEntry& entry) {
    entry.ended(entry);
    ended(entry);
    entry.ended.clear();  // handlers often hold their entry
    entry.completed.clear();
}

void AnimationState::clearTrack(int track) {
    if (!current(track)) return;
    // Taken off first, so handlers find the track free; the local pointer keeps the entry alive
    // while they run.
    const auto entry = std::exchange(tracks[track], nullptr);
    end(*entry);
}

void AnimationState::clearTracks() {
    for (int track = 0; track < std::ssize(tracks); ++track) clearTrack(track);
}

void AnimationState::advance(double seconds) {
    for (const auto& entry : tracks)
        if (entry) advance(*entry, seconds * timeScale);
    // By index and with a pointer of its own: a handler may enlarge `tracks`, which would break
    // iterators, or replace the very entry at work.
    for (size_t track = 0; track < tracks.size(); ++track)
        if (const auto entry = tracks[track]) raiseEvents(entry);
}

void AnimationState::advance(TrackEntry& entry, double seconds) {
    entry.time += seconds * entry.timeScale;
    // The entry's own timeScale is left out, so a paused or slowed animation is still mixed in
    // over the given seconds.
    entry.mixTime += seconds;
    // Drops the whole chain behind it, which by now has no weight left.
    if (entry.mixTime >= entry.mixSeconds) entry.before = nullptr;
    if (entry.before) advance(*entry.before, seconds);
}

void AnimationState::raiseEvents(const std::shared_ptr<TrackEntry>& entry) {
    // An event at time 0 waits until the entry has moved on, rather than coming up as it is set.
    if (!entry->animation || entry->time <= 0) return;
    const SkeletonAnimation& animation = *entry->animation;
    const bool loops = entry->loop && animation.duration > 0;
    // Ends as soon as a handler has replaced or cleared the entry. A looping animation without
    // duration completes just once, as it would otherwise go round here for ever.
    while (tracks[entry->track] == entry && (loops || !entry->isComplete())) {
        // The duration is a float: its error adds up over the loops.
        const double inRound = entry->time - entry->completions * (animation.duration * (1 - 1e-7));
        // With a duration of 2 and a step to time 5, a loop sees about 5, 3 and 1 in turn: two
        // full rounds with their events and completions, then the events up to 1. The index moves
        // on before the handler runs.
        if (entry->nextEvent < animation.events.size() &&
            Clock::covers(inRound, animation.events[entry->nextEvent].time)) {
            event(*entry, animation.events[entry->nextEvent++]);
            continue;
        }
        if (!Clock::covers(inRound, animation.duration)) return;
        // Counted before the handlers run, so isComplete() already holds in them.
        ++entry->completions;
        entry->nextEvent = 0;
        entry->completed(*entry);
        completed(*entry);
    }
}

void AnimationState::apply(SkeletonPose& pose) {
    // With nothing on the tracks the pose is left alone, which is what keeps it standing after
    // clearTrack.
    if (std::ranges::count(tracks, nullptr) == std::ssize(tracks)) return;
    // `write` blends from the number it finds, so without this step the weights would pile up from
    // frame to frame.
    for (const SkeletonAnimation* animation : applied) takeBack(*animation, pose);
    applied.clear();
    for (const auto& entry : tracks)
        if (entry) apply(*entry, nullptr, pose);
}

// An entry that is being mixed out keeps its weight where the next one takes over, and fades elsewhere.
void AnimationState::apply(const TrackEntry& entry, const TrackEntry* next, SkeletonPose& pose) {
    if (entry.before && entry.mix() < 1) apply(*entry.before, &entry, pose);
    if (!entry.animation) return;
    applied.push_back(entry.animation);
    const float time = entry.animationTime(), weight = entry.alpha * entry.mix();
    for (const Channel& channel : entry.animation->channels) {
        // Where both move the same number, the old one writes 40 in full and the new one, at mix
        // 0.25 towards 80, makes it 50, with no dip towards the set-up pose. A channel that the
        // next lacks gets 0.75 of its weight instead.
        const bool fades = next && !movesLike(next->animation, channel);
        write(channel, channel.at(time), fades ? weight * (1 - next->mix()) : weight, pose);
    }
}

}  // namespace engine
