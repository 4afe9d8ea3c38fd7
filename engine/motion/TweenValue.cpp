/*
 * Runs value tweens that are no components. `startTween` lists a `TweenRun` with the current
 * runtime and lets it write its first value; the motion stage then moves the active runs once a
 * frame and drops the ended ones. Handles share the run with that list, so they can outlast its
 * place there and then report it as inactive. A run ends through `stop`, `complete` or the loss of
 * its owner.
 */
#include "engine/motion/TweenValue.h"

#include <algorithm>

#include "engine/base/Guard.h"
#include "engine/scene/Runtime.h"

namespace engine {

class TweenRun {
  public:
    TweenRun(Ref<Referable> owner, double length, std::function<void(double)> show, TweenOptions options)
        : owner(std::move(owner)),
          length(length),
          show(std::move(show)),
          options(std::move(options)),
          lastTime(time().gameTime) {}

    bool isActive() const { return !hasEnded && owner; }
    void stop() { hasEnded = true; }

    void complete() {
        if (!isActive()) return;
        // Set before the calls below, so that an end action that completes the tween again does
        // not run twice.
        hasEnded = true;
        // Shows 1 itself and not the easing's last value, so the end value is reached even with a
        // curve that ends elsewhere.
        if (!showsEnd) show(1);
        if (options.finished) options.finished();
    }

    // The first value; without a length it is the last one, too.
    void begin() {
        if (options.delay > 0) return;
        showsEnd = length <= 0;
        show(showsEnd ? 1 : options.easing.at(0));
    }

    void move() {
        takePassedTime();
        if (!Clock::covers(passed, options.delay)) return;
        // A length of 0 ends here and does not reach the division below.
        if (Clock::covers(passed, options.delay + length)) return complete();
        show(options.easing.at(std::max(passed - options.delay, 0.0) / length));
    }

    void setSpeed(float newSpeed) {
        // Counts the time up to now at the old speed; otherwise the new one would also apply to
        // time already gone.
        takePassedTime();
        speed = newSpeed;
    }

  private:
    void takePassedTime() {
        const double now = time().gameTime;
        // `lastTime` moves on even at speed 0, so a pause is not made up for later.
        passed += (now - std::exchange(lastTime, now)) * speed;
    }

    const Ref<Referable> owner;
    const double length;
    const std::function<void(double)> show;
    const TweenOptions options;
    double lastTime;
    double passed = 0;  // with the delay
    float speed = 1;
    bool showsEnd = false;
    bool hasEnded = false;
};

namespace {

struct TweenRuns {
    std::vector<std::shared_ptr<TweenRun>> runs;

    void move() {
        const size_t count = runs.size();  // what joins now moves from the next frame on
        for (size_t i = 0; i < count; ++i) {
            // A copy, since the run may start further tweens, and a growing vector moves its
            // elements.
            const std::shared_ptr<TweenRun> run = runs[i];
            if (run->isActive()) moveGuarded(*run);
        }
        std::erase_if(runs, [](const auto& run) { return !run->isActive(); });
    }

    static void moveGuarded(TweenRun& run) {
        guarded([] { return "value tween"; },
                [&] {
                    try {
                        run.move();
                    } catch (...) {
                        // Ended before the error goes on, or the run could fail again in every
                        // frame.
                        run.stop();
                        throw;
                    }
                });
    }
};

const StageWork motion(Stage::Motion, [] { Runtime::current().part<TweenRuns>().move(); });

}  // namespace

TweenHandle startTween(Ref<Referable> owner, double seconds, std::function<void(double)> show,
                       TweenOptions options) {
    if (!owner) return {};
    auto run = std::make_shared<TweenRun>(std::move(owner), seconds, std::move(show), std::move(options));
    Runtime::current().part<TweenRuns>().runs.push_back(run);
    run->begin();
    return TweenHandle(std::move(run));
}

bool TweenHandle::isActive() const {
    return run && run->isActive();
}
void TweenHandle::setSpeed(float speed) const {
    if (run) run->setSpeed(speed);
}
void TweenHandle::stop() const {
    if (run) run->stop();
}
void TweenHandle::complete() const {
    if (run) run->complete();
}
TweenHandle::operator Wait() const {
    // The captured copy keeps the run alive while a routine waits; an empty handle counts as
    // ended.
    return until([*this] { return !isActive(); });
}

void TweenGroup::add(TweenHandle tween) {
    // Dropping ended tweens here keeps a group in long use from growing with each one added.
    std::erase_if(tweens, [](const TweenHandle& old) { return !old.isActive(); });
    tweens.push_back(std::move(tween));
}
bool TweenGroup::isActive() const {
    return std::ranges::any_of(tweens, &TweenHandle::isActive);
}
void TweenGroup::setSpeed(float speed) const {
    for (const TweenHandle& tween : tweens) tween.setSpeed(speed);
}
void TweenGroup::stop() const {
    for (const TweenHandle& tween : tweens) tween.stop();
}
// Over a copy, since end actions may start further tweens.
void TweenGroup::complete() const {
    for (const TweenHandle& tween : std::vector(tweens)) tween.complete();
}

}  // namespace engine
