#pragma once

#include "game/ui/lists/SwitchGOButton.h"

enum class ComparisonSign {
    Equal = 0,
    NotEqual = 1,
    LessThan = 2,
    LessThanOrEqualTo = 3,
    GreaterThan = 4,
    GreaterThanOrEqualTo = 5
};
ENUM_NAMES(ComparisonSign, Equal, NotEqual, LessThan, LessThanOrEqualTo, GreaterThan, GreaterThanOrEqualTo)

// A switch that follows a number, such as the value of a slider.
class SceneObjectTriggerByValue : public SwitchGOButton {
  public:
    struct Value {
        float targetValue = 0;  // on the left of the sign
        float triggerValue = 0;
        ComparisonSign comparisonSign = ComparisonSign::Equal;
        bool triggerActive = false;  // the switch's state while the comparison holds

        bool Holds() const;

        FIELDS(Value, void, targetValue, triggerValue, comparisonSign, triggerActive)
    };

    Value target;

    void TriggerValueChangeCallback(float value);

    void enabled() override { Compare(); }

  private:
    void Compare() { SetStatus(target.Holds() == target.triggerActive); }

    FIELDS(SceneObjectTriggerByValue, SwitchGOButton, target)
    ACTIONS(TriggerValueChangeCallback)
};
