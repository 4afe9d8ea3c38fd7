// What a skill does to one target. The order of the steps is also that of the random draws, which replays
// rely on.
#include <algorithm>

#include "engine/scene/Object.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/core/DamageFormula.h"
#include "game/battle/core/LaneMath.h"
#include "game/battle/legacy/controller/Attack.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/battle/legacy/rules/Targets.h"
#include "game/battle/legacy/rules/Vitals.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/scripts/LuaBattleController.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/BattleFormula.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/effects/behaviours/EffectController.h"

namespace {

constexpr int mpForKill = 20;

// A neutral hit keeps the plain colour and gets no text.
void noteElement(TurnBattleNumber& number, TurnRules::Affinity affinity) {
    number.elementalColor = {0.314f, 0.271f, 1, 1};
    if (affinity == TurnRules::Affinity::Neutral) return;
    const bool isStrong = affinity == TurnRules::Affinity::Strong;
    number.elementalText =
        Caption::Get(isStrong ? "x_btSettle_element_damage_up" : "x_btSettle_element_damage_down");
    number.elementalColor = isStrong ? TurnColours::lightBlue : TurnColours::lightRed;
}

}  // namespace

engine::Routine<> TurnBaseBattleController::DoAttack(Unit current, Unit target, Skill sdo, int count,
                                                     bool isDummyUnit) {
    // An earlier attack of the same skill may have destroyed this target's widget. The attack then
    // ends before any hit and leaves the wipe-out test to the other targets.
    Attack attack{current, target, sdo, GetUnit(current), GetUnit(target), isDummyUnit};
    if (!attack.bu) co_return;
    co_await ShowHitEffect(attack, count);

    co_await Hit(attack);
    // The combo counts the hits after the first: a combo of 2 gives three hits, whose numbers
    // stand 0, 50 and 100 higher. It breaks off when the target falls, and a passive skill strikes
    // once.
    while (attack.hits < sdo->combo && TurnRules::IsAlive(*target) && !sdo->IsPassive()) {
        attack.hits++;
        co_await engine::seconds(0.2);
        co_await Hit(attack);
    }
    GatherFollowUps(attack);
    co_await engine::seconds(0.19);

    // An attacker that began without a widget and an assisting skill set off no replies. A healing
    // skill may be followed up but isn't countered.
    if (!isDummyUnit && !attack.isAssistSkill()) {
        co_await FollowUp(attack);
        if (!attack.isHealSkill()) co_await Counter(attack);
    }
    // Comes after the replies, so that their victims count too, and once for each target rather
    // than at the end of the action.
    co_await EndIfWipedOut(attack.currentUnit);
}

// An effect that covers the whole side is shown for the first target only.
engine::Routine<> TurnBaseBattleController::ShowHitEffect(Attack& attack, int count) {
    const auto create = [&](const std::string& name) {
        return name.empty() ? nullptr
                            : turnBaseBattleUI->CreateFX("Effects/" + name, attack.bu->Place(), glm::vec3(1));
    };
    engine::Object* effect = create(attack.sdo->prefabName);
    // An empty name and an effect that can't be created both lead to the common one. If that fails
    // as well, the hit goes on without a wait.
    if (!effect) effect = create("hit");
    if (!effect) co_return;
    // Also limits the wait below: if the effect never reports its hit, its controller is gone
    // after five seconds and the routine goes on.
    effect->destroyAfter(Attack::EFFECT_SECONDS);

    const engine::Ref<EffectController> controller = effect->get<EffectController>();
    if (controller && controller->IsSingleton) {
        // From the second target on, the copy is removed at once and its hits don't wait for an
        // effect.
        if (count > 0) co_return effect->destroy();
        effect->setLocalPosition(effect->localPosition() * glm::vec3(0, 1, 1));
    }
    co_await engine::until([controller] { return !controller || controller->isHit; });
}

engine::Routine<> TurnBaseBattleController::Hit(Attack& attack) {
    const BattleUnitData& current = *attack.current;
    // SparedByLastStand needs the hp from before this hit. The flag is reset because one Attack
    // serves a whole combo, and a revival by an earlier hit must not be played again.
    attack.beforeHP = attack.target->hp;
    attack.isRecover = false;
    bool isMiss = false;
    // Calculated for healing and assisting skills too, although they use neither the amount nor
    // the miss. Skipping the call for them could shift the random draws that a replay repeats.
    const int damage = BattleFormula::Damage(current, *attack.target, *attack.sdo, attack.skillLevel(0),
                                             current.final_skill_power(), isMiss);
    if (attack.isHealSkill()) OperatorManager::Announce("heal");

    // Healing and assisting skills can't miss. A miss passes over Land, and with it the buffs, the
    // shields and the replies that are noted there.
    if (isMiss && !attack.isAssistSkill() && !attack.isHealSkill()) {
        co_await Miss(attack);
    } else {
        // A hit that lands is worth at least 1 before the critical, the element and the script
        // change it.
        co_await Land(attack, std::max(damage, 1));
    }
    // Stands outside both branches, so it applies after a miss as well.
    if (attack.sdo->spAdditive != 0) attack.bu->DoCharge(LaneMath::Difference(0, attack.sdo->spAdditive));
    // Must come before the test for death, because Revive sets the hp to 0 for a while and has put
    // it back when it returns.
    if (attack.isRecover) co_await Revive(attack);
    if (!TurnRules::IsAlive(*attack.target)) co_await Kill(attack);
}

engine::Routine<> TurnBaseBattleController::Miss(Attack& attack) {
    const BattleUnitData& target = *attack.target;
    LogBattle({.type = LogType::miss, .card = TurnRules::CardText(target), .damage = 0});
    PrintLine(TurnColours::OfTarget(target), "4_btLog_miss", target.Name);
    SystemSFX::GetInstance().Play("miss");
    co_await turnBaseBattleUI->ShowDamageObjectMiss(attack.bu->Place(), attack.rise(), 0.2f);
}

engine::Routine<> TurnBaseBattleController::Land(Attack& attack, double damage) {
    const SkillInformation& sdo = *attack.sdo;
    if (sdo.cdTimeReset > 0) attack.current->stayTurn = 0;
    // Given after Hit has calculated the damage but before Heal and Hurt do their part, so these
    // buffs can bear on the healing or the critical factor, not on the base damage. The rate of 0
    // leaves each buff to its own chance.
    GiveBuffs(attack, sdo.bufFirst, 0);

    // Healing is tested first, so a skill that is both healing and assisting heals.
    if (attack.isHealSkill()) {
        co_await Heal(attack);
    } else if (attack.isAssistSkill()) {
        AmountByScript(attack, 0);  // for what else the function does
        co_await engine::seconds(0.25);
    } else {
        co_await Hurt(attack, damage);
    }

    if (sdo.shieldTargetAD > 0 || sdo.shieldTargetAP > 0)
        BattleFormula::AddShield(*attack.current, *attack.target, sdo.shieldTargetAD, sdo.shieldTargetAP,
                                 sdo);
    GiveBuffs(attack, sdo.buf, sdo.bufRate);
    TakeBuffs(attack);
    using enum TurnRules::DepartureCondition;
    // Both sides note what this skill sets off: the attacker for its follow-ups, the target for
    // its counters. The sign of the id tells the two apart: skill 120 is passed as 120 for the
    // attacker and as -120 for the target.
    DepartureConditionBuff(attack.currentUnit, Skill, sdo, attack.departureConditionSkills, sdo.id);
    DepartureConditionBuff(attack.bu, Skill, sdo, attack.counterSkills, -sdo.id);
}

engine::Routine<> TurnBaseBattleController::Heal(Attack& attack) {
    const BattleUnitData &current = *attack.current, &target = *attack.target;
    // Turned positive here for the script, the log and the number on the screen, and negated again
    // for DoDamage, where negative damage restores hp. A skill that isn't in the healer's own list
    // counts as level 1, whereas Hit takes level 0 for damage.
    const double amount = -BattleFormula::Heal(current, target, attack.sdo->powerAP,
                                               current.final_skill_power(), attack.skillLevel(1));
    const int healed = BattleFormula::ToInt(AmountByScript(attack, amount));
    LogBattle({.type = LogType::recoverHP, .card = TurnRules::CardText(target), .damage = healed});
    PrintLine(TurnColours::OfTarget(target), "4_btLog_recoverHP", target.Name, healed);
    attack.bu->DoDamage(-static_cast<double>(healed));
    DepartureConditionBuff(attack.bu, TurnRules::DepartureCondition::BeenHeal, *attack.sdo,
                           attack.counterSkills);
    co_await turnBaseBattleUI->ShowDamageObject(
        {.value = healed, .colour = TurnColours::yellow, .position = attack.bu->PlaceOfBuffs()}, 0.25f);
}

engine::Routine<> TurnBaseBattleController::Hurt(Attack& attack, double damage) {
    BattleUnitData& target = *attack.target;
    const float criticalFactor = BattleFormula::GetCriticalRate(*attack.current, target, *attack.sdo);
    const TurnRules::Affinity affinity = attack.sdo->id == TurnRules::skillWithoutElement
                                             ? TurnRules::Affinity::Neutral
                                             : TurnRules::AffinityOf(attack.current->elem, target.elem);
    // A base of 100 with a critical factor of 1.5 and an element factor of 0.5 becomes 75, and
    // that is what a script function gets to change.
    damage = damage * criticalFactor * TurnRules::ElementFactor(affinity);
    co_await engine::seconds(0.25);
    co_await attack.bu->Flinch();

    damage = AmountByScript(attack, damage);
    // Two amounts go on from here. The spared one is shown, logged and taken from the hp; the full
    // one still decides about sleep and draining. If 500 strikes a target with 80 hp that makes a
    // last stand, dmg is 79 and the drain reckons with 500.
    const int dmg = SparedByLastStand(attack, BattleFormula::ToInt(damage));
    TurnBattleNumber number{.value = dmg,
                            .position = attack.bu->Place(),
                            .offset = attack.rise(),
                            .isCritical = criticalFactor > 1};
    noteElement(number, affinity);
    turnBaseBattleUI->ShowDamageObject(number);
    // The charge follows the share of the full hp that was lost, in percent: 30 damage to a target
    // with a maxHp of 200 counts as 15.
    attack.bu->DoCharge(
        LaneMath::Difference(0, BattleFormula::ToInt(static_cast<double>(dmg) / target.maxHp * 100)));
    // True if the target has been revived by this damage. Hit plays the revival after this routine
    // has ended.
    attack.isRecover = attack.bu->DoDamage(dmg);

    LogBattle({.type = LogType::damage, .card = TurnRules::CardText(target), .damage = dmg});
    PrintLine(TurnColours::OfTarget(target), "4_btLog_damage", target.Name, dmg);
    SystemSFX::GetInstance().Play("hit");
    // The flag is set by the first wounding hit, so the voice is heard once in a combo.
    if (!std::exchange(attack.isPlayedWoundCV, true)) attack.bu->PlayCVWound();
    DefenceFX(attack.bu);
    if (damage > 0) BuffManager::GetInstance().RemoveBuff(target.OwnerID(), TurnRules::sleepBuff);
    attack.bu->RefreshBuff();

    // The attacker may have begun without a widget or lost it during the waits, and then there is
    // nothing to drain into.
    if (attack.currentUnit) co_await Drain(attack, damage);
    DepartureConditionBuff(attack.bu, TurnRules::DepartureCondition::BeenAttack, *attack.sdo,
                           attack.counterSkills);
}

engine::Routine<> TurnBaseBattleController::Drain(Attack& attack, double damage) {
    const Widget drinker = attack.currentUnit;
    // The skill's value is a share of the damage: 0.25 of 80 gives the attacker 20 hp. The target
    // loses nothing further by it.
    if (attack.sdo->drawHP > 0) {
        const float hp_rate = BattleFormula::ToFloat(attack.sdo->drawHP * damage);
        co_await engine::seconds(0.5);
        SystemSFX::GetInstance().Play("heal");
        drinker->DoDamage(-hp_rate);
        co_await turnBaseBattleUI->ShowDamageObject({.value = engine::cut(hp_rate),
                                                     .colour = {1, 1, 0.3f, 1},
                                                     .position = drinker->Place(),
                                                     .scale = 0.7f,
                                                     .offset = {0, -50, 0}},
                                                    0.75f);
    }
    // Independent of the hp above; a skill with both values shows two numbers, one after the
    // other. This share, too, is reckoned from the damage and not from the target's MP.
    if (attack.sdo->drawMP > 0) {
        const float drained = BattleFormula::ToFloat(attack.sdo->drawMP * damage);
        SystemSFX::GetInstance().Play("draw");
        drinker->DoCharge(BattleFormula::ToInt(-drained));
        co_await turnBaseBattleUI->ShowDamageObject({.value = engine::cut(drained),
                                                     .colour = TurnColours::lightBlue,
                                                     .position = drinker->Place(),
                                                     .scale = 0.5f,
                                                     .offset = {0, 50, 0}},
                                                    0.75f);
    }
}

double TurnBaseBattleController::AmountByScript(const Attack& attack, double amount) {
    // The script gets a whole number, and its answer replaces the amount. Without a function, a
    // script host or an answer, the amount keeps its fraction.
    if (attack.sdo->func.empty() || !LuaBattleController) return amount;
    const std::optional<int> changed =
        LuaBattleController->CallSkillFunc(attack.sdo->func, TurnCount(), attack.current->GetIdentityNumber(),
                                           attack.target->GetIdentityNumber(), engine::cut(amount));
    return changed ? *changed : amount;
}

int TurnBaseBattleController::SparedByLastStand(const Attack& attack, int dmg) {
    const BattleUnitData& target = *attack.target;
    const BuffRow lastStand = TurnRules::DrawLastStand(target, dmg, attack.beforeHP);
    if (!lastStand) return dmg;
    PrintLine(TurnColours::OfTarget(target), "4_btLog_lockHP", target.Name, lastStand->GetName());
    // Has to be worked out before DoDamage: with 80 hp left the hit becomes 79, so that 1 remains.
    return target.hp - 1;
}

// Without a `rate` each buff has its own chance.
void TurnBaseBattleController::GiveBuffs(const Attack& attack, const std::vector<int>& buffIDs, double rate) {
    for (int buffID : buffIDs) {
        const BuffRow buff = BuffData::GetDataInfo(buffID);
        // Passed over before the buff's chance is drawn. The order matters, since every draw moves
        // the generator on.
        if (!buff || TurnRules::Resists(*attack.target, buffID)) continue;
        // A rate of 0.4 gives the buff on a draw of 0.3 and not on 0.5. A rate of 0 isn't a chance
        // of nothing: it hands the decision to the buff itself.
        if (!(rate > 0 ? rate >= BattleFormula::RandomRange_double(0, 1) : buff->TriggerBuff_random()))
            continue;
        TurnRules::GiveBuff(*attack.target, *attack.current, *buff);
        attack.bu->RefreshBuff();
        LogBuff(LogType::addBuff, "4_btLog_addBuff", *attack.target, *buff);
    }
}

void TurnBaseBattleController::TakeBuffs(const Attack& attack) {
    for (int buffID : attack.sdo->bufReduce) {
        const BuffRow buff = BuffData::GetDataInfo(buffID);
        // A buff that the target doesn't carry is passed over without a log entry. Unlike giving,
        // taking has no chance to draw here.
        if (!buff || !BuffManager::GetInstance().RemoveBuff(attack.target->OwnerID(), buffID)) continue;
        attack.bu->RefreshBuff();
        LogBuff(LogType::reduceBuff, "4_btLog_reduceBuff", *attack.target, *buff);
    }
}

// The unit lies as if dead for a moment.
engine::Routine<> TurnBaseBattleController::Revive(Attack& attack) {
    BattleUnitData& target = *attack.target;
    attack.bu->LoseMPAndBuffs();
    PrintLine(TurnColours::OfActor(target), "4_btLog_recover", target.Name);
    LogBattle({.type = LogType::recover, .card = TurnRules::CardText(target)});
    // The hp that the revival gave is put aside, so whoever looks during the next 2.5 seconds
    // finds the unit dead. It must be back before Hit tests for death.
    const int hp = std::exchange(target.hp, 0);
    co_await engine::seconds(1.25);
    RecoverFX(attack.bu);
    co_await engine::seconds(1.25);
    SystemSFX::GetInstance().Play("heal");
    target.hp = hp;
    co_await engine::seconds(1.25);
}

engine::Routine<> TurnBaseBattleController::Kill(Attack& attack) {
    const BattleUnitData& target = *attack.target;
    const bool isAlly = TurnRules::IsAlly(target);
    attack.bu->LoseMPAndBuffs();
    LogBattle({.type = LogType::kill, .card = TurnRules::CardText(target)});
    PrintLine(TurnColours::OfActor(target), "4_btLog_kill", target.Name);
    OperatorManager::Announce(isAlly ? "knockDownAlly" : "knockDownEnemy");
    attack.bu->PlayCVDead();
    // A fallen ally keeps its widget, so code that goes through the shown units still meets it.
    if (!isAlly) co_await RemoveEnemy(attack);

    if (attack.currentUnit) attack.currentUnit->DoCharge(-mpForKill);
    // Asked after RemoveEnemy, when the victim and those bound to it no longer stand. Each kill
    // overwrites the last answer, even with none, so the final kill of an action decides what Act
    // performs next.
    killReActiveSkill = SkillAfterKill(attack);
}

// Together with those that are bound to it.
engine::Routine<> TurnBaseBattleController::RemoveEnemy(Attack& attack) {
    co_await engine::seconds(0.25);
    attack.bu->Sink(0.251f);
    // Goes through a copy of the list, which stays whole while widgets are destroyed and the
    // routine waits.
    for (const Unit& unit : ShownUnits()) {
        if (unit->Team != attack.target->Team || unit->HostTarget.lock() != attack.target) continue;
        // Set directly and not through Kill, so the bound units leave no log entry and earn the
        // attacker no MP.
        unit->hp = 0;
        const Widget bound = GetUnit(unit);
        bound->Sink(0.141f);
        co_await engine::seconds(0.15);
        bound->object()->destroy();
    }
    co_await engine::seconds(0.3);
    // Tested once more, as the widget may have gone during the waits.
    if (attack.bu) attack.bu->object()->destroy();
}

// None when nobody is left for the skill that has killed.
TurnRules::Skill TurnBaseBattleController::SkillAfterKill(const Attack& attack) const {
    const SkillInformation& sdo = *attack.sdo;
    if (sdo.killSkillID == 0) return nullptr;
    // Judged by the skill that has killed, not by the one that it leads to. A skill that its user
    // casts on itself needs no one else standing.
    const bool hasTarget =
        sdo.target == TurnRules::onItself || std::ranges::any_of(StandingUnits(), [&](const Unit& unit) {
            return TurnRules::IsAimedAt(*unit, *attack.current, sdo);
        });
    return hasTarget ? SkillData::GetDataInfo(sdo.killSkillID) : nullptr;
}
