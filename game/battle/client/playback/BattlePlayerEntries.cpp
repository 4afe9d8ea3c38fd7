/*
 * Turns the entries of the simulation's log into calls on the scene and the HUD and into changes
 * of battleStatus, the units' state as it is shown. HandleAction picks a handler by the entry's
 * type and copies the changed MP afterwards, unless a case returns first. The scene is called
 * without a test, while the HUD may be missing and is tested before use. Buffs and area effects
 * outlast their entry: the unit's buffIDs and areaEffects keep them until a later entry ends them.
 */
#include "game/battle/client/playback/BattlePlayer.h"

#include "engine/base/Log.h"
#include "game/battle/client/data/MasterDataAdapter.h"

namespace RBattleSystem::Client {

void BattlePlayer::HandleAction(const Entry& act) {
    using enum Data::BattleActionType;
    switch (act.actType) {
        case StartMoving:
        case EndMoving:
        case EndWaiting:
        case StartKnockback:
        case Knockbacking:
        case UnitTeleport:
        case UnitStartSkillMove:
        case UnitSkillMoving:
        case UnitEndSkillMove:
            HandleMove(act);
            break;
        case StartAttacking:
            HandleStartAttack(act);
            break;
        case SkillEffectLaunch:
            Scene().HandleLaunchEffect(act);
            break;
        case EndAttacking:
            Scene().HandleEndAttack(act);
            break;
        case UltimateSkill:
            // The routine runs on over later frames, so it takes the entry by value, and
            // HandleAction returns while the ultimate is still being shown.
            ultimate = routineHost->start(PlayUltimate(act));
            return;  // it shows the MP at its end
        case DealAtkDamage:
        case Healing:
        case AddShield:
            HandleResults(act);
            break;
        case AddBuff:
            HandleBuffs(act);
            break;
        case BuffEnd:
            if (const ShownUnit unit = battleStatus.GetUnit(act.actorIdx)) EndBuff(*unit, act.buffID);
            break;
        case AOEStart:
            HandleAOEStart(act);
            break;
        case AOEEnd:
            // An end names its start through sourceActionID, so two casts of the same skill by one
            // unit are ended separately.
            EndAreaEffects([&](const AreaEffect& area) { return area.actionID == act.sourceActionID; });
            break;
        // Ticks show nothing themselves, but they break rather than return, so the MP they changed
        // is still copied.
        case BuffTick:
        case AOETick:
            break;
        // From here on the cases return, so no MP is copied from these entries.
        case NextWave:
            engine::logInfo("[BattleLog] Next wave!");
            return SetupWave(battleStatus.wave + 1);
        case TimeUp:
            return engine::logInfo("[BattleLog] Time up!");
        case BattleResult:
            engine::logInfo("[BattleLog] Battle ended!");
            return EndBattle(act.isAllyWin);
        default:
            return engine::logWarning("Action type " + engine::enumName(act.actType) +
                                      " not implemented yet!");
    }
    CopyChangedMP(act);
}

// The first four kinds go to the scene alone. After the others the HUD also learns that the unit
// has moved, because a field's buffs depend on where it stands; the heroine is left out of this.
void BattlePlayer::HandleMove(const Entry& act) {
    using enum Data::BattleActionType;
    IBattleSceneSystem& scene = Scene();
    switch (act.actType) {
        case StartMoving:
            return scene.HandleStartMoving(act);
        case EndWaiting:
            return scene.HandleEndWait(act);
        case StartKnockback:
            return scene.HandleStartKnockback(act);
        case Knockbacking:
            return scene.HandleKnockbacking(act);
        case EndMoving:
            scene.HandleEndMoving(act);
            break;
        case UnitTeleport:
            scene.HandleUnitTeleport(act);
            break;
        case UnitStartSkillMove:
            scene.HandleUnitStartSkillMove(act);
            break;
        case UnitSkillMoving:
            scene.HandleUnitSkillMoving(act);
            break;
        default:
            scene.HandleUnitEndSkillMove(act);
    }
    const ShownUnit unit = battleStatus.GetUnit(act.actorIdx);
    if (battleUISystem && unit && !unit->IsHeroine()) battleUISystem->HandleUnitMoved(*unit);
}

void BattlePlayer::HandleStartAttack(const Entry& act) {
    Scene().HandleStartAttack(act);
    const ShownUnit unit = battleStatus.GetUnit(act.actorIdx);
    if (!battleUISystem || act.skillIndex < 1 || !unit || unit->IsHeroine()) return;
    if (const auto skill =
            Data::MasterDataAdapter::GetSkillDataWithIdx(unit->battleUnit.get(), act.skillIndex))
        battleUISystem->PopSkillText(Scene().GetCharacterPosition(act.actorIdx), skill->GetName());
}

void BattlePlayer::HandleResults(const Entry& act) {
    using Effect = Data::EffectResult::EffectType;
    for (const Data::EffectResult& result : act.effectResults) {
        const ShownUnit target = battleStatus.GetUnit(result.targetIdx);
        // HandleDamage and HandleHeal dereference the target without a check and rely on this
        // test.
        if (!target) continue;
        if (result.type == Effect::Damage) HandleDamage(act, result);
        if (result.type == Effect::Healing) HandleHeal(act, result);
        if (result.type != Effect::Shield) continue;
        Scene().HandleAddShield(result.targetIdx);
        // The new value replaces what was left of the shield and isn't added to it: 50 after 20
        // gives 50.
        target->shield.SetValue(result.value);
    }
}

void BattlePlayer::HandleDamage(const Entry& act, const Data::EffectResult& result) {
    ObservableBattleUnitData& target = *battleStatus.GetUnit(result.targetIdx);
    // Must come before TakeDamage, because WouldDieOf judges a blow against the hp that the unit
    // has before it. A buffID of 0 or more marks damage that comes from a buff and not from a
    // direct hit.
    Scene().HandleDealDamage(result.targetIdx, result.isMiss, target.WouldDieOf(result.value),
                             act.skillEffectID, act.buffID >= 0);
    target.TakeDamage(result.value);

    // The order decides: a miss stays a miss whatever its value, and a critical hit of value 0 is
    // shown as Immunity, not as Critical.
    const EffectResultType type = result.isMiss       ? EffectResultType::Miss
                                  : result.value == 0 ? EffectResultType::Immunity
                                  : result.isCritical ? EffectResultType::Critical
                                                      : EffectResultType::Damage;
    PopResult(result.targetIdx, result.value, type, 1);
}

// What an attacker drains stands in the entry of its hit, and has no effect of its own.
void BattlePlayer::HandleHeal(const Entry& act, const Data::EffectResult& result) {
    if (act.actType == Data::BattleActionType::Healing)
        Scene().HandleHeal(result.targetIdx, act.skillEffectID, act.buffID >= 0);
    // Healing stands in the log as a negative value: -30 heals 30 and pops the number 30.
    battleStatus.GetUnit(result.targetIdx)->Heal(-result.value);
    PopResult(result.targetIdx, -result.value, EffectResultType::Heal, 1);
}

void BattlePlayer::PopResult(int targetIdx, int number, EffectResultType type, float size) const {
    if (battleUISystem)
        battleUISystem->PopEffectResultText(Scene().GetCharacterPosition(targetIdx), number, type, size);
}

// Serves the AddBuff entries and, through PlayUltimate, the buffs of an ultimate. A unit with hp
// below 1 gets none, so a fallen unit isn't marked again.
void BattlePlayer::HandleBuffs(const Entry& act) {
    for (const Data::EffectResult& result : act.effectResults) {
        const ShownUnit target = battleStatus.GetUnit(result.targetIdx);
        if (!result.buffIDs || !target || target->hp.Value() < 1) continue;
        for (int buffID : *result.buffIDs) {
            // The list holds a buff once, however often it is renewed, but HUD and scene are told
            // of each renewal.
            if (std::ranges::count(target->buffIDs, buffID) == 0) target->buffIDs.push_back(buffID);
            if (battleUISystem) battleUISystem->HandleBuffStart(*target, buffID);
            Scene().HandleBuffStart(result.targetIdx, act.skillEffectID, buffID);
        }
    }
}

// buffID must stay a copy: RemoveMarksOf passes an element of buffIDs itself, which std::erase
// removes while the ID is still needed for the two calls below.
void BattlePlayer::EndBuff(ObservableBattleUnitData& unit, int buffID) {
    std::erase(unit.buffIDs, buffID);
    if (battleUISystem) battleUISystem->HandleBuffEnd(unit, buffID);
    Scene().HandleBuffEnd(unit.idx, buffID);
}

// The heroine's entries don't tell her skill: it is the one that she cast last.
void BattlePlayer::HandleAOEStart(const Entry& act) {
    const ShownUnit caster = battleStatus.GetUnit(act.actorIdx);
    if (!caster) return;
    int skillID = lastHeroineSkillID;
    if (!caster->IsHeroine()) {
        const auto skill =
            Data::MasterDataAdapter::GetSkillDataWithIdx(caster->battleUnit.get(), act.skillIndex);
        // An unknown skill counts as 0, so its area is still listed and can be ended by its
        // action.
        skillID = skill ? skill->id : 0;
    }
    // The scene knows an area only by caster and skill, so one that is still running is ended
    // there before the new one begins. Its record stays in areaEffects until its own end comes.
    if (HasAreaEffect(act.actorIdx, skillID)) Scene().HandleAOEEnd(act.actorIdx, skillID);
    areaEffects.push_back({act.uniqueActionID, act.actorIdx, skillID});
    Scene().HandleAOEStart(act.actorIdx, skillID, act.skillEffectPos, act.skillEffectForward);
    if (battleUISystem) battleUISystem->HandleAOEStart();
}

// A skill that was cast again in the meantime keeps its mark, which is that of the later cast.
void BattlePlayer::EndAreaEffects(const std::function<bool(const AreaEffect&)>& isOver) {
    // The areas that go on are moved to the front, and those that are over are erased before the
    // loop, since HasAreaEffect must find only what still runs. Say unit 3 cast skill 7 as actions
    // 10 and 20: the end of 10 finds 20 still listed and keeps the mark, and the end of 20 takes
    // it away.
    const auto firstOver = std::ranges::stable_partition(areaEffects, std::not_fn(isOver)).begin();
    const std::vector<AreaEffect> ended(firstOver, areaEffects.end());
    areaEffects.erase(firstOver, areaEffects.end());
    for (const AreaEffect& area : ended)
        if (!HasAreaEffect(area.casterIdx, area.skillID)) Scene().HandleAOEEnd(area.casterIdx, area.skillID);
    // Told once per call, however many areas ended, and also when a later cast keeps the mark.
    if (!ended.empty() && battleUISystem) battleUISystem->HandleAOEEnd();
}

bool BattlePlayer::HasAreaEffect(int casterIdx, int skillID) const {
    return std::ranges::any_of(areaEffects, [&](const AreaEffect& area) {
        return area.casterIdx == casterIdx && area.skillID == skillID;
    });
}

// The loop comes to its end because EndBuff takes at least the last ID out of the list each time.
void BattlePlayer::RemoveMarksOf(ObservableBattleUnitData& fallen) {
    while (!fallen.buffIDs.empty()) EndBuff(fallen, fallen.buffIDs.back());
    EndAreaEffects([&](const AreaEffect& area) { return area.casterIdx == fallen.idx; });
}

void BattlePlayer::CopyChangedMP(const Entry& act) {
    for (const auto [actorIndex, mp] : act.changedMP) {
        const auto granted = mpGrantedAt.find(actorIndex);
        // A granted MP is newer than what the entries before it tell. With a grant at 12, the
        // entry's value is passed over while currentLogIdx is 12 or less, and copied from 13 on.
        if (granted != mpGrantedAt.end() && currentLogIdx <= granted->second) continue;
        if (const ShownUnit unit = battleStatus.GetUnit(actorIndex)) unit->mp.SetValue(mp);
    }
}

}  // namespace RBattleSystem::Client
