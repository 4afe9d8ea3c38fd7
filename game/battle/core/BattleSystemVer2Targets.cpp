/*
 * Finds whom a unit or a skill can hit and whether a target stands close enough. GetEffectTargets
 * takes the living units of one side, sorts them foremost first and narrows them by target type,
 * radius and number. The range checks measure to an enemy from the actor or from the front of a
 * line of touching allies. The working lists are shared members that are cleared and refilled even
 * by these const methods, so a returned list holds only until the next target lookup.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>
#include <limits>

#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleSort.h"

namespace RBattleSystem {

using LaneMath::Direction;
using LaneMath::Distance;

const std::vector<BattleSystemVer2::BattleUnit*>& BattleSystemVer2::GetEffectTargets(
    const BattleUnit& actor, const SkillEffectInformation& effect) const {
    // An effect counts its position from 1, the overload below from 0, so position 1 aims at the
    // first unit.
    return GetEffectTargets(actor.Faction(), actor.Pos(), actor.forward, effect.target, effect.targetType,
                            LaneMath::Difference(effect.position, 1), effect.areaRadius, effect.num);
}

const std::vector<BattleSystemVer2::BattleUnit*>& BattleSystemVer2::GetEffectTargets(
    int actorFaction, int actorPos, int actorForward, int target,
    SkillEffectInformation::TargetType targetType, int position, int areaRadius, int num) const {
    using Type = SkillEffectInformation::TargetType;
    std::vector<BattleUnit*>& candidates = foundTargets;
    candidates.clear();
    // A target below 1 means the actor's own side, the actor included; 1 or more means the other
    // side.
    for (const auto& unit : battleStatus.units)
        if (unit->IsAlive() && (unit->Faction() == actorFaction) == (target < 1))
            candidates.push_back(unit.get());
    // The foremost unit of its side first.
    battleSort(candidates, [](const BattleUnit* a, const BattleUnit* b) {
        return a->Faction() == 0 ? Direction(a->Pos(), b->Pos()) : Direction(b->Pos(), a->Pos());
    });
    // Leaving here keeps the upper bound of the clamp below at 0 or more; for an empty list it
    // would be -1, which std::clamp doesn't allow.
    if (candidates.empty()) return candidates;

    const auto within = [&](int centre) -> const std::vector<BattleUnit*>& {
        std::erase_if(candidates,
                      [&](const BattleUnit* unit) { return Distance(unit->Pos(), centre) > areaRadius; });
        return candidates;
    };
    if (targetType == Type::Distance) {
        // Here the position is a way along the lane and not a rank: from 1000 with forward -1 and
        // position 300 the centre is 700. Without a radius every candidate is hit.
        const int centre = LaneMath::Sum(actorPos, LaneMath::Product(actorForward, position));
        return areaRadius != 0 ? within(centre) : candidates;
    }
    if (targetType != Type::Nearst && targetType != Type::Farthest && targetType != Type::Front) {
        candidates.clear();
        return candidates;
    }

    // The one that is aimed at, the nearest, farthest or foremost being number 0.
    const int aimed = std::clamp(position, 0, static_cast<int>(candidates.size()) - 1);
    const BattleUnit* anchor = candidates[aimed];
    if (targetType != Type::Front) {
        // The second list is sorted instead of the candidates because the cut at the end needs
        // those in foremost order.
        targetsByDistance = candidates;
        const int order = targetType == Type::Nearst ? 1 : -1;
        battleSort(targetsByDistance, [&](const BattleUnit* a, const BattleUnit* b) {
            const int64_t difference = Distance(a->Pos(), actorPos) - Distance(b->Pos(), actorPos);
            return order * ((difference > 0) - (difference < 0));
        });
        anchor = targetsByDistance[aimed];
    }
    // With a radius, everyone around the anchor is hit and num sets no limit.
    if (areaRadius != 0) return within(anchor->Pos());

    // The list starts at the anchor and goes on towards the rear, not by distance: with A, B, C
    // from the front, B the nearest and num 2, it gives B and C. A num of 0 sets no limit, a
    // negative one leaves nobody.
    candidates.erase(candidates.begin(), std::ranges::find(candidates, anchor));
    if (num != 0) candidates.resize(std::clamp<size_t>(std::max(num, 0), 0, candidates.size()));
    return candidates;
}

BattleSystemVer2::BattleUnit* BattleSystemVer2::GetNearestEnemy(const BattleUnit& actor) const {
    BattleUnit* nearest = nullptr;
    int64_t shortest = std::numeric_limits<int64_t>::max();
    for (const auto& unit : battleStatus.units) {
        if (!unit->IsAlive() || unit->Faction() == actor.Faction()) continue;
        const int64_t distance = Distance(unit->Pos(), actor.Pos());
        // At equal distance the unit that comes first in the battle's list is kept.
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = unit.get();
    }
    return nearest;
}

// A unit strikes past its own side: its range counts from the foremost of the allies that stand in one line
// before it.
bool BattleSystemVer2::CheckTargetInRange(const BattleUnit& actor, const BattleUnit& target) const {
    // The range has to reach the target's edge, not its centre: range 100 and radius 90 give a
    // reach of 190.
    const int64_t reach = int64_t{actor.AttackRange()} + target.Radius();
    if (Distance(actor.Pos(), target.Pos()) <= reach) return true;

    const int direction = target.Pos() >= actor.Pos() ? 1 : -1;
    const int64_t nearEdge = int64_t{target.Pos()} - int64_t{direction} * target.Radius();
    unitsBetween.clear();
    for (const auto& unit : battleStatus.units)
        if (unit->IsAlive() && unit->Faction() == actor.Faction() &&
            (int64_t{unit->Pos()} - actor.Pos()) * direction > 0 && (nearEdge - unit->Pos()) * direction > 0)
            unitsBetween.push_back(unit.get());
    battleSort(unitsBetween, [&](const BattleUnit* a, const BattleUnit* b) {
        return direction * Direction(b->Pos(), a->Pos());
    });

    // The front moves up the line ally by ally, which needs the order by distance from the actor.
    // With factor 1 and radii of 90, an ally at 150 touches an actor at 0, since 150 is within
    // 180. A target at 300 is then measured from 150 and is within 190, though it is out of the
    // actor's own reach. An ally that doesn't touch the front is passed over.
    const BattleUnit* front = &actor;
    for (const BattleUnit* unit : unitsBetween) {
        const double touching =
            settings.CheckUnitAbutFactor * static_cast<double>(int64_t{unit->Radius()} + front->Radius());
        if (touching >= static_cast<double>(Distance(unit->Pos(), front->Pos()))) front = unit;
    }
    return Distance(target.Pos(), front->Pos()) <= reach;
}

bool BattleSystemVer2::CheckEnemyInRange(const BattleUnit& actor) const {
    const BattleUnit* enemy = GetNearestEnemy(actor);
    return enemy && CheckTargetInRange(actor, *enemy);
}

bool BattleSystemVer2::CheckEnemyInRange(int actorIndex) const {
    if (battleStatus.IsActiveHeroine(actorIndex)) return true;
    const BattleUnit* actor = battleStatus.GetUnit(actorIndex);
    return actor && CheckEnemyInRange(*actor);
}

const BattleSystemVer2::BattleUnit* BattleSystemVer2::GetHeroineFollowLastAlly(int faction) const {
    const BattleUnit* last = nullptr;
    for (const auto& unit : battleStatus.units) {
        if (!unit->IsAlive() || unit->Faction() != faction) continue;
        const bool isBehind = last && (faction == 0 ? unit->Pos() < last->Pos() : unit->Pos() > last->Pos());
        if (!last || isBehind) last = unit.get();
    }
    return last;
}

// The allied heroine's place counts for both sides; an enemy heroine therefore never finds hers.
bool BattleSystemVer2::CheckHeroineFollowLastAlly(int faction) const {
    const BattleUnit* last = GetHeroineFollowLastAlly(faction);
    const BattleUnit* heroine = battleStatus.heroineUnit.get();
    if (!last || !heroine) return false;
    // Positive when the heroine stands behind the last ally, seen from her side: for faction 0,
    // 800 - 500 gives 300. Both distance limits are inclusive.
    const int64_t behind = (int64_t{last->Pos()} - heroine->Pos()) * (faction == 0 ? 1 : -1);
    return behind > 0 && behind <= settings.HeroineFollowAllyFarthestDistance &&
           behind >= settings.HeroineFollowAllyNearestDistance;
}

}  // namespace RBattleSystem
