// The replies to the commands about teams, quests and battles. OverwriteMapResult is part of a battle's
// record, and so stands in game/battle/core.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/battle/core/OverwriteMapResult.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/Team.h"
#include "game/net/apidata/BattleResult.h"
#include "game/net/apidata/Response.h"

namespace APIData {

// Here `team` is one object, in user data a list.
struct UpdateTeamResult : Response {
    std::optional<Team> team;

    FIELDS(UpdateTeamResult, Response, team)
};

struct AreaListAndProgress : Response {
    std::optional<std::vector<int>> openArea;
    std::optional<QuestProgress> progress;

    FIELDS(AreaListAndProgress, Response, openArea, progress)
};

// Also reads the rewards of tasks.
struct EnterBattleResult : Response {
    int randomSeed = 0;
    std::shared_ptr<BattleResult> rewards;

    FIELDS(EnterBattleResult, Response, randomSeed, rewards)
};

// Also of "MopUpBattle" and of purchases.
struct ExitBattleResult : Response {
    std::shared_ptr<BattleResult> finalRewards;
    std::optional<std::vector<std::string>> updateList;  // the collections to fetch again

    FIELDS(ExitBattleResult, Response, finalRewards, updateList)
};

}  // namespace APIData
