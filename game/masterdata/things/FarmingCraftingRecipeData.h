#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/masterdata/records/Stuff.h"

// How four resources become a product. Recipes come with the user's data, not with the tables.
class FarmingCraftingRecipeInformation {
  public:
    int id = 0;
    int displayItemID = 0;
    int rewardItemID = 0;
    int resourceItemID1 = 0, resourceItemID2 = 0, resourceItemID3 = 0, resourceItemID4 = 0;
    int resourceItemAmount1 = 0, resourceItemAmount2 = 0, resourceItemAmount3 = 0, resourceItemAmount4 = 0;

    // The server tells the amounts only of recipes that the player has found.
    bool IsLearned() const {
        return resourceItemAmount1 > 0 && resourceItemAmount2 > 0 && resourceItemAmount3 > 0 &&
               resourceItemAmount4 > 0;
    }
    // Always four, empty ones included.
    std::vector<Stuff> ResourceItems() const {
        return {{resourceItemID1, resourceItemAmount1},
                {resourceItemID2, resourceItemAmount2},
                {resourceItemID3, resourceItemAmount3},
                {resourceItemID4, resourceItemAmount4}};
    }

    FIELDS(FarmingCraftingRecipeInformation, void, id, displayItemID, rewardItemID, resourceItemID1,
           resourceItemID2, resourceItemID3, resourceItemID4, resourceItemAmount1, resourceItemAmount2,
           resourceItemAmount3, resourceItemAmount4)
};

struct FarmingCraftingRecipeData {
    using Information = FarmingCraftingRecipeInformation;
};
