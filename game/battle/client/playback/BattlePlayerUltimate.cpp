/*
 * Plays an ultimate as a routine over several frames: first its buffs, then the showing, then the
 * changes of hp, shield and MP. ShowUltimate and ShowUltimateResult only show, while
 * ApplyUltimateResults writes the same results into battleStatus. Because of this split, a showing
 * that fails halfway neither loses a result nor counts one twice. A Hold in PlayUltimate's frame
 * keeps the clock stopped until that routine is over.
 */
#include "game/battle/client/playback/BattlePlayer.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "game/battle/client/data/MasterDataAdapter.h"

namespace RBattleSystem::Client {

namespace {

constexpr double SKIPPED_ULTIMATE_SECONDS = 0.5;
constexpr double SECONDS_PER_HIT = 0.3;
constexpr double SECONDS_PER_HELP = 0.25;
constexpr double SECONDS_AFTER_RESULTS = 0.5;
constexpr float ULTIMATE_SHAKE_SECONDS = 0.2f;
constexpr float ULTIMATE_NUMBER_SIZE = 2;

}  // namespace

// However the showing goes, the units end up as the simulation has them.
engine::Routine<> BattlePlayer::PlayUltimate(Entry act) {
    engine::logInfo(fmt::format("[BattleLog] Ultimate from unit {}!", act.actorIdx));
    const Hold guard = HoldForUltimate();
    // Without a skill only the buffs and the MP are dealt with below.
    const Row<SkillInformation> skill =
        act.castSkillID != 0 ? Data::MasterDataAdapter::GetSkillDataWithID(act.castSkillID) : nullptr;
    // Set before the showing, so that HandleAOEStart finds it when an area of the heroine begins.
    if (act.actorIdx == Data::BattleState::heroineIndex) lastHeroineSkillID = act.castSkillID;

    try {
        HandleBuffs(act);
        if (skill) co_await ShowUltimate(act, skill);
    } catch (const std::exception& error) {
        engine::logException(std::string("The ultimate could not be shown: ") + error.what());
    }
    // Stands outside the try so that it also runs after a failed showing. If the skill isn't
    // immediate, the entry's results are neither shown nor applied here.
    if (skill && skill->IsImmediateSkill()) ApplyUltimateResults(act);

    // A caster whose kills fill it up again must be seen to be full anew.
    if (const ShownUnit caster = battleStatus.GetUnit(act.actorIdx)) caster->mp.SetValue(0);
    CopyChangedMP(act);
}

// Holds the clock, and puts back what an ultimate hides on every way out of it.
Hold BattlePlayer::HoldForUltimate() {
    // The clock's hold lives in the closure, so a single Hold covers both clock and HUD. The
    // player may be gone when it is released, hence the Ref; then nothing is left to put back.
    return MakeHold([self = engine::Ref<BattlePlayer>(this), clock = HoldClock()] {
        if (!self) return;
        self->Scene().SetBGRoot(true);
        if (!self->battleUISystem) return;
        self->battleUISystem->ShowUIWhenUltOver();
        self->battleUISystem->HideUltText();
    });
}

engine::Routine<> BattlePlayer::ShowUltimate(Entry act, Row<SkillInformation> skill) {
    if (battleUISystem) {
        if (engine::Object* flash = battleUISystem->GetUltPreloadVFX()) {
            // Switched off before it is moved, so that a flash left active by an earlier ultimate
            // is activated anew at this caster.
            flash->setActive(false);
            flash->setPosition(Scene().GetCharacterPosition(act.actorIdx));
            flash->setActive(true);
        }
        battleUISystem->ShowUltText(skill->GetName());
        battleUISystem->HideUIWhenUlt();
    }

    const ShownUnit caster = battleStatus.GetUnit(act.actorIdx);
    if (skipUlt || !caster) {
        co_await engine::seconds(SKIPPED_ULTIMATE_SECONDS);
    } else {
        const int cardID = caster->battleUnit->data ? caster->battleUnit->data->id : 0;
        co_await Scene().HandleUltimateSkill(act, skill->id, cardID, caster->faction, caster->faction != 0);
    }
    // The HUD is back before the numbers pop. The guard calls this again at the end, which covers
    // a showing that throws earlier, so the call must bear being repeated.
    if (battleUISystem) battleUISystem->ShowUIWhenUltOver();

    if (!skill->IsImmediateSkill()) co_return;
    // The results are shown one after another: two hits and a heal take 0.3 + 0.3 + 0.25 seconds,
    // and the pause after them brings it to 1.35.
    for (const Data::EffectResult& result : act.effectResults) co_await ShowUltimateResult(result, skill);
    co_await engine::seconds(SECONDS_AFTER_RESULTS);
}

engine::Routine<> BattlePlayer::ShowUltimateResult(Data::EffectResult result, Row<SkillInformation> skill) {
    using Effect = Data::EffectResult::EffectType;
    const int target = result.targetIdx;
    // A buff gets the effect and the wait but no number. A shield falls into neither branch, so it
    // shows nothing and takes no time.
    if (result.type == Effect::Damage) {
        const std::string& ownEffect = skill->endingHitPrefabName;
        Scene().HandleUltimateHit(target);
        Scene().PlayHitVFX(target, ownEffect.empty() ? skill->prefabName : ownEffect);
        PopResult(target, result.value,
                  result.isCritical ? EffectResultType::Critical : EffectResultType::Damage,
                  ULTIMATE_NUMBER_SIZE);
        Scene().ShakeCamera(ULTIMATE_SHAKE_SECONDS);
        co_await engine::seconds(SECONDS_PER_HIT);
    } else if (result.type == Effect::Healing || result.type == Effect::Buff) {
        Scene().PlayHitVFX(target, skill->endingHealPrefabName);
        if (result.type == Effect::Healing)
            PopResult(target, -result.value, EffectResultType::Heal, ULTIMATE_NUMBER_SIZE);
        co_await engine::seconds(SECONDS_PER_HELP);
    }
}

void BattlePlayer::ApplyUltimateResults(const Entry& act) {
    using Effect = Data::EffectResult::EffectType;
    for (const Data::EffectResult& result : act.effectResults) {
        const ShownUnit target = battleStatus.GetUnit(result.targetIdx);
        if (!target) continue;
        if (result.type == Effect::Healing) target->Heal(-result.value);
        if (result.type == Effect::Shield) target->shield.SetValue(result.value);
        if (result.type != Effect::Damage) continue;
        target->TakeDamage(result.value);
        // Ordinary hits announce a death through HandleDealDamage. HandleUltimateHit carries no
        // such word, so the scene is told here, once TakeDamage has lowered the hp.
        if (target->hp.Value() < 1) Scene().HandleCharacterDeath(result.targetIdx);
    }
}

}  // namespace RBattleSystem::Client
