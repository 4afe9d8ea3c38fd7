/*
 * Lets the player pick a month and day from a grid of day cells. Setup, the month buttons and the
 * day cells change the selection, and each then calls ShowDate, which brings it into range and
 * updates the widgets. The chosen date leaves only through Ok; Close drops it.
 */
#include "game/shell/avatar/ChooseDate.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/avatar/AvatarRules.h"
#include "game/ui/screens/DialogRegistry.h"

ChooseDate* ChooseDate::GetUI(engine::Object* uiRoot, const std::string& bundle, const std::string& asset) {
    return uiRoot ? OpenDialog<ChooseDate>(DialogAddress("ui_chooseDate", bundle, asset), uiRoot) : nullptr;
}

void ChooseDate::Setup(Chosen cb, int newMonth, int day, const std::string& title, const std::string& message,
                       bool needYear) {
    if (needYear) return;
    object()->setActive(true);
    okCB = std::move(cb);
    if (titleLabel) titleLabel->setText(title);
    if (messageLabel) messageLabel->setText(message);

    const engine::WallTime today = foundationHooks.serverTime().onDevice();
    // A month out of range becomes today's by server time. A day that the month lacks becomes
    // today's day, or 1 if that does not fit either: 30 February opened on the 31st gives 1.
    select_month = newMonth >= 1 && newMonth <= 12 ? newMonth : today.month();
    dayMax = AvatarRules::DaysInMonth(select_month);
    if (day < 1 || day > dayMax) day = today.day() <= dayMax ? today.day() : 1;
    select_day = day;
    ShowDate();
}

// Stops at both ends of the year. From 31 March one step back makes dayMax 28 and ShowDate lowers
// the day to 28; stepping forward again leaves it there.
void ChooseDate::ChangeMonth(int step) {
    if (select_month + step < 1 || select_month + step > 12) return;
    select_month += step;
    dayMax = AvatarRules::DaysInMonth(select_month);
    ShowDate();
}

// The day comes from the cell's name, so "07" selects 7.
void ChooseDate::ChangeDay(const std::string& objectName) {
    const auto day = engine::parseInt(objectName);
    if (!day) return engine::logWarning("parse int failed:" + objectName);
    select_day = *day;
    ShowDate();
}

void ChooseDate::ShowDate() {
    // This also keeps select_day - 1 a valid index into dayList below.
    select_day = std::clamp(select_day, 1, dayMax);
    if (month) month->setText(std::to_string(select_month));
    if (btn_month_next) btn_month_next->setUsable(select_month < 12);
    if (btn_month_last) btn_month_last->setUsable(select_month > 1);
    if (selectResultLabel)
        selectResultLabel->setText(Caption::Get("1_lobby_changeBirth_result", {select_month, select_day}));

    if (!week_grid || !datePrefab) return;
    if (std::ssize(dayList) != dayMax) BuildDayCells();
    // Positions are read after any rebuilding, when the grid has been laid out.
    if (selectDay) selectDay->setPosition(dayList[select_day - 1]->position());
}

// Adds or removes cells only at the end, so the remaining ones keep their numbers: from 31 to 28
// days the last three go.
void ChooseDate::BuildDayCells() {
    for (; std::ssize(dayList) > dayMax; dayList.pop_back()) dayList.back()->destroy();
    while (std::ssize(dayList) < dayMax) dayList.push_back(MakeDayCell(static_cast<int>(dayList.size()) + 1));
    week_grid->layOut();
}

engine::Object* ChooseDate::MakeDayCell(int day) {
    engine::Object* cell = engine::copyObject(datePrefab, week_grid->object());
    cell->name = fmt::format("{:02}", day);
    if (auto* label = cell->getBelow<engine::Label>(true)) label->setText(std::to_string(day));
    // The name is captured as a copy, since the click comes long after this call.
    if (auto* button = cell->get<engine::Button>())
        button->clicked += {this, [this, name = cell->name] { ChangeDay(name); }};
    cell->setActive(true);
    return cell;
}

void ChooseDate::Ok() {
    // Closing before the callback lets the callback open the picker again.
    if (closeUIWhenOK) Close();
    okCB(select_month, select_day);
}

void ChooseDate::Close() {
    object()->setActive(false);
}
