/*
 * Keeps the chosen asset ids in one of two shapes: packed, where taking an id out closes the gap,
 * or with fixed places, where it leaves an empty string that the next new id fills.
 */
#include "game/cards/selector/CardSelection.h"

#include <algorithm>

int CardSelection::Count() const {
    return static_cast<int>(std::ssize(selectList) - std::ranges::count(selectList, ""));
}

int CardSelection::PlaceOf(const std::string& assetID) const {
    const auto found = std::ranges::find(selectList, assetID);
    // An empty id would match a free place, so it counts as not chosen.
    return found == selectList.end() || assetID.empty() ? -1 : static_cast<int>(found - selectList.begin());
}

bool CardSelection::Toggle(const std::string& assetID) {
    if (const int place = PlaceOf(assetID); place >= 0) {
        selectList[place].clear();
        if (!keepsPlaces) selectList.erase(selectList.begin() + place);
        return true;
    }
    if (Count() >= limit) return false;
    // A default selection may bring empty ids; without fixed places they go, so the new id lands
    // at the end.
    if (!keepsPlaces) std::erase(selectList, "");
    if (const auto free = std::ranges::find(selectList, ""); free != selectList.end())
        *free = assetID;
    else
        selectList.push_back(assetID);
    return true;
}
