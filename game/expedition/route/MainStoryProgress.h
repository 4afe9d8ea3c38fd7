#pragma once

#include <optional>

#include "game/masterdata/MasterTable.h"

class BattleMapInformation;

// How far the player has come in the main story.
struct MainStoryProgress {
    int areaID = 0;
    int latestQuestID = -1;
    bool cannotExploreNext = false;              // nothing is left that can be entered now
    Row<BattleMapInformation> forcedQuest = {};  // must be played before anything else

    // None, after an error line, if an area of the main story has no quests.
    static std::optional<MainStoryProgress> Find();
};

// The quest that a running birthday campaign forces on the player, if any.
Row<BattleMapInformation> ForcedBirthdayQuest();
