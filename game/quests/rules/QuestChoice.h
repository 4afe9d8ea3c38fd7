#pragma once

#include <vector>

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

// Which areas and quests the selector lists, and which it chooses where the player has not. -1 is none.
namespace QuestChoice {

using Quests = BattleMapData::Quests;

// The server has opened it, and its display rule lets it be seen now.
bool IsShown(const BattleAreaInformation& area, const std::vector<int>& openArea);
Rows<BattleAreaInformation> ListedAreas(AreaCategory category, const std::vector<int>& openArea);

// The listed one of the highest order; of equal ones the last.
int DefaultArea(AreaCategory category, const std::vector<int>& openArea);

// The last of the available quests that the area begins with; its first if none is, 0 without any.
int QuestOnEntering(const Quests& quests);

// The available one of the highest id. `anyFilter` also looks beyond the first tab.
int LatestOpenQuest(const Quests& quests, bool anyFilter);

// The quest of the same area that it follows on maps.
int Predecessor(const BattleMapInformation& quest);

// What follows when the player comes back from a quest.
enum class Aftermath {
    Nothing,
    OfferAgain,
    Lost,  // offered again, with a hint
    NextArea,
    CategoryEnds,
};
Aftermath AfterPlaying(const BattleMapInformation& quest, bool wasPassedBefore);

// The areas of the memories, in the order of the table, and what can be replayed of one.
Rows<BattleAreaInformation> MemoryAreas();
Quests MemoryQuests(const BattleAreaInformation& area);

}  // namespace QuestChoice
