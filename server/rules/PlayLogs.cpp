/*
 * Keeps one counter per key in the player's logs and compares it with limits. Reading a counter
 * doesn't look at the date, so counts are right only after forgetEndedPeriods has dropped those
 * whose period is over.
 */
#include "server/rules/PlayLogs.h"

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "server/game/Clock.h"
#include "server/game/Refusal.h"

namespace server {

namespace {

// Some players' counts of quests were stored as never starting again.
EndTimeType periodOf(const PlayLog& log) {
    // The first quest with this key decides; the stored period serves only keys that no quest has.
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id))
            if (quest->playLogKey == log.key) return quest->playLogType;
    return static_cast<EndTimeType>(log.param1);
}

}  // namespace

int usesOf(const Player& player, const std::string& key) {
    const auto log = std::ranges::find(player.playLogs, key, &PlayLog::key);
    return log == player.playLogs.end() ? 0 : log->counter;
}

void countUses(Player& player, const std::string& key, EndTimeType period, int times) {
    // A limit without a key isn't counted.
    if (key.empty()) return;
    const auto log = std::ranges::find(player.playLogs, key, &PlayLog::key);
    if (log != player.playLogs.end())
        log->counter += times;
    else
        player.playLogs.push_back({key, static_cast<int>(period), 0, times});
}

void countUses(Player& player, const PlayLogLimit& limit, int times) {
    countUses(player, limit.playLogKey, limit.playLogType, times);
}

void requireUsesLeft(const Player& player, const PlayLogLimit& limit, int times) {
    if (limit.playLogKey.empty() || limit.playLogLimit <= 0) return;
    // With a limit of 3 and 2 used, 1 more passes and 2 are refused.
    require(times <= limit.GetPlayLogLimit() - usesOf(player, limit.playLogKey), "server_limitReached");
}

void useUp(Player& player, const PlayLogLimit& limit, int times) {
    requireUsesLeft(player, limit, times);
    countUses(player, limit, times);
}

void forgetEndedPeriods(Player& player, engine::DateTime lastVisit, engine::DateTime now) {
    // Dropping the entry is the reset: usesOf gives 0 for a missing key.
    std::erase_if(player.playLogs,
                  [&](const PlayLog& log) { return !isSamePeriod(lastVisit, now, periodOf(log)); });
}

}  // namespace server
