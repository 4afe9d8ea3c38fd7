#pragma once

#include <optional>

#include "engine/base/Date.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/foundation/EndTimeType.h"

// Counts down to the server's next daily, weekly or monthly reset. It rolls over once; at the second reset it
// hides. By real time, so that a device that wakes up doesn't go on showing what was left before.
class UIReciprocal : public engine::Component {
  public:
    using EndTimeType = ::EndTimeType;

    void Setup(EndTimeType timeType);  // a countdown that has started keeps its end
    void UpdateUI();

    void enabled() override { Begin(); }
    void fixedStep() override;

  private:
    void Begin();
    void Expire();

    engine::Ref<engine::Label> timeLabel;
    EndTimeType timeType = EndTimeType::NextDay;
    engine::Ref<engine::Container> table;
    bool canRefreshUI = false;
    engine::DateTime endTime;
    int update_second = 1;
    double lastUpdate = 0;  // in real time
    std::optional<double> lastSync;
    bool preventRecursive_initializeOk = false;  // it has rolled over

    FIELDS(UIReciprocal, Component, timeLabel, timeType, table)
    ACTIONS(UpdateUI)
};
