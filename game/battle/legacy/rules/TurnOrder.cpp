/*
 * Settles in what order units act, which skill each gets to use, and whether the turn count ends
 * or wins the battle. InOrderOfAction keeps the given order within a group of equal quickness, so
 * any sorting by agility has to come before it. ConfirmMove may replace the skill stored in a
 * unit's NextSkillID but leaves the unit itself unchanged. No state is kept here between calls.
 */
#include "game/battle/legacy/rules/TurnOrder.h"

#include <algorithm>

#include "game/battle/legacy/rules/TurnBuffs.h"
#include "game/foundation/BattleSort.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace TurnRules {

namespace {

constexpr int quickest = 3;  // of a skill's `actionSequence`

int quicknessOf(const BattleUnitData& unit) {
    const int sequence = SkillData::GetDataInfo(unit.NextSkillID)->actionSequence;
    // Values outside 1 to 3 count as 0, which also keeps the result a valid index into the four
    // groups of InOrderOfAction.
    return sequence >= 1 && sequence <= quickest ? sequence : 0;
}

int skillAt(const BattleUnitData& unit, size_t place) {
    if (place >= unit.SkillList.size()) throw std::runtime_error(unit.Name + " has no skill to act with.");
    return unit.SkillList[place]->ID;
}

}  // namespace

void SortByAgility(Units& units, bool slowestFirst) {
    std::vector<std::pair<double, Unit>> keyed;
    // The sort is ascending, so the fastest come first through negated keys: agilities 30 and 50
    // become -30 and -50, and 50 leads.
    for (Unit& unit : units) keyed.emplace_back(slowestFirst ? unit->final_agi() : -unit->final_agi(), unit);
    battleSort(keyed, [](const auto& a, const auto& b) { return (a.first > b.first) - (a.first < b.first); });
    for (size_t i = 0; i < units.size(); i++) units[i] = std::move(keyed[i].second);
}

Units InOrderOfAction(const Units& sorted) {
    Units byQuickness[quickest + 1];
    for (const Unit& unit : sorted) byQuickness[quicknessOf(*unit)].push_back(unit);
    Units order;
    // With quickness A 0, B 2, C 3 and D 2, the order becomes C, B, D, A.
    for (int quickness = quickest; quickness >= 0; quickness--)
        std::ranges::copy(byQuickness[quickness], std::back_inserter(order));
    return order;
}

bool IsDue(const SkillInformation& skill, int stayTurn) {
    // A cooldown of 3 fires on turns 1, 4 and 7. A cooldown of 0 fires on turn 1 alone, and
    // testing for it first avoids a division by zero.
    return skill.cd == 0 ? stayTurn == 1 : (stayTurn - 1) % skill.cd == 0;
}

Skill PassiveSkillOf(const BattleUnitData& unit) {
    Skill last;
    for (const auto& passive : unit.passiveSkillList)
        if (Skill skill = SkillData::GetDataInfo(passive->ID); skill->IsPassive()) last = std::move(skill);
    return last;
}

int ComputersChoice(const BattleUnitData& unit, bool canCastUltimate) {
    return skillAt(unit, canCastUltimate && !FindBuff(unit, sealBuff) ? 1 : 0);
}

Move ConfirmMove(const BattleUnitData& unit, bool canCastUltimate) {
    const Skill chosen = SkillData::GetDataInfo(unit.NextSkillID);
    const bool isUltimate = IsUltimateOf(unit, unit.NextSkillID);
    // The test for noSkill comes first so that the row of a skill that was never chosen is not
    // read.
    const bool lacksMP = unit.NextSkillID == noSkill || unit.mp < chosen->mpCost;
    const bool isSealed = FindBuff(unit, sealBuff) != nullptr;
    if (!lacksMP && !(isSealed && canCastUltimate && isUltimate)) return {chosen, true, isUltimate};

    // The fallback ultimate asks for full MP, whatever the skill's own cost. A unit with 40 MP
    // that chose a skill for 60 gets its first skill, with isChosen false.
    const bool castsUltimate = canCastUltimate && unit.mp >= fullMP && !isSealed;
    return {SkillData::GetDataInfo(skillAt(unit, castsUltimate ? 1 : 0)), false, castsUltimate};
}

bool AreWinConditionsMet(const BattleMapInformation& map, int turn, bool enemiesAreDead, bool alliesAreDead) {
    // Every condition has to hold, and one that is not about time makes the answer false. With a
    // limit of 5, wiping out the enemy counts up to and including turn 5, while surviving counts
    // from turn 5 on.
    for (size_t i = 0; i < map.winType.size(); i++) {
        if (!isAboutTime(map.winType[i])) return false;
        const int turns = map._winParam.at(i).at(0);
        const bool isMet = map.winType[i] == WinCondition::WipeEnemyInTurns ? enemiesAreDead && turn <= turns
                                                                            : !alliesAreDead && turn >= turns;
        if (!isMet) return false;
    }
    return true;
}

bool IsOutOfTurns(const BattleMapInformation& map, int turn) {
    return map.maxTurn >= 0 && turn >= map.maxTurn;
}

}  // namespace TurnRules
