// How far the main story has come, and the way into its next quest.
#include "game/expedition/route/IdleGame.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/route/MainStoryProgress.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

void IdleGame::Take(const MainStoryProgress& progress) {
    main_playerAreaID = progress.areaID;
    main_playerLatestQuestID = progress.latestQuestID;
    cannotExploreNext = progress.cannotExploreNext;
}

// AutoCheckProgress will lead on: it has not looked yet, a forced quest that it has entered runs, or the
// player has just passed the quest on the button.
bool IdleGame::GoesOnByItself() const {
    const bool isPassed = main_playerAreaID == 0 ||
                          ClientData::instance().IsPassedBattle(main_playerAreaID, main_playerLatestQuestID);
    return isCheckingProgress || (isPassed && !cannotExploreNext);
}

// The story may go on by the clock. A forced quest doesn't tear the player away, but waits for the button, to
// which a tutorial may just be pointing.
void IdleGame::LookForNextStage() {
    if (GoesOnByItself() || TutorialSystem::InTutorial()) return;
    minutes.Note();
    const auto progress = MainStoryProgress::Find();
    if (!progress || progress->cannotExploreNext) return;
    Take(*progress);
    ShowNextStage();
}

void IdleGame::ShowNextStage() {
    OptionalWidgets::Show(goNextStage.get(), true);
    if (goNextStage) goNextStage->SetStateCustom(!cannotExploreNext);
    OptionalWidgets::Show(canGoNextStageHint.get(), !cannotExploreNext);
    OptionalWidgets::Show(cantGoNextStageHint.get(), cannotExploreNext);
    if (main_playerAreaID != 0)
        OptionalWidgets::Write(nextStageName,
                               BattleMapData::GetQuestName(main_playerAreaID, main_playerLatestQuestID));
}

void IdleGame::AutoCheckProgress() {
    isCheckingProgress = false;
    if (!isInitialize) InitializeData();
    if (Progress::IsFirstProfileDue()) return;
    const auto progress = MainStoryProgress::Find();
    if (progress) Take(*progress);

    auto forced = ForcedBirthdayQuest();
    if (!forced && progress) forced = progress->forcedQuest;
    if (forced) {
        isCheckingProgress = true;
        return Enter(*forced, useTeamType);
    }
    if (!progress) return;
    LobbyMode::instance()->RefreshQuestMap();
    if (std::exchange(needSetupWhenAutoCheck, true) && object()->isActive()) Setup();
    object()->setActive(true);
}

LobbyIdleGame::ForcedQuest IdleGame::GetForcedQuest() const {
    const auto progress = MainStoryProgress::Find();
    if (!progress || !progress->forcedQuest) return ForcedQuest::None;
    return GoesOnByItself() ? ForcedQuest::GoesOn : ForcedQuest::Waits;
}

// After a forced quest that was refused, the next-stage button is the way to try it again.
void IdleGame::Enter(const BattleMapInformation& quest, const std::string& teamType) {
    const auto notEntered = [this] {
        if (!std::exchange(isCheckingProgress, false)) return;
        object()->setActive(true);
        ShowNextStage();  // if it has been there, with the quest before
    };
    LobbyMode::instance()->questEntry.EnterBattleInit(
        quest.areaID, quest.questID, teamType, {this, &IdleGame::AutoCheckProgress}, {}, {this, notEntered});
}

void IdleGame::GoNextStage() {
    if (uiHooks.lobby.isGachaOpen() || main_playerAreaID == 0 || cannotExploreNext) return;
    TutorialSystem::Send(TutorialButtonEvent::GO_BATTLE);
    const auto quest = BattleMapData::GetDataInfo(main_playerAreaID, main_playerLatestQuestID);
    if (!quest)
        return engine::logError(engine::compose("There is no quest {1} in area {0}.", main_playerAreaID,
                                                main_playerLatestQuestID));
    lobbyHooks.quests.ForceIntoQuest(quest->areaID, quest->questID,
                                     {this, [this, quest] { Enter(*quest, quest->teamType()); }});
}
