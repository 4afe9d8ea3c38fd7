/*
 * Lists the favourite gifts of each base character, and tells whether an item is among them.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "game/masterdata/MasterTable.h"

// The gifts that a character likes.
class CharInfoInformation {
  public:
    int id = 0;  // of the base character
    std::vector<int> favoriteItem;

    // With an empty list nothing is a favourite.
    bool IsFavoriteItem(int itemID) const {
        return std::ranges::find(favoriteItem, itemID) != favoriteItem.end();
    }

    FIELDS(CharInfoInformation, void, id, favoriteItem)
};

class CharInfoData : public MasterTable<CharInfoData, CharInfoInformation> {
  public:
    static constexpr auto fileName = "CharInfo.json";
    static constexpr auto missingRow = "Missing CharInfoData Information: {0}";
};
