/*
 * Runs the cool-down of a refresh button. Setup stores the checks, the callback and the gap, then
 * switches the component on; frame() draws what is left, and ClickBtnRefresh calls back once
 * nothing is. The cool-down starts anew only when UpdateRefreshTime is called, which a press
 * doesn't do here.
 */
#include "game/ui/effects/time/RefreshButton.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/time/Countdowns.h"
#include "game/ui/screens/UIPopUp_.h"

using namespace engine;

void RefreshButton::Setup(Check updateCheck, Check refreshCheck, Handler<> refreshCB, bool canUseBtn,
                          const std::string& key) {
    canUpdateCD = std::move(updateCheck);
    canRefresh = std::move(refreshCheck);
    this->refreshCB = std::move(refreshCB);
    gapKey = key;
    // A configured gap that isn't valid leaves refreshGap as it was.
    if (key.empty())
        refreshGap = USUAL_GAP;
    else if (const int gap = ConfigIntData::GetConfig(key + "sec"); ConfigIntData::IsValidConfig(gap))
        refreshGap = gap * TimeSpan::SECOND;
    RefreshUI(canUseBtn);
    setEnabled(true);
}

void RefreshButton::RefreshUI(bool canUseBtn) {
    if (refreshCountDown) refreshCountDown->object()->setActive(canUseBtn);
    if (btn_refresh) btn_refresh->SetStateCustom(canUseBtn);
}

void RefreshButton::enabled() {
    // Without a callback the component switches itself off again, so Setup has to store refreshCB
    // before it calls setEnabled.
    if (refreshCB) return;
    RefreshUI(false);
    setEnabled(false);
}

void RefreshButton::frame() {
    if (!refreshCountDown || (canUpdateCD && !canUpdateCD())) return;
    const TimeSpan rest = Rest();
    // Exactly 0 still counts as cooling, in line with CanRefresh, which wants less than 0.
    const bool isCooling = rest.ticks >= 0;
    refreshCountDown->object()->setActive(isCooling);
    OptionalWidgets::Write(refreshCountDownHint, isCooling ? CoolDownText(rest) : "");
    if (!isCooling) return;
    refreshCountDownSec += time().frameTime;
    if (refreshCountDownSec < 1) return;
    refreshCountDownSec = 0;
    // The fill moves about once a second: with 45 of 60 seconds left it is set to 0.75.
    refreshCountDown->setFillAmount(refreshGap > 0 ? static_cast<float>(rest.ticks) / refreshGap : 0);
}

void RefreshButton::ClickBtnRefresh() {
    if (!CanRefresh())
        return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(gapKey + "ing"), [] {});
    if (canRefresh && !canRefresh()) return;
    if (refreshCB) refreshCB();
}

TimeSpan RefreshButton::Rest() const {
    return {refreshGap - (time().now().ticks - lastRefreshTicks)};
}
