#pragma once

#include "engine/base/Date.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/foundation/EndTimeType.h"

// Counts down to the server's next daily, weekly or monthly reset. It rolls over once; at the second reset it
// hides.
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
    engine::TimeSpan Rest() const;

    engine::Ref<engine::Label> timeLabel;
    EndTimeType timeType = EndTimeType::NextDay;
    engine::Ref<engine::Container> table;
    bool canRefreshUI = false;
    engine::DateTime endTime;
    int update_second = 1;
    double timer_second = 0;
    bool preventRecursive_initializeOk = false;  // it has rolled over

    FIELDS(UIReciprocal, Component, timeLabel, timeType, table)
    ACTIONS(UpdateUI)
};
