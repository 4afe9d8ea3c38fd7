/*
 * Joins a figure's pose and animation state to an object. `prepare` builds them once there is
 * data, and the methods that need them call it first. In each frame `move` advances the state,
 * applies it to the pose and then places the bones; the order matters, as placing reads what the
 * animations wrote.
 */
#include "engine/motion/skeleton/Skeleton.h"

#include "engine/base/Log.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

Skeleton* addSkeleton(Object& object, AssetPtr<SkeletonData> data) {
    Skeleton* skeleton = object.getOrAdd<Skeleton>();
    skeleton->setData(std::move(data));
    return skeleton;
}

void Skeleton::setData(AssetPtr<SkeletonData> data) {
    if (figure) startAnimation.clear();  // it belonged to the old one
    shared = std::move(data);
    figure = nullptr;
    playing = nullptr;
    // `prepare` sets the material just where there is none, so the old one has to go for that of
    // the new data to come in.
    renderer().setMaterials({});
    prepare();
}

void Skeleton::prepare() {
    if (figure || !shared) return;
    figure = std::make_unique<SkeletonPose>(shared);
    if (!playing) playing = std::make_shared<AnimationState>(shared);
    if (renderer().sharedMaterials.empty()) renderer().setMaterials({shared->material});
    if (shared->material) RenewableTexture::prepare(shared->material->mainTexture.get());
    // An unknown name is logged and the figure still stands there. The skin comes first, so an
    // unknown one also leaves the start animation unset.
    try {
        if (!startSkin.empty()) figure->setSkin(startSkin);
        if (!startAnimation.empty()) playing->setAnimation(0, startAnimation, loop);
    } catch (const std::invalid_argument& error) {
        logError(description() + ": " + error.what());
    }
}

SkeletonPose* Skeleton::pose() {
    prepare();
    return figure.get();
}

AnimationState* Skeleton::state() {
    prepare();
    return playing.get();
}

void Skeleton::setState(std::shared_ptr<AnimationState> state) {
    prepare();
    playing = std::move(state);
    if (figure) figure->setToSetUpPose();  // the new state knows nothing of what the old one moved
}

SkeletonRenderer& Skeleton::renderer() {
    return *object()->getOrAdd<SkeletonRenderer>();
}

std::string Skeleton::animation() const {
    if (!figure) return startAnimation;
    const auto entry = playing ? playing->current(0) : nullptr;
    return entry && entry->animation ? entry->animation->name : "";
}

void Skeleton::setAnimation(const std::string& name) {
    // Holds the state by a pointer of its own, since handlers called from here may put another in
    // its place.
    if (const std::shared_ptr<AnimationState> held = state() ? playing : nullptr) {
        if (name.empty())
            held->clearTrack(0);
        else if (name != animation() || held->current(0)->loop != loop)
            held->setAnimation(0, name, loop);
    }
    // Comes last, so an unknown name, which throws above, leaves the old one.
    startAnimation = name;  // for copies
}

void Skeleton::enabled() {
    Moving::enabled();
    // Shows the pose at once, without moving the clocks on.
    apply();
}

void Skeleton::apply() {
    prepare();
    show(0);
}

void Skeleton::move() {
    prepare();
    const float seconds = (usesRealTime ? time().unscaledFrameTime : time().frameTime) * timeScale;
    if (const auto held = playing) held->advance(seconds);  // a handler may replace it
    // Uses the state that is there now, which may be a new one set by a handler.
    show(seconds);
}

void Skeleton::show(float seconds) {
    if (!figure) return;
    if (playing) playing->apply(*figure);
    figure->place(seconds);
}

}  // namespace engine
