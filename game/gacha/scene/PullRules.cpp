/*
 * Works out from a gacha's data which pull buttons to offer, what a draw costs, what to ask the
 * player and what to send to the server. Button, question and request take their price from the
 * same CostOf, so a free draw is treated alike in all of them. Other functions make the sort key
 * of a row, the lines on the player's purse and the IDs and rarities for the reveal. Nothing is
 * stored here: the answers come from the arguments, the client data, the master data and the
 * platform SDK.
 */
#include "game/gacha/scene/PullRules.h"

#include "engine/base/Text.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/userdata/ClientData.h"

namespace PullRules {
namespace {

// Turns a missing limit and one without a daily limit into null, so callers need a single test.
// The pointer leads into the gacha's own field and must not outlive it.
const PlayLogLimit* Counted(const std::optional<PlayLogLimit>& limit) {
    return limit && limit->HasDailyLimit(true) ? &*limit : nullptr;
}

// Single draws and combos have separate free allowances; one does not use up the other here.
const PlayLogLimit* FreeDraws(const GachaInfo& gacha, int draws) {
    return Counted(draws == 1 ? gacha.playForFreeOne : gacha.playForFreeCombo);
}

// A free draw covers the whole combo. At a consumeAmount of 50, ten draws cost 500, or 0 while a
// free combo is left today.
int CostOf(const GachaInfo& gacha, int draws) {
    const PlayLogLimit* free = FreeDraws(gacha, draws);
    return free && free->RestDailyTimes() > 0 ? 0 : gacha.consumeAmount * draws;
}

std::string NameOfItem(int id) {
    const auto item = ItemData::GetDataInfo(id);
    return item ? item->GetName() : "";
}

// The number of the log type completes the caption key, so each type needs a caption of its own:
// type 2 looks up the prefix followed by "2".
std::string WhatIsLeft(const std::string& keyPrefix, const PlayLogLimit& limit) {
    return Caption::Get(keyPrefix + std::to_string(static_cast<int>(limit.playLogType)),
                        limit.RestDailyTimes());
}

std::string CostLine(const GachaInfo& gacha, int draws) {
    const std::string paid = ItemData::IsPaidGem(gacha.consumeID) ? Caption::Get("3_gacha_paidGem") : "";
    return engine::compose(Caption::Get("3_gacha_ask_msg_consume"), paid, NameOfItem(gacha.consumeID),
                           CostOf(gacha, draws), engine::compose("<{0}>", gacha.consumeID));
}

}  // namespace

// Zero padding makes the order of the texts follow the order of the numbers, as long as these are
// not negative and fit their width. A usable gacha with order 12 and ID 345 gives
// "02_000012_000345"; an unusable one starts with "01" and sorts below it.
std::string RowKey(const GachaInfo& gacha) {
    return engine::compose("{0:00}_{1:000000}_{2:000000}", gacha.CanUse() ? 2 : 1, gacha.order, gacha.id);
}

// A cashier gacha offers the single draw alone, whatever its combo type. Otherwise OnlyTen hides
// the single button and OnlyOne the combo. With a daily limit the type has to match the button: a
// limited gacha that allows both draws has both buttons flagged, while a limited OnlyOne shows
// just a valid single one. A daily of -1 means no limit, 0 that it is used up.
Button ButtonFor(const GachaInfo& gacha, int draws) {
    using enum GachaInfo::ComboType;
    const bool isSingle = draws == 1;
    const PlayLogLimit* limit = Counted(gacha.playForGachaLimit);
    return {.isShown = isSingle ? gacha.comboType() != OnlyTen || gacha.IsCashierGacha()
                                : gacha.comboType() != OnlyOne && !gacha.IsCashierGacha(),
            .isMisconfigured = limit && gacha.comboType() != (isSingle ? OnlyOne : OnlyTen),
            .cost = CostOf(gacha, draws),
            .daily = limit ? limit->RestDailyTimes() : -1};
}

std::string Question(const GachaInfo& gacha, int draws) {
    std::string text = engine::compose(Caption::Get("3_gacha_ask_msg_combo"), gacha.GetName(), draws);
    // The remaining draws are mentioned only where a daily limit counts.
    if (const PlayLogLimit* limit = Counted(gacha.playForGachaLimit))
        text += WhatIsLeft("3_gacha_ask_msg_gachaLimit_", *limit);
    const PlayLogLimit* free = FreeDraws(gacha, draws);
    text += free ? WhatIsLeft("3_gacha_ask_msg_playForFree_", *free) : CostLine(gacha, draws);
    return text + Caption::Get("3_gacha_ask_msg_end");
}

// The cost is fixed at this moment, so a free draw goes out with a consumeAmount of 0. Both flags
// start as false; KeepRoll later sets isRetryEnd.
Params Parameters(const GachaInfo& gacha, int draws) {
    return {{"id", gacha.id},
            {"amount", draws},
            {"isReplace", false},
            {"isRetryEnd", false},
            {"consumeID", gacha.consumeID},
            {"consumeAmount", CostOf(gacha, draws)}};
}

// The cashier case comes first, because its coins are known to the platform SDK and not to the
// client data; "--" stands in while they cannot be displayed. Gems take two lines, paid and free,
// and other items one.
std::vector<std::string> OwnedLines(const GachaInfo& gacha) {
    const ClientData& data = ClientData::instance();
    auto line = [](const std::string& name, const auto& amount) {
        return engine::compose(Caption::Get("3_gacha_ownDisplay"), name, amount);
    };
    if (gacha.IsCashierGacha())
        return {line(Caption::Get("2_cashier_ui_coins"), PlatformSDKManager::CanDisplayCoinData()
                                                             ? std::to_string(PlatformSDKManager::GetCoins())
                                                             : "--")};
    if (!ItemData::IsGem(gacha.consumeID))
        return {line(NameOfItem(gacha.consumeID), data.GetItemAmount(gacha.consumeID))};
    return {line(Caption::Get("x_paidGem"), data.GetGemAmount(ItemData::Currency::PAID_GEM)),
            line(Caption::Get("x_freeGem"), data.GetGemAmount(ItemData::Currency::FREE_GEM))};
}

// Gives one ID per reward in the same order, which GachaReveal relies on when it indexes both
// lists. A reward with ID 900 and originID 12 is revealed as 12 if cardList holds 12, otherwise as
// 900.
std::vector<int> RevealedIDs(const std::vector<Stuff>& rewards, const std::vector<int>& cardList) {
    std::vector<int> ids;
    for (const Stuff& reward : rewards)
        ids.push_back(reward.originID > 0 && std::ranges::count(cardList, reward.originID) ? reward.originID
                                                                                           : reward.id);
    return ids;
}

Rarities RaritiesOf(const std::vector<Stuff>& rewards) {
    Rarities rarities{};
    // The array has ten places, so further rewards are left out, and places without a reward or a
    // card keep 0.
    for (size_t i = 0; i < std::min(rewards.size(), rarities.size()); ++i)
        if (const auto card =
                BaseDataInfo(rewards[i].originID != 0 ? rewards[i].originID : rewards[i].id).cardInfo)
            rarities[i] = card->rare;
    return rarities;
}

}  // namespace PullRules
