#pragma once

#include <string>

#include "game/expedition/route/Route.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/rules/MinuteWatch.h"
#include "game/masterdata/MasterTable.h"
#include "game/ui/screens/HasQuotes.h"

namespace engine {
class Label;
class Picture;
class Tween;
}  // namespace engine

class BattleMapInformation;
class ExpeditionInformation;
struct MainStoryProgress;
class MyUnitSprite;
class UIButton;
class UIIdleGameMapPanel;

// The hub's view of the route, on which the team walks and gathers, and of the main story's next quest.
class IdleGame : public LobbyIdleGame, public HasQuotes {
  public:
    static IdleGame* OfLobby();
    static void SelectInLobby(int expeditionID);  // SelectCallback of that one

    // -- Display and clock (IdleGame.cpp) --

    void Setup() override;
    bool CanReceive() const;

    void enabled() override { Setup(); }
    void frame() override;

    // -- The main story (IdleGameProgress.cpp) --

    void AutoCheckProgress() override;
    ForcedQuest GetForcedQuest() const override;
    void GoNextStage() override;

    // -- Buttons (IdleGameActions.cpp) --

    void SelectCallback(int expeditionID);  // settles the route, or makes another expedition the route
    void ReceivedGift();
    void SelectArea();
    void SelectAreaByQuestArea(int questArea);
    void GoQuickIdleGame();
    void RefreshQuotes() override;  // the route may be another one

  private:
    const Expedition* FindRoute();
    void InitializeData();
    void SetEmpty();
    void ShowTeam();
    engine::Routine<> UpdateInNextFrame();
    void UpdateExpdStatus();
    void ShowFinds(int seconds);
    void SetWalking(bool isWalking);
    void RefreshUserData(Route::DayWatch::Change change);

    void Take(const MainStoryProgress& progress);
    bool GoesOnByItself() const;
    void LookForNextStage();
    void ShowNextStage();
    void Enter(const BattleMapInformation& quest, const std::string& teamType);

    void SwitchTo(int expeditionID);
    void RefreshOpenMap() const;
    UIIdleGameMapPanel* LoadMap();

    engine::Ref<engine::Label> questName, cumulativeTime, nextStageName;
    engine::Ref<engine::Picture> questBG;
    engine::Ref<UIButton> receivedReward, goNextStage;
    engine::Ref<engine::Object> findBox, canGoNextStageHint, cantGoNextStageHint, idleGameReachHint;
    std::vector<engine::Ref<MyUnitSprite>> teammates;
    engine::Ref<engine::Tween> exploring_pos, exploring_u;
    bool AutoUpdateUserData = false;  // asks the server once a period, and when the day changes
    int main_Group = Route::MAIN_GROUP;
    std::string useTeamType = "normal";

    bool isInitialize = false;
    bool isStartCounting = false;                           // the team has been set walking
    bool isReceivingGift = false;                           // a settlement or a switch is on its way
    bool hasWarned = false;                                 // of a missing route
    int updateExpdInterval = 0, updateExpdIntervalMax = 0;  // a period and the cap, in seconds
    double nextUpdateExpdTime = 0, secondsTimer = 0, expdTimer = 0;
    MinuteWatch minutes;
    std::string questNameCache;
    Row<ExpeditionInformation> selectInfo;
    int main_expeditionID = 0;
    engine::Ref<UIIdleGameMapPanel> selectPanel;

    FIELDS(IdleGame, LobbyIdleGame, questName, questBG, receivedReward, findBox, cumulativeTime, goNextStage,
           nextStageName, canGoNextStageHint, cantGoNextStageHint, idleGameReachHint, teammates,
           exploring_pos, exploring_u, AutoUpdateUserData, main_Group, useTeamType)
    ACTIONS(ReceivedGift, SelectArea, GoQuickIdleGame)
};
