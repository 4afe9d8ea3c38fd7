// The ways out of a battle: victory, defeat, retreat, a replay's verdict, or a fault. The report and what
// follows it are BattleSettlement's.
#include "game/battle/legacy/controller/TurnBaseBattleController.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/battle/legacy/checker/ReplayCheckMode.h"
#include "game/battle/legacy/checker/TurnVerdict.h"
#include "game/battle/legacy/scenery/OperatorManager.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/units/UIBattleUnit.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/settings/UISystem.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/story/EventMode.h"
#include "game/ui/screens/UIPopUp_.h"

// Carries a battle from its deciding moment to the way out. EndIfWipedOut finds a winner and hands
// over to Finish, RetreatBattle lets the player leave early, and both go through ExitBattle, which
// sends a replay to its check and a real battle to the settlement. The isDecided flag is shared by
// these ways out, so that a late answer about retreat can't end the battle twice. LeaveBattle then
// changes the scene, after the closing story if one is due.
engine::Routine<> TurnBaseBattleController::EndIfWipedOut(Widget attacker) {
    // The enemies are looked at first, so if both sides have fallen the battle counts as won.
    const bool isWon = IsAllDead(TurnRules::enemies);
    if (!isWon && !IsAllDead(TurnRules::allies)) co_return;
    if (attacker) attacker->IdleAnimation();
    OperatorManager::Announce(isWon ? "win" : "winHard");
    co_await Finish(isWon ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE);
}

// Never returns normally: the exception at the end stops the routine that awaits it, so no further
// step of the battle runs after the exit.
engine::Routine<> TurnBaseBattleController::Finish(BATTLE_RESULT result) {
    // Set before the pause, so that a retreat confirmed during those 1.25 seconds has no effect.
    isDecided = true;
    const std::string& music =
        result == BATTLE_RESULT::WIN ? ProjectConfig::BATTLE_WIN_BGM : ProjectConfig::BATTLE_LOSE_BGM;
    MusicManager::getMusicPlayer().playMusic(FileManager::LoadBGM(music), 0.5f, 3.5f);
    co_await engine::seconds(1.25);
    ExitBattle(result);
    throw engine::RoutineEnded();
}

// The battle goes on behind the question, and may be decided before it is answered.
void TurnBaseBattleController::RetreatBattle() {
    if (systemSetting) systemSetting->Close();
    const auto retreat = [this] {
        // The exchange tests and sets in one step: it yields the old value, so the first to decide
        // goes on and a later one returns.
        if (std::exchange(isDecided, true)) return;
        // The battle's routines are still running behind the question and have to stop before the
        // exit, or they could act on a battle that is over.
        stopAll();
        // The battle may have been running at another speed, which would otherwise carry over to
        // what follows.
        engine::time().setTimeScale(1);
        ExitBattle(BATTLE_RESULT::RETREAT);
    };
    // The wording depends on the map's team type. The second action leads back to the settings,
    // which were closed above.
    UIPopUp_::Open(Caption::Get("x_btSettle_info_retreat"),
                   Caption::Get("4_battle_retreat_" + map->teamType()), {this, retreat},
                   UIPopUp_::Action(this, &TurnBaseBattleController::OpenSetting));
}

void TurnBaseBattleController::ExitBattle(BATTLE_RESULT result) {
    if (isReplay) {
        // Stored first because ExitReplay compares the record with BattleDataCache::result.
        BattleDataCache::result = result;
        return ExitReplay(true);
    }
    UIPopUp_::Close();  // a question about retreat that has come too late
    settlement.ExitBattle(result);
}

// Without `isCheckSucceed` the problem has been noted already.
void TurnBaseBattleController::ExitReplay(bool isCheckSucceed) {
    // A reference into the state of the current check, so the assignment below is also what
    // SaveFailedReplay and later readers find there.
    std::string& checkProblem = ReplayCheckMode::Run().checkProblem;
    // A finding replaces whatever was noted before, and no finding leaves an empty string, which
    // stands for success in the lines below.
    if (isCheckSucceed)
        checkProblem = TurnRules::ProblemOf(*BattleDataCache::replayRawData, DecompressBattleLog,
                                            {BattleDataCache::battleLog, BattleDataCache::result})
                           .value_or("");
    engine::logInfo(checkProblem.empty() ? "驗證成功!" : checkProblem);
    if (!checkProblem.empty()) ReplayCheckMode::SaveFailedReplay();
    BackToLobby();
}

void TurnBaseBattleController::FailReplay(const std::string& problem) {
    // Has to be stored before the call, since ExitReplay(false) reads the text instead of working
    // out a verdict.
    ReplayCheckMode::Run().checkProblem = problem;
    ExitReplay(false);
}

// For a battle that can't be built or can't go on.
void TurnBaseBattleController::GiveUp(const std::string& reason) {
    engine::logWarning(reason);
    // Keeps an open question about retreat from starting a second exit. No settlement is made on
    // this path, as there is no result to report.
    isDecided = true;
    isReplay ? FailReplay(reason) : BackToLobby();
}

engine::Object* TurnBaseBattleController::GetResultPanelParent() const {
    return turnBaseBattleUI->GetTurnPanelParent();
}

engine::Object* TurnBaseBattleController::GetFallbackPanel(bool isWin) const {
    return isWin ? turnBaseBattleUI->GetWinPanel() : turnBaseBattleUI->GetLosePanel();
}

void TurnBaseBattleController::CloseControllUI() {
    turnBaseBattleUI->SetActiveUIPanel(false);
}

void TurnBaseBattleController::SetBlackMaskActive(bool active) {
    turnBaseBattleUI->SetActiveBlacker(active);
}

void TurnBaseBattleController::LeaveBattle(bool isEndingWhenBackLobby) {
    SetBlackMaskActive(true);
    // The story needs all three: a caller that asks for it, a map that has one, and a victory.
    // After a defeat or a retreat the lobby comes at once.
    if (isEndingWhenBackLobby && !map->endStory.empty() && BattleDataCache::result == BATTLE_RESULT::WIN) {
        // The story has to be awaited, which this plain function can't do, so a routine of its own
        // changes the scene afterwards.
        start(LeaveAfterEndStory());
    } else {
        MySceneManager::SwitchScene(MySceneManager::Type::LOBBY);
    }
}

engine::Routine<> TurnBaseBattleController::LeaveAfterEndStory() {
    co_await _TriggerEvent(map->endStory, map->GetOutline(true));
    MySceneManager::SwitchScene(MySceneManager::Type::LOBBY);
}

// Ends with the story, or at once if that can't be played.
engine::Routine<> TurnBaseBattleController::_TriggerEvent(std::string name, std::string outline) {
    const engine::Ref<engine::Object> screen = OpenUI("lobbyui1", "EventMode", true);
    if (!screen) co_return engine::logWarning("Load resource in \"EventMode\" failed.");
    const engine::Ref<EventMode> story = screen->get<EventMode>();
    if (!story) engine::logWarning("EventMode prefab didn't attach Script.");
    // If Load refuses, the wait is skipped, as nothing would ever end it. Otherwise the reference
    // turns false when the story object is destroyed, and that marks the end.
    if (story && story->Load(name, outline, false, -1, -1))
        co_await engine::until([story] { return !story; });
    // Checked again because the screen may have gone together with the story during the wait.
    if (screen) screen->destroy();
}
