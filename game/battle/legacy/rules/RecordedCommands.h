#pragma once

#include <map>
#include <string>

#include "game/battle/core/BattleReplayLog.h"
#include "game/battle/legacy/rules/Units.h"

namespace TurnRules {

// Writes the moves of a turn into the replay log and reads them back. The log has an entry for each number of
// a turn, which all sub-battles of a relay share, and in it a command under each unit's asset id. Later units
// of the same id, and the guild skill of later sub-battles, add "#2", "#3" to their keys.
class RecordedCommands {
  public:
    using Entries = std::vector<engine::Dictionary<std::string, BattleReplayLogCommand>>;

    struct Turn {
        int number;
        int subBattle;         // from 0; -1 outside a relay
        const Units& units;    // all of the battle in the turn's order: a target is a place in this list
        const Units& onField;  // those that have a move
    };

    struct GuildMove {
        Skill skill;
        Unit target;
    };

    // Why a turn can't be played again. A record that only ends too early may be that of a retreat.
    struct Gap {
        std::string problem;
        bool isMissingData = true;
    };

    RecordedCommands() = default;
    explicit RecordedCommands(const Units& inOrderOfPlacing);

    void Write(Entries& entries, const Turn& turn, const GuildMove& guild) const;
    std::optional<Gap> Read(const Entries& entries, const Turn& turn, GuildMove& guild) const;

  private:
    std::map<const BattleUnitData*, std::string> keys;
};

}  // namespace TurnRules
