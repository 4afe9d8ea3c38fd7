#pragma once

#include <memory>

#include "game/masterdata/records/PlayerData.h"

// Who takes part in a battle besides the units that the quest brings.
struct BattleLineUp {
    std::shared_ptr<PlayerData> player = std::make_shared<PlayerData>();
    Team team;                              // of the player's cards
    int heroineSkillIndex = 0;              // among the player's guild skills; -1: none chosen
    std::shared_ptr<PlayerData> enemy;      // the opponent in a contest, or none
    std::shared_ptr<PlayerData> supporter;  // who lends a card, or none
    int supportLevelMax = 0;                // lent cards fight at this level at most; below 1: at their own
};
