/*
 * Adjusts a tab's use limit by the player's benefits, keeping the plain limit if no value comes
 * back, and words its closing time.
 */
#include "game/net/apidata/ShopInfo.h"

#include "engine/base/Text.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"

int ShopInfo::GetPlayLogLimit() const {
    return player().CalculateBenefit(playLogLimit, "free_times", "shop", shopID, -1).value_or(playLogLimit);
}

std::string ShopInfo::GetTimeHint() const {
    std::string end = time().GetTC_DateEnd("", 0);
    return end.empty() ? "" : engine::compose(Caption::Get("2_lobby_shop_shop_times"), end);
}
