#pragma once

#include "engine/scene/Clock.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/lobby/LobbyMode.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

// A player who goes from the hub into battles.
class BattleTest : public StageTest {
  protected:
    static constexpr int trials = 90150;  // its first quest has three waves and a boss

    // The first team becomes these cards.
    static void formTeam(const std::vector<int>& cardIDs, const std::string& type = "normal") {
        ClientData& client = ClientData::instance();
        std::vector<std::string>& members = client.GetTeam(type, 0)->member;
        members.clear();
        for (int id : cardIDs) members.push_back((*std::ranges::find(client.myCards, id, &Card::id))->assetID);
    }

    void enter(int area, int quest) {
        LobbyMode::instance()->EnterBattleInit(area, quest, "normal");
        arrive();
    }

    void arrive() {
        battle = &awaitBattle(*game);
        player = battle->GetPlayer();
    }

    void awaitNextBattle() {
        game->await("the battle to be left", [&] { return !battle; });
        arrive();
    }

    void expectLobby() {
        game->awaitScene("2_Lobby");
        EXPECT_EQ(engine::time().timeScale(), 1);
        game->settle();
    }

    engine::Ref<RBattleSystem::Client::BattleController> battle;
    engine::Ref<RBattleSystem::Client::BattlePlayer> player;
};
