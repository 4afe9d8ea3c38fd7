#pragma once

#include <optional>
#include <string>

#include "engine/widgets/Label.h"
#include "game/foundation/TimePeriod.h"

// Shows when a period begins and ends; it hides without one, and if there is no date to tell.
class UITimePeriod : public engine::Component {
  public:
    std::string format;    // a composite format for each date; empty: the usual one
    int endEmptyType = 0;  // what stands for a missing end, see TimePeriod::GetTC_DateEnd

    void Setup(std::optional<TimePeriod> time);
    void RefreshUI();

  private:
    engine::Ref<engine::Label> dateBegin, dateEnd;
    std::optional<TimePeriod> time;

    FIELDS(UITimePeriod, Component, dateBegin, dateEnd, format, endEmptyType)
    ACTIONS(RefreshUI)
};
