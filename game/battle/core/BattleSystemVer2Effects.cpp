/*
 * Turns the effects of a skill into queued actions and works out what they do when they arrive. An
 * effect passes through up to three stages: it is planned with its targets, launched after its
 * delay, and split into damage, healing, buffs, pushes and shields that land after the flight.
 * Until an action is carried out its effectResults hold only the plan, meaning type and target;
 * the handler takes the plan out and writes the real results in its place. Units that died on the
 * way drop out when the hit is applied. Random draws and queue insertions happen in a fixed order,
 * which is part of the battle's result.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>
#include <cmath>

#include "game/battle/core/DamageFormula.h"
#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleFormula.h"

namespace RBattleSystem {

using LaneMath::Sum;

namespace {

constexpr int teleportSpeed = 999999;

using EffectType = Data::EffectResult::EffectType;

// With 0, 1 and 2 in a ring, attacker 2 against target 0 gives (2 + 1) % 3 = 0 and so 1.25, while
// attacker 0 against target 2 gives 0.75. Equal elements and values outside the ring give 1.
double elementFactor(int attacker, int target) {
    constexpr int elements = 3;  // each beats the next one; the fourth is neutral
    if (attacker < 0 || attacker >= elements || target < 0 || target >= elements || attacker == target)
        return 1;
    return target == (attacker + 1) % elements ? 1.25 : 0.75;
}

}  // namespace

// Looks an effect up in the master data once and keeps it. Callers hold the returned reference
// while they ask for further effects; growing an unordered_map doesn't move its elements, so those
// references stay good.
const SkillEffectInformation& BattleSystemVer2::GetSkillEffect(int effectID) {
    Row<SkillEffectInformation>& effect = skillEffectDic[effectID];
    if (!effect) effect = SkillEffectData::GetDataInfo(effectID);
    return *effect;
}

// The order of the tests matters: a negative powerAP makes an effect healing even if it has
// powerAD, and a push counts as the main result only if there is no power. A push that comes with
// damage is added by handleDealAtkDamage for each target that was hit.
std::optional<EffectType> BattleSystemVer2::GetMainResult(const SkillEffectInformation& effect) {
    if (effect.powerAP < 0) return EffectType::Healing;
    if (effect.powerAP > 0 || effect.powerAD > 0) return EffectType::Damage;
    if (effect.knockback != 0) return EffectType::Knockback;
    return std::nullopt;
}

bool BattleSystemVer2::GivesShield(const SkillEffectInformation& effect) {
    return effect.shieldTargetAD > 0 || effect.shieldTargetAP > 0;
}

bool BattleSystemVer2::SkillEffectIsTrigger(const SkillEffectInformation& effect) {
    // A probability of 0 means certain, not never. Such effects draw no random number, so changing
    // a probability from 1 to 0.99 also shifts the later draws.
    if (effect.probability <= 0 || effect.probability >= 1) return true;
    return effect.probability >= BattleFormula::RandomRange_double(0, 1);
}

bool BattleSystemVer2::HandleSkillEffects(BattleLogEntry& sourceAction, int skillEnhance,
                                          std::span<const int> effectIDs, int time) {
    const BattleUnit* actor = battleStatus.GetUnit(sourceAction.actorIdx);
    if (effectIDs.empty() || !actor) return false;
    // From here on the entry's results belong to the skill's own action; the effects' plans go
    // into follow-up actions.
    sourceAction.effectResults.clear();
    bool hasSpecialMove = false;
    for (int effectID : effectIDs) {
        const SkillEffectInformation& effect = GetSkillEffect(effectID);
        if (!SkillEffectIsTrigger(effect)) continue;
        // The delay belongs to the single effect, so the effects of one skill can start at
        // different times although all of them are planned now.
        const int start = Sum(time, effect.delay);
        if (effect.fieldDuration >= 1) {
            planAreaEffect(sourceAction, effectID, sourceAction.skillIndex, skillEnhance, *actor, start);
        } else if (planDirectEffect(sourceAction, effectID, skillEnhance, *actor, start)) {
            hasSpecialMove = true;
        }
    }
    return hasSpecialMove;
}

// True for a dash.
bool BattleSystemVer2::planDirectEffect(const BattleLogEntry& sourceAction, int effectID, int skillEnhance,
                                        const BattleUnit& actor, int time) {
    const SkillEffectInformation& effect = GetSkillEffect(effectID);
    // Targets are chosen at planning time, before the delay has passed. A unit that walks into
    // reach later isn't hit, and one that walks out of it still is.
    const std::vector<BattleUnit*>& targets = GetEffectTargets(actor, effect);
    if (targets.empty()) return false;

    // An effect that moves the actor plans only the move, towards the first target, and returns
    // before a launch is made. A teleport is told apart by its special speed and gives false, as
    // only a dash ends the attack by itself.
    if (effect.specialMoveSpeed >= 1) {
        const bool isDash = effect.specialMoveSpeed != teleportSpeed;
        BattleLogEntry& move =
            addFollowUp(sourceAction, time,
                        isDash ? BattleActionType::UnitStartSkillMove : BattleActionType::UnitTeleport);
        move.SetSkillEffectData(effectID, sourceAction.skillIndex, skillEnhance);
        move.defaultTargetIndex = targets.front()->actorIndex;
        return isDash;
    }

    BattleLogEntry& launch = addFollowUp(sourceAction, time, BattleActionType::SkillEffectLaunch);
    launch.SetSkillEffectData(effectID, sourceAction.skillIndex, skillEnhance);
    // Adds one planned result for each target and type. Two targets of an effect with damage and a
    // buff give four: damage, damage, buff, buff. The order of the types carries over to the order
    // in which sendToTargets queues its actions.
    const auto plan = [&](EffectType type) {
        for (const BattleUnit* target : targets)
            launch.effectResults.emplace_back(type, target->actorIndex, time);
    };
    if (const std::optional<EffectType> main = GetMainResult(effect)) plan(*main);
    if (GivesShield(effect)) plan(EffectType::Shield);
    if (!effect.buf.empty()) plan(EffectType::Buff);
    return false;
}

void BattleSystemVer2::planAreaEffect(const BattleLogEntry& sourceAction, int effectID, int skillIndex,
                                      int skillEnhance, const BattleUnit& actor, int time) {
    const SkillEffectInformation& effect = GetSkillEffect(effectID);
    BattleLogEntry& start = addFollowUp(sourceAction, time, BattleActionType::AOEStart);
    start.SetSkillEffectData(effectID, skillIndex, skillEnhance);
    if (effect.targetType == SkillEffectInformation::TargetType::Distance) {
        // Measured from the actor in the direction it faces: at 1000 with a forward of -1, a
        // position of 300 puts the area at 700. Other target types put it where the first target
        // stands at planning time.
        start.skillEffectPos = Sum(actor.Pos(), LaneMath::Product(effect.position, actor.forward));
    } else {
        const std::vector<BattleUnit*>& targets = GetEffectTargets(actor, effect);
        if (targets.empty()) return;
        start.skillEffectPos = targets.front()->Pos();
    }
    start.skillEffectForward = actor.forward;
}

// The first planned target that is still alive sets the flight time for all of them; if none is
// left, the launch is rejected. The distance is taken now and not at planning, so movement during
// the delay counts.
bool BattleSystemVer2::handleSkillEffectLaunch(BattleLogEntry& bAction, const BattleUnit& actor) {
    const BattleUnit* target = nullptr;
    for (const EffectResult& planned : bAction.effectResults)
        if ((target = livingTarget(planned.targetIdx))) break;
    if (!target) return false;

    int arrival = bAction.time;
    const int speed = GetSkillEffect(bAction.skillEffectID).speed;
    if (speed > 0) {
        const float ticks =
            static_cast<float>(LaneMath::Distance(actor.Pos(), target->Pos())) / static_cast<float>(speed);
        // Rounded up to whole ticks: a distance of 250 at speed 100 takes 2.5 and arrives after 3.
        // A speed of 0 or less skips this and the effect lands at the time of the launch.
        arrival = Sum(arrival, engine::cut(std::ceil(ticks)));
        bAction.skillEffectPos = target->Pos();
    }
    sendToTargets(bAction, arrival);
    return true;
}

// Damage, healing and buffs reach all targets in one action of the actor; pushes and shields are actions of
// the targets.
void BattleSystemVer2::sendToTargets(const BattleLogEntry& launch, int time) {
    BattleLogEntry* damage = nullptr;
    BattleLogEntry* healing = nullptr;
    BattleLogEntry* buffs = nullptr;
    // Makes the entry when the first result of its type turns up, so no empty action is queued.
    // The pointers can be kept while more actions are added, because the queue holds pointers and
    // inserting moves only those, not the entries.
    const auto join = [&](BattleLogEntry*& entry, BattleActionType type, const EffectResult& planned) {
        if (!entry) {
            entry = &addFollowUp(launch, time, type);
            entry->skillEffectID = launch.skillEffectID;
            entry->skillIndex = launch.skillIndex;
            if (type == BattleActionType::AddBuff) {
                // handleAddBuff finds the caster through this field, whereas the damage and
                // healing handlers are given the actor and need the enhancement instead.
                entry->casterIdx = launch.actorIdx;
            } else {
                entry->skillEnhance = launch.skillEnhance;
            }
        }
        entry->effectResults.emplace_back(planned.type, planned.targetIdx, time);
    };
    for (const EffectResult& planned : launch.effectResults) {
        switch (planned.type) {
            case EffectType::Damage:
                join(damage, BattleActionType::DealAtkDamage, planned);
                break;
            case EffectType::Healing:
                join(healing, BattleActionType::Healing, planned);
                break;
            case EffectType::Buff:
                join(buffs, BattleActionType::AddBuff, planned);
                break;
            case EffectType::Knockback:
                addOnTarget(launch, planned.targetIdx, launch.skillEffectID, time,
                            BattleActionType::StartKnockback);
                break;
            case EffectType::Shield:
                addOnTarget(launch, planned.targetIdx, launch.skillEffectID, time,
                            BattleActionType::AddShield);
                break;
        }
    }
}

// The target becomes the actor of the new entry and the one who caused it goes into casterIdx. The
// handlers of such actions must therefore read the two the other way round than for damage.
void BattleSystemVer2::addOnTarget(const BattleLogEntry& source, int targetIdx, int effectID, int time,
                                   BattleActionType type) {
    BattleLogEntry& entry = AddAction(source.uniqueActionID, targetIdx, time, type);
    entry.casterIdx = source.actorIdx;
    entry.skillEffectID = effectID;
    entry.skillIndex = source.skillIndex;
}

const std::vector<BattleSystemVer2::EffectResult>& BattleSystemVer2::takePlannedResults(
    BattleLogEntry& bAction) {
    plannedResults.clear();
    // Swapping leaves the entry empty, so a handler can write real results into it while it walks
    // the plan. There is only one such buffer: the returned list holds until the next call, and
    // nothing called from within that loop may take planned results itself.
    plannedResults.swap(bAction.effectResults);
    return plannedResults;
}

BattleSystemVer2::BattleUnit* BattleSystemVer2::livingTarget(int targetIndex) const {
    BattleUnit* target = battleStatus.GetFighter(targetIndex);
    return target && target->IsAlive() ? target : nullptr;
}

bool BattleSystemVer2::handleDealAtkDamage(BattleLogEntry& bAction, BattleUnit& actor) {
    const SkillEffectInformation& effect = GetSkillEffect(bAction.skillEffectID);
    std::vector<EffectResult>& results = bAction.effectResults;
    // A buff ID marks damage from a buff's tick. It uses the frozen values and causes no push, no
    // draining and no check for ultimate skills.
    const bool isBuffTick = bAction.buffID >= 0;
    for (const EffectResult& planned : takePlannedResults(bAction)) {
        const int target = planned.targetIdx;
        const std::optional<EffectResult> hit =
            isBuffTick ? HandleBuffDamage(effect, target, bAction)
                       : HandleDamage(effect, bAction.skillEnhance, actor, target, bAction.time);
        if (!hit) continue;
        results.push_back(*hit);
        if (isBuffTick) continue;
        // A miss doesn't push.
        if (effect.knockback != 0 && !hit->isMiss) AddKnockbackByDamage(bAction, target);
        // The drained HP are logged right behind the hit they come from, as a second result whose
        // target is the attacker.
        if (const std::optional<EffectResult> drained = HandleDrawHP(effect, hit->value, actor))
            results.push_back(*drained);
    }
    // With every target dead nothing happened, and the action stays out of the log.
    if (results.empty()) return false;
    if (!isBuffTick) checkUltimatesAfterHit(bAction);
    return true;
}

// The heroines come first, then the units in the order of the results. A unit whose EndAttacking
// is still queued is in the middle of an attack and is left out. After draining the attacker is
// among the results too, and so is checked like the units that were hit.
void BattleSystemVer2::checkUltimatesAfterHit(const BattleLogEntry& bAction) {
    CheckAutoUltimateSkill(battleStatus.heroineUnit.get(), bAction.time);
    CheckAutoUltimateSkill(battleStatus.enemyHeroineUnit.get(), bAction.time);
    for (const EffectResult& result : bAction.effectResults)
        if (!isQueued(result.targetIdx, BattleActionType::EndAttacking))
            CheckAutoUltimateSkill(battleStatus.GetUnit(result.targetIdx), bAction.time);
}

std::optional<Data::EffectResult> BattleSystemVer2::HandleDamage(const SkillEffectInformation& sdo,
                                                                 int skillEnhance, BattleUnit& attacker,
                                                                 int targetIndex, int time) {
    BattleUnit* target = livingTarget(targetIndex);
    if (!target || !target->data || !attacker.data) return std::nullopt;

    // Both are always drawn, a miss can be critical.
    bool isMiss = false;
    const int base = BattleFormula::Damage(*attacker.data, *target->data, sdo, skillEnhance,
                                           attacker.data->final_skill_power(), isMiss);
    const float critical = BattleFormula::GetCriticalRate(*attacker.data, *target->data, sdo);
    // A critical rate below 1 counts as 1. A base of 200 with a critical rate of 1.5 and the
    // stronger element gives 200 * 1.5 * 1.25 = 375.
    const double raised = base * static_cast<double>(std::max(critical, 1.0f));
    const int damage = BattleFormula::ToInt(raised * elementFactor(attacker.Element(), target->Element()));

    target->TakeDamage(damage);
    // A whole-number division: with 1000 max HP, 2500 damage counts 2 and 999 counts 0. The test
    // for 0 guards the division.
    const int timesMaxHP = target->MaxHP() == 0 ? 0 : damage / target->MaxHP();
    AddUnitMP(*target, engine::cut(settings.AddMPPerBeDamagedRate * timesMaxHP * settings.MaxMP), time);
    AddHeroineMP(target->Faction(), settings.HeroinAddMPPerBeDamaged, time);
    // The target was alive on entry, so its death is due to this hit and the reward for the kill
    // is given once.
    if (!target->IsAlive()) {
        AddUnitMP(attacker, settings.AddMPPerKill, time);
        AddHeroineMP(attacker.Faction(), settings.HeroinAddMPPerKill, time);
    }
    return EffectResult(EffectType::Damage, isMiss, critical > 1, attacker.Element(), damage, targetIndex);
}

// Works from the values frozen in the tick and never asks for the caster, who may have died since.
// There is no critical hit, no element and no MP for anyone, and the enhancement is 0.
std::optional<Data::EffectResult> BattleSystemVer2::HandleBuffDamage(const SkillEffectInformation& sdo,
                                                                     int targetIndex,
                                                                     const BattleLogEntry& tick) {
    BattleUnit* target = livingTarget(targetIndex);
    if (!target || !target->data) return std::nullopt;
    bool isMiss = false;
    const int damage =
        BattleFormula::Damage(tick.casterFinalATK, tick.casterFinalMAG, tick.casterDamageBoostElement,
                              tick.casterFinalDamageReduceRateReduce, tick.casterFinalHitRate, *target->data,
                              sdo, 0, tick.casterFinalSkillPower, isMiss);
    target->TakeDamage(damage);
    return EffectResult(EffectType::Damage, isMiss, false, 0, damage, targetIndex);
}

std::optional<Data::EffectResult> BattleSystemVer2::HandleDrawHP(const SkillEffectInformation& sdo,
                                                                 int damage, BattleUnit& attacker) {
    if (damage <= 0 || sdo.drawHP <= 0) return std::nullopt;
    const int drained = engine::cut(sdo.drawHP * damage);
    attacker.SetHP(std::min(Sum(attacker.HP(), drained), attacker.MaxHP()));
    // Healing is logged below 0, hence the sign: 0.3 of 250 damage is written as -75. The log has
    // the full amount even if the attacker's max HP cut it short.
    return EffectResult(EffectType::Healing, false, false, attacker.Element(), -drained, attacker.actorIndex);
}

// The unit counts as being pushed from this moment, before the push itself is carried out. The
// damage must still be in the queue, as its place there is where the push goes. With several
// targets each push goes in front of the earlier ones: hits on 3 and then 5 leave the damage, the
// push of 5, the push of 3.
void BattleSystemVer2::AddKnockbackByDamage(const BattleLogEntry& damage, int actorIdx) {
    BattleUnit* unit = battleStatus.GetFighter(actorIdx);
    if (!unit || unit->IsCannotBeMoved()) return;
    unit->isKnockbacking = true;
    BattleLogEntry& push =
        newAction(damage.uniqueActionID, actorIdx, damage.time, BattleActionType::StartKnockback);
    push.casterIdx = damage.actorIdx;
    push.skillEffectID = damage.skillEffectID;
    // Directly behind the damage that is being dealt, ahead of all else at this tick.
    battleActions.insert(std::ranges::find(battleActions, &damage) + 1, &push);
}

bool BattleSystemVer2::handleHealing(BattleLogEntry& bAction, const BattleUnit& actor) {
    const double rate = GetSkillEffect(bAction.skillEffectID).powerAP;
    for (const EffectResult& planned : takePlannedResults(bAction)) {
        // As with damage, a buff ID selects the values frozen when the buff was put on; otherwise
        // the healer's present ones count. The action is rejected if nobody alive was left to
        // heal.
        const std::optional<EffectResult> healed =
            bAction.buffID >= 0 ? HandleBuffHealing(rate, planned.targetIdx, bAction)
                                : HandleHealing(rate, bAction.skillEnhance, actor, planned.targetIdx);
        if (healed) bAction.effectResults.push_back(*healed);
    }
    return !bAction.effectResults.empty();
}

std::optional<Data::EffectResult> BattleSystemVer2::HandleHealing(double skillRate, int skillEnhance,
                                                                  const BattleUnit& attacker,
                                                                  int targetIndex) {
    BattleUnit* target = livingTarget(targetIndex);
    if (!target || !target->data || !attacker.data) return std::nullopt;
    const double amount = BattleFormula::Heal(*attacker.data, *target->data, skillRate,
                                              attacker.data->final_skill_power(), skillEnhance);
    return heal(*target, amount, attacker.Element());
}

std::optional<Data::EffectResult> BattleSystemVer2::HandleBuffHealing(double skillRate, int targetIndex,
                                                                      const BattleLogEntry& tick) {
    BattleUnit* target = livingTarget(targetIndex);
    if (!target || !target->data) return std::nullopt;
    const double amount =
        BattleFormula::Heal(tick.casterFinalMAG, *target->data, skillRate, tick.casterFinalSkillPower, 0);
    return heal(*target, amount, 0);
}

// The amount is below 0, as everywhere.
Data::EffectResult BattleSystemVer2::heal(BattleUnit& target, double amount, int element) {
    const int value = BattleFormula::ToInt(amount);
    // Subtracting a negative value raises the HP: 400 - (-150) = 550, held to 500 if that is the
    // maximum. The result still carries -150.
    target.SetHP(std::min(LaneMath::Difference(target.HP(), value), target.MaxHP()));
    return {EffectType::Healing, false, false, element, value, target.actorIndex};
}

bool BattleSystemVer2::handleAddShield(BattleLogEntry& bAction) {
    // The shield is an action of its target, so bAction.actorIdx is who receives it and the values
    // come from casterIdx. The caster must exist but needn't be alive, unlike in handleAddBuff.
    const BattleUnit* caster = battleStatus.GetUnit(bAction.casterIdx);
    if (!caster) return false;
    const std::optional<EffectResult> shield =
        HandleShield(GetSkillEffect(bAction.skillEffectID), bAction.skillEnhance, *caster, bAction.actorIdx);
    if (!shield) return false;
    bAction.effectResults.assign(1, *shield);
    return true;
}

std::optional<Data::EffectResult> BattleSystemVer2::HandleShield(const SkillEffectInformation& sdo,
                                                                 int skillEnhance, const BattleUnit& caster,
                                                                 int targetIndex) {
    BattleUnit* target = livingTarget(targetIndex);
    if (!target || !caster.data) return std::nullopt;
    using BattleFormula::Shield;
    using BattleFormula::ToInt;
    // The shares from attack and magic are each turned into whole numbers before they are added.
    // Adding first could give another total and so another log.
    const int shield = Sum(ToInt(Shield(caster.data->final_atk(), sdo.shieldTargetAD, skillEnhance)),
                           ToInt(Shield(caster.data->final_mag(), sdo.shieldTargetAP, skillEnhance)));
    target->SetShield(shield);
    return EffectResult(EffectType::Shield, false, false, caster.Element(), shield, targetIndex);
}

}  // namespace RBattleSystem
