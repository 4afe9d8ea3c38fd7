/*
 * Puts buffs on units and areas on the lane, mostly by queueing actions in advance instead of
 * looking at every moment. A buff that takes hold is stored in BuffManager, and its end and its
 * ticks go into the queue at once; an area gets its ticks and its end the same way. When a tick
 * comes up, it queues damage, healing, pushes or shields for the same moment, and other handlers
 * carry those out. BuffManager knows who carries what and the queue knows when something happens,
 * so a change to one has to be matched in the other.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/cards/CardData.h"

namespace RBattleSystem {

using LaneMath::Sum;

// The ticks of a buff or an area: at once, then at every interval up to and including the last one. Those
// after the wave's end would never be carried out: they only use up their numbers, so that a buff without
// end costs no more than one that lasts the wave.
template <class Add>
void BattleSystemVer2::forEachTick(int start, int duration, int interval, Add add) {
    constexpr int64_t mostTicks = 1'000'000;
    if (duration < 0) return;
    // Without an interval there is a single tick at the start. This also keeps the divisions below
    // from dividing by 0.
    if (interval < 1) return add(start);
    // A duration of 1000 with an interval of 300 has 1000 / 300 + 1 = 4 ticks, at 0, 300, 600 and
    // 900 after the start. If it starts at 500 and the time limit is 1000, inTime is 500 / 300 + 1
    // = 2, so ticks are added at 500 and 800 and the other two only use up numbers. The count is
    // in 64 bits because a long duration plus a late start can pass the range of int.
    const int64_t ticks = int64_t{duration} / interval + 1;
    const int64_t inTime = std::clamp<int64_t>((int64_t{timeLimit} - start) / interval + 1, 0, ticks);
    if (inTime > mostTicks) throw std::runtime_error("a buff or an area has too many ticks");
    for (int64_t tick = 0; tick < inTime; tick++) add(static_cast<int>(start + tick * interval));
    // What is skipped here is capped as well, so one very long buff moves the 32-bit counter on by
    // a million at most.
    uniqueActionID += static_cast<uint32_t>(std::min(ticks - inTime, mostTicks));
}

bool BattleSystemVer2::CheckIsStun(int actorIndex) const {
    const BattleUnit* unit = battleStatus.GetFighter(actorIndex);
    if (!unit || !unit->data) return false;
    // The callback gives false at a buff that stuns, and the negation in front turns this into
    // true. A buff ID without master data counts as not stunning.
    return !BuffManager::GetInstance().ForEachBuff(unit->data->OwnerID(), [](int buffID, int) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
        return !buff || !buff->isStun;
    });
}

// The caster has to be alive when the buff arrives, or the whole action is rejected. The action is
// kept even if no buff takes hold on anyone, with results whose lists of buffs are empty.
bool BattleSystemVer2::handleAddBuff(BattleLogEntry& bAction) {
    const SkillEffectInformation& effect = GetSkillEffect(bAction.skillEffectID);
    const BattleUnit* caster = battleStatus.GetUnit(bAction.casterIdx);
    if (!caster || !caster->IsAlive()) return false;
    for (const EffectResult& planned : takePlannedResults(bAction))
        if (BattleUnit* target = battleStatus.GetUnit(planned.targetIdx))
            bAction.effectResults.push_back(HandleAddBuff(bAction.uniqueActionID, *caster, *target,
                                                          effect.buf, effect.bufRate, bAction.time));
    return true;
}

// Stores the buffs that take hold in BuffManager and reports which these were; queueing their
// actions is left to HandleAddBuff. Buffs are tried in the order of the list, and as each try can
// draw a random number, that order is part of the battle's result.
BattleSystemVer2::AddedBuffs BattleSystemVer2::AddBuff(const BattleUnit& caster, const BattleUnit& target,
                                                       const std::vector<int>& buffIDList, double bufRate,
                                                       int time) {
    AddedBuffs buffs;
    if (!caster.data || !target.data) return buffs;
    const Row<CardInformation> card = CardData::GetDataInfo(target.data->id);
    for (int buffID : buffIDList) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
        if (!buff) {
            engine::logError("[AddBuff]Cannot find buffID:" + std::to_string(buffID));
            continue;
        }
        // Resistance is looked up before the chance, so a resisted buff makes no draw. Swapping
        // the two would shift all later draws of the battle.
        if (card && std::ranges::count(card->bufResist, buffID)) continue;
        // A bufRate above 0 from the skill effect takes the place of the buff's own chance; 0
        // leaves the decision to the buff.
        const bool takesHold =
            bufRate > 0 ? bufRate >= BattleFormula::RandomRange_double(0, 1) : buff->TriggerBuff_random();
        if (!takesHold) continue;
        const BuffManager::Added result = BuffManager::GetInstance().AddBuff(
            target.data->OwnerID(), buffID, caster.data->OwnerID(), buff->maxStack, Sum(buff->turn, time));
        if (result.added) buffs.added.push_back(buffID);
        if (result.stacked) buffs.stacked.push_back(buffID);
    }
    return buffs;
}

Data::EffectResult BattleSystemVer2::HandleAddBuff(uint32_t sourceActionID, const BattleUnit& caster,
                                                   BattleUnit& target, const std::vector<int>& buffIDList,
                                                   double bufRate, int time) {
    AddedBuffs buffs = AddBuff(caster, target, buffIDList, bufRate, time);
    // Must come before the loop below: the removal goes by buff ID and unit, so if it ran later it
    // would also drop the end and the ticks just queued for the new buff.
    for (int buffID : buffs.stacked) RemoveAllActionFromBuff(buffID, target.actorIndex);
    for (int buffID : buffs.added) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID);
        AddAction(sourceActionID, target.actorIndex, Sum(time, buff->turn), BattleActionType::BuffEnd)
            .buffID = buffID;
        // The caster's data can be used there without a check, because AddBuff adds nothing when
        // either unit lacks data and this loop is then empty.
        if (!buff->tickEffects.empty()) addBuffTicks(sourceActionID, caster, target, *buff, time);
        if (!buff->isStun) continue;
        // A stun breaks off the attack that is under way. The wait is queued after this removal,
        // so that the removal can't touch it.
        RemoveAllActionFromCurrentAttacking(target.actorIndex);
        addPendingWait(sourceActionID, target, time);
    }
    return {EffectResult::EffectType::Buff, target.actorIndex, time, std::move(buffs.added)};
}

// Freezes the caster's values at the moment the buff is put on and copies them into every tick.
// Later changes to the caster, even death, thus don't alter what the ticks do. With a turn of 1000
// and an interval of 250 there are five ticks, the first at once and the last at the same time as
// BuffEnd.
void BattleSystemVer2::addBuffTicks(uint32_t sourceActionID, const BattleUnit& caster,
                                    const BattleUnit& target, const BuffInformation& buff, int time) {
    const BattleUnitData& values = *caster.data;
    BattleLogEntry frozen;
    frozen.SetBuffTickData(buff.id, values.final_atk(), values.final_mag(), values.damage_boost_element(),
                           values.final_damage_reduce_rate_reduce(), values.final_hit_rate(),
                           values.final_skill_power());
    forEachTick(time, buff.turn, buff.interval, [&](int tick) {
        AddAction(sourceActionID, target.actorIndex, tick, BattleActionType::BuffTick)
            .SetBuffTickData(frozen);
    });
}

bool BattleSystemVer2::handleBuffTick(const BattleLogEntry& bAction) {
    const Row<BuffInformation> buff = BuffData::GetDataInfo(bAction.buffID);
    if (!buff || buff->tickEffects.empty()) return false;
    for (int effectID : buff->tickEffects) {
        const SkillEffectInformation& effect = GetSkillEffect(effectID);
        // A negative powerAP means healing here as in GetMainResult. Effects with no power at all
        // are passed over, so a push or a shield among the tick effects does nothing.
        const bool heals = effect.powerAP < 0;
        if (!heals && effect.powerAP <= 0 && effect.powerAD <= 0) continue;
        BattleLogEntry& entry = addFollowUp(
            bAction, bAction.time, heals ? BattleActionType::Healing : BattleActionType::DealAtkDamage);
        entry.skillEffectID = effectID;
        // Hands the frozen values on. The buff ID among them is what makes the damage and healing
        // handlers take these values instead of the actor's present ones.
        entry.SetBuffTickData(bAction);
        entry.effectResults.emplace_back(
            heals ? EffectResult::EffectType::Healing : EffectResult::EffectType::Damage, bAction.actorIdx,
            bAction.time);
    }
    return true;
}

// Drops whatever has run out by now, not this buff in particular.
void BattleSystemVer2::handleBuffEnd(BattleLogEntry& bAction, BattleUnit& actor) {
    // Has to be read before UpdateTime, which may take the stun away. The unit gets a next act
    // only if it was stunned and is now neither stunned nor being pushed; otherwise the end of an
    // ordinary buff would give a busy unit a second course of action.
    const bool wasStunned = CheckIsStun(actor.actorIndex);
    if (actor.data) BuffManager::GetInstance().UpdateTime(actor.data->OwnerID(), bAction.time);
    if (wasStunned && !CheckIsCannotAct(actor.actorIndex)) HandleNextAct(actor, bAction, bAction.time);
}

bool BattleSystemVer2::handleAOEStart(const BattleLogEntry& bAction, const BattleUnit& actor) {
    const SkillEffectInformation& area = GetSkillEffect(bAction.skillEffectID);
    if (area.fieldDuration < 1) return false;
    const auto add = [&](int tick, BattleActionType type) {
        BattleLogEntry& entry = addFollowUp(bAction, tick, type);
        entry.SetSkillEffectData(bAction.skillEffectID, bAction.skillIndex, bAction.skillEnhance);
        entry.skillEffectPos = bAction.skillEffectPos;
        entry.skillEffectForward = bAction.skillEffectForward;
    };
    forEachTick(bAction.time, area.fieldDuration, area.fieldInterval,
                [&](int tick) { add(tick, BattleActionType::AOETick); });
    add(Sum(bAction.time, area.fieldDuration), BattleActionType::AOEEnd);

    const bool isForOneSide = area.target == 0 || area.target == 1;
    // Turns the target, which is relative to the actor, into a faction: target 0 gives the actor's
    // own side and 1 the other one. For an actor of faction 1, target 0 gives side 1 and target 1
    // gives side 0. Any other target gives -1.
    const int side = !isForOneSide ? -1 : (actor.Faction() == 0) == (area.target == 0) ? 0 : 1;
    for (int buffID : area.buf)
        BuffManager::GetInstance().AddFieldBuff(actor.IdentityText(), bAction.uniqueActionID, buffID,
                                                bAction.skillEffectPos, area.areaRadius, side);
    return true;
}

// Serves both the ticks and the end of an area; the end also takes the field buffs away and uses
// its own list of effects. Targets are sought anew for each effect around the stored position, so
// units that walked in or out since the start are counted correctly, and each effect's own target
// decides the side.
bool BattleSystemVer2::handleAOETick(const BattleLogEntry& bAction, const BattleUnit& actor) {
    const bool isEnd = bAction.actType == BattleActionType::AOEEnd;
    if (isEnd) BuffManager::GetInstance().RemoveFieldBuffByField(bAction.sourceActionID);
    const SkillEffectInformation& area = GetSkillEffect(bAction.skillEffectID);
    if (area.fieldDuration < 1) return false;
    for (int effectID : isEnd ? area.fieldEndEffects : area.fieldTickEffects) {
        const std::vector<BattleUnit*>& targets =
            GetEffectTargets(actor.Faction(), bAction.skillEffectPos, bAction.skillEffectForward,
                             GetSkillEffect(effectID).target, SkillEffectInformation::TargetType::Distance, 0,
                             area.areaRadius, 0);
        if (!targets.empty()) hitArea(bAction, effectID, targets);
    }
    return true;
}

// The targets are the shared list of GetEffectTargets, so nothing in here may seek targets again
// while it is being walked. Damage or healing becomes one action for all targets, while pushes and
// shields become one action for each of them.
void BattleSystemVer2::hitArea(const BattleLogEntry& bAction, int effectID,
                               const std::vector<BattleUnit*>& targets) {
    const SkillEffectInformation& effect = GetSkillEffect(effectID);
    const std::optional<EffectResult::EffectType> main = GetMainResult(effect);
    const auto onEach = [&](BattleActionType type) {
        for (const BattleUnit* target : targets)
            addOnTarget(bAction, target->actorIndex, effectID, bAction.time, type);
    };
    if (main == EffectResult::EffectType::Knockback) {
        onEach(BattleActionType::StartKnockback);
    } else if (main) {
        const bool heals = main == EffectResult::EffectType::Healing;
        BattleLogEntry& entry = addFollowUp(
            bAction, bAction.time, heals ? BattleActionType::Healing : BattleActionType::DealAtkDamage);
        entry.SetSkillEffectData(effectID, bAction.skillIndex, heals ? 0 : bAction.skillEnhance);
        for (const BattleUnit* target : targets)
            entry.effectResults.emplace_back(*main, target->actorIndex, bAction.time);
    }
    if (GivesShield(effect)) onEach(BattleActionType::AddShield);
}

std::vector<int> BattleSystemVer2::DepartureConditionBuff(uint32_t sourceActionID, int time, BattleUnit& bu,
                                                          DepartureCondition condition,
                                                          const SkillInformation* triggerSDO, int skill_id) {
    std::vector<int> counterSkills;
    // A passive skill sets off only the buffs that react to being attacked or healed. Without a
    // skill nothing leaves at all.
    const bool isPassive = triggerSDO && triggerSDO->passiveFlag != 0;
    const bool isReaction =
        condition == DepartureCondition::BeenAttack || condition == DepartureCondition::BeenHeal;
    if (!bu.data || !triggerSDO || (isPassive && !isReaction)) return counterSkills;

    for (const Buff& carried : bu.data->GetBuffs()) {
        const Row<BuffInformation> buff = BuffData::GetDataInfo(carried.BuffID);
        if (!buff) continue;
        // A skill that is listed twice takes off two stacks. For the Skill condition being listed
        // is enough, even if the buff's own condition is another one; a buff that matches by its
        // condition alone loses one stack.
        const int uses = static_cast<int>(std::ranges::count(buff->departureCondSkills, skill_id));
        if (condition != buff->departureCond && (condition != DepartureCondition::Skill || uses == 0))
            continue;
        BuffManager::GetInstance().RemoveBuffStack(bu.data->OwnerID(), buff->id, std::max(uses, 1));
        // The unit itself is the caster of the buffs that follow, and the rate of 0 leaves each of
        // them to its own chance.
        HandleAddBuff(sourceActionID, bu, bu, buff->departureBuff, 0, time);
        if (buff->departureCounterSkill != 0) counterSkills.push_back(buff->departureCounterSkill);
    }
    return counterSkills;
}

}  // namespace RBattleSystem
