/*
 * Picks a skill's targets in steps that override one another: candidates by side, then the chosen
 * unit, then confusion or taunt, and last the limit on their number.
 */
#include "game/battle/legacy/rules/Targets.h"

#include <algorithm>

#include "game/foundation/BattleFormula.h"
#include "game/foundation/BattleSort.h"
#include "game/masterdata/config/ConfigIntData.h"

namespace TurnRules {

namespace {

constexpr int targetsOfAreaSkills = 10;

// Compares shares, not points: 300 of 1000 comes before 200 of 400.
int weakerFirst(const Unit& a, const Unit& b) {
    const auto share = [](const Unit& unit) {
        return static_cast<float>(unit->hp) / static_cast<float>(unit->maxHp);
    };
    return (share(a) > share(b)) - (share(a) < share(b));
}

// The sort after each addition leaves equal units in another order than one at the end would.
Units candidatesFor(const Unit& actor, const SkillInformation& skill, const Units& standing) {
    if (skill.target == onItself) return {actor};
    Units candidates;
    for (const Unit& unit : standing) {
        if (!IsAimedAt(*unit, *actor, skill)) continue;
        candidates.push_back(unit);
        if (skill.target <= onOwnSide) battleSort(candidates, weakerFirst);
    }
    if (skill.target == onRandomFoes) BattleFormula::Shuffle(candidates);
    return candidates;
}

// Draws for each confusing buff until one succeeds. At a rate of 30, a draw of 29 confuses and 30
// doesn't.
bool drawConfusion(const BattleUnitData& actor) {
    return std::ranges::any_of(BuffsOf(actor), [](const BuffRow& buff) {
        return IsConfusion(buff->id) && BattleFormula::RandomRange_int(0, 100) <
                                            ConfigIntData::GetConfig("btf_confusedPenaltyRate", -1);
    });
}

// Takes the list by value, so the caller's order survives. The actor itself isn't left out.
Units shuffledSideOf(const BattleUnitData& actor, Units standing) {
    std::erase_if(standing, [&](const Unit& unit) { return unit->Team != actor.Team; });
    BattleFormula::Shuffle(standing);
    return standing;
}

std::optional<Targets> tauntAgainst(const BattleUnitData& actor, const Units& standing) {
    for (const Unit& unit : standing)
        if (unit->Team != actor.Team)
            if (BuffRow taunt = FindBuff(*unit, tauntBuff)) return Targets{{unit}, std::move(taunt)};
    return std::nullopt;
}

}  // namespace

Targets DrawTargets(const Unit& actor, const SkillInformation& skill, const Units& standing,
                    const Unit& forced, bool isCounter) {
    Units units = candidatesFor(actor, skill, standing);
    // A dead choice is ignored and the candidates stand.
    const Unit chosen = forced ? forced : actor->NextTarget.lock();
    if (!skill.IsPassive() && skill.num == 1 && skill.target != onItself && chosen && IsAlive(*chosen))
        units = {chosen};

    // The draw comes last in the condition, so it is taken only when confusion could apply. A
    // confused actor is not tested for taunt.
    if (!isCounter && skill.target >= onRandomFoes && !skill.IsPassive() && drawConfusion(*actor)) {
        units = shuffledSideOf(*actor, standing);
    } else if (!isCounter && skill.target == onRandomFoes && skill.num == 1) {
        // Overrides even the chosen unit, and the first taunting foe in the list wins.
        if (std::optional<Targets> taunted = tauntAgainst(*actor, standing)) return std::move(*taunted);
    }
    // 0 means up to ten, a negative number nobody; 3 with two candidates leaves two.
    const size_t most = skill.num == 0 ? targetsOfAreaSkills : std::max(skill.num, 0);
    units.resize(std::min(units.size(), most));
    return {std::move(units), nullptr};
}

bool IsAimedAt(const BattleUnitData& unit, const BattleUnitData& actor, const SkillInformation& skill) {
    return (unit.Team == actor.Team) == (skill.target <= onOwnSide);
}

}  // namespace TurnRules
