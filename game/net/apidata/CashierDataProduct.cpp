/*
 * Decides whether a pack is shown, whether it can be bought and what it costs. CanBuy joins the
 * separate checks, which can also be asked one by one to learn what stands in the way. They read
 * the player's state and the server's clock afresh, so an answer holds only for the moment.
 */
#include "game/net/apidata/CashierData.h"

#include <algorithm>

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/QualificationData.h"

bool CashierData::Product::IsVisible() const {
    if (displayRule == DisplayRule::DEFAULT) return IsInTime();
    // Both rules show the pack outside its time too. They affect only the display: CanBuy doesn't
    // look at displayRule.
    return displayRule == DisplayRule::FORCE_ENABLE || displayRule == DisplayRule::SKIP_PREREQUISITE;
}

bool CashierData::Product::CanBuy() const {
    return hasPurchasesLeft() && time().IsArrivedTime(foundationHooks.serverTime()) &&
           !isQualificationHeld() && !firstBattleNotPassed() && !isPlayerAboveLevel() &&
           !isPlayerBelowLevel() && missingEarlierProducts().empty();
}

bool CashierData::Product::hasPurchasesLeft() const {
    // A daily limit replaces the total one. Otherwise limit 3 allows a purchase at billingTimes 2
    // and refuses it at 3.
    return HasDailyLimit(true) ? CanUse() : limit == -1 || billingTimes < limit;
}

bool CashierData::Product::isQualificationHeld() const {
    std::optional<int> qualification = ProductsHasQualify();
    if (!qualification) return false;
    const std::vector<Qualify>& owned = player().myQualifies();
    auto held = std::ranges::find(owned, *qualification, &Qualify::id);
    // An entry in the player's list isn't enough; it must also pass HasQualify.
    return held != owned.end() && held->HasQualify();
}

std::optional<std::pair<int, int>> CashierData::Product::firstBattleNotPassed() const {
    // The keys are area numbers as text, so "12" is read as area 12. The search stops at the first
    // quest not passed.
    for (const auto& [key, quests] : preBattle)
        for (const int area = std::atoi(key.c_str()); int quest : quests)
            if (!IsPassedBattle(player().myQuestProgress(), area, quest)) return std::pair(area, quest);
    return std::nullopt;
}

bool CashierData::Product::isPlayerAboveLevel() const {
    // The bound itself may still buy: with 30, level 30 passes and level 31 doesn't.
    return accountLevel_down > 0 && player().GetLevel() > accountLevel_down;
}

bool CashierData::Product::isPlayerBelowLevel() const {
    // With 10, level 9 is too low and level 10 is enough; at 0 no level from 0 up is refused.
    return player().GetLevel() < accountLevel_up;
}

std::vector<int> CashierData::Product::missingEarlierProducts() const {
    std::vector<int> missing = preCashier;
    // Starts from all required products and strikes out those already bought, so an empty result
    // means the condition is met.
    std::erase_if(missing, [&](int earlier) { return isAmong(earlier, hadBeenPurchasedIDList); });
    return missing;
}

std::string CashierData::Product::GetCurreny() const {
    // isPaidWithItem also makes sure that price is set before its id is read.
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
