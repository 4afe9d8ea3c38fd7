/*
 * Answers a shop's questions about goods: whether they are sold out, how many can be bought at
 * once, what to write about their limits, how they sort and which of the player's stores they
 * fill. The answers come from the goods, the master data and, for quantities, from what the player
 * holds. The total limit and the periodic one are tested separately, because they have different
 * captions, and IsSoldOut joins the two.
 */
#include "game/shop/goods/GoodsRules.h"

#include "engine/base/Text.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"

namespace GoodsRules {
namespace {

struct PeriodCaptions {
    const char *limit, *rest, *soldOut;
};

// A period other than month or week gets the daily captions.
PeriodCaptions CaptionsOf(EndTimeType period) {
    if (period == EndTimeType::NextMonth)
        return {"2_lobby_shop_goods_monthlylimit", "2_lobby_shop_goods_monthlyRest",
                "2_lobby_shop_soldOut_Monthly"};
    if (period == EndTimeType::NextWeek)
        return {"2_lobby_shop_goods_weeklylimit", "2_lobby_shop_goods_weeklyRest",
                "2_lobby_shop_soldOut_Weekly"};
    return {"2_lobby_shop_goods_dailylimit", "2_lobby_shop_goods_dailyRest", "2_lobby_shop_soldOut_daily"};
}

// restLimit counts only where there is a total limit, hence the test before it.
bool IsGoneForGood(const GoodsInfo& goods) {
    return goods.HasLimit() && goods.restLimit < 1;
}

bool IsGoneForNow(const GoodsInfo& goods) {
    return goods.HasDailyLimit(true) && goods.RestDailyTimes() < 1;
}

}  // namespace

Stuff Thing(const GoodsInfo& goods) {
    return {goods.id_goods,    goods.amount_goods,  goods.rare_goods,
            goods.limit_goods, goods.buildID_goods, goods.buildID_suffix_goods};
}

bool HasExtras(const GoodsInfo& goods) {
    return goods.extraGoods && !GetGifts(*goods.extraGoods).empty();
}

bool IsSoldOut(const GoodsInfo& goods) {
    return IsGoneForGood(goods) || IsGoneForNow(goods);
}

// Starts from how many the player can pay for, then lets each limit that applies lower the number.
// A negative start means no bound, and it stays so if no limit applies.
int LargestQuantity(const GoodsInfo& goods) {
    int most = ClientData::instance().CountCanUseMaxTimes(goods.priceID, goods.price);
    auto bound = [&most](int left) {
        // The first bound replaces "no bound", later ones can only lower it: with 3 left, -1 and
        // 10 both become 3, while 2 stays 2. A negative rest counts as 0.
        if (most < 0 || most > left) most = std::max(left, 0);
    };
    if (goods.HasLimit()) bound(goods.restLimit);
    if (goods.HasDailyLimit(true)) bound(goods.RestDailyTimes());
    const Row<ItemInformation> item = BaseDataInfo(goods.id_goods).itemInfo;
    // Counts whole purchases that still fit under the item's maximum. With a maximum of 100, 95
    // held and 2 in each purchase, 5 / 2 gives 2.
    if (item && item->maximum > 0 && goods.amount_goods > 0)
        bound((item->maximum - ClientData::instance().GetAmount(item->id)) / goods.amount_goods);
    return most;
}

// Where both limits exist, the card shows the periodic one.
LimitTexts DescribeLimit(const GoodsInfo& goods) {
    const PeriodCaptions period = CaptionsOf(goods.playLogType);
    if (goods.HasDailyLimit(true))
        return {Caption::Get(period.limit), Caption::Get(period.rest, goods.RestDailyTimes())};
    if (!goods.HasLimit()) return {};
    return {Caption::Get("2_lobby_shop_goods_limit", goods.limit),
            Caption::Get("2_lobby_shop_goods_rest", goods.restLimit)};
}

std::string RestTime(const GoodsInfo& goods) {
    return ::RestTime(goods.time());
}

// The most lasting reason comes first: full storage is told only for goods that are neither sold
// out nor out of time.
std::string WhyNotForSale(const GoodsInfo& goods, bool isStorageFull) {
    if (IsGoneForGood(goods)) return Caption::Get("2_lobby_shop_soldOut");
    if (IsGoneForNow(goods)) return Caption::Get(CaptionsOf(goods.playLogType).soldOut);
    if (!goods.IsInTime()) return Caption::Get("2_lobby_shop_goods_timesExpired");
    return isStorageFull ? Caption::Get("2_lobby_shop_goods_equipMax") : "";
}

std::string RowKey(const GoodsInfo& goods, bool isAscending) {
    // The prefix flips with the direction so that sold-out goods end up last either way. Goods
    // that can be bought get 0 when ascending and 1 when descending; with shopID 3 and order 12
    // that is "0_000003_000012" or "1_000003_000012".
    const int prefix = IsSoldOut(goods) == isAscending ? 1 : 0;
    return engine::compose("{0:0}_{1:000000}_{2:000000}", prefix, goods.shopID, goods.order);
}

// Equipment rows name exactly one store. A GachaBox item whose param2 is not 1 counts for both,
// and other goods need neither.
Stores StoresOf(const GoodsInfo& goods) {
    const BaseDataInfo rows(goods.id_goods);
    if (rows.equipInfo) return {!rows.equipInfo->IsIsntEquipment(), rows.equipInfo->IsIsntEquipment()};
    const bool mayHoldAssets =
        rows.itemInfo && rows.itemInfo->usage == ItemUsageType::GachaBox && rows.itemInfo->param2 != 1;
    return {mayHoldAssets, mayHoldAssets};
}

}  // namespace GoodsRules
