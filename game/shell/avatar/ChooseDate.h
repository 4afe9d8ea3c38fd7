#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Container;
class Label;
}  // namespace engine

// The picker for a birthday: a month to step through and a cell for each of its days.
class ChooseDate : public engine::Component {
  public:
    using Chosen = engine::Handler<int, int>;  // month, day

    // A hidden picker below `uiRoot`, by default the configured one.
    static ChooseDate* GetUI(engine::Object* uiRoot, const std::string& bundle = "",
                             const std::string& asset = "");

    bool closeUIWhenOK = true;

    // Opens on today's month or day in place of one that does not exist. Years are not supported.
    void Setup(Chosen cb, int month, int day, const std::string& title, const std::string& message,
               bool needYear = false);

    void ChangeMonth_next() { ChangeMonth(1); }
    void ChangeMonth_last() { ChangeMonth(-1); }
    void ChangeDay(const std::string& objectName);  // of the cell, which is its day
    void Ok();
    void Close();

  private:
    void ChangeMonth(int step);
    void ShowDate();
    void BuildDayCells();
    engine::Object* MakeDayCell(int day);

    engine::Ref<engine::Label> titleLabel, messageLabel, selectResultLabel, year, month;
    engine::Ref<engine::Container> week_grid;
    engine::Ref<engine::Object> datePrefab;  // a button with a label
    engine::Ref<engine::Object> selectDay;   // the marker; it lies beside the grid
    engine::Ref<engine::Button> btn_month_next, btn_month_last;

    int dayMax = 31, select_month = 1, select_day = 1;
    Chosen okCB;
    std::vector<engine::Ref<engine::Object>> dayList;

    FIELDS(ChooseDate, Component, titleLabel, messageLabel, selectResultLabel, year, month, week_grid,
           datePrefab, selectDay, btn_month_next, btn_month_last, closeUIWhenOK)
    ACTIONS(ChangeMonth_next, ChangeMonth_last, ChangeDay, Ok, Close)
};
