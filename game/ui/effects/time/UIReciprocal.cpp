#include "game/ui/effects/time/UIReciprocal.h"

#include "engine/scene/Clock.h"
#include "engine/scene/FixedStep.h"
#include "engine/scene/Object.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/ServerUtil.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/time/Countdowns.h"

using namespace engine;

void UIReciprocal::Setup(EndTimeType timeType) {
    if (std::exchange(this->timeType, timeType) != timeType) {
        endTime = DateTime::min();
        preventRecursive_initializeOk = false;
        if (isActive()) Begin();
    }
    object()->setActive(timeType != EndTimeType::None);
}

void UIReciprocal::Begin() {
    if (timeType == EndTimeType::None) return object()->setActive(false);
    if (endTime.isNone()) {
        endTime = NextReset(timeType, ServerUtil::serverTime(), ConfigIntData::GetConfig("_timeZone"));
        canRefreshUI = true;
    }
    UpdateUI();
}

void UIReciprocal::fixedStep() {
    if (!canRefreshUI) return;
    timer_second += FIXED_STEP;
    if (!Clock::covers(timer_second, update_second)) return;
    timer_second = 0;
    UpdateUI();
}

void UIReciprocal::UpdateUI() {
    if (endTime.isNone()) return;
    const TimeSpan rest = Rest();
    if (rest.ticks < 0) return Expire();
    update_second = rest.hours() == 0 ? 1 : 60;
    OptionalWidgets::Write(timeLabel, RestTimeCaption(rest));
    if (table) table->layOut();
}

void UIReciprocal::Expire() {
    if (std::exchange(preventRecursive_initializeOk, true)) return object()->setActive(false);
    endTime = DateTime::min();
    Begin();
}

TimeSpan UIReciprocal::Rest() const {
    return endTime - ServerUtil::serverTime();
}
