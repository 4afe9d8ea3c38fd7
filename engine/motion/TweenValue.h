// Moves a value through a setter, in game time:
//
//     tweenValue(label, 1.0f, 0.0f, 0.3, [=](float alpha) { label->setAlpha(alpha); }, {.delay = 0.5});
//
// Several run side by side; `co_await` the handle to do one after another. The values are float, int (rounded
// at each step), glm vectors or colours: `from` decides.
#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Rounding.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Routine.h"

namespace engine {

class TweenRun;

struct TweenOptions {
    Easing easing = Ease::Linear;
    double delay = 0;                     // nothing is written during it
    std::function<void()> finished = {};  // the end action
};

// A running value tween, as its starter knows it. It may be kept for as long as one likes.
class TweenHandle {
  public:
    TweenHandle() = default;
    explicit TweenHandle(std::shared_ptr<TweenRun> run) : run(std::move(run)) {}

    bool isActive() const;
    void setSpeed(float speed) const;  // 0 pauses it
    void stop() const;                 // the value stays as it is, the end action never runs
    void complete() const;             // end value and end action now

    operator Wait() const;  // co_await handle; also goes on when it was stopped

  private:
    std::shared_ptr<TweenRun> run;
};

// Value tweens that are paused and stopped together.
class TweenGroup {
  public:
    void add(TweenHandle tween);
    bool isActive() const;
    void setSpeed(float speed) const;
    void stop() const;
    void complete() const;

  private:
    std::vector<TweenHandle> tweens;
};

// `show` gets the eased part of the way, 0 to 1 and perhaps beyond.
TweenHandle startTween(Ref<Referable> owner, double seconds, std::function<void(double part)> show,
                       TweenOptions options = {});

template <class T>
T between(const T& from, const T& to, double part) {
    if constexpr (std::is_integral_v<T>)
        return toInt(from * (1 - part) + to * part);
    else
        return from * static_cast<float>(1 - part) + to * static_cast<float>(part);
}

// The tween ends without a word when its owner, an object or component, is destroyed; it may be hidden. The
// first value is written inside the call. With 0 seconds that is the end value, and the end action runs in
// the next motion step.
template <class T>
TweenHandle tweenValue(Ref<Referable> owner, T from, std::type_identity_t<T> to, double seconds,
                       std::type_identity_t<std::function<void(T)>> set, TweenOptions options = {}) {
    auto show = [=, set = std::move(set)](double part) { set(between(from, to, part)); };
    return startTween(std::move(owner), seconds, std::move(show), std::move(options));
}

}  // namespace engine
