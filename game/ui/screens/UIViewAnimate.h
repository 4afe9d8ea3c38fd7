#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Tween;
}

// Base of screens and dialogs: plays their opening tweens each time they are shown.
class UIViewAnimate : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Object>> startAnimate;  // the objects that carry the tweens
    bool resetAnimateOnEable = true;

    void enabled() override;

    void ResetAnimate();
    void ResetToBeginning();  // without playing; only once the animation has run

  private:
    std::vector<engine::Ref<engine::Tween>> tweenerList;
    bool isTweenerInitialized = false;

    FIELDS(UIViewAnimate, Component, startAnimate, resetAnimateOnEable)
    ACTIONS(ResetAnimate, ResetToBeginning)
};
