/*
 * Declares a gauge whose Setup stores the numbers and whose Refresh plays them.
 */
#pragma once

#include "engine/motion/TweenValue.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"

// A round gauge that sweeps from empty to `current` of `max`.
class CircleStatus : public engine::Component {
  public:
    void Setup(int max, int current);
    // Plays the sweep again with the ratio from the last Setup.
    void Refresh();

  private:
    void Fill(float amount);

    engine::Ref<engine::Label> label_current, label_max;
    // Either kind of circle will do; Fill serves whichever is set.
    engine::Ref<engine::Picture> texture_circle;
    engine::Ref<engine::Sprite> sprite_circle;
    int max = 0, current = 0;
    float rate = 0;
    // Kept so that the next Refresh can stop it.
    engine::TweenHandle sweep;

    FIELDS(CircleStatus, Component, label_current, label_max, texture_circle, sprite_circle)
    ACTIONS(Setup, Refresh)
};
