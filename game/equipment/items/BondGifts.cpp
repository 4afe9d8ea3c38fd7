/*
 * Decides whether an item can be given to raise a card's bond and how many points one piece
 * brings. Both answers come from the item's parameters and its rule, and nothing is stored between
 * calls.
 */
#include "game/equipment/items/BondGifts.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"

namespace BondGifts {

int favoriteChangePoint() {
    const int configured = ConfigIntData::GetConfig("favorite_add_from_kizuna");
    // -1 stands for a missing setting and gives 2; a configured 0 is kept.
    return configured == -1 ? 2 : configured;
}

bool IsOffered(const ItemInformation& item, const CardInformation* card,
               const std::vector<ItemUsageType>& usages) {
    if (item.param1 != ItemParam_Consumable::ATTRIBUTE || item.param2 < 1 ||
        item.paramS1 != AttributeKey::Card::kizuna)
        return false;
    if (!usages.empty() &&
        std::ranges::none_of(usages, [&](ItemUsageType usage) { return item.HasUsage(usage); }))
        return false;
    // An item without rule entries is offered to any card.
    return item.paramA1.empty() || item.Kizuna_IsMatchRule(card);
}

Value GetKizunaValue(const ItemInformation& item, const CardInformation* card,
                     const CharInfoInformation* character) {
    // With param2 10 and a rule that holds, param3 3 gives 30 points; param3 0 falls back to the
    // favourite's factor, by default 20.
    if (item.Kizuna_IsMatchRule(card))
        return {item.param2 * (item.param3 > 0 ? item.param3 : favoriteChangePoint()),
                "2_itemSelector_ItemKizuna_favorite_sp_hint"};
    if (character && character->IsFavoriteItem(item.id))
        return {item.param2 * favoriteChangePoint(), "2_itemSelector_ItemKizuna_favorite_hint"};
    return {item.param2, ""};
}

}  // namespace BondGifts
