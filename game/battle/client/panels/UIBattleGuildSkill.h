#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/battle/client/playback/IBattleHost.h"
#include "game/battle/client/playback/IBattleUISystem.h"

namespace engine {
class Label;
}
class BaseScrollView;
class SkillInformation;

namespace RBattleSystem::Client {
class BattlePlayer;
}

// The picker of the heroine's skill, in both kinds of battle. Time stands while it is open.
class UIBattleGuildSkill : public engine::Component {
  public:
    // The turn battle's pending choice
    inline static Row<SkillInformation> NextSkill;
    inline static std::shared_ptr<BattleUnitData> NextTarget;
    static void ResetTurnSetting();

    // With the skill's place among all that the player has learned, passive ones included.
    engine::Event<int> onChosen;

    void SetBattlePlayer(RBattleSystem::Client::BattlePlayer* player);

    void Open();
    void Close();
    void OnCancel();
    void ClickSkillCB(int index);
    void OnAciton(int index);
    void OnSkillClick(const SkillInformation& /*skill*/) { object()->setActive(false); }
    engine::Routine<> InitializeUI();

    void started() override { start(InitializeUI()); }
    void enabled() override;
    void disabled() override;

  private:
    engine::Ref<engine::Label> MP;
    engine::Ref<BaseScrollView> ScrollView;
    engine::Ref<RBattleSystem::Client::BattlePlayer> battlePlayer;
    engine::Ref<RBattleSystem::Client::IBattleHost> battleController;
    engine::Ref<RBattleSystem::Client::IBattleUISystem> battleUISystem, battleVellumSystem;

    float origTimeScale = 1;
    bool origAutoSyncTransforms = false;

    FIELDS(UIBattleGuildSkill, engine::Component, onChosen, MP, ScrollView, battlePlayer, battleController,
           battleUISystem, battleVellumSystem)
    ACTIONS(Open, Close, OnCancel)
};
