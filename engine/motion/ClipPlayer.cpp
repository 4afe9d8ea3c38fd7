/*
 * Looks clips up by name and hands them to a single ClipRun, which move carries on. One more clip
 * can wait in `queued` until that run ends; a successful start or a stop throws it away.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/base/Log.h"

namespace engine {

void ClipPlayer::enabled() {
    Moving::enabled();
    if (playsWhenShown && !clips.empty()) play(clips.begin()->first);
}

AssetPtr<Clip> ClipPlayer::find(std::string_view name) const {
    const auto found = clips.find(name);
    return found == clips.end() ? nullptr : found->second;
}

double ClipPlayer::length(std::string_view name) const {
    const AssetPtr<Clip> clip = find(name);
    return clip ? clip->length : 0;
}

void ClipPlayer::playFading(std::string_view name, double from, double fade) {
    const AssetPtr<Clip> clip = find(name);
    if (!clip) return logWarning(description() + " has no clip " + std::string(name));
    if (!object()->isActiveInScene() || !isEnabled())
        return logWarning(description() + " is hidden and plays no clip");
    // Only after the checks, so a call that fails leaves the present clip and the queue as they
    // are.
    queued.clear();
    // Comes before play, which takes its start time from the clock chosen here.
    run.ignoresTimeScale = ignoreTimeScale;
    run.play(*object(), clip, from, fade);
}

void ClipPlayer::crossFadeQueued(std::string name, double seconds) {
    if (!isPlaying()) return crossFade(name, seconds);
    queued = std::move(name);
    queuedFade = seconds;
}

void ClipPlayer::stop() {
    queued.clear();
    run.stop();
}

void ClipPlayer::showPose(std::string_view name, double at) {
    const AssetPtr<Clip> clip = find(name);
    if (!clip) return logWarning(description() + " has no clip " + std::string(name));
    // A run of its own shows the pose and is then thrown away; the player's present clip goes on.
    ClipRun().play(*object(), clip, at);
}

void ClipPlayer::move() {
    if (!isPlaying()) return;
    run.move();
    // Asked again, because an event may have played or stopped something during the move.
    if (!isPlaying() && !queued.empty()) crossFade(std::exchange(queued, {}), queuedFade);
}

}  // namespace engine
