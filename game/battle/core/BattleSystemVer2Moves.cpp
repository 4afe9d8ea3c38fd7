/*
 * Carries out battle actions one at a time and queues what follows from them. HandleBattleAction
 * turns away late actions and those of dead actors, dispatch picks a handler by type, and the
 * handler changes the unit and adds follow-up entries that carry its results forward. Walking is a
 * loop: StartMoving computes a goal, EndMoving applies it, and HandleNextAct then chooses another
 * step, an attack or a pause. Knockbacks and skill moves work the same way, with the position of
 * each step set only when the next entry is handled.
 */
#include "game/battle/core/BattleSystemVer2.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/battle/core/LaneMath.h"

namespace RBattleSystem {

using LaneMath::Difference;
using LaneMath::Direction;
using LaneMath::Product;
using LaneMath::Sum;

namespace {

// Faction 0 advances towards larger positions, any other faction towards smaller ones.
int sideDirection(int faction) {
    return faction == 0 ? 1 : -1;
}

// At equal positions the direction is 0 and the unit keeps the facing it had, so forward is not
// set to 0 here.
void face(Data::BattleUnit& unit, int position) {
    if (const int direction = Direction(unit.Pos(), position)) unit.forward = direction;
}

}  // namespace

// An action at exactly timeLimit is already too late; only TimeUp still passes, so even a
// BattleResult has to come earlier. An active heroine acts without the check for being alive.
bool BattleSystemVer2::HandleBattleAction(BattleLogEntry& bAction) {
    if (bAction.time >= timeLimit && bAction.actType != BattleActionType::TimeUp) {
        engine::logInfo("Action rejected: Pass time limit.");
        return false;
    }
    BattleUnit* actor = battleStatus.GetUnit(bAction.actorIdx);
    if (actor && !battleStatus.IsActiveHeroine(bAction.actorIdx) && !actor->IsAlive()) {
        fmt::memory_buffer line;
        fmt::format_to(fmt::appender(line), "Action rejected: actor {} is dead.", actor->ID());
        engine::logInfo({line.data(), line.size()});
        return false;
    }
    // A handler may return false after it has changed something: a knockback of 0 still interrupts
    // the attack. The clock and the entry's position and HP then stay as they were.
    if (!dispatch(bAction, actor)) return false;

    // Read after the handler has run, so the entry shows where the action left the actor, not
    // where it began.
    if (actor) {
        bAction.actorPos = actor->Pos();
        bAction.actorHP = actor->HP();
    }
    battleStatus.timeMS = bAction.time;
    return true;
}

// TimeUp and BattleResult need no actor; for the other types a missing one is a rejection.
// Handlers that return nothing count as accepted through the comma operator, while the rest decide
// for themselves.
bool BattleSystemVer2::dispatch(BattleLogEntry& bAction, BattleUnit* actor) {
    using enum BattleActionType;
    const BattleActionType type = bAction.actType;
    if (type == TimeUp || type == BattleResult) return true;
    if (!actor) return false;
    switch (type) {
        case StartMoving:
            return handleStartMoving(bAction, *actor), true;
        case EndMoving:
            return handleEndMoving(bAction, *actor), true;
        case StartAttacking:
            return handleStartAttacking(bAction, *actor), true;
        case EndAttacking:
            return handleEndAttacking(bAction, *actor), true;
        case EndWaiting:
            return handleEndWaiting(bAction, *actor), true;
        case StartKnockback:
            return handleStartKnockback(bAction, *actor);
        case Knockbacking:
            return handleKnockbacking(bAction, *actor), true;
        case UnitTeleport:
            return handleUnitTeleport(bAction, *actor);
        case UnitStartSkillMove:
        case UnitSkillMoving:
            return handleUnitSkillMove(bAction, *actor);
        case UnitEndSkillMove:
            return handleUnitEndSkillMove(bAction, *actor), true;
        case SkillEffectLaunch:
            return handleSkillEffectLaunch(bAction, *actor);
        case DealAtkDamage:
            return handleDealAtkDamage(bAction, *actor);
        case Healing:
            return handleHealing(bAction, *actor);
        case AddShield:
            return handleAddShield(bAction);
        case AddBuff:
            return handleAddBuff(bAction);
        case BuffTick:
            return handleBuffTick(bAction);
        case BuffEnd:
            return handleBuffEnd(bAction, *actor), true;
        case AOEStart:
            return handleAOEStart(bAction, *actor);
        case AOETick:
        case AOEEnd:
            return handleAOETick(bAction, *actor);
        case UltimateSkill:
            return handleUltimateSkill(bAction, *actor), true;
        default:
            engine::logError("Invalid BattleAction type:" + std::string(engine::enumName(type)));
            return false;
    }
}

// The unit does not change its position here, only the goal and the time of arrival are fixed.
// Without a target no EndMoving is queued, so this chain of steps ends.
void BattleSystemVer2::handleStartMoving(BattleLogEntry& bAction, BattleUnit& actor) {
    bAction.movingReachTime = Sum(bAction.time, settings.MoveTime);
    const bool isHeroine = battleStatus.IsActiveHeroine(actor.actorIndex);
    const BattleUnit* target = isHeroine ? GetHeroineFollowLastAlly(actor.Faction()) : GetNearestEnemy(actor);
    if (!target) return;

    const int behind = isHeroine ? settings.HeroineFollowAllyFarthestDistance : 0;
    // Heroines stop behind the ally, seen in their own direction of advance. With the ally at 500
    // and a distance of 100, faction 0 heads for 400 and the other side for 600; for other units
    // the distance is 0.
    const int destination = Difference(target->Pos(), Product(sideDirection(actor.Faction()), behind));
    const int step = CalculateMoveDistance(actor);
    const int goal = actor.Pos() < destination ? Sum(actor.Pos(), step) : Difference(actor.Pos(), step);
    face(actor, destination);
    bAction.movingGoalPos = goal;
    bAction.forward = actor.forward;
    AddEndMoving(bAction, bAction.movingReachTime, goal);
}

// The distance covered in one MoveTime: a shared setting for heroines, the unit's own speed for
// the others.
int BattleSystemVer2::CalculateMoveDistance(const BattleUnit& actor) const {
    return battleStatus.IsActiveHeroine(actor.actorIndex) ? settings.MoveDistance : actor.MoveSpeed();
}

// The goal travels on the new entry because handleEndMoving reads it from there. A finished
// knockback uses this too, with the unit's current position, to get back into the normal flow.
void BattleSystemVer2::AddEndMoving(const BattleLogEntry& source, int time, int goalPos) {
    addFollowUp(source, time, BattleActionType::EndMoving).movingGoalPos = goalPos;
}

void BattleSystemVer2::handleEndMoving(BattleLogEntry& bAction, BattleUnit& actor) {
    actor.SetPos(bAction.movingGoalPos);
    HandleNextAct(actor, bAction, bAction.time);
}

// Chooses what a unit does after a step. Heroines only follow their allies. Others walk on until
// an enemy is in range, then prefer an ultimate skill to a normal attack.
void BattleSystemVer2::HandleNextAct(BattleUnit& actor, BattleLogEntry& bAction, int time) {
    if (battleStatus.IsActiveHeroine(actor.actorIndex)) {
        actor.forward = bAction.forward = sideDirection(actor.Faction());
        bAction.isIdle = followAllies(actor, bAction, time);
        return;
    }
    if (!CheckEnemyInRange(actor)) {
        addFollowUp(bAction, time, BattleActionType::StartMoving);
        return;
    }
    face(actor, GetNearestEnemy(actor)->Pos());
    bAction.forward = actor.forward;
    if (CheckAutoUltimateSkill(&actor, time)) return;
    // During a pause nothing is queued, since handleEndWaiting makes the choice again when the
    // pause ends.
    if (CheckIsWaiting(actor.actorIndex)) {
        bAction.isIdle = true;
    } else {
        AddStartAttacking(bAction, actor, time);
    }
}

// Returns whether the heroine is in place. If so, an EndWaiting repeats the check after the
// cooldown, for example at 1200 for time 1000 and a cooldown of 200; otherwise she starts walking
// at once.
bool BattleSystemVer2::followAllies(const BattleUnit& heroine, const BattleLogEntry& bAction, int time) {
    const bool isThere = CheckHeroineFollowLastAlly(heroine.Faction());
    if (isThere) {
        addFollowUp(bAction, Sum(time, settings.HeroineCheckFollowAllyCooldown),
                    BattleActionType::EndWaiting);
    } else {
        addFollowUp(bAction, time, BattleActionType::StartMoving);
    }
    return isThere;
}

// The skill is chosen when the attack is queued, and handleStartAttacking takes the index from the
// entry.
void BattleSystemVer2::AddStartAttacking(const BattleLogEntry& source, BattleUnit& actor, int time) {
    addFollowUp(source, time, BattleActionType::StartAttacking).skillIndex = actor.GetNextSkillIndex(true);
}

void BattleSystemVer2::handleStartAttacking(BattleLogEntry& bAction, BattleUnit& actor) {
    const BattleSkillData* skill = actor.GetSkill(bAction.skillIndex);
    if (skill && skill->sdo) {
        const bool hasSpecialMove =
            HandleSkillEffects(bAction, skill->Enhance, skill->sdo->Effects(), bAction.time);
        // Kept on the unit until handleEndAttacking, or addPendingWait after an interruption,
        // turns it into an EndWaiting.
        actor.nextWaitingTime = GetWaitingTimeBySkill(actor, bAction.skillIndex);
        // With a special move the attack lasts until the move is over, so handleUnitEndSkillMove
        // queues the EndAttacking instead.
        if (!hasSpecialMove)
            addFollowUp(bAction, Sum(bAction.time, skill->sdo->skillTime), BattleActionType::EndAttacking);
    }
    AddUnitMP(actor, settings.AddMPPerAction, bAction.time);
    AddHeroineMP(actor.Faction(), settings.HeroineAddMPPerAction, bAction.time);
}

// A cd of 0 counts as a real value and gives no pause. A negative cd, an index out of range or a
// skill without data falls back to the common setting.
int BattleSystemVer2::GetWaitingTimeBySkill(const BattleUnit& actor, int skillIndex) const {
    const bool known = skillIndex >= 0 && skillIndex < actor.GetSkillCount();
    const BattleSkillData* skill = known ? actor.GetSkill(skillIndex) : nullptr;
    return skill && skill->sdo && skill->sdo->cd >= 0 ? skill->sdo->cd : settings.WaitingTimeAfterAttacking;
}

// A unit out of reach walks on at once; the pause only keeps it from attacking.
void BattleSystemVer2::handleEndAttacking(BattleLogEntry& bAction, BattleUnit& actor) {
    const int time = bAction.time;
    if (battleStatus.IsActiveHeroine(actor.actorIndex)) {
        if (followAllies(actor, bAction, time))
            actor.forward = bAction.forward = sideDirection(actor.Faction());
        return;
    }
    // There is no return here: the pause is queued as well and runs while the unit walks. If it
    // ends in mid-step, handleEndWaiting leaves the choice to the EndMoving.
    if (!CheckEnemyInRange(actor)) addFollowUp(bAction, time, BattleActionType::StartMoving);
    if (CheckAutoUltimateSkill(&actor, time)) return;
    addFollowUp(bAction, Sum(time, actor.nextWaitingTime), BattleActionType::EndWaiting);
    // Cleared so that a later knockback can't queue the same pause again through addPendingWait.
    actor.nextWaitingTime = 0;
}

// For a heroine this is the repeated check that followAllies has queued, so she goes back through
// HandleNextAct.
void BattleSystemVer2::handleEndWaiting(BattleLogEntry& bAction, BattleUnit& actor) {
    const int index = actor.actorIndex;
    if (battleStatus.IsActiveHeroine(index)) {
        HandleNextAct(actor, bAction, bAction.time);
        return;
    }
    // A dash or a jump brings the unit to its target from anywhere, and nothing holds it back. A unit that
    // moves or can't act goes on when that is over.
    if (CheckNextSkillIsSpecialMove(actor)) {
        AddStartAttacking(bAction, actor, bAction.time);
    } else if (!CheckIsMoving(index) && !CheckIsCannotAct(index)) {
        if (CheckEnemyInRange(actor)) {
            AddStartAttacking(bAction, actor, bAction.time);
        } else {
            addFollowUp(bAction, bAction.time, BattleActionType::StartMoving);
        }
    }
    bAction.forward = actor.forward;
}

// A negative index means that there is no next skill, which counts as no special move.
bool BattleSystemVer2::CheckNextSkillIsSpecialMove(BattleUnit& actor) {
    const int skillIndex = actor.GetNextSkillIndex(false);
    const BattleSkillData* skill = skillIndex < 0 ? nullptr : actor.GetSkill(skillIndex);
    return skill && skill->IsSpecialMove();
}

bool BattleSystemVer2::handleStartKnockback(BattleLogEntry& bAction, BattleUnit& actor) {
    const BattleUnit* caster = battleStatus.GetUnit(bAction.casterIdx);
    if (!caster || !caster->IsAlive() || actor.IsCannotBeMoved()) return false;
    // The interruption comes before the test for a knockback of 0, so such an effect stops the
    // attack without pushing the unit. The attack's EndAttacking is gone after this, which is why
    // its pause has to be queued separately.
    RemoveAllActionFromCurrentAttacking(actor.actorIndex);
    addPendingWait(bAction.uniqueActionID, actor, bAction.time);

    const int knockback = GetSkillEffect(bAction.skillEffectID).knockback;
    if (knockback == 0) return false;
    // The sign goes into the direction and the value stays positive, so it can be counted down. A
    // knockback of -30 from a caster facing 1 becomes direction -1 and value 30, against the
    // caster's facing.
    bAction.knockbackDir = knockback < 0 ? -caster->forward : caster->forward;
    bAction.knockbackValue = knockback < 0 ? Difference(0, knockback) : knockback;
    pushOneStep(bAction, actor);
    return true;
}

// The pause that an interrupted attack leaves behind.
void BattleSystemVer2::addPendingWait(uint32_t sourceActionID, BattleUnit& actor, int time) {
    if (actor.nextWaitingTime <= 0 || CheckIsWaiting(actor.actorIndex)) return;
    AddAction(sourceActionID, actor.actorIndex, Sum(time, actor.nextWaitingTime),
              BattleActionType::EndWaiting);
    actor.nextWaitingTime = 0;
}

// Plans one step of at most KnockbackSpeed. A value of 70 at speed 30 gives steps of 30, 30 and
// 10.
void BattleSystemVer2::pushOneStep(BattleLogEntry& bAction, BattleUnit& actor) {
    const int step = Product(bAction.knockbackDir, std::min(bAction.knockbackValue, settings.KnockbackSpeed));
    const int goal = Sum(actor.Pos(), step);
    const int wall = settings.WallPos;
    bAction.movingReachTime = Sum(bAction.time, settings.MoveTime);
    // The goal stays between -WallPos and WallPos. The value is counted down in full even at the
    // wall, so a unit pressed against it is held for the remaining steps.
    bAction.movingGoalPos = goal < -wall ? -wall : std::min(goal, wall);
    actor.isKnockbacking = true;

    BattleLogEntry& next = addFollowUp(bAction, bAction.movingReachTime, BattleActionType::Knockbacking);
    next.movingGoalPos = bAction.movingGoalPos;
    next.knockbackDir = bAction.knockbackDir;
    // Still includes the step just planned; handleKnockbacking subtracts it when the step is done.
    next.knockbackValue = bAction.knockbackValue;
}

void BattleSystemVer2::handleKnockbacking(BattleLogEntry& bAction, BattleUnit& actor) {
    actor.SetPos(bAction.movingGoalPos);
    bAction.knockbackValue = Difference(bAction.knockbackValue, settings.KnockbackSpeed);
    if (bAction.knockbackValue >= 1) {
        pushOneStep(bAction, actor);
        return;
    }
    // Cleared before the EndMoving is queued, which ends the push at the same time and leads to
    // HandleNextAct.
    actor.isKnockbacking = false;
    AddEndMoving(bAction, bAction.time, actor.Pos());
}

// The unit lands on the side it came from, with the bodies touching. From 200 to a target at 500,
// with radii 20 and 30, it lands at 450. At equal positions it takes the side its own faction
// advances from.
bool BattleSystemVer2::handleUnitTeleport(BattleLogEntry& bAction, BattleUnit& actor) {
    const BattleUnit* target = battleStatus.GetUnit(bAction.defaultTargetIndex);
    if (!target) return false;
    int side = Direction(target->Pos(), actor.Pos());
    if (side == 0) side = -sideDirection(actor.Faction());
    const int distance = Sum(actor.Radius(), target->Radius());
    actor.SetPos(Sum(target->Pos(), Product(side, distance)));
    bAction.movingGoalPos = actor.Pos();
    return true;
}

bool BattleSystemVer2::handleUnitSkillMove(BattleLogEntry& bAction, BattleUnit& actor) {
    // The first entry has no step behind it; each UnitSkillMoving first completes the step planned
    // by the entry before.
    if (bAction.actType == BattleActionType::UnitSkillMoving) actor.SetPos(bAction.movingGoalPos);
    const BattleUnit* target = battleStatus.GetUnit(bAction.defaultTargetIndex);
    if (!target) return false;

    const int speed = GetSkillEffect(bAction.skillEffectID).specialMoveSpeed;
    // The gap is measured anew for each step, so the move follows a target that shifts. A gap of
    // 50 at speed 20 gives steps of 20, 20 and 10, then 0, which queues the end at the same time.
    const int step = std::min(gapBetween(actor, *target), speed);
    BattleActionType nextType = BattleActionType::UnitEndSkillMove;
    bAction.movingReachTime = bAction.time;
    bAction.movingGoalPos = actor.Pos();
    if (step != 0) {
        nextType = BattleActionType::UnitSkillMoving;
        bAction.movingReachTime = Sum(bAction.time, settings.MoveTime);
        bAction.movingGoalPos = Sum(actor.Pos(), Product(Direction(actor.Pos(), target->Pos()), step));
        face(actor, target->Pos());
        bAction.forward = actor.forward;
    }
    BattleLogEntry& next = addFollowUp(bAction, bAction.movingReachTime, nextType);
    // Passed from entry to entry, because handleUnitEndSkillMove needs the effect, the skill and
    // its enhancement to finish the attack.
    next.SetSkillEffectData(bAction.skillEffectID, bAction.skillIndex, bAction.skillEnhance);
    if (step != 0) {
        next.movingGoalPos = bAction.movingGoalPos;
        next.defaultTargetIndex = bAction.defaultTargetIndex;
    }
    return true;
}

// Between the bodies; 0 when they touch.
int BattleSystemVer2::gapBetween(const BattleUnit& actor, const BattleUnit& target) {
    // Computed in 64 bits, then brought back to int. Positions 100 and 400 with radii 20 and 30
    // leave 250; overlapping bodies give a negative gap, which becomes 0.
    const int64_t gap = LaneMath::Distance(actor.Pos(), target.Pos()) - actor.Radius() - target.Radius();
    return LaneMath::Bounded(std::max<int64_t>(gap, 0));
}

void BattleSystemVer2::handleUnitEndSkillMove(BattleLogEntry& bAction, BattleUnit& actor) {
    const std::vector<int>& effects = GetSkillEffect(bAction.skillEffectID).specialMoveEffects;
    // The effects on arrival may start another special move, which then has to end the attack
    // itself.
    if (HandleSkillEffects(bAction, bAction.skillEnhance, effects, bAction.time)) return;
    const BattleSkillData* skill = actor.GetSkill(bAction.skillIndex);
    if (!skill) return;
    if (bAction.skillIndex == ultimateSkillIndex && actor.data->ultimateSkill)
        skill = actor.data->ultimateSkill.get();
    if (skill->sdo)
        addFollowUp(bAction, Sum(bAction.time, skill->sdo->skillTime), BattleActionType::EndAttacking);
}

bool BattleSystemVer2::CheckIsKnockbacking(int actorIndex) const {
    const BattleUnit* unit = battleStatus.GetFighter(actorIndex);
    return unit && unit->isKnockbacking;
}

}  // namespace RBattleSystem
