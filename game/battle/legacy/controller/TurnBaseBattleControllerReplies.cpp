// Buffs that react to an attack, and the follow-ups and counters that they ask for.
#include "engine/base/Log.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/Attack.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"

namespace {

// A global buff, or one that gives itself, is never used up and could reply for ever.
constexpr int mostRepliesInAction = 100;
// Waited before each follow-up and each counter, so replies to one attack are shown one after
// another.
constexpr double beforeReply = 0.69;  // seconds

}  // namespace

// Adds the skills with which the unit replies. The lines name the reacting buff, also for those that it
// gives.
void TurnBaseBattleController::DepartureConditionBuff(const Widget& bu,
                                                      TurnRules::DepartureCondition condition,
                                                      const SkillInformation& triggerSDO, SkillIDs& replies,
                                                      int skill_id) {
    using enum TurnRules::DepartureCondition;
    // A passive skill sets off only the buffs that wait for being attacked or healed; for the
    // other conditions it counts as no action.
    if (!bu || (triggerSDO.IsPassive() && condition != BeenAttack && condition != BeenHeal)) return;
    const BattleUnitData& carrier = *bu->Data;
    BuffManager& buffs = BuffManager::GetInstance();
    for (const BuffRow& buff : TurnRules::BuffsOf(carrier)) {
        // Zero means that the buff doesn't react to this condition and skill, so it neither gives
        // nor replies.
        const int stacks = TurnRules::StacksLost(*buff, condition, skill_id);
        if (stacks == 0) continue;
        // The effect and the line appear only if stacks were really taken. A buff that loses none
        // still gives its buffs and its reply below.
        if (buffs.RemoveBuffStack(carrier.OwnerID(), buff->id, stacks)) {
            DepartureBuffFX(bu);
            LogBuff(LogType::reduceBuff, "4_btLog_reduceBuff", carrier, *buff);
        }
        for (int given : buff->departureBuff) {
            // The carrier is both giver and receiver, and the new buff takes its maxStack and turn
            // from the reacting buff, not from its own row.
            buffs.AddBuff(carrier.OwnerID(), given, carrier.OwnerID(), buff->maxStack, buff->turn);
            LogBuff(LogType::addBuff, "4_btLog_addBuff", carrier, *buff);
        }
        // Zero stands for no reply. Several buffs may add the same skill, and it is then cast once
        // for each.
        if (buff->departureCounterSkill != 0) replies.push_back(buff->departureCounterSkill);
    }
    bu->RefreshBuff();
}

// Raises at most one condition for the skill's aim and then AnyAction. The replies collect in
// departureConditionSkills in that order, and FollowUp later casts them in it.
void TurnBaseBattleController::GatherFollowUps(Attack& attack) {
    using enum TurnRules::DepartureCondition;
    const auto raise = [&](TurnRules::DepartureCondition condition) {
        DepartureConditionBuff(attack.currentUnit, condition, *attack.sdo, attack.departureConditionSkills);
    };
    const int aim = attack.sdo->target;
    if (aim == TurnRules::onOwnSide) raise(AnyToAlly);
    if (aim == TurnRules::onRandomFoes) raise(AnyToEnemy);
    // The skill's aim alone is not enough: the unit handled at the moment must also be the
    // attacker itself.
    if (aim == TurnRules::onItself && attack.target == attack.current) raise(AnyToSelf);
    raise(AnyAction);
}

engine::Routine<> TurnBaseBattleController::FollowUp(Attack& attack) {
    for (int skillID : attack.departureConditionSkills) {
        // Asking MayReply also spends one of the replies allowed, so it must be called once per
        // reply and not merely to look.
        if (!MayReply()) break;
        const Skill sdo2 = SkillData::GetDataInfo(skillID);
        DepartureSkillFX(attack.currentUnit);
        co_await engine::seconds(beforeReply);
        co_await DoAction(sdo2, attack.current, attack.target, true);
        // The follow-up may have cost the attacker its life through a reply to it, and a fallen
        // unit casts no more.
        if (!TurnRules::IsAlive(*attack.current)) break;
    }
}

engine::Routine<> TurnBaseBattleController::Counter(Attack& attack) {
    // A target felled by the attack doesn't strike back, even if its buffs have already asked for
    // counters.
    if (!TurnRules::IsAlive(*attack.target)) co_return;
    for (int skillID : attack.counterSkills) {
        if (!MayReply()) break;
        const Skill sdo2 = SkillData::GetDataInfo(skillID);
        // Skills aimed at onOwnSide or at a lower value go without the counter effect, though they
        // are cast all the same.
        if (sdo2->target > TurnRules::onOwnSide) CounterFX(attack.bu);
        co_await engine::seconds(beforeReply);
        // The roles are swapped: the former target acts and the attacker is aimed at. Once the
        // attacker has fallen, the remaining counters are dropped.
        co_await DoAction(sdo2, attack.target, attack.current, true);
        if (!TurnRules::IsAlive(*attack.current)) break;
    }
}

bool TurnBaseBattleController::MayReply() {
    // Testing for equality logs the warning once: calls 1 to 100 are allowed, call 101 warns and
    // is refused, and call 102 is refused silently.
    if (++repliesInAction == mostRepliesInAction + 1)
        engine::logWarning("Too many follow-ups and counters in one action; the rest are dropped.");
    return repliesInAction <= mostRepliesInAction;
}

void TurnBaseBattleController::ShowEffect(const char* path, const Widget& bu) {
    if (!bu) return;
    // CreateFX may yield nothing, and the battle then goes on without the effect. Otherwise the
    // effect removes itself after EFFECT_SECONDS.
    if (engine::Object* effect = turnBaseBattleUI->CreateFX(path, bu->Place(), glm::vec3(1)))
        effect->destroyAfter(Attack::EFFECT_SECONDS);
}

void TurnBaseBattleController::DefenceFX(const Widget& bu) {
    const std::pair<int, const char*> effects[] = {{TurnRules::defenceBuff, "Effects/def"},
                                                   {TurnRules::shieldBuff, "Effects/shield"}};
    // The two are tested separately, so a unit with both buffs shows both effects.
    for (const auto& [buffID, path] : effects)
        if (TurnRules::StacksOf(*bu->Data, buffID) > 0) ShowEffect(path, bu);
}
