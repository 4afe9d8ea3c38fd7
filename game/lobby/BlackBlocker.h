#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Widget;
}
class UIViewAnimate;

// The black cover that fades the lobby in and out.
class BlackBlocker : public engine::Referable {
  public:
    using Action = engine::Handler<>;

    static constexpr float FADE_SECONDS = 1.45f;  // unless it is in a hurry

    explicit BlackBlocker(engine::Component& host) : host(host) {}  // its routines end with the host

    // -- Set in the scene --
    engine::Ref<engine::Widget> customBlackBlocker;
    engine::Ref<UIViewAnimate> customUIAnimate;  // the hub's entrance

    // Fades to black or from it. A later fade drops this one's `endCallback`; FadeToBlack counts the seconds
    // itself, so its `then` always runs.
    void CustomBlockerStart(bool isBeginingAtAlphaZero, Action endCallback, bool needCloseBlockerWhenEnd,
                            float duration, bool isSkipUIAnimate);
    void FadeToBlack(float duration, Action then, bool needCloseBlockerWhenEnd = false,
                     bool isSkipUIAnimate = false);
    void GetCustomBlockerState(bool& isActive, bool& isBlack) const;
    bool IsShown() const;
    bool IsInAction() const { return isBlockerInAction; }

  private:
    engine::Routine<> FadeBlocker(float target, float duration, Action end);

    engine::Component& host;
    engine::RoutineHandle fadeSequence;
    bool isBlockerInAction = false;
};
