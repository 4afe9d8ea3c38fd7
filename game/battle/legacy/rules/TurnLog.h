#pragma once

#include <string>

#include "game/battle/legacy/rules/Units.h"

namespace TurnRules {

enum class BtLogType {
    turnStart = 0,
    pskill = 1,
    reverseAction = 2,
    mskill = 3,
    buff_recoverHP = 10,
    buff_recoverMP = 11,
    buff_loseHP = 12,
    buff_loseMP = 13,
    buff_cantMove = 14,
    buff_self = 15,
    buff_ridicule = 16,
    skill = 100,
    recoverHP = 101,
    damage = 102,
    addBuff = 103,
    reduceBuff = 104,
    kill = 105,
    recover = 106,
    miss = 107
};

// One event in the text by which a battle and its replay are compared, like "t102c7#A1d250;".
struct LogEntry {
    BtLogType type = BtLogType::turnStart;
    std::string card = {};
    int skill = 0;
    int buff = 0;
    std::optional<int> damage = {};
    int param1 = 0;

    void AppendTo(std::string& log) const;
};

// How entries name a unit.
std::string CardText(const BattleUnitData& unit);

}  // namespace TurnRules
