#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/foundation/Hold.h"
#include "game/shell/MySceneManager.h"

namespace APIData {
struct EnterBattleResult;
}
class LobbyIdleGame;
class LobbyRewards;
class LobbyScreens;
class LobbyStories;
class ServerResponseObject;
struct BattleStart;

// The way from the lobby into a quest: its battle, or a story that is played here and then reported as won.
class QuestEntry : public engine::Referable {
  public:
    using Action = engine::Handler<>;

    // Pure stories of the main quests follow each other by the idle game, which may be none.
    QuestEntry(LobbyScreens& lobby, LobbyStories& stories, LobbyRewards& rewards,
               const engine::Ref<LobbyIdleGame>& idleGame)
        : lobby(lobby),
          stories(stories),
          rewards(rewards),
          idleGame(idleGame) {}

    // `cb` runs after the report of a pure story, `recoverPointCB` after points were bought for the quest,
    // `notEnteredCB` if it ends with neither battle nor report. While another entry runs, the call does
    // nothing at all.
    void EnterBattleInit(int area, int quest, const std::string& type, Action cb = {},
                         Action recoverPointCB = {}, Action notEnteredCB = {});
    // The same for a battle of which more is known. The player's team and supporter are added here.
    void EnterBattleInit(BattleStart battle, Action cb = {}, Action recoverPointCB = {},
                         Action notEnteredCB = {});
    void EnterBattleGoBattleScene();  // with the battle record as it stands
    void SetCallbackNoParam(Action cb) { btCB = std::move(cb); }
    // Once no tutorial runs.
    void LeaveLobby(MySceneManager::Type goWhere, Action leaveLobbyCallBack = {});

  private:
    void EnterBattleCB(APIData::EnterBattleResult& reply);
    void EnterBattleFailed(int errorCode, const std::string& errorRes);
    void EndEntry(bool keepsRecord = false);
    void EnterBattlePureStory();
    engine::Routine<> ReportPureStory();
    void ExitBattleCB(const ServerResponseObject& response);
    void ExitBattleFailed(const std::string& message, bool canRetry);
    void EnterNextMainQuest();
    engine::Routine<> Leave(MySceneManager::Type goWhere, Action leaveLobbyCallBack);

    LobbyScreens& lobby;
    LobbyStories& stories;
    LobbyRewards& rewards;
    const engine::Ref<LobbyIdleGame>& idleGame;

    Action btCB, btRecoverPointCB, btNotEnteredCB;
    Hold entryOverlay;
    bool isLeavingLobby = false;
    bool wasNoMoreAutoNext = false;  // as the last report found it
};
