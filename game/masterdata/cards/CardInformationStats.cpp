// How a card's stats grow, and what else adds to them.
#include "game/masterdata/records/Card.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/Bits.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"

namespace {

// A configured value below 0 counts as missing.
double boost(const char* key, double otherwise) {
    // The -1 is the mark for a missing key; a configured 0 is kept.
    double configured = ConfigDoubleData::GetConfig(key, -1);
    return configured < 0 ? otherwise : configured;
}

// A missing key adds nothing, so the stat then grows without a rarity bonus.
int rareUpTotalBonus(const char* stat) {
    int configured = ConfigIntData::GetConfig(std::string("ability_add_from_rareUp_") + stat, -1);
    return configured < 0 ? 0 : configured;
}

}  // namespace

// Each level adds a fraction of the base, on top of the base itself. With the default boosts, base
// 100, level 20 and limit 3, a card that isn't a unit gets 100 * 20 / 20 + 100 + 100 * 3 / 5 =
// 260. A unit at rarity 4 gets 200 + 0.25 * 400 + 3 / 6 * 100 = 350, and then its rarity bonus.
double CardInformation::grownStatistic(int base, int rareUpTotalBonus, int lv, int nowRare, int nowLimit,
                                       bool isUnit) const {
    double grown = wrappingProduct(base, lv);
    // Other cards have their own two boosts and gain nothing from rarity, so they leave before the
    // terms for units.
    if (!isUnit) {
        grown = grown / boost("btf_MCard_LevelBoost", 20) + base;
        return grown + wrappingProduct(base, nowLimit) / boost("btf_MCard_limitBoost", 5);
    }
    grown = grown / boost("btf_Card_LevelBoost", 20) + base;
    grown += boost("btf_rareBoost", 0.25) * wrappingProduct(base, nowRare);
    grown += nowLimit / boost("btf_limitBoost", 6) * base;

    // The total bonus is spread evenly over the rarities between the card's first and its highest.
    // With a total of 60, first rarity 3 and highest 5, rarity 4 adds 60 / 2 * 1 = 30 and rarity 5
    // the full 60. A card that starts at its highest has nothing to gain, and the test for 0 keeps
    // it from dividing by zero.
    int raresToGain = GetRareMax() - rare;
    double rarityBonus =
        raresToGain == 0 ? 0 : static_cast<double>(rareUpTotalBonus) / raresToGain * (nowRare - rare);
    return rarityBonus + grown;
}

double CardInformation::GetHP(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(hp, rareUpTotalBonus("hp"), lv, nowRare, nowLimit, isUnit);
}

double CardInformation::GetMP(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(mp, rareUpTotalBonus("mp"), lv, nowRare, nowLimit, isUnit);
}

double CardInformation::GetATK(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(atk, rareUpTotalBonus("atk"), lv, nowRare, nowLimit, isUnit);
}

double CardInformation::GetDEF(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(def, rareUpTotalBonus("def"), lv, nowRare, nowLimit, isUnit);
}

// Agility doesn't grow; the unnamed parameters just keep the signature in line with the other
// stats.
double CardInformation::GetAGI(int, int, int, bool) const {
    return agi;
}

double CardInformation::GetMAG(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(mag, rareUpTotalBonus("mag"), lv, nowRare, nowLimit, isUnit);
}

double CardInformation::GetMDEF(int lv, int nowRare, int nowLimit, bool isUnit) const {
    return grownStatistic(mdef, rareUpTotalBonus("mdef"), lv, nowRare, nowLimit, isUnit);
}

// The rate grows by the same amount with each limit break, and for units alone. Level and rarity
// play no part, which is why `GetStatus_base` can pass 0 for both.
double CardInformation::GetSkillPowerRate(int, int, int nowLimit, bool isUnit) const {
    return isUnit ? ConfigDoubleData::GetConfig("card_limitbreak_skillPowerRate", -1) * nowLimit : 0;
}

CardInformation::GetStatusInput::GetStatusInput()
    : isShowIsntEquip(ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY) {}

// Runs the default constructor first, so the project's setting for `isShowIsntEquip` holds here
// too until a caller changes it.
CardInformation::GetStatusInput::GetStatusInput(std::shared_ptr<Card> card, bool useMyOwnTitle,
                                                std::shared_ptr<const UserInfo> profile)
    : GetStatusInput() {
    // The parameters hide the fields of the same names, so `this->` is needed for the assignments
    // to reach the fields.
    this->card = std::move(card);
    this->useMyOwnTitle = useMyOwnTitle;
    this->profile = std::move(profile);
}

// The input must hold a card, since it is read without a test. Level, rarity and limit come from
// that card, the base values from this row.
AbilityStatus::ForDouble CardInformation::GetStatus_base(const GetStatusInput& input) const {
    const Card& card = *input.card;
    int lv = card.GetLevel(this);
    bool isUnit = card.cardType == static_cast<int>(CardData::Type::Unit);
    AbilityStatus::ForDouble status;
    status.hp = GetHP(lv, card.rare, card.limit, isUnit);
    status.mp = GetMP(lv, card.rare, card.limit, isUnit);
    status.atk = GetATK(lv, card.rare, card.limit, isUnit);
    status.def = GetDEF(lv, card.rare, card.limit, isUnit);
    status.agi = agi;
    status.mag = GetMAG(lv, card.rare, card.limit, isUnit);
    status.mdef = GetMDEF(lv, card.rare, card.limit, isUnit);
    status.skillPowerRate = GetSkillPowerRate(0, 0, card.limit, isUnit);
    return status;
}

AbilityStatus::ForDouble CardInformation::GetStatus_equips(const GetStatusInput& input) const {
    // A given list of equipment replaces what the card itself wears, even if the list is empty,
    // which allows a status to be worked out for other gear.
    return input.equips ? EquipmentData::GetAbility(*input.equips, input.equips_info, input.isShowIsntEquip)
                        : EquipmentData::GetAbilityByCard(*input.card, input.isShowIsntEquip);
}

// Adds up what comes from neither growth nor equipment: the card's attributes, titles and ability
// items, the library, and the account.
AbilityStatus::ForDouble CardInformation::GetStatus_other(const GetStatusInput& input) const {
    AbilityStatus::ForDouble sum = input.card->GetAllAttributeExtraAbility();
    // The player's own items go before a given list. With neither, items add nothing.
    const std::vector<Item>* items = input.useMyOwnTitle ? &player().myItems()
                                     : input.items       ? &*input.items
                                                         : nullptr;
    if (items)
        for (ItemData::UsageType usage : {ItemData::UsageType::Title, ItemData::UsageType::AbilityItem})
            AbilityStatus::MergeAbility(sum, ItemData::GetAbilityFromItemType(*items, usage));

    // The library and the account abilities both hang on a profile, so without one the sum ends
    // with attributes and items.
    if (!input.profile) {
        engine::logError("Check!!");
        return sum;
    }
    // The library bonus is looked up by `originIDBind` rather than by the card's own ID, and there
    // may be none.
    if (const AbilityStatus::ForInt* library = input.profile->GetLibraryAbility(originIDBind))
        AbilityStatus::MergeAbility(sum, *library);
    for (const AbilityStatus::ForInt& ability : player().GetAccountAbilities(*input.profile))
        AbilityStatus::MergeAbility(sum, ability);
    return sum;
}

// Growth and equipment are merged alike for all cards. The type matters just for the last merge,
// whose flag is false for memory cards.
AbilityStatus::ForDouble CardInformation::GetStatus_all(const GetStatusInput& input) const {
    bool isMemoryCard = input.card->cardType == static_cast<int>(CardData::Type::MemoryCard);
    AbilityStatus::ForDouble sum;
    AbilityStatus::MergeAbility(sum, GetStatus_base(input));
    AbilityStatus::MergeAbility(sum, GetStatus_equips(input));
    return AbilityStatus::MergeAbility(sum, GetStatus_other(input), !isMemoryCard);
}
