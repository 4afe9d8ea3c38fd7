/*
 * Keeps the units' MP and turns a full bar into an ultimate skill. A gain is capped and may at
 * once queue a cast, if the unit's own switch or its side's automatic play asks for it.
 * AddUltimateSkill only checks and queues; the MP is spent when handleUltimateSkill runs the
 * queued action. From there a skill either runs over time and ends with a follow-up, or applies
 * all its effects in the same tick. Changes of MP go through setMP, which also records them in the
 * action being handled.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>

#include "game/battle/core/LaneMath.h"

namespace RBattleSystem {

using LaneMath::Sum;

// Entries say whose MP they changed, so that the playback shows the same.
void BattleSystemVer2::setMP(BattleUnit& unit, int value) {
    if (unit.MP() == value) return;
    unit.SetMP(value);
    // Outside the handling of an action there is no entry to write to, so only the unit changes.
    if (!handledAction) return;
    std::vector<BattleLogEntry::UnitMP>& changed = handledAction->changedMP;
    // One entry per unit is enough: a later change in the same action overwrites the value, and
    // the log keeps the last one.
    const auto known = std::ranges::find(changed, unit.actorIndex, &BattleLogEntry::UnitMP::actorIndex);
    if (known != changed.end()) {
        known->mp = value;
    } else {
        changed.push_back({unit.actorIndex, value});
    }
}

void BattleSystemVer2::AddUnitMP(BattleUnit& actor, int value, int time) {
    // The cap is also the threshold for a cast: with a MaxMP of 1000, 950 and a gain of 100 give
    // exactly 1000, and the check below can succeed.
    setMP(actor, std::min(Sum(actor.MP(), value), settings.MaxMP));
    CheckAutoImmediatelyUltimateSkill(actor, time);
}

void BattleSystemVer2::AddHeroineMP(int faction, int value, int time) {
    BattleUnit* heroine = battleStatus.GetHeroineUnitByFaction(faction);
    if (!heroine) return;
    AddUnitMP(*heroine, value, time);
    // AddUnitMP has already tried the unit's own switch; this tries the automatic play of the
    // side. If the first try has queued a cast, it is up to the check for a registered one in
    // AddUltimateSkill to refuse the second.
    CheckAutoUltimateSkill(heroine, time);
}

void BattleSystemVer2::ModifyUnitMP(int actorIdx, int value) {
    if (BattleUnit* unit = battleStatus.GetUnit(actorIdx)) AddUnitMP(*unit, value, simulateTillTime);
}

bool BattleSystemVer2::SwitchAutoImmediatelyUltimateSkill(int actorIdx) {
    bool& isArmed = autoImmediatelyUltimateSkillDic[actorIdx];
    // The flag is flipped in place, and the caller gets the new state.
    return isArmed = !isArmed;
}

bool BattleSystemVer2::GetAutoImmediatelyUltimateSkill(int actorIdx) const {
    // A search instead of an index access, so that asking doesn't add an entry; a unit without one
    // counts as not armed.
    const auto flag = autoImmediatelyUltimateSkillDic.find(actorIdx);
    return flag != autoImmediatelyUltimateSkillDic.end() && flag->second;
}

bool BattleSystemVer2::SetHeroineSkillIndex(int index) {
    const BattleUnit* heroine = battleStatus.heroineUnit.get();
    // A refused index leaves the former choice in place.
    if (!heroine || index < 0 || index >= heroine->GetSkillCount()) return false;
    battleStatus.heroineSkillIndex = index;
    return true;
}

bool BattleSystemVer2::AddUltimateSkill(int actorIdx, int time, bool isAuto) {
    // As the MP stays full until the cast is handled, the full bar alone would let the same cast
    // be queued again; the last check here prevents that. An active heroine passes the range check
    // wherever the enemies are.
    if (!CheckEnemyInRange(actorIdx) || CheckIsCannotAct(actorIdx) || CheckIsRegistedUltimateSkill(actorIdx))
        return false;
    const BattleUnit* unit = battleStatus.GetUnit(actorIdx);
    if (!unit || unit->MP() < settings.MaxMP) return false;
    // For both heroines it is the index that the player picked, though the enemy's casts her first skill.
    const BattleSkillData* skill = GetUltimateSkill(*unit, battleStatus.heroineSkillIndex);
    if (!skill || !skill->sdo) return false;
    AddAction(0, actorIdx, time, BattleActionType::UltimateSkill).isAutoUlt = isAuto;
    return true;
}

const BattleSkillData* BattleSystemVer2::GetUltimateSkill(const BattleUnit& unit,
                                                          int heroineSkillIndex) const {
    if (!battleStatus.IsActiveHeroine(unit.actorIndex))
        return unit.data ? unit.data->ultimateSkill.get() : nullptr;
    // The index is checked here because GetSkill answers an unknown index with the first skill,
    // which would turn a wrong choice into a cast.
    const bool hasSkill = heroineSkillIndex >= 0 && heroineSkillIndex < unit.GetSkillCount();
    return hasSkill ? unit.GetSkill(heroineSkillIndex) : nullptr;
}

bool BattleSystemVer2::CheckAutoUltimateSkill(const BattleUnit* actor, int time) {
    if (!actor || actor->MP() < settings.MaxMP) return false;
    const bool isAuto = actor->Faction() == 0 ? isAutoUseUltimateSkill : isEnemyAutoUseUltimateSkill;
    return isAuto && AddUltimateSkill(actor->actorIndex, time, true);
}

bool BattleSystemVer2::CheckAutoImmediatelyUltimateSkill(const BattleUnit& actor, int time) {
    // The switch per unit works for the player's side only; the enemy depends on its side's
    // automatic play alone.
    if (actor.Faction() != 0 || actor.MP() < settings.MaxMP) return false;
    return GetAutoImmediatelyUltimateSkill(actor.actorIndex) &&
           AddUltimateSkill(actor.actorIndex, time, true);
}

void BattleSystemVer2::handleUltimateSkill(BattleLogEntry& bAction, BattleUnit& actor) {
    RemoveAllActionFromCurrentAttacking(actor.actorIndex);
    // The bar is emptied before the effects run, so MP gained while they are handled counts
    // towards the next cast.
    setMP(actor, 0);
    const bool isAlliedHeroine = &actor == battleStatus.heroineUnit.get();
    const BattleSkillData* skill =
        GetUltimateSkill(actor, isAlliedHeroine ? battleStatus.heroineSkillIndex : 0);
    if (!skill || !skill->sdo) return;
    bAction.castSkillID = skill->ID;
    if (skill->sdo->IsImmediateSkill()) {
        HandleImmediateUltimateSkill(bAction, bAction.time, *skill->sdo, skill->Enhance, actor);
    } else {
        HandleUltimateSkill(bAction, bAction.time, *skill->sdo, skill->Enhance, actor);
    }
}

void BattleSystemVer2::HandleUltimateSkill(BattleLogEntry& bAction, int time, const SkillInformation& skill,
                                           int skillEnhance, BattleUnit& caster) {
    const bool hasSpecialMove = HandleSkillEffects(bAction, skillEnhance, skill.Effects(), time);
    caster.nextWaitingTime = GetWaitingTimeBySkill(caster, bAction.skillIndex);
    // With a special move among the effects the end of the attack isn't planned here. Otherwise a
    // cast at 120 with a skill time of 45 ends at 165.
    if (!hasSpecialMove) addFollowUp(bAction, Sum(time, skill.skillTime), BattleActionType::EndAttacking);
}

// A skill with a cut-in does all at the tick at which it is cast, and the caster goes on at once.
void BattleSystemVer2::HandleImmediateUltimateSkill(BattleLogEntry& bAction, int time,
                                                    const SkillInformation& skill, int skillEnhance,
                                                    BattleUnit& caster) {
    for (int effectID : skill.Effects()) {
        const SkillEffectInformation& effect = GetSkillEffect(effectID);
        if (!SkillEffectIsTrigger(effect)) continue;
        // An effect that lasts on the field is planned as an area effect; one with a duration
        // below 1 hits its targets now.
        if (effect.fieldDuration >= 1) {
            planAreaEffect(bAction, effectID, ultimateSkillIndex, skillEnhance, caster, time);
        } else {
            applyAtOnce(bAction, effectID, skillEnhance, caster, time);
        }
    }
    HandleNextAct(caster, bAction, time);
    // No pause is planned for an active heroine, nor for a caster that is already waiting, which
    // would otherwise get a second end of waiting.
    if (battleStatus.IsActiveHeroine(caster.actorIndex) || CheckIsWaiting(caster.actorIndex)) return;
    addFollowUp(bAction, Sum(time, caster.nextWaitingTime), BattleActionType::EndWaiting);
    // The pause now lives in the follow-up, so it is cleared only after its length has been read
    // above.
    caster.nextWaitingTime = 0;
}

void BattleSystemVer2::applyAtOnce(BattleLogEntry& bAction, int effectID, int skillEnhance,
                                   BattleUnit& caster, int time) {
    std::vector<EffectResult>& results = bAction.effectResults;
    const SkillEffectInformation& effect = GetSkillEffect(effectID);
    // The targets are looked up once for all parts of the effect, so a unit brought down by the
    // damage is still visited by the shield and buff loops. The list is the shared one of
    // GetEffectTargets: nothing called in these loops may look up targets again.
    const std::vector<BattleUnit*>& targets = GetEffectTargets(caster, effect);
    const auto keep = [&](std::optional<EffectResult> result) {
        if (result) results.push_back(std::move(*result));
    };
    // Healing, damage and knockback exclude each other, while a shield and a buff can come on top.
    // An effect without a main result goes straight on to those two.
    const std::optional<EffectResult::EffectType> main = GetMainResult(effect);
    for (const BattleUnit* target : targets) {
        const int index = target->actorIndex;
        if (main == EffectResult::EffectType::Healing) {
            keep(HandleHealing(effect.powerAP, skillEnhance, caster, index));
        } else if (main == EffectResult::EffectType::Damage) {
            const std::optional<EffectResult> hit = HandleDamage(effect, skillEnhance, caster, index, time);
            keep(hit);
            // The drain is worked out from the damage really dealt, so without a hit there is
            // none.
            if (hit) keep(HandleDrawHP(effect, hit->value, caster));
        } else if (main == EffectResult::EffectType::Knockback) {
            addOnTarget(bAction, index, effectID, time, BattleActionType::StartKnockback);
        }
    }
    if (GivesShield(effect))
        for (const BattleUnit* target : targets)
            addOnTarget(bAction, target->actorIndex, effectID, time, BattleActionType::AddShield);
    if (!effect.buf.empty())
        for (BattleUnit* target : targets)
            results.push_back(
                HandleAddBuff(bAction.uniqueActionID, caster, *target, effect.buf, effect.bufRate, time));
}

}  // namespace RBattleSystem
