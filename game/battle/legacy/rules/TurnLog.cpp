/*
 * Packs a log entry into a short text of marked fields.
 */
#include "game/battle/legacy/rules/TurnLog.h"

#include <fmt/format.h>

namespace TurnRules {

// Empty or non-positive fields are left out, but a set damage of 0 is kept: type 3, skill 12,
// damage 0 gives "t3s12d0;".
void LogEntry::AppendTo(std::string& log) const {
    const auto add = [&](char mark, const auto& value) {
        fmt::format_to(std::back_inserter(log), "{}{}", mark, value);
    };
    add('t', static_cast<int>(type));
    if (!card.empty()) add('c', card);
    if (skill > 0) add('s', skill);
    if (buff > 0) add('b', buff);
    if (damage) add('d', *damage);
    if (param1 > 0) add('p', param1);
    log += ';';
}

std::string CardText(const BattleUnitData& unit) {
    return fmt::format("{}#{}", unit.id, unit.assetID);
}

}  // namespace TurnRules
