#pragma once

#include <string>
#include <vector>

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

// How often a quest can still be played today, and how often in one go.
namespace QuestPlays {

inline constexpr int UNLIMITED = -1;
inline constexpr int MOST_RUNS = 99;  // that a stepper offers

// By the limits of the quest and of its area together.
int Left(const BattleMapInformation& quest, const BattleAreaInformation* area);
int Left(const BattleMapInformation& quest);
inline bool CanPlay(const BattleMapInformation& quest) {
    return Left(quest) != 0;
}

int MostMopUps();  // in one go, of a quest without any limit

int Cost(const BattleMapInformation& quest);  // of one play, with the player's benefits

// What the stepper of a mop-up or of a repeated battle may count up to.
struct Bounds {
    int affordable = 0;  // runs that the action points pay for
    int most = 0;        // and that the limits allow too
};
Bounds RunBounds(const BattleMapInformation& quest, int actionPoints);

// Each thing once, where it is first named.
std::vector<Stuff> DistinctLoots(const BattleMapInformation& quest);

// "12_005": lists sort quests by it.
std::string RowID(int areaID, int questID);

}  // namespace QuestPlays
