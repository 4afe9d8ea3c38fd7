/*
 * Takes a battle from its end to the way out. Each trigger only tells the player to end; the
 * player's callback then leads to OnBattleEnd, which hands a lobby battle to its callback and
 * starts ExitBattle for the others. From there a replay is compared with its record, while a real
 * battle goes to the settlement, which calls back into the host methods below.
 */
#include "game/battle/client/BattleController.h"

#include "engine/base/Log.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/battle/core/replay/RecordedBattle.h"
#include "game/foundation/GZip.h"
#include "game/foundation/ProjectConfig.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/shell/sound/MusicManager.h"

namespace RBattleSystem::Client {

void BattleController::TriggerBattleEnd(bool isWin) {
    battlePlayer->EndBattle(isWin);
}

void BattleController::TriggerBattleEndRetreat() {
    // Set before the end is triggered, since OnBattleEnd reads it to tell a retreat from a defeat.
    isRetreat = true;
    TriggerBattleEnd(false);
}

void BattleController::OnBattleEnd(bool isWin) {
    if (isLobbyMode) return lobbyModeCallback();
    // Must come before the start below, or it would end the exit routine too. It stops a banner
    // still waiting, but not the simulation, which runs on its own host.
    stopAll();
    // A win outranks the retreat flag.
    start(ExitBattle(isWin ? BATTLE_RESULT::WIN : isRetreat ? BATTLE_RESULT::RETREAT : BATTLE_RESULT::LOSE));
}

// The report carries no log, so none is written for it.
engine::Routine<> BattleController::ExitBattle(BATTLE_RESULT result) {
    // A retreat leaves without the pause.
    if (result != BATTLE_RESULT::RETREAT) co_await engine::seconds(battleEndDelayTime);
    isReplay ? ExitReplay(MatchesRecord()) : settlement.ExitBattle(result);
}

// The log of a retreat ends early.
bool BattleController::MatchesRecord() const {
    const BattleLog& record = *BattleDataCache::replayRawData;
    const std::string recorded = GZip::DecompressString(record.battleLog).value_or("");
    const std::string replayed = Data::BattleLogText(battleSystem->GetBattleLog());
    // A retreat whose log is empty is compared in full as well, which also keeps the size below
    // from wrapping under zero.
    if (record.result != static_cast<int>(BATTLE_RESULT::RETREAT) || recorded.empty())
        return IsSameCourse(replayed, recorded);
    // The last character only closes the shorter log, so it is left out: a record "abcd" matches
    // each replay that starts with "abc".
    return replayed.starts_with(std::string_view(recorded).substr(0, recorded.size() - 1));
}

void BattleController::ExitReplay(bool isCheckSucceed) {
    const std::shared_ptr<BattleLog> record = BattleDataCache::replayRawData;
    if (isCheckSucceed) {
        engine::logInfo("驗證成功!");
    } else if (record->result != static_cast<int>(BATTLE_RESULT::RETREAT)) {
        const std::string problem = "驗證失敗-battleLog不符合";
        engine::logInfo(problem);
        battleClientHooks.legacy.SetCheckProblem(problem);
        battleClientHooks.legacy.SaveFailedReplay(record);
    }
    BackToLobby();
}

// The tick of the last wave. A battle that was declared won has no final state.
int BattleController::GetPassedTurns() const {
    const Data::BattleState* end = battleSystem->GetBattleResult();
    return (end ? *end : battleSystem->GetCurrentBattleState()).timeMS;
}

void BattleController::PlayEndMusic(BATTLE_RESULT result) {
    const bool isWin = result == BATTLE_RESULT::WIN;
    MusicManager::play(isWin ? ProjectConfig::BATTLE_WIN_BGM : ProjectConfig::BATTLE_LOSE_BGM, 0.5f, 3.5f);
}

void BattleController::OnReportAccepted(BATTLE_RESULT result) {
    constexpr int firstArea = 90000;
    constexpr std::pair<int, TrackLogType> milestones[] = {
        {1, TrackLogType::battle01}, {3, TrackLogType::battle02}, {12, TrackLogType::battle03}};
    if (result != BATTLE_RESULT::WIN || BattleDataCache::areaID != firstArea) return;
    for (const auto& [questID, logType] : milestones)
        if (BattleDataCache::questID == questID) TrackLogController::GetInstance().LogEvent({logType});
}

void BattleController::LeaveBattle(bool) {
    MySceneManager::SwitchScene(MySceneManager::Type::LOBBY);
}

}  // namespace RBattleSystem::Client
