#pragma once

#include <string>

#include "game/battle/core/Buff.h"
#include "game/battle/legacy/rules/Units.h"

// Units and buffs as scripts see them: the texts of Lua tables, with their braces.
namespace ScriptTables {

std::string OfUnit(const BattleUnitData& unit);
std::string OfUnits(const TurnRules::Units& units);

// Buffs without a row are left out.
std::string OfBuff(const Buff& buff);
std::string OfBuffs(const std::vector<Buff>& buffs);

inline const std::string empty = "{}";

}  // namespace ScriptTables
