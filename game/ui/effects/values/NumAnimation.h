#pragma once

#include "engine/widgets/Label.h"

// Counts a label from `current` to `target`: by a part of the rest in each frame, but never slower than
// `speed`.
class NumAnimation : public engine::Component {
  public:
    engine::Ref<engine::Label> num;  // none: that of its object
    int current = 0, target = 0;
    float speed = 5000;  // in a second
    int gap = 5;         // a frame covers one in so many parts of the rest

    void Setup(int t);
    void ForceUpdateUI();

    void enabled() override;
    void frame() override;

  private:
    FIELDS(NumAnimation, Component, num, current, target, speed, gap)
    ACTIONS(Setup, ForceUpdateUI)
};
