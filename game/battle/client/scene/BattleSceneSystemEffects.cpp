/*
 * Shows what skills do to units: missiles, hit effects, buff marks, areas on the ground, camera
 * shakes and voice lines. Hit effects come from pools kept by prefab name, while buff marks and
 * areas are kept in maps under unit and buff or skill, so that the matching end call finds what
 * the start call made. Looks are fetched through FindEffect and spoken lines go through Speak,
 * which takes the voice from the speaker's card.
 */
#include "game/battle/client/scene/BattleSceneSystem.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/effects/BattleVFXPool.h"
#include "game/battle/client/effects/TestProjectilePool.h"
#include "game/battle/client/scene/CharacterSpineController.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/cards/CardData.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/effects/tweens/TweenShake.h"

namespace RBattleSystem::Client {

engine::AssetPtr<engine::Template> BattleSceneSystem::FindEffect(const std::string& name) const {
    // An empty name means that no effect is wanted and passes without a warning, unlike a name
    // that cannot be found.
    if (name.empty()) return nullptr;
    auto effect = FindTemplate("effects", name);
    if (!effect) engine::logWarning("Missing effect " + name);
    return effect;
}

void BattleSceneSystem::HandleLaunchEffect(const Entry& act) {
    const float speed = Data::MasterDataAdapter::GetSkillEffectSpeed(act.skillEffectID);
    // Effects without a positive speed launch nothing, which also keeps the division below from
    // dividing by zero.
    if (speed <= 0 || !projectilePool || !GetCharacter(act.actorIdx)) return;
    const auto look = FindEffect(Data::MasterDataAdapter::GetSkillEffectPrefabName(act.skillEffectID));
    if (!look) return;

    // Speed is in lane positions per tick: 300 positions at speed 5 take 60 ticks, which is one
    // second.
    const float seconds = static_cast<float>(std::abs(act.skillEffectPos - act.actorPos)) / speed / 60;
    // Each result gets its own missile, all with the same flight time. Adding them to the group
    // lets SetPause halt them and Shutdown finish them.
    for (const Data::EffectResult& result : act.effectResults)
        missiles.add(projectilePool->SpawnProjectile(GetCharacterPosition(act.actorIdx),
                                                     GetCharacterPosition(result.targetIdx), seconds, *look));
}

void BattleSceneSystem::PlayHitVFX(int uIdx, const std::string& hitPrefabName) {
    if (hitPrefabName.empty() || !GetCharacter(uIdx)) return;
    engine::Ref<BattleVFXObjectPool>& pool = battleVFXObjectPoolDictionary[hitPrefabName];
    // The pool is set up at the first hit with this prefab and then reused by all units. An effect
    // that cannot be found is therefore not looked up again at each hit.
    if (!pool) {
        pool = battleVFXRoot->add<BattleVFXObjectPool>();
        pool->Setup(FindEffect(hitPrefabName), vfxPoolCapacity, vfxPoolMaxSize, vfxDefaultLifeTime);
    }
    pool->SpawnVFX(GetCharacterPosition(uIdx) + glm::vec3(0, 1, -0.3f));
}

void BattleSceneSystem::HandleDealDamage(int uIdx, bool isMiss, bool toDie, int effectID, bool fromDoT) {
    CharacterSpineController* character = GetCharacter(uIdx);
    if (!character) return;
    // The hit effect comes before the test for a miss, so a miss shows it too, but neither wound
    // nor voice.
    PlayHitVFX(uIdx, Data::MasterDataAdapter::GetSkillEffectHitPrefabName(effectID));
    if (isMiss) return;

    character->Wound(toDie);
    if (toDie) return Speak(*character, VoiceLineType::failed, 1);
    // Damage over time stops here without a draw. For other hits, only a draw of 1 brings the
    // shake and the cry.
    if (fromDoT || engine::generalRandom().range(0, 3) != 1) return;
    Shake(0.25f, 0.2f, false);
    Speak(*character, VoiceLineType::beenAttacked, 1);
}

void BattleSceneSystem::HandleHeal(int uIdx, int effectID, bool fromHoT) {
    PlayHitVFX(uIdx, Data::MasterDataAdapter::GetSkillEffectHitPrefabName(effectID));
    if (const CharacterSpineController* character = GetCharacter(uIdx); character && !fromHoT)
        Speak(*character, VoiceLineType::beenHelped, 0.333f);
}

void BattleSceneSystem::HandleBuffStart(int uIdx, int effectID, int buffID) {
    CharacterSpineController* character = GetCharacter(uIdx);
    if (!character) return;
    if (effectID != 0) PlayHitVFX(uIdx, Data::MasterDataAdapter::GetSkillEffectHitPrefabName(effectID));
    // A buff whose mark is already shown is merely renewed: the hit effect above has played, but
    // voice, mark and stun are not repeated.
    if (buffVFXs.contains({uIdx, buffID})) return;
    const Row<BuffInformation> buff = Data::MasterDataAdapter::GetBuffDataWithID(buffID);
    if (!buff) return;

    if (!buff->isDebuff) Speak(*character, VoiceLineType::beenHelped, 0.3333f);
    if (const auto look = FindEffect(buff->prefabName)) {
        // The mark hangs below the figure and so moves along with it.
        engine::Object* mark = CopyEffect(*look, character->object());
        mark->setActive(true);
        buffVFXs[{uIdx, buffID}] = mark;
    }
    if (buff->isStun) HandleStun(uIdx);
}

void BattleSceneSystem::HandleBuffEnd(int uIdx, int buffID) {
    // Extracting removes the entry in any case, so the buff can be marked anew later. The mark
    // itself may be null by then, and a buff without a look has no entry.
    const auto mark = buffVFXs.extract({uIdx, buffID});
    if (mark && mark.mapped()) mark.mapped()->destroy();
}

void BattleSceneSystem::HandleAOEStart(int uIdx, int skillID, int pos, int dir) {
    if (!GetCharacter(uIdx)) return;
    // One unit can have one area per skill. A second start is refused until HandleAOEEnd has
    // removed the first, which would otherwise lose its entry and never be ended.
    if (unitAOEMap.contains({uIdx, skillID}))
        return engine::logError(fmt::format("Unit {} already using AOE skill {}!", uIdx, skillID));
    const glm::vec3 caster = GetCharacterPosition(uIdx);
    VFXHandle* area = InstantiateVFXObject(skillID);
    // Only x comes from the skill's position; height and depth are those of the caster's lane.
    area->object()->setPosition({ConvertXFromPos(pos), caster.y, caster.z});
    area->SetOrientation(dir);
    area->object()->setActive(true);
    unitAOEMap[{uIdx, skillID}] = area;
}

VFXHandle* BattleSceneSystem::InstantiateVFXObject(int skillID) {
    const auto look = FindEffect(Data::MasterDataAdapter::GetSkillDataWithID(skillID)->prefabName);
    // Without a look an empty object takes its place, so the caller still gets a handle to place
    // and to end.
    engine::Object* area = look ? CopyEffect(*look, battleVFXRoot)
                                : engine::createObject(fmt::format("Dummy_AOE_{}", skillID), battleVFXRoot);
    return area->getOrAdd<VFXHandle>();
}

void BattleSceneSystem::HandleAOEEnd(int uIdx, int skillID) {
    const auto area = unitAOEMap.extract({uIdx, skillID});
    if (area && area.mapped()) area.mapped()->Kill();
}

void BattleSceneSystem::Shake(float seconds, float radius, bool inRealTime) {
    if (mainCameraObj) TweenShake::Begin(mainCameraObj, seconds, radius)->ignoreTimeScale = inRealTime;
}

void BattleSceneSystem::Speak(const CharacterSpineController& speaker, VoiceLineType type,
                              float probability) {
    // A unit without a card stays silent.
    if (const Row<CardInformation> card = speaker.GetCardInfo())
        PlayCVWithProbability(card->cv, card->dialog, type, probability);
}

void BattleSceneSystem::PlayCVWithProbability(const std::string& bundleName, int charCVID, VoiceLineType type,
                                              float probability) {
    if (BattleDataCache::isLobbyMode) return;
    // With a probability of 0.3333, draws above that are dropped, so about one call in three
    // speaks.
    if (probability > 0 && engine::generalRandom().range(0.0f, 1.0f) > probability) return;
    if (const auto clip = Data::MasterDataAdapter::GetCVClip(bundleName, charCVID, type, -1))
        return CVManager::GetManager().PlayVoice_canbeCovered(clip);
    engine::logWarning(fmt::format("ID:{} -> no cv for failed !!", charCVID));
}

}  // namespace RBattleSystem::Client
