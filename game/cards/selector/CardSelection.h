#pragma once

#include <string>
#include <vector>

// The cards that the player has chosen, by asset id. In a team each keeps its place: an empty id is a free
// one.
struct CardSelection {
    std::vector<std::string> selectList;
    int limit = 1;
    bool keepsPlaces = false;

    int Count() const;
    int PlaceOf(const std::string& assetID) const;  // -1: not chosen
    bool Toggle(const std::string& assetID);        // false, and nothing changes, if there is no room for it
};
