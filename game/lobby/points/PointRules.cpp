/*
 * Calculates how points recover with time and what limits or prices apply to spending and buying
 * them. It keeps no state of its own: results come from the arguments, the master data and the
 * player's current data.
 */
#include "game/lobby/points/PointRules.h"

#include <cmath>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "game/masterdata/config/CurveData.h"
#include "game/userdata/ClientData.h"

namespace PointRules {

namespace {

// The arena or the shop whose own daily uses are free.
const PlayLogLimit* GiverOfFreeUses(DefPointType type, int id) {
    const ClientData& player = ClientData::instance();
    if (type == DefPointType::sp_playercpulist || type == DefPointType::sp_player3v3list) {
        const auto arena =
            player.GetPVPInfo(type == DefPointType::sp_playercpulist ? "playercpu" : "player3v3");
        return arena && arena->id == id ? arena.get() : nullptr;
    }
    if (type == DefPointType::sp_randomgoods)
        for (const auto& shop : player.shopList)
            if (shop->shopID == id) return shop.get();
    return nullptr;
}

}  // namespace

std::string Countdown::Text() const {
    // 125 seconds become 2:05.
    const int seconds = engine::toInt(secondsToNext);
    return engine::compose("{0:0}:{1:00}", seconds / 60, seconds % 60);
}

std::optional<Countdown> CountdownOf(double points, int most, int secondsPerPoint) {
    if (points >= most) return std::nullopt;
    // With 2.25 points of at most 5 and 100 seconds per point, the next is 75 seconds away and the
    // full count 275. At exactly 2 points the next takes the whole 100.
    return Countdown{.secondsToNext = (std::floor(points) + 1 - points) * secondsPerPoint,
                     .secondsToFull = (most - points) * secondsPerPoint};
}

std::optional<int> PriceOf(const DefPointInformation& point, int purchases) {
    if (point.consume_rule != "curve") return point.consume_value;
    // Under a curve, consume_value names the curve instead of the price. After 2 purchases the
    // price is that of step 3; a step the curve lacks gives no price.
    const auto step = CurveData::GetDataInfo(point.consume_value, purchases + 1);
    return step ? std::optional(step->param) : std::nullopt;
}

bool HasRoomForPurchase(const DefPointInformation& point) {
    const int value = point.GetPointByInfo();
    // A value of -1 skips the limit. With a limit of 10 and 3 points recovered, a value of 7 still
    // has room and 8 does not.
    return value == -1 || value + point.GetRecoverPointByInfo() <= point.max_limit;
}

bool HasFreeUse(const DefPointInformation& point, const std::vector<int>& paramList) {
    if (paramList.empty()) return false;
    const PlayLogLimit* giver = GiverOfFreeUses(static_cast<DefPointType>(point.id), paramList[0]);
    return giver && giver->RestDailyTimes() > 0;
}

int DailyLimitOf(const DefPointInformation& point, const std::vector<int>& paramList) {
    // Returned before the benefits are applied, so they cannot alter a -1.
    if (point.consume_limit == -1) return -1;
    std::vector<int> target = paramList;
    // Makes exactly two entries for the lookup below: {7} becomes {7, -1}, and {7, 8, 9} becomes
    // {7, 8}.
    target.resize(2, -1);
    const Benefit::List benefits = ClientData::instance().GetBenefit("", "", target[0], target[1]);
    return Benefit::CalculateValue(point.consume_limit, benefits).result;
}

}  // namespace PointRules
