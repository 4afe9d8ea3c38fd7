#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/core/BattleData.h"
#include "game/battle/core/BattleLogEntry.h"
#include "game/battle/core/BattleState.h"

namespace RBattleSystem {

struct BattleFileCommand {
    int wave = 0;
    int time = 0;
    std::string
        op;  // AddUltimateSkill, SwitchAutoImmediatelyUltimateSkill, SetHeroineSkillIndex or ModifyUnitMP
    std::vector<int> args;

    FIELDS(BattleFileCommand, void, wave, time, op, args)
};

struct BattleFileExpected {
    int entries = 0;
    int draws = 0;
    bool won = false;
    std::string sha256;

    FIELDS(BattleFileExpected, void, entries, draws, won, sha256)
};

// A lane battle written by a person, as JSON: the units, the rows of the tables that they need, the player's
// commands and what has to come out. It serves tests and the balancing of skills. Playing one replaces the
// tables of skills, effects and buffs; its cards join those already there.
class BattleFile {
  public:
    using Command = BattleFileCommand;
    using Expected = BattleFileExpected;

    int randomSeed = 0;
    int timeLimit = 0;
    int winType = 0;
    int heroineSkillIndex = 0;
    bool autoAlly = false;
    bool autoEnemy = false;
    Data::BattleSettings settings;
    std::vector<int> globalBuffs;
    std::vector<std::shared_ptr<BattleUnitData>> units;
    std::shared_ptr<BattleUnitData> heroineUnit;
    std::vector<std::vector<std::shared_ptr<BattleUnitData>>> enemyGroups;
    std::vector<std::shared_ptr<BattleUnitData>> enemyHeroineUnits;
    std::vector<Command> commands;
    std::optional<Expected> expect;
    std::optional<Expected> expectFree;  // without commands, computed at once

    // Also fills the tables. Throws std::runtime_error with the reason when the text is no battle.
    static BattleFile Read(std::string_view json);

    Data::BattleData ToBattleData() const;

  private:
    void check() const;

    FIELDS(BattleFile, void, randomSeed, timeLimit, winType, heroineSkillIndex, autoAlly, autoEnemy, settings,
           globalBuffs, units, heroineUnit, enemyGroups, enemyHeroineUnits, commands, expect, expectFree)
};

}  // namespace RBattleSystem
