/*
 * Plays an ultimate skill as a routine that the playback can wait for. HandleUltimateSkill first
 * runs the cut-in, if the player's mode allows it, and then either a timeline in place of the
 * field or a plain attack on the field. PlayTimeline stages copies of the units involved, hides
 * the main camera and lets the sequence call back for each number it wants to pop up. A missing
 * cut-in or timeline is logged and skipped, and the routine goes on.
 */
#include "game/battle/client/scene/BattleSceneSystem.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/scene/CharacterSpineController.h"
#include "game/battle/client/scene/CutinMode.h"
#include "game/battle/client/scene/CutscenePlayer.h"
#include "game/battle/client/scene/UltimateTimeline.h"
#include "game/foundation/Hold.h"

namespace RBattleSystem::Client {

// Unit 12 with cut-in "a" gives "12_a_0" for faction 0 and "12_a_1" for faction 1, so each side
// has its own first showing.
std::string BattleSceneSystem::GetCutSceneKey(int unitID, const std::string& cutSceneName, int faction) {
    return fmt::format("{}_{}_{}", unitID, cutSceneName, faction);
}

// The background stays hidden afterwards, until the playback has shown the results.
engine::Routine<> BattleSceneSystem::HandleUltimateSkill(Entry act, int skillID, int unitID, int faction,
                                                         bool isReverse) {
    const Row<SkillInformation> skill = Data::MasterDataAdapter::GetSkillDataWithID(skillID);
    // The skill is carried out even if the cut-in was skipped, since PlayCutin then simply returns
    // early.
    co_await PlayCutin(skill, unitID, faction);
    if (skill->IsImmediateSkill()) {
        SetBGRoot(false);
        co_await PlayTimeline(act, skill->timeline, isReverse);
    } else if (CharacterSpineController* caster = GetCharacter(act.actorIdx)) {
        caster->Attack(skill->spineAnimate);
    }
}

engine::Routine<> BattleSceneSystem::PlayCutin(Row<SkillInformation> skill, int unitID, int faction) {
    constexpr glm::vec3 farFromTheField{1000.5f, 1004, 0.5f};
    const CutinMode mode = GetCutinMode();
    if (mode == CutinMode::Never || !cutscenePlayer) co_return;
    const std::string& name = skill->cutScene;
    if (name.empty()) co_return engine::logWarning(fmt::format("skillID:{} Ult_{}", skill->id, name));

    // The key is noted in every mode that gets this far, so a cut-in counts as played if the mode
    // changes to Once later.
    const bool isFirst = playedCutSceneKeyHashSet.insert(GetCutSceneKey(unitID, name, faction)).second;
    if (mode == CutinMode::Once && !isFirst) co_return;
    const auto cutin = FindTemplate("cutscene", name);
    if (!cutin)
        co_return engine::logWarning(
            fmt::format("skillID:{} cannot find prefab cutscene/{}", skill->id, name));
    co_await cutscenePlayer->PlayCutscene(unitID, skill->id, farFromTheField, cutin);
}

engine::Routine<> BattleSceneSystem::PlayTimeline(Entry act, std::string name, bool isReverse) {
    const auto look = FindTemplate("timeline", name);
    if (!look || !look->root()->get<SequenceController>())
        co_return engine::logWarning("Missing ultimate timeline prefab \"" + name + "\" !");
    engine::logInfo("Play timeline: " + name + " !!!!!!!!!!");

    SequenceController* sequence = look->copy(ultSeqMark)->get<SequenceController>();
    UltimateTimeline timeline(*sequence);
    sequence->AddOverlayCamera(uiCam);
    if (currentBGRenderer) sequence->SetCurrentBG(currentBGRenderer->sprite);

    const CharacterSpineController* caster = GetCharacter(act.actorIdx);
    // The caster is entered beforehand, and each target is copied once: with caster 3 and targets
    // 5, 3, 5, only 5 is added.
    std::set<int> seen{act.actorIdx};
    for (const Data::EffectResult& result : act.effectResults) {
        CharacterSpineController* target = GetCharacter(result.targetIdx);
        if (seen.insert(result.targetIdx).second && target)
            timeline.AddCopyOf(*target, caster && target->GetFaction() == caster->GetFaction());
    }
    timeline.Show(isReverse);
    // The results are copied into the handler, so it does not depend on this routine's entry. A
    // number without a matching result or enemy copy, or whose copy is gone, shows nothing.
    sequence->SetDamageTextEventAndData(
        {this, [this, results = act.effectResults, copies = timeline.EnemyCopies()](int n) {
             if (n < std::ssize(results) && n < std::ssize(copies) && copies[n])
                 PopTimelineNumber(results[n], copies[n]->position());
         }});

    mainCameraObj->setActive(false);
    // The hold is kept in a local so that the camera returns when the routine is left. The camera
    // may have been destroyed during the wait, hence the test.
    const Hold cameraBack = MakeHold([camera = mainCameraObj] {
        if (camera) camera->setActive(true);
    });
    co_await sequence->PlaySequence();
}

// A heal keeps its minus here.
void BattleSceneSystem::PopTimelineNumber(const Data::EffectResult& result, glm::vec3 place) const {
    using Effect = Data::EffectResult::EffectType;
    if (result.type != Effect::Damage && result.type != Effect::Healing) return;
    // Healing is tested first, so a critical heal is shown as a heal and not as a critical hit.
    const EffectResultType type = result.type == Effect::Healing ? EffectResultType::Heal
                                  : result.isCritical            ? EffectResultType::Critical
                                                                 : EffectResultType::Damage;
    dmgTxtEvent(place, result.value, static_cast<int>(BattleTextColors::Ultimate));
    effectResultEvent(place, result.value, type, 1.5f);
}

}  // namespace RBattleSystem::Client
