#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/battle/core/BattleDataCache.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "tests/stage/GameStage.h"

// A client's way from its start to its first battle, without any screen and against whatever server the
// settings name. Each step returns when it is done; one that fails throws, and may be taken again.
class Road {
  public:
    struct Failure : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit Road(GameStage& stage);
    Road(const Road&) = delete;
    ~Road();

    std::function<void(const std::string& line)> tell = [](const std::string&) {};  // what it learns
    bool keepsRealTime = false;  // else the client's pauses pass as fast as they can
    double patience = 20;        // real seconds for one answer

    // In this order.
    void start();  // as the title does: a fresh client state with the device's identity
    void findServer();
    void loadTables();
    void logInAtPlatform();
    void logIn();
    void createAvatar();  // unless the account has one
    void fetchUserData();
    void editTeam();  // the first two of the first team change places
    void enterBattle();
    void reportBattle(BATTLE_RESULT result);

    void walkToLobby();  // the steps up to the user data
    void fetch(const std::vector<std::string>& collections);

    std::vector<std::string> forcedReLogins;  // their reasons

  private:
    using Sender = std::function<void(ServerAPI::callback_sro)>;

    void await(const std::string& what, const std::function<bool()>& isDone);
    void run(const std::string& what, engine::Routine<> routine);
    ServerResponseObject send(const std::string& command, const Sender& sender);
    template <class Reply>
    std::shared_ptr<Reply> ask(const std::string& command, const Sender& sender);

    GameStage& stage;
    std::optional<std::string> stop;  // what has taken the client off the road
    const NetHooks hooksBefore = netHooks;
};
