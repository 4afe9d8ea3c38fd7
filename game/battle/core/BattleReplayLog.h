#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "game/battle/core/OverwriteMapResult.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/masterdata/records/UserInfo.h"

// A command of a recorded lane battle. Among the player's commands type 1 is an ultimate skill of unit
// `param`, type 2 the heroine's skill number `param`. Among the ultimate skills that were cast type 1 is an
// automatic one.
struct RBattleReplayLogCommand {
    int time = 0;
    int type = 0;
    int param = 0;

    bool operator==(const RBattleReplayLogCommand&) const = default;

    FIELDS(RBattleReplayLogCommand, void, time, type, param)
};

// What one unit did in a turn of a recorded turn battle.
struct BattleReplayLogCommand {
    int NextSkillID = 0;
    int NextTarget = 0;

    FIELDS(BattleReplayLogCommand, void, NextSkillID, NextTarget)
};

// The part of a player's profile that a battle depends on.
class BattleReplayLogUserInfo {
  public:
    std::string UID;
    std::string name;
    Gender gender = Gender::FEMALE;
    int hairID = 0;
    int faceID = 0;
    int experience = 0;
    std::vector<int> guildSkills;
    AbilityStatus::ForInt libraryAbility;
    engine::Dictionary<std::string, AbilityStatus::ForInt> libraryAbilityDictionary;
    engine::Dictionary<std::string, int> attribute;  // only what PrepareBattle puts into it

    // Older records don't have these, and older checkers skip them.
    AbilityStatus::ForInt teamTrainingAbilityLevel;
    std::vector<int> yggdrasillLearnedIDs;
    engine::Dictionary<std::string, AbilityStatus::ForInt> expeditionCollectionLevel;

    void SetUserInfo(const UserInfo& profile);
    // The profile as far as it is known here.
    std::shared_ptr<UserInfo> ToUserInfo() const;

    FIELDS(BattleReplayLogUserInfo, void, UID, name, gender, hairID, faceID, experience, guildSkills,
           libraryAbility, libraryAbilityDictionary, attribute, teamTrainingAbilityLevel,
           yggdrasillLearnedIDs, expeditionCollectionLevel)
};

// Everything that a battle's course depended on besides the master data and the player's possessions.
class BattleReplayLog {
  public:
    int randomSeed = 0;
    std::vector<RBattleReplayLogCommand> rbattleCommands;  // the player's, in the lane battle
    std::vector<RBattleReplayLogCommand> rbattleUltLogs;   // every ultimate skill that was cast
    std::vector<engine::Dictionary<std::string, BattleReplayLogCommand>>
        commands;  // by turn, in the turn battle
    BattleReplayLogUserInfo userInfo;
    KnightInfo userKnightInfo;
    std::shared_ptr<PlayerData> enemyData;
    std::shared_ptr<PlayerData> supportData;
    bool isOverwriteRes = false;
    std::shared_ptr<APIData::OverwriteMapResult> overwriteRes;

    FIELDS(BattleReplayLog, void, randomSeed, rbattleCommands, rbattleUltLogs, commands, userInfo,
           userKnightInfo, enemyData, supportData, isOverwriteRes, overwriteRes)
};
