/*
 * Judges a repeated turn-based battle by its log and its result, and words the problem if there is
 * one.
 */
#include "game/battle/legacy/checker/TurnVerdict.h"

namespace TurnRules {

bool IsRetreatWithin(const BattleLog& record, const std::string& recordedLog,
                     const std::string& repeatedLog) {
    return record.result == static_cast<int>(BATTLE_RESULT::RETREAT) &&
           repeatedLog.find(recordedLog) != std::string::npos;
}

std::optional<std::string> ProblemOf(const BattleLog& record, const std::string& recordedLog,
                                     const Rerun& rerun) {
    // Must come first: a retreat's log is often shorter than the repeated one and would fail the
    // test for equality below.
    if (IsRetreatWithin(record, recordedLog, rerun.log)) return std::nullopt;
    if (!record.battleLog.empty() && recordedLog != rerun.log) return "驗證失敗-battleLog不符合";
    // NONE means that the repeat reached no result, so there is nothing to compare.
    if (rerun.result != BATTLE_RESULT::NONE && static_cast<int>(rerun.result) != record.result)
        return "驗證失敗-result不符合";
    return std::nullopt;
}

}  // namespace TurnRules
