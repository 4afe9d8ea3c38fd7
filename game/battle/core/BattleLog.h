#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Item.h"

// A battle as the server keeps it. The two logs are compressed texts.
class BattleLog {
  public:
    std::string UID;
    std::string type;
    int areaID = 0;
    int questID = 0;
    int teamID = 0;
    std::string targetUID;                    // the opponent
    std::vector<std::string> member;          // unique ids of the team's cards, by slot
    std::vector<std::string> memoryCard;      // and of its memory cards
    std::vector<std::shared_ptr<Card>> card;  // what the player owned
    std::vector<Item> item;
    std::vector<std::shared_ptr<Asset>> asset;
    std::string battleReplayLog;  // of a BattleReplayLog
    std::string battleLog;        // of the entries of the lane battle
    int result = 0;               // a BATTLE_RESULT
    int randomSeed = 0;

    FIELDS(BattleLog, void, UID, type, areaID, questID, teamID, targetUID, member, memoryCard, card, item,
           asset, battleReplayLog, battleLog, result, randomSeed)
};
