#pragma once

#include <memory>

#include "game/foundation/FarmingSlotStatus.h"
#include "game/foundation/TimePeriod.h"
#include "game/masterdata/records/Stuff.h"
#include "game/masterdata/things/FarmingCraftingRecipeData.h"

// A plot of the garden, as the server's entry and its clock have it now.
struct Plot {
    FarmingSlotStatus status = FarmingSlotStatus::Idle;
    int seedID = -1;
    TimePeriod endTime = {};

    static Plot Of(int slotID);
};

// The four different resources of a craft.
class CraftingPot {
  public:
    static constexpr int resourceSlotAmount = 4;

    enum class Change { None, Added, Removed };

    std::vector<Stuff> resources;

    // Takes out what is in it, and puts in what the player owns while there is room.
    Change Toggle(int itemID);
    bool Holds(int itemID) const;
    bool IsFull() const { return std::ssize(resources) == resourceSlotAmount; }
    bool IsOwned() const;  // in these amounts
    void DropUsedUp();
};

namespace Recipes {

using List = std::vector<std::shared_ptr<FarmingCraftingRecipeInformation>>;

// The learned ones first; then by the order of the item that has the recipe's id, and by that id.
List Sorted(List recipes);
// The first character of `mask`, once for each character of the name.
std::string Masked(const std::string& name, const std::string& mask);

}  // namespace Recipes
