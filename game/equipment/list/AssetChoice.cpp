/*
 * Set operations on lists of pieces, matched by asset id, so two objects for the same piece count
 * as equal. Without is the base for the comparison and for LockChanges.
 */
#include "game/equipment/list/AssetChoice.h"

#include <unordered_set>

#include "game/masterdata/things/EquipmentData.h"

namespace AssetChoice {

bool Holds(const Assets& list, const std::string& assetID) {
    return std::ranges::any_of(list, [&](const auto& asset) { return asset->assetID == assetID; });
}

// Equal sizes make a one-way check enough, provided no id occurs twice within a list.
bool HaveSameIDs(const Assets& first, const Assets& second) {
    return first.size() == second.size() && Without(first, second).empty();
}

Assets Those(const Assets& list, const Test& test) {
    Assets found;
    std::ranges::copy_if(list, std::back_inserter(found), [&](const auto& asset) { return test(*asset); });
    return found;
}

Assets Without(const Assets& list, const Assets& others) {
    // The views borrow the id strings of the pieces in `others`, which outlive this set.
    std::unordered_set<std::string_view> leftOut;
    for (const auto& asset : others) leftOut.insert(asset->assetID);
    return Those(list, [&](const Asset& asset) { return !leftOut.contains(asset.assetID); });
}

bool IsSaleable(const Asset& piece) {
    const Row<EquipmentInformation> info = EquipmentData::GetDataInfo(piece.id);
    return info && info->canSell;
}

bool IsLocked(const Asset& piece) {
    return piece.isLocked;
}

std::vector<AssetLocker> LockChanges(const Assets& shown, const Assets& chosen) {
    std::vector<AssetLocker> changes;
    // Taking away twice gives the intersection: with a, b, x chosen and a, b, c shown, the inner
    // call leaves x and the outer a, b. Pieces already locked are sent again. Below, c is freed if
    // it is locked.
    for (const auto& piece : Without(chosen, Without(chosen, shown)))
        changes.push_back({piece->assetID, true});
    for (const auto& piece : Those(Without(shown, chosen), IsLocked))
        changes.push_back({piece->assetID, false});
    return changes;
}

}  // namespace AssetChoice
