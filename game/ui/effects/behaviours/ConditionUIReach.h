#pragma once

#include <string>

#include "engine/widgets/Label.h"

// A line that names a condition and marks whether it is met.
class ConditionUIReach : public engine::Component {
  public:
    engine::Ref<engine::Widget> reachSprite, notReachSprite;
    engine::Ref<engine::Label> conditionLabel;

    void Setup(bool reach, const std::string& info);
    void ChangeStatus();
    bool IsReach() const { return isReach; }

    void enabled() override { ShowMark(); }

  private:
    void ShowMark();

    bool isReach = false;

    FIELDS(ConditionUIReach, Component, reachSprite, notReachSprite, conditionLabel, isReach)
    ACTIONS(ChangeStatus)
};
