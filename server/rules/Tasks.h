// Counting what a player does for the tasks of the table.
#pragma once

#include <string>

#include "game/masterdata/features/TaskData.h"
#include "server/game/Call.h"

namespace server {

// Something that was done, in the words of a task's row. It counts for each task that it fits in all that
// the task sets.
struct Deed {
    std::string condition;     // "battle", "gacha", "shop", "cardenhance" …
    std::string condition2{};  // the kind of it
    int times = 1;
    int param1 = -1;  // what it was done with: the card, item, gacha or shop; an area's category
    int param2 = -1, param3 = -1, param4 = -1;  // mostly its rarity, usage and type
    int areaID = -1, questID = -1;              // for pArray1 and pArray2; without an area, param1 is asked
    int levelBefore = -1, level = -1;           // a task's param5 has to be reached by this very deed
    bool isIncidental = false;                  // counts only for tasks that ask for its kind
    bool isBygone = false;                      // counts only for lasting tasks that name the quest
};

//     countForTasks(call, {.condition = "gacha", .times = 10, .param1 = gachaID});
void countForTasks(Call& call, const Deed& deed);

bool isQualified(const Player& player, const TaskInformation& task);  // holds or has held the pass
bool canReceive(Call& call, const TaskInformation& task);

// Daily and weekly tasks begin anew. Of daily ones that can be bought back, what was missed is logged.
void restartTasks(Call& call, engine::DateTime lastVisit);

}  // namespace server
