#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/motion/TweenValue.h"
#include "engine/scene/Component.h"
#include "game/battle/client/data/AssetDepot.h"
#include "game/battle/client/playback/IBattleSceneSystem.h"
#include "game/masterdata/cards/CharLinesData.h"

class SkillInformation;

namespace RBattleSystem::Client {

class BattleVFXObjectPool;
class CharacterSpineController;
class CutscenePlayer;
class TestProjectilePool;
class VFXHandle;

// Turns the entries of a lane battle into pictures: figures on lanes, missiles, effects, voices. It decides
// nothing, and never draws from the battle's random numbers.
//
// BattleSceneSystem.cpp holds the figures and their moves, …Effects hits, buffs, areas and voices, …Ultimate
// cut-ins and timelines.
class BattleSceneSystem : public engine::Component, public IBattleSceneSystem {
  public:
    inline static engine::Ref<BattleSceneSystem> Instance;
    inline static std::set<std::string> playedCutSceneKeyHashSet;  // since the program started
    inline static glm::vec3 UnitCenter{0};                         // of all figures, in the world

    engine::Ref<engine::Object> mainCameraObj;

    // The allies stand at negative positions, which are shown on the right.
    static float ConvertXFromPos(int pos) { return static_cast<float>(-pos) / 62.5f; }
    static glm::vec3 ConvertToLocalScale(int forward) { return {forward, 1, 1}; }
    static std::string GetCutSceneKey(int unitID, const std::string& cutSceneName, int faction);

    using Characters = std::vector<engine::Ref<CharacterSpineController>>;

    CharacterSpineController* GetCharacter(int uIdx) const;  // none for an unknown index
    Characters StandingCharacters() const;  // without the fallen and those who still walk up to the field
    void SetPopDmgTxtEvent(engine::Handler<glm::vec3, int, int> ev) { dmgTxtEvent = std::move(ev); }
    void HandleStun(int uIdx);
    VFXHandle* InstantiateVFXObject(int skillID);
    // A probability of 0 or less always plays.
    void PlayCVWithProbability(const std::string& bundleName, int charCVID, VoiceLineType type,
                               float probability);

    void SetBattleDataRef(std::shared_ptr<const Data::BattleData> battleData) override;
    void SetupBackground(const std::string& bundleName, const std::string& assetName) override;
    void SetUICamera(engine::Camera* cam) override;
    void SetPopEffectResultEvent(EffectResultEvent ev) override { effectResultEvent = std::move(ev); }
    engine::Object* CreateNewUnit(const ShownUnit& newU) override;
    void ResetCount() override { playerCount = enemyCount = 0; }
    void SetPause(bool toPause) override;
    void Shutdown() override;
    glm::vec3 GetCharacterPosition(int uIdx) const override;
    engine::SpriteRenderer* GetBackground() const override { return currentBGRenderer; }

    void HandleStartMoving(const Entry& act) override;
    void HandleEndMoving(const Entry& act) override;
    void HandleStartAttack(const Entry& act) override;
    void HandleLaunchEffect(const Entry& act) override;
    void HandleEndAttack(const Entry& act) override;
    void HandleEndWait(const Entry& act) override { Snap(act); }
    void HandleStartKnockback(const Entry& act) override;
    void HandleKnockbacking(const Entry& act) override { HandleStartKnockback(act); }
    void HandleUnitTeleport(const Entry& act) override { Snap(act); }
    void HandleUnitStartSkillMove(const Entry& act) override;
    void HandleUnitSkillMoving(const Entry& act) override { HandleUnitStartSkillMove(act); }
    void HandleUnitEndSkillMove(const Entry& act) override;

    void HandleDealDamage(int uIdx, bool isMiss, bool toDie, int effectID, bool fromDoT) override;
    void HandleHeal(int uIdx, int effectID, bool fromHoT) override;
    void HandleBuffStart(int uIdx, int effectID, int buffID) override;
    void HandleBuffEnd(int uIdx, int buffID) override;
    void HandleAOEStart(int uIdx, int skillID, int pos, int dir) override;
    void HandleAOEEnd(int uIdx, int skillID) override;
    void HandleCharacterDeath(int uIdx) override;

    engine::Routine<> HandleUltimateSkill(Entry act, int skillID, int unitID, int faction,
                                          bool isReverse) override;
    void HandleUltimateHit(int uIdx) override;
    void PlayHitVFX(int uIdx, const std::string& hitPrefabName) override;
    void ShakeCamera(float d) override { Shake(d, 0.5f, true); }
    void SetBGRoot(bool active) override;

    void created() override;
    void frame() override;

  private:
    using Lanes = std::vector<engine::Ref<engine::Object>>;

    engine::Object* CreateHolder(const ObservableBattleUnitData& unit);
    engine::Object* CreateFigure(const ObservableBattleUnitData& unit, engine::Object& holder) const;
    Characters AllCharacters() const;
    CharacterSpineController* MoveAlongLane(const Entry& act);
    CharacterSpineController* Snap(const Entry& act);

    engine::AssetPtr<engine::Template> FindTemplate(const std::string& bundle, const std::string& name) const;
    engine::AssetPtr<engine::Template> FindEffect(const std::string& name) const;
    void Speak(const CharacterSpineController& speaker, VoiceLineType type, float probability);
    void Shake(float seconds, float radius, bool inRealTime);

    engine::Routine<> PlayCutin(Row<SkillInformation> skill, int unitID, int faction);
    engine::Routine<> PlayTimeline(Entry act, std::string name, bool isReverse);
    void PopTimelineNumber(const Data::EffectResult& result, glm::vec3 place) const;

    engine::Ref<engine::SpriteRenderer> currentBGRenderer;
    Lanes playerLanes, enemyLanes;  // the third also carries the heroine
    engine::Ref<TestProjectilePool> projectilePool;
    engine::Ref<CutscenePlayer> cutscenePlayer;
    int vfxPoolCapacity = 10;
    int vfxPoolMaxSize = 20;
    float vfxDefaultLifeTime = 1;
    engine::Ref<engine::Object> battleVFXRoot;  // of all effects that follow no figure
    engine::Ref<engine::Object> ultSeqMark;     // of timelines
    engine::Ref<engine::Object> BG_Root;
    engine::Ref<engine::Object> BG_Root_VFX;  // in its place during an immediate ultimate
    engine::Ref<IAssetDepot> assetDepot;

    std::shared_ptr<const Data::BattleData> initBattleData;
    int playerCount = 0, enemyCount = 0;  // placed in this wave
    Characters battleCharCtrls;           // by index; the fallen stay in it
    Characters heroineCharCtrls;
    engine::TweenGroup missiles;
    engine::Ref<engine::Camera> uiCam;
    engine::Handler<glm::vec3, int, int> dmgTxtEvent;
    EffectResultEvent effectResultEvent;
    std::map<std::string, engine::Ref<BattleVFXObjectPool>> battleVFXObjectPoolDictionary;
    std::map<std::pair<int, int>, engine::Ref<VFXHandle>> unitAOEMap;     // by unit and skill
    std::map<std::pair<int, int>, engine::Ref<engine::Object>> buffVFXs;  // by unit and buff

    FIELDS(BattleSceneSystem, Component, currentBGRenderer, playerLanes, enemyLanes, projectilePool,
           cutscenePlayer, vfxPoolCapacity, vfxPoolMaxSize, vfxDefaultLifeTime, battleVFXRoot, ultSeqMark,
           mainCameraObj, BG_Root, BG_Root_VFX, assetDepot)
};

}  // namespace RBattleSystem::Client
