#pragma once

#include <vector>

#include "game/lobby/speedaccess/SpeedAccessData.h"

class ItemInformation;

// Where the player can get an item right now. Each search gives the commands that lead there.
namespace ItemSources {

using Ways = std::vector<CommandData>;

Ways MopUp(const ItemInformation& item);
Ways Quests(const ItemInformation& item);
Ways Shops(const ItemInformation& item);
Ways Crafting(const ItemInformation& item);
Ways Expeditions(const ItemInformation& item);
Ways Tasks(const ItemInformation& item);
Ways CardTasks(const ItemInformation& item);

// One for each kind of way among these, but crafting.
std::vector<SpeedAccessData> HeadingsOf(const Ways& ways);

}  // namespace ItemSources
