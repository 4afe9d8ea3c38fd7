/*
 * Stores each unit's skill and target under a key fixed when the battle is set up, and puts them
 * back into the units on replay. Targets are places in turn.units, so Write and Read need the same
 * placing order and the same order of units.
 */
#include "game/battle/legacy/rules/RecordedCommands.h"

#include <algorithm>
#include <fmt/format.h>

namespace TurnRules {

namespace {

using Entry = RecordedCommands::Entries::value_type;

const std::string guildKey = "UIBattleGuildSkill";

// Ordinals 0 and 1 both give the plain key, 2 gives "key#2".
std::string numberedKey(const std::string& key, int ordinal) {
    return ordinal <= 1 ? key : fmt::format("{}#{}", key, ordinal);
}

int placeOf(const Unit& target, const Units& units) {
    const auto found = std::ranges::find(units, target);
    return found == units.end() ? -1 : static_cast<int>(found - units.begin());
}

// Older records have only the plain keys.
const BattleReplayLogCommand* commandOf(const Entry& entry, const std::string& key,
                                        const std::string& plainKey) {
    // With such a record, all units of one asset id read the same command.
    const BattleReplayLogCommand* own = entry.get(key);
    return own ? own : entry.get(plainKey);
}

// A negative place means no target. Read checks the upper bound before calling.
Unit targetOf(const BattleReplayLogCommand& command, const Units& units) {
    return command.NextTarget < 0 ? nullptr : units[command.NextTarget];
}

// Marked as not missing data: the command exists but points outside the list.
RecordedCommands::Gap strayTarget(int turn, const std::string& key) {
    return {fmt::format("驗證失敗-第{}回合-{}目標不存在", turn, key), false};
}

}  // namespace

RecordedCommands::RecordedCommands(const Units& inOrderOfPlacing) {
    std::map<std::string, int> counts;
    for (const Unit& unit : inOrderOfPlacing)
        keys[unit.get()] = numberedKey(unit->assetID, ++counts[unit->assetID]);
}

// Turn 3 goes to index 2. Only this turn's own keys are set, so what other sub-battles wrote there
// remains.
void RecordedCommands::Write(Entries& entries, const Turn& turn, const GuildMove& guild) const {
    if (std::ssize(entries) < turn.number) entries.resize(turn.number);
    Entry& entry = entries[turn.number - 1];
    for (const Unit& unit : turn.onField)
        entry[keys.at(unit.get())] = {unit->NextSkillID, placeOf(unit->NextTarget.lock(), turn.units)};
    // Having no skill is written out too; otherwise Read would fall back to the plain key and take
    // the first sub-battle's skill.
    entry[numberedKey(guildKey, turn.subBattle + 1)] =
        guild.skill ? BattleReplayLogCommand{guild.skill->id, placeOf(guild.target, turn.units)}
                    : BattleReplayLogCommand{noSkill, -1};
}

// Stops at the first gap, by which time earlier units already have their moves.
std::optional<RecordedCommands::Gap> RecordedCommands::Read(const Entries& entries, const Turn& turn,
                                                            GuildMove& guild) const {
    if (std::ssize(entries) < turn.number) return Gap{fmt::format("驗證失敗-沒有第{}回合資料", turn.number)};
    const Entry& entry = entries[turn.number - 1];
    for (const Unit& unit : turn.onField) {
        const BattleReplayLogCommand* command = commandOf(entry, keys.at(unit.get()), unit->assetID);
        if (!command) return Gap{fmt::format("驗證失敗-第{}回合-{}沒有資料", turn.number, unit->assetID)};
        if (command->NextTarget >= std::ssize(turn.units)) return strayTarget(turn.number, unit->assetID);
        unit->NextSkillID = command->NextSkillID;
        unit->NextTarget = targetOf(*command, turn.units);
    }

    guild = {};
    const BattleReplayLogCommand* command =
        commandOf(entry, numberedKey(guildKey, turn.subBattle + 1), guildKey);
    // A missing guild command isn't a gap, just a turn without a guild skill.
    if (!command || command->NextSkillID == noSkill) return std::nullopt;
    if (command->NextTarget >= std::ssize(turn.units)) return strayTarget(turn.number, guildKey);
    guild = {SkillData::GetDataInfo(command->NextSkillID), targetOf(*command, turn.units)};
    return std::nullopt;
}

}  // namespace TurnRules
