#pragma once

#include <string>

#include "engine/base/Lua.h"

// The library through which scripts see and change the running turn-based battle; they know it as `sages`,
// and units by their identity numbers ("hashes"). Most queries answer by setting a global table: `member`,
// `unit`, `buffs` or `buff`. Without a battle there are no units.
namespace BattleUtility {

inline const std::string LIB_NAME = "csharpLib";

void OpenLib(engine::Lua& lua);

// Sets `members` to the living units of both sides.
void GetAllMember(engine::Lua& lua);

}  // namespace BattleUtility
