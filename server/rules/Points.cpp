/*
 * Reads, adds and spends the points of a profile, and sells more of them for gems. Action points
 * take their own way through the level rules; other points are plain counters with the time of
 * their last change. A purchase finds its price and limit from the number already bought, which is
 * kept in the play logs.
 */
#include "server/rules/Points.h"

#include <map>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"

namespace server {

namespace {

// Static inside the function, so the map exists as soon as the first Renewal of any source file
// registers itself.
std::map<std::string, const Renewal*>& renewals() {
    static std::map<std::string, const Renewal*> byKey;
    return byKey;
}

int priceOf(const DefPointInformation& point, int boughtToday) {
    if (point.consume_rule != "curve") return point.consume_value;
    // After 2 purchases this is step 3. A curve without that step ends the sale, even where
    // consume_limit is -1.
    const Row<CurveInformation> step = CurveData::GetDataInfo(point.consume_value, boughtToday + 1);
    require(step != nullptr, "server_limitReached");
    return step->param;
}

int limitOf(const DefPointInformation& point, std::vector<int> paramList) {
    // Both places are read below: {} becomes {-1, -1}, and {7} becomes {7, -1}.
    paramList.resize(2, -1);
    if (point.id == static_cast<int>(DefPointType::sp_quickidlegame))
        return player()
            .CalculateBenefit(point.consume_limit, "times", "idlegame", paramList[0], -1)
            .value_or(point.consume_limit);
    return player()
        .CalculateBenefit(point.consume_limit, "", "", paramList[0], paramList[1])
        .value_or(point.consume_limit);
}

}  // namespace

int pointsOf(const Player& player, const std::string& key) {
    return static_cast<int>(key == UserInfo::AP_KEY ? actionPoints(player) : player.userdata.GetPoint(key));
}

void addPoints(Player& player, const std::string& key, int amount) {
    if (key == UserInfo::AP_KEY) return addActionPoints(player, amount);
    player.userdata.point[key] += amount;
    player.userdata.point_lastupdate[key] = now();
}

void spendPoints(Player& player, const std::string& key, int amount) {
    require(pointsOf(player, key) >= amount, "server_notEnoughPoints", ErrorCode::NotEnoughPoints);
    addPoints(player, key, -amount);
}

void refillDailyPoints(Player& player) {
    // Only fills up: with a maximum of 5, a player with 2 gets 3, and one with 8 keeps 8.
    for (const Row<DefPointInformation>& point : DefPointData::GetTable())
        if (point->isPoint && point->key != UserInfo::AP_KEY)  // oil comes back by the minute
            addPoints(player, point->key, std::max(0, point->max_value - pointsOf(player, point->key)));
}

void buyOnce(Call& call, DefPointType type, const std::vector<int>& paramList) {
    const Row<DefPointInformation> point = requireRow<DefPointData>(type);
    const std::string key = point->GetPlayLogKey(paramList);
    const int bought = usesOf(call.player(), key);
    require(point->consume_limit == -1 || bought < limitOf(*point, paramList), "server_limitReached");
    pay(call, ConfigIntData::GetConfig("itemIDForFreeGem"), priceOf(*point, bought));
    // Counted last, so a refused payment uses up no purchase.
    countUses(call.player(), key, EndTimeType::NextDay);
}

Renewal::Renewal(const std::string& key, Work work, FreeUses freeUses) : work(work), freeUses(freeUses) {
    // Keeps only the pointer, so the Renewal must live as long as lookups are made. A second one
    // with the same key replaces the first.
    renewals()[key] = this;
}

const Renewal* Renewal::find(const std::string& key) {
    const auto found = renewals().find(key);
    return found == renewals().end() ? nullptr : found->second;
}

}  // namespace server
