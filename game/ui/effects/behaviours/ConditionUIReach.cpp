/*
 * Keeps one flag and shows one of two marks by it. Setup and ChangeStatus both call ShowMark after
 * they set the flag, so the marks do not lag behind it.
 */
#include "game/ui/effects/behaviours/ConditionUIReach.h"

#include "engine/scene/Object.h"

void ConditionUIReach::Setup(bool reach, const std::string& info) {
    isReach = reach;
    if (conditionLabel) conditionLabel->setText(info);
    object()->setActive(true);
    ShowMark();  // a row that was shown already is not enabled again
}

void ConditionUIReach::ChangeStatus() {
    isReach = !isReach;
    ShowMark();
}

void ConditionUIReach::ShowMark() {
    if (reachSprite) reachSprite->object()->setActive(isReach);
    if (notReachSprite) notReachSprite->object()->setActive(!isReach);
}
