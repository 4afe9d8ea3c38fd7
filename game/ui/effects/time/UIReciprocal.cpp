/*
 * Keeps the end of a countdown in endTime and writes the rest into a label. Begin works out the
 * end from the server's time if there is none yet, fixedStep redraws when the interval is over or
 * the server time has been synchronised anew, and UpdateUI hands over to Expire once the end has
 * passed.
 */
#include "game/ui/effects/time/UIReciprocal.h"

#include "engine/scene/Clock.h"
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
        // While inactive nothing is worked out; enabled() calls Begin later.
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
    const bool isDue = Clock::covers(time().realTime() - lastUpdate, update_second);
    if (isDue || lastSync != ServerUtil::LastSync()) UpdateUI();
}

void UIReciprocal::UpdateUI() {
    if (endTime.isNone()) return;
    lastUpdate = time().realTime();
    lastSync = ServerUtil::LastSync();
    const TimeSpan rest = endTime - ServerUtil::serverTime();
    if (rest.ticks < 0) return Expire();
    // Every second when hours() is 0, otherwise once a minute.
    update_second = rest.hours() == 0 ? 1 : 60;
    OptionalWidgets::Write(timeLabel, RestTimeCaption(rest));
    if (table) table->layOut();
}

void UIReciprocal::Expire() {
    // The flag is set before Begin, which can come back here through UpdateUI; an end that has
    // passed again then hides the object instead of recursing.
    if (std::exchange(preventRecursive_initializeOk, true)) return object()->setActive(false);
    endTime = DateTime::min();
    Begin();
}
