/*
 * Declares the HUD as the battle drives it: setup calls, pop-ups, the hiding of panels during an
 * ultimate and the cover between waves. Its widgets are engine references listed in FIELDS, and
 * many may be left empty, in which case the matching call does nothing. Two lists, battleUnitUIs
 * and hpBarObjs, tie units to widgets by idx and are what the buff handlers search. A subclass
 * changes when an ultimate is asked for, or which skill icons are used, through the protected
 * virtuals.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/playback/IBattleHost.h"
#include "game/battle/client/playback/IBattleUISystem.h"
#include "game/battle/client/popups/PopUpLabel.h"

namespace engine {
class Panel;
}
class UIButton;

namespace RBattleSystem::Client {

// These types appear below only as references and pointers, so their full headers are needed just
// in the source files.
class BattleSpeedUp;
class BattleWaveTransitionPanel;
class EffectResultObjectPool;
class PopUpLabelPool;
class VellumBattleUnitController;

// The battle's HUD. It changes nothing in the battle but by asking for ultimates, at the player's tap or, in
// automatic mode, by itself. (Its tutorials: BattleVellumSystemTutorial.cpp)
class BattleVellumSystem : public engine::Component, public IBattleUISystem {
  public:
    // Setting it has effects beyond the label: a change in either direction makes the units that
    // WantsUltimate accepts ask for their ultimates.
    Observable<bool> isAutoUlt;

    // Call it before the units and the skill list are set up; WantsUltimate and
    // SetupPlayerSkillListUI use the data without checking for null.
    void SetBattleDataRef(std::shared_ptr<const Data::BattleData> battleData) override;
    void SetupUIForUnit(const ShownUnit& u, engine::Handler<int> ultCB) override;
    void SetupUIForBoss(const ShownUnit& u) override;
    void SetupWorldSpaceHPBar(const ShownUnit& u, engine::Object* trackingTarget) override;
    void SetupPlayerSkillListUI(const std::vector<int>& skillIDs, engine::Handler<int> selectCB) override;
    // Changes the icon shown as current and nothing in the battle.
    void PlayerSkillButtonSelectCallback(int index) override;
    void CountdownUpdateCallback(float secLeft) override;
    void SetHideWorldSpaceHPBar(bool hide) override;
    void Shutdown() override;

    void PopDamageText(glm::vec3 pos, int number, int colorIdx) override;
    void PopEffectResultText(glm::vec3 pos, int number, EffectResultType type, float size) override;
    void PopSkillText(glm::vec3 pos, const std::string& txt) override;

    void ShowUltText(const std::string& text) override;
    void HideUltText() override;
    void HideUIWhenUlt() override;
    void ShowUIWhenUltOver() override;

    // The buff's id isn't needed, since the unit's whole row is compared with the simulation and
    // rebuilt if it differs.
    void HandleBuffStart(const ObservableBattleUnitData& u, int) override { RefreshBuffs(u); }
    void HandleBuffEnd(const ObservableBattleUnitData& u, int) override { RefreshBuffs(u); }
    // Buffs are collected by the unit's position among other things, so a step can change them
    // without any buff starting or ending.
    void HandleUnitMoved(const ObservableBattleUnitData& u) override { RefreshBuffs(u); }
    // An area may touch units on both sides, and the event names none of them, so the whole field
    // is gone through.
    void HandleAOEStart() override { RefreshAllBuffs(); }
    void HandleAOEEnd() override { RefreshAllBuffs(); }

    void WaveTransitionFadeIn(engine::Handler<> endCallback) override;
    // Passes the end of the fade on to the handler that WaveTransitionFadeIn stored, so it must
    // not run before that.
    void WaveTransitionFadeInEnd() { waveTransitionFadeInEndCallback(); }
    void WaveTransitionFadeOut() override;
    void WaveTransitionFadeOutEnd();

    engine::Camera* GetUICamera() const override { return vellumCamera; }
    engine::Camera* GetBaseCamera() const override { return VellumBaseCamera; }
    engine::Object* GetUltPreloadVFX() const override { return USkillPreloadVFX; }

    // Worked out anew at each call, so the answer can change once the player's flag is set.
    bool HasTutorial() const { return !DueTutorial().empty(); }
    bool NeedTeachGuildSkill() const;

    void created() override;

  protected:
    using UnitWidgets = std::vector<engine::Ref<VellumBattleUnitController>>;

    virtual bool WantsUltimate(const ObservableBattleUnitData& u) const;
    virtual Data::MasterDataAdapter::Icon IconOfSkill(int skillID) const;
    VellumBattleUnitController* FindWidget(
        const ObservableBattleUnitData& u) const;  // none for a fallen enemy

    engine::Ref<UIButton> autoUltButton;
    engine::Ref<engine::Label> autoUltLabel;
    engine::Ref<PopUpLabel> ultLabel;
    engine::Ref<UIButton> playerSkillBtnPrefab;
    // Null until SetBattleDataRef; the tutorial routine waits for that moment.
    std::shared_ptr<const Data::BattleData> initBattleData;
    // In the order of the skill ids last given, so a skill's index is valid here too.
    std::vector<Data::MasterDataAdapter::Icon> playerSkillImgs;

  private:
    void SwitchAutoUlt();
    void ShowAutoUlt(bool isOn);
    void AddPanel(ObservableBattleUnitData& u, const engine::Handler<int>& ultCB);
    void FitPanels() const;
    void RefreshBuffs(const ObservableBattleUnitData& u);
    void RefreshAllBuffs();
    const Data::BattleState* SimulatedState() const;

    std::string DueTutorial() const;  // the name of its screen
    // The routines run in this order: the wait for the data leads to CheckTutorial, which starts
    // TriggerTutorial, which waits for the banner and then opens the screen.
    engine::Routine<> WaitInitializeForTutorial();
    void CheckTutorial();
    engine::Routine<> TriggerTutorial();
    engine::Routine<> WaitForStartBanner();
    engine::Object* OpenTutorialUI(const std::string& tutorialName) const;

    engine::Ref<engine::Panel> panel;
    engine::Ref<engine::Camera> vellumCamera, VellumBaseCamera;
    engine::Ref<engine::Object> USkillPreloadVFX;
    engine::Ref<engine::Object> autoUltHint;
    std::vector<engine::Ref<engine::Panel>> hideWhenUltPanelList;
    engine::Ref<BattleWaveTransitionPanel> battleWaveTransitionPanel;
    // May be empty: buffs are then shown as none and no tutorial starts.
    engine::Ref<IBattleHost> battleController;
    engine::Ref<BattleSpeedUp> battleSpeedUp;
    engine::Ref<VellumBattleUnitController> bossStatusUI;
    engine::Ref<engine::Label> countdownLabel;
    engine::Ref<VellumBattleUnitController> battleUnitUIPrefab, hpBarPrefab;  // copies stand beside them
    engine::Ref<EffectResultObjectPool> effectResultObjectPool;
    engine::Ref<PopUpLabelPool> popUpTextPool, skillTextPool;
    ColorsConfigSO textColorConfig;
    engine::Ref<engine::Sprite> currentIconImg;

    UnitWidgets hpBarObjs;  // of the enemies that stand
    // Panels stay listed after their unit has fallen, so the layout doesn't shift during the
    // battle.
    UnitWidgets battleUnitUIs;
    // Filled by HideUIWhenUlt and emptied by ShowUIWhenUltOver.
    std::vector<std::pair<engine::Ref<engine::Panel>, float>> hidingPanelWhenUltDic;  // with their alpha
    engine::Handler<> waveTransitionFadeInEndCallback;

    FIELDS(BattleVellumSystem, Component, panel, vellumCamera, VellumBaseCamera, USkillPreloadVFX,
           autoUltButton, autoUltLabel, autoUltHint, hideWhenUltPanelList, battleWaveTransitionPanel,
           battleController, battleSpeedUp, bossStatusUI, countdownLabel, battleUnitUIPrefab,
           effectResultObjectPool, popUpTextPool, skillTextPool, ultLabel, hpBarPrefab, playerSkillBtnPrefab,
           textColorConfig, currentIconImg)
    ACTIONS(WaveTransitionFadeInEnd, WaveTransitionFadeOutEnd)
};

}  // namespace RBattleSystem::Client
