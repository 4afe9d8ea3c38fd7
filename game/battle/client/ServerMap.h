#pragma once

#include <memory>
#include <string>

#include "game/battle/core/OverwriteMapResult.h"
#include "game/masterdata/quests/BattleMapData.h"

// The quest of an arena or a campaign, as the server has set it up for the next battle. Both functions put
// the server's map into the battle record, where it stays until that is cleared.
struct ServerMap {
    using Reply = std::shared_ptr<APIData::OverwriteMapResult>;

    BattleMapData::Quest quest;
    std::string failure = {};  // for the player, if there is no quest

    static ServerMap ApplyNamedQuest(const Reply& reply);
    static ServerMap ApplyFirstQuest(const Reply& reply);  // an arena's area holds only one
};
