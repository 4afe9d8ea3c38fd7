/*
 * Compares a changing number with a fixed one and sets the switch by the outcome. A new number
 * replaces `targetValue` before Compare runs; enabling compares the number already there.
 */
#include "game/ui/effects/behaviours/SceneObjectTriggerByValue.h"

// With LessThan, 3 against 5 holds and the switch takes the state `triggerActive`; 7 against 5
// does not, and it takes the opposite.
bool SceneObjectTriggerByValue::Value::Holds() const {
    switch (comparisonSign) {
        case ComparisonSign::Equal:
            return targetValue == triggerValue;
        case ComparisonSign::NotEqual:
            return targetValue != triggerValue;
        case ComparisonSign::LessThan:
            return targetValue < triggerValue;
        case ComparisonSign::LessThanOrEqualTo:
            return targetValue <= triggerValue;
        case ComparisonSign::GreaterThan:
            return targetValue > triggerValue;
        case ComparisonSign::GreaterThanOrEqualTo:
            return targetValue >= triggerValue;
    }
    // Reached only by a number outside the enum, which counts as not holding.
    return false;
}

void SceneObjectTriggerByValue::TriggerValueChangeCallback(float value) {
    target.targetValue = value;
    Compare();
}
