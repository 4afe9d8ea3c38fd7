/*
 * Builds the lock text shown to the player; each reason added also sets the lock flag.
 */
#include "game/masterdata/quests/LockReasons.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"

void LockReasons::add(const std::string& reason) {
    isLock = true;
    // The break goes only between reasons, so a single one stays on one line.
    if (!text.empty()) text += '\n';
    text += reason;
}

void LockReasons::addUnlessInTime(const TimeWindow& window) {
    const TimePeriod time = window.time();
    const engine::DateTime now = foundationHooks.serverTime();
    if (time.IsInTime(now)) return;
    // Expiry is tested before arrival, so that a finished period is reported as ended.
    if (time.IsExpiredTime(now)) return add(time.GetTC_DateEnd(Caption::Get("2_lobby_areaLock_time_end"), 0));
    // Between its hours or on another weekday
    if (time.IsArrivedTime(now)) return add(Caption::Get("ui_time_hasNotStarted"));
    add(time.GetTC_DateBegin(Caption::Get("2_lobby_areaLock_time")));
}

void LockReasons::addPrerequisite(const PreBattle& preBattle, const QuestNames& names) {
    // Counts areas, not quests: three quests in one area still take the singular caption.
    const char* key = preBattle.size() == 1 ? "2_lobby_areaLock_preBattle" : "2_lobby_areaLock_preBattles";
    add(engine::compose(Caption::Get(key), names.area, names.quest));
}
