/*
 * Works out which growth steps a card could take now, from the card, its master row and the
 * player's stock in ClientData. The constructors do all the work and keep only the results, so a
 * standing is a snapshot: build a new one after the card or the stock has changed.
 */
#include "game/profile/rules/GrowthStanding.h"

#include <algorithm>

#include "game/cards/dialogs/ExpFeeding.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"

namespace {

bool HoldsAll(const std::vector<Stuff>& materials) {
    return std::ranges::all_of(materials, [](const Stuff& material) {
        return ClientData::instance().IsItemEnough(material.id, material.amount);
    });
}

// A missing list and an empty one both mean that there is no step to pay for. HoldsAll() alone
// would say true for an empty list.
bool CanPayStep(const std::optional<std::vector<Stuff>>& materials) {
    return materials && !materials->empty() && HoldsAll(*materials);
}

bool HoldsExperienceFor(const Card& card) {
    const bool isUnit = card.cardType == static_cast<int>(CardData::Type::Unit);
    return std::ranges::any_of(ClientData::instance().myItems, [&](const Item& stack) {
        // A stack with amount 0 gets a null row here, so it doesn't count as food whatever its
        // item is.
        const Row<ItemInformation> item = stack.amount > 0 ? ItemData::GetDataInfo(stack.id) : nullptr;
        return item && ExpFeeding::IsFood(*item, isUnit);
    });
}

}  // namespace

bool GrowthStanding::IsAtLevelCap(const Card& card) {
    return card.GetLevel() >= CardData::GetMaxLevel(card, false);
}

GrowthStanding::GrowthStanding(const Card& card, const CardInformation& row) {
    const ClientData& player = ClientData::instance();
    // One fitting stack and any gold above 0 are enough; the real cost of a level isn't reckoned
    // here.
    canLevelUp = !IsAtLevelCap(card) && HoldsExperienceFor(card) &&
                 player.GetItemAmount(ConfigIntData::GetConfig("itemIDForGold")) > 0;
    canBreakLimit = card.limit < row.limit && CanPayStep(row.GetLimitBreakRequire(card.limit));
    meetsRareUpCondition = player.CanRareUpCard(card);
    canRareUp =
        meetsRareUpCondition && card.rare < row.GetRareMax() && CanPayStep(row.GetRareUpRequire(card.rare));
}

AwakeningStanding::AwakeningStanding(const Card& card, const CardInformation& row) {
    using Key = Card::QualifyKey;
    const bool isAwakened = card.HasExtraQualify(Key::awaken),
               isSpecial = card.HasExtraQualify(Key::awaken_sp);
    // The materials go straight to HoldsAll(), so an open step with an empty list is ready as soon
    // as the level is reached: with a required level of 40, not at 39 but at 40.
    const auto step = [&](bool isOpen, const char* qualify, int level) {
        return Step{isOpen, isOpen && card.GetLevel() >= level && HoldsAll(row.GetAwakenRequire(qualify))};
    };
    first = step(!isAwakened && !isSpecial && row.awakenRefineType > 0, Key::awaken, row.awakenLevel);
    // At most one of the two steps is open, since the first needs the awaken mark to be absent and
    // this one needs it to be set.
    special = step(isAwakened && !isSpecial && row.awakenSPRefineType > 0, Key::awaken_sp, row.awakenSPLevel);
    if (isAwakened)
        lockKey = special.isOpen ? "2_lobby_character_awaken_done" : "2_lobby_character_awakenSP_done";
    else if (row.awakenRefineType <= 0)
        lockKey = "2_lobby_character_awakenNone";
}
