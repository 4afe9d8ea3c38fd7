// TweenProgress and TweenUISlider move the value of a bar: the one they are given, or that of their object.
#pragma once

#include "engine/widgets/Slider.h"
#include "game/ui/effects/tweens/ClampedTween.h"

class TweenProgress : public ClampedTween {
  public:
    // While this is empty, each read and write looks for a bar on the object, so one that is added
    // later is found too.
    engine::Ref<engine::ProgressBar> progressBar;

    static TweenProgress* Begin(engine::ProgressBar* bar, float duration, float to);

    // Without a bar it reads as 0, which can't be told from an empty bar.
    float value() const override { return Bar() ? Bar()->value() : 0; }
    void setValue(const float& value) override;

  private:
    engine::ProgressBar* Bar() const;

    FIELDS(TweenProgress, ClampedTween, progressBar)
};

class TweenUISlider : public ClampedTween {
  public:
    // Begin sets this to the slider on the object and so replaces one that was assigned before.
    engine::Ref<engine::Slider> CurrentUISlider;

    // Unless told otherwise, it runs to 1.
    TweenUISlider() { to = 1; }

    static TweenUISlider* Begin(engine::Object* object, float duration, float newNumber);

    float number() const { return value(); }
    float value() const override { return Bar() ? Bar()->value() : 0; }
    void setValue(const float& value) override;

  private:
    engine::Slider* Bar() const;

    FIELDS(TweenUISlider, ClampedTween, CurrentUISlider)
};
