/*
 * Holds the rules of the garden and the kitchen apart from their widgets: the state of a plot,
 * what may go into the pot, and how recipes are sorted and masked. Plots and ownership are read
 * from ClientData at each call, so the results follow the player's current data.
 */
#include "game/expedition/garden/GardenRules.h"

#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

bool BeginsCharacter(char byte) {
    // In UTF-8, the bytes that continue a character have the form 10xxxxxx; any other byte begins
    // one.
    return (byte & 0xC0) != 0x80;
}

}  // namespace

Plot Plot::Of(int slotID) {
    const FarmingInfo* entry = LookUp::first(ClientData::instance().myFarming, &FarmingInfo::slotID, slotID);
    // A missing entry and one without a seed both give the default plot: Idle, with seedID -1.
    if (!entry || entry->seedID < 1) return {};
    const TimePeriod endTime("", entry->endTime, 0);
    const bool isRipe = endTime.IsExpiredTime(ServerUtil::serverTime());
    return {isRipe ? FarmingSlotStatus::CanReceive : FarmingSlotStatus::Growing, entry->seedID, endTime};
}

// -- The pot --

CraftingPot::Change CraftingPot::Toggle(int itemID) {
    // Removal is tried first, so an item can be taken out even when the pot is full or the player
    // has run out of it.
    if (std::erase_if(resources, [=](const Stuff& resource) { return resource.id == itemID; }))
        return Change::Removed;
    if (IsFull() || !ClientData::instance().IsItemEnough(itemID, 1)) return Change::None;
    resources.emplace_back(itemID, 1);
    return Change::Added;
}

bool CraftingPot::Holds(int itemID) const {
    return LookUp::first(resources, &Stuff::id, itemID) != nullptr;
}

bool CraftingPot::IsOwned() const {
    // An empty pot passes too, so test IsFull() as well before a craft.
    return std::ranges::all_of(resources, [](const Stuff& resource) {
        return ClientData::instance().IsItemEnough(resource.id, resource.amount);
    });
}

void CraftingPot::DropUsedUp() {
    std::erase_if(resources,
                  [](const Stuff& resource) { return !ClientData::instance().IsItemEnough(resource.id, 1); });
}

// -- Recipes --

Recipes::List Recipes::Sorted(List recipes) {
    std::ranges::sort(recipes, {}, [](const auto& recipe) {
        const auto item = ItemData::GetDataInfo(recipe->id);
        // Tuples compare from left to right and false sorts before true, hence the negation. A
        // recipe without item data counts as order 0.
        return std::tuple(!recipe->IsLearned(), item ? item->order : 0, recipe->id);
    });
    return recipes;
}

std::string Recipes::Masked(const std::string& name, const std::string& mask) {
    // The search starts after the first byte, so a character of several bytes is cut out whole.
    // With the mask "é!" the name "abc" becomes "ééé"; an empty mask gives spaces.
    const std::string letter =
        mask.empty() ? " "
                     : std::string(mask.begin(), std::find_if(mask.begin() + 1, mask.end(), BeginsCharacter));
    std::string masked;
    for (const char byte : name)
        if (BeginsCharacter(byte)) masked += letter;
    return masked;
}
