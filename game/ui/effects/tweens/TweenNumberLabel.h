#pragma once

#include <string>

#include "engine/widgets/Label.h"
#include "game/ui/effects/tweens/ClampedTween.h"

// Counts a label through the whole numbers.
class TweenNumberLabel : public ClampedTween {
  public:
    engine::Ref<engine::Label> CurrentLable;  // none: that of its object
    std::string parseText;                    // a composite format for the number; empty: the bare number

    TweenNumberLabel() { to = 1; }

    // From the number that the label shows, or from 0 if its text is none.
    static TweenNumberLabel* Begin(engine::Object* object, float duration, int newNumber);

    int number() const { return mNumber; }
    void SetNumber(int number);
    void SetTextColor(const glm::vec4& colour);
    void AddToNumberAndReset(int addNumber);  // raises the end value and runs there from where it stands

    float value() const override { return static_cast<float>(mNumber); }
    void setValue(const float& value) override;

  private:
    engine::Label* Target() const;

    int mNumber = 0;

    FIELDS(TweenNumberLabel, ClampedTween, CurrentLable, parseText)
    ACTIONS(AddToNumberAndReset)
};
