#include "game/net/apidata/CashierData.h"

#include <algorithm>

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/QualificationData.h"

bool CashierData::Product::IsVisible() const {
    if (displayRule == DisplayRule::DEFAULT) return IsInTime();
    return displayRule == DisplayRule::FORCE_ENABLE || displayRule == DisplayRule::SKIP_PREREQUISITE;
}

bool CashierData::Product::CanBuy() const {
    return hasPurchasesLeft() && time().IsArrivedTime(foundationHooks.serverTime()) &&
           !isQualificationHeld() && areBattlesPassed() && isForPlayersLevel() && areEarlierProductsBought();
}

bool CashierData::Product::hasPurchasesLeft() const {
    return HasDailyLimit(true) ? CanUse() : limit == -1 || billingTimes < limit;
}

bool CashierData::Product::isQualificationHeld() const {
    std::optional<int> qualification = ProductsHasQualify();
    if (!qualification) return false;
    const std::vector<Qualify>& owned = player().myQualifies();
    auto held = std::ranges::find(owned, *qualification, &Qualify::id);
    return held != owned.end() && held->HasQualify();
}

bool CashierData::Product::areBattlesPassed() const {
    for (const auto& [area, quests] : preBattle)
        for (int quest : quests)
            if (!IsPassedBattle(player().myQuestProgress(), std::atoi(area.c_str()), quest)) return false;
    return true;
}

bool CashierData::Product::isForPlayersLevel() const {
    int level = player().GetLevel();
    return (accountLevel_down <= 0 || level <= accountLevel_down) && level >= accountLevel_up;
}

bool CashierData::Product::areEarlierProductsBought() const {
    return std::ranges::all_of(preCashier,
                               [&](int earlier) { return isAmong(earlier, hadBeenPurchasedIDList); });
}

std::string CashierData::Product::GetCurreny() const {
    Row<ItemInformation> item = isPaidWithItem() ? ItemData::GetDataInfo(price->id) : nullptr;
    return item ? item->GetName() : Caption::Get("2_cashier_currency@");
}

float CashierData::Product::GetPrice() const {
    if (isPaidWithItem()) return static_cast<float>(price->amount);
    const Price* inMoney = GetInstance().GetPriceByProductID(productID);
    return inMoney ? inMoney->GetPrice() : UNKNOWN_PRICE;
}

std::optional<int> CashierData::Product::ProductsHasQualify() const {
    for (const ProductContent& content : products)
        if (SerialDataInfo::GetDataTypeByID(content.id) == SerialDataInfo::Type::QUALIFY &&
            QualificationData::GetDataInfo(content.id))
            return content.id;
    return std::nullopt;
}
