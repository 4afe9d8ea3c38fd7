#pragma once

#include <string>

#include "engine/scene/Component.h"

// A "new" mark that shows for some days after a date.
class HintNewTimeUI : public engine::Component {
  public:
    std::string startTime;
    int timeSpanLessThanDay = 8;

    void RefreshUI();  // after `startTime` was set

  private:
    FIELDS(HintNewTimeUI, engine::Component, startTime, timeSpanLessThanDay)
};
