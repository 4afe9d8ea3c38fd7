#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"
#include "game/battle/client/playback/IBattleHost.h"
#include "game/battle/client/result/BattleSettlement.h"
#include "game/battle/core/IBattleSystem.h"

namespace engine {
class Camera;
}
struct PreparedBattle;
class UIBattleGuildSkill;
class UIPopUp_;

namespace RBattleSystem {
struct BuiltBattle;
}

namespace RBattleSystem::Client {

class BattlePlayer;
class BattleSceneSystem;

// The root of the lane battle's field, in the battle scene and in a lobby screen that shows a fight. When it
// starts it builds the battle that BattleDataCache names and hands it to the playback; at the end it has it
// settled. (The end: BattleControllerEnd.cpp)
class BattleController : public engine::Component, public IBattleHost, private BattleSettlement::Host {
  public:
    engine::Handler<> lobbyModeCallback;  // all that happens at the end of a battle in the lobby

    engine::Camera* GetCamera() const;
    BattlePlayer* GetPlayer() const { return battlePlayer; }
    IBattleSystem* GetBattleSystem() const { return battleSystem.get(); }  // none before the battle is built
    void PlayBGM() const;

    const Data::BattleState* GetCurrentBattleState() const override;
    Row<BattleMapInformation> GetMap() const override { return map; }
    std::string GetAreaName() const override { return areaName; }
    StartAnimation GetBattleStartAnimation() const override;
    void SetBattlePause(bool toPause) override;
    void OpenControllUI() override;
    void CloseControllUI() override;
    void SetBlackMaskActive(bool active) override;

    // Only the first end counts.
    void TriggerBattleEnd(bool isWin);
    void TriggerBattleEndWin() { TriggerBattleEnd(true); }
    void TriggerBattleEndLose() override { TriggerBattleEnd(false); }
    void TriggerBattleEndRetreat() override;
    void BackToLobby() { settlement.BackToLobby(); }
    void Lose_ClickCloseCB() { BackToLobby(); }

    void created() override;
    void started() override;
    void destroyed() override;

  private:
    void SetupScript() const;
    void ListRestPoints(const BuiltBattle& built);
    engine::Routine<> StartSimulation(std::shared_ptr<const Data::BattleData> battleData);
    engine::Routine<> ShowStartBanner();
    void GiveUp();

    void OnBattleEnd(bool isWin);
    engine::Routine<> ExitBattle(BATTLE_RESULT result);
    void ExitReplay(bool isCheckSucceed);
    bool MatchesRecord() const;

    int GetPassedTurns() const override;
    void PlayEndMusic(BATTLE_RESULT result) override;
    void OnReportAccepted(BATTLE_RESULT result) override;
    engine::Object* GetResultPanelParent() const override { return resultPanelParent; }
    engine::Object* GetFallbackPanel(bool isWin) const override {
        return isWin ? winPanelObject : losePanelObject;
    }
    int CountOpponentCandidates(int listed) const override {
        return listed - 1;
    }  // never the last of several
    void LeaveBattle(bool isReportAccepted) override;

    engine::Ref<BattlePlayer> battlePlayer;
    engine::Ref<BattleSceneSystem> battleSceneSystem;
    engine::Ref<engine::Object> resultPanelParent;
    engine::Ref<engine::Object> battleStartPanelObject;
    float battleStartAnimationTime = 0;
    float battleEndDelayTime = 1.5f;
    engine::Ref<engine::Object> controllUI;
    engine::Ref<UIBattleGuildSkill> guildSkillUI;
    engine::Ref<engine::Object> winPanelObject, losePanelObject, blackMaskObject;
    engine::Ref<UIPopUp_> msgBox;  // becomes the scene's dialog
    engine::Ref<BattleScriptHost> luaBattleController;

    BattleSettlement settlement{*this};
    std::shared_ptr<IBattleSystem> battleSystem;
    // Runs the simulation. It stands apart from the field, since hiding an object ends its routines.
    engine::Ref<engine::Component> routineHost;
    Row<BattleMapInformation> map;
    std::string areaName;
    bool isLobbyMode = true;  // until it starts: it has not touched the time scale
    bool isReplay = false;
    bool isRetreat = false;

    FIELDS(BattleController, Component, battlePlayer, battleSceneSystem, resultPanelParent,
           battleStartPanelObject, battleStartAnimationTime, battleEndDelayTime, controllUI, guildSkillUI,
           winPanelObject, losePanelObject, blackMaskObject, msgBox, luaBattleController)
    ACTIONS(BackToLobby, Lose_ClickCloseCB, OpenControllUI, CloseControllUI)
};

}  // namespace RBattleSystem::Client
