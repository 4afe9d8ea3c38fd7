// What a unit does when its place in the turn has come, and how one use of a skill goes.
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include <algorithm>

#include "engine/widgets/Grid.h"
#include "game/battle/core/DamageFormula.h"
#include "game/battle/legacy/controller/TurnColours.h"
#include "game/battle/legacy/rules/Targets.h"
#include "game/battle/legacy/rules/TurnOrder.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/scripts/LuaBattleController.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/sound/SystemSFX.h"

namespace {

constexpr int mpPerTurn = 10;  // shared by a unit's actions

// The memory card whose skill this is, or -1.
int memoryCardWith(const SkillInformation& skill, const BattleUnitData& unit) {
    for (const auto& [cardID, memory] : unit.memorySkillList)
        if (memory->ID == skill.id) return cardID;
    return -1;
}

// A skin may bring a cut-in of its own for the card's ultimate.
std::string cutSceneOf(const SkillInformation& skill, const BattleUnitData& unit) {
    // A unit without a card row, and a skill other than the card's ultimate, keep the skill's own
    // cut-in. Otherwise just the cut-in comes from the skin's ultimate; the skill that is
    // performed stays the same.
    if (!unit.infoRef || unit.infoRef->ultimate != skill.id) return skill.cutScene;
    return SkillData::GetDataInfo(TurnBaseBattleController::GetSkinInfoOverride(unit)->ultimate)->cutScene;
}

}  // namespace

// Gives the last skill that the unit has used; none if it didn't act.
engine::Routine<TurnRules::Skill> TurnBaseBattleController::Act(Unit unit) {
    // Drawn before the script is asked or a move confirmed, so a held unit pays no MP and shows no
    // hint.
    if (const BuffRow hold = TurnRules::DrawHoldingBuff(*unit)) {
        co_await StayHeld(unit, hold);
        co_return nullptr;
    }
    if (!map->script.empty() && !TurnRules::IsAlly(*unit)) {
        const int targetValue = AskScript(*unit);
        // For a hint the script's second value is a caption number instead of a target: 3 shows
        // BattleHint_3, and the unit's action is spent on it.
        if (unit->NextSkillID == TurnRules::showHint) {
            const std::string hint = Caption::Get("BattleHint_" + std::to_string(targetValue));
            PrintLog(hint, TurnColours::white);
            co_await turnBaseBattleUI->ShowHintObject(hint, 3.2f);
            co_return nullptr;
        }
    }
    if (unit->NextSkillID == TurnRules::doNothing) co_return nullptr;

    const Widget bu = GetUnit(unit);
    const TurnRules::Move move = TurnRules::ConfirmMove(*unit, bu->canCastUltimateSkill);
    if (move.isChosen) bu->DoCharge(move.skill->mpCost);  // and the action takes it once more
    move.isUltimate ? bu->PlayCVSkill() : bu->PlayCVAttack();

    // A kill during Perform may leave a skill in killReActiveSkill, which the same unit then
    // performs at once. Clearing it first matters: otherwise one kill would repeat its skill
    // without end. If A kills and earns B, and B earns nothing, B is returned.
    for (Skill sdo = move.skill;; sdo = killReActiveSkill) {
        killReActiveSkill = nullptr;
        co_await Perform(sdo, unit);
        if (!killReActiveSkill) co_return sdo;
    }
}

engine::Routine<> TurnBaseBattleController::StayHeld(Unit unit, BuffRow buff) {
    LogBattle({.type = LogType::buff_cantMove, .card = TurnRules::CardText(*unit), .buff = buff->id});
    PrintLine(TurnColours::black, "4_btLog_buff_cantMove", buff->GetName(), unit->Name);
    SystemSFX::GetInstance().Play("down");
    GetUnit(unit)->Shake(0.83f, 30);
    co_await engine::seconds(1.6);
}

// Replaces the unit's move, and gives the script's second value as it is.
int TurnBaseBattleController::AskScript(BattleUnitData& unit) {
    // Cleared first, so that without a script host no older choice remains for ConfirmMove.
    TurnRules::ClearMove(unit);
    if (!LuaBattleController) return -1;
    const auto [skill, targetID] = LuaBattleController->Call(TurnCount(), unit.GetIdentityNumber());
    unit.NextSkillID = skill;
    if (skill != TurnRules::noSkill) unit.NextTarget = FindShownUnit(targetID);
    return targetID;
}

// An action of the turn itself, under its skill's name.
engine::Routine<> TurnBaseBattleController::Perform(Skill sdo, Unit unit) {
    // Reset here and not in DoAction, which can also run as a counter within the same action.
    repliesInAction = 0;
    turnBaseBattleUI->ShowSkillNameLabel(sdo->GetName());
    co_await DoAction(sdo, unit, nullptr, false);
    co_await engine::seconds(0.5);
    turnBaseBattleUI->CloseSkillNameLabel();
}

engine::Routine<> TurnBaseBattleController::DoAction(Skill sdo, Unit actor, Unit overrideNextTarget,
                                                     bool isCouner) {
    const Widget unit = GetUnit(actor);
    // Fixed at the start, since the widget may go during the action. DoAttack reads it to bar
    // follow-ups and counters.
    const bool isDummyUnit = !unit;
    const bool isFocused = unit && !TurnRules::IsAlly(*actor);
    if (unit) {
        unit->DoCharge(sdo->mpCost);
        unit->BeginAction();
    }
    if (isFocused) turnBaseBattleUI->EnemyFocus(unit);
    LogBattle({.type = LogType::skill, .card = TurnRules::CardText(*actor), .skill = sdo->id});
    PrintLine(TurnColours::OfActor(*actor), "4_btLog_skill", actor->Name, sdo->GetName());
    co_await engine::seconds(0.05);

    // These buffs come before the attack is calculated; those of bufSelf wait until it is over and
    // need a living actor.
    GiveOwnBuffs(actor, sdo->bufSelfFirst);
    co_await ShowCutIn(sdo, actor);
    glm::vec3 originScale(1);
    // Tested again after the waits. Lunge gives the scale that ReturnToRest needs at the end.
    if (unit) {
        originScale = co_await unit->Lunge(sdo);
        // A negative charge gives MP. With actionTimes at 0 the unit gains 10, at 1 it gains 5 and
        // at 2 it gains 3, as the integer division drops the rest. The lower bound of 1 keeps the
        // divisor positive.
        if (!sdo->IsPassive()) unit->DoCharge(-mpPerTurn / std::max(actor->actionTimes + 1, 1));
    }
    co_await AttackTargets(sdo, actor, overrideNextTarget, isCouner, isDummyUnit);
    if (TurnRules::IsAlive(*actor)) GiveOwnBuffs(actor, sdo->bufSelf);
    co_await engine::seconds(0.5);

    if (unit) co_await unit->ReturnToRest(originScale);
    if (isFocused) turnBaseBattleUI->EnemyFocus(nullptr);
    // Fallen enemies have lost their widgets by now, so both sides are arranged anew once the
    // actor is back.
    AllyGrid->layOut();
    EnemyGrid->layOut();
}

void TurnBaseBattleController::GiveOwnBuffs(const Unit& actor, const std::vector<int>& buffIDs) {
    for (int buffID : buffIDs) {
        const BuffRow buff = BuffData::GetDataInfo(buffID);
        // An unknown id is passed over before the draw and uses up no random number. At a rate of
        // 0.3, a draw of 0.25 gives the buff and 0.4 doesn't.
        if (!buff || BattleFormula::RandomRange_float(0, 1) > buff->rate) continue;
        TurnRules::GiveBuff(*actor, *actor, *buff);
        RefreshBuffsOf(actor);
        LogBuff(LogType::buff_self, "4_btLog_buffSelf", *actor, *buff);
    }
}

engine::Routine<> TurnBaseBattleController::ShowCutIn(Skill sdo, Unit actor) {
    const Widget unit = GetUnit(actor);
    // An actor without a widget is shown by its own card; one with a widget passes a memory card,
    // or -1.
    const int shownCard = unit ? memoryCardWith(*sdo, *actor) : actor->id;
    return turnBaseBattleUI->CustomCameraCutInFX(cutSceneOf(*sdo, *actor), unit, shownCard, sdo->id);
}

engine::Routine<> TurnBaseBattleController::AttackTargets(Skill sdo, Unit actor, Unit overrideNextTarget,
                                                          bool isCouner, bool isDummyUnit) {
    const auto [targets, taunt] =
        TurnRules::DrawTargets(actor, *sdo, StandingUnits(), overrideNextTarget, isCouner);
    // Leaving here also skips the shield that the skill would give its user.
    if (targets.empty()) co_return;
    if (taunt) {
        const BattleUnitData& taunter = *targets[0];
        LogBattle({.type = LogType::buff_ridicule, .card = TurnRules::CardText(taunter), .buff = taunt->id});
        PrintLine(TurnColours::yellow, "4_btLog_buff_ridicule", taunter.Name, taunt->GetName(), taunter.Name);
    }
    if (sdo->shieldSelfAD > 0 || sdo->shieldSelfAP > 0)
        BattleFormula::AddShield(*actor, *actor, sdo->shieldSelfAD, sdo->shieldSelfAP, *sdo);
    // The targets were fixed before the first attack. The actor's life is tested before each of
    // them, as it may have fallen in the meantime, for example to a counter.
    for (int count = 0; count < std::ssize(targets) && TurnRules::IsAlive(*actor); count++)
        co_await DoAttack(actor, targets[count], sdo, count, isDummyUnit);
}
