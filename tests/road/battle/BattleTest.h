/*
 * Brings a player from the hub into a battle and holds the two handles that the battle tests work
 * with, the running controller and its player. Both enter and awaitNextBattle end in follow, which
 * renews the handles. One of these has to come before finishWave and expectShownAsSimulated, which
 * read them.
 */
#pragma once

#include "engine/scene/Clock.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/EventNote.h"
#include "game/lobby/LobbyMode.h"
#include "game/shell/MySceneManager.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

// A player who goes from the hub into battles.
class BattleTest : public StageTest {
  protected:
    using Result = BATTLE_RESULT;

    static constexpr int trials = 90150;  // its first quest has three waves and a boss

    ~BattleTest() override { BattleDataCache::ClearSetting(); }

    static int experience() { return ClientData::instance().myProfile->experience; }

    // On this device only: enough for a battle of practice.
    static void formTeam(const std::vector<int>& cardIDs) {
        // A team lists asset IDs, so each card ID is looked up among the player's cards. The
        // result is dereferenced unchecked: the player must own the card.
        ClientData& client = ClientData::instance();
        std::vector<std::string>& members = client.GetTeam("normal", 0)->member;
        members.clear();
        for (int id : cardIDs)
            members.push_back((*std::ranges::find(client.myCards, id, &Card::id))->assetID);
    }

    void enter(int area, int quest) {
        LobbyMode::instance()->questEntry.EnterBattleInit(area, quest, "normal");
        follow(awaitBattle(*game));
    }

    void follow(RBattleSystem::Client::BattleController& running) {
        battle = &running;
        player = running.GetPlayer();
    }

    void awaitNextBattle() {
        // The handle turns empty once the old controller is gone. Without this wait, awaitBattle
        // could find the battle that is just ending.
        game->await("the battle to be left", [&] { return !battle; });
        follow(awaitBattle(*game));
    }

    static void fillMP(int unit) {
        EventNote::TriggerEvent(EventNote::EventName::Tutorial_BattleModifyUnitMP,
                                EventNote::Tutorial_BattleModifyUnitMPEventData(unit, 1000));
    }

    void expectShownAsSimulated() const {
        using namespace RBattleSystem;
        const Client::ObservableBattleState& shown = player->CurrentBattleStatus();
        std::vector<Client::ShownUnit> units = shown.units;
        if (shown.heroine) units.push_back(shown.heroine);
        for (const Client::ShownUnit& unit : units) {
            const Data::BattleUnit& real = *battle->GetCurrentBattleState()->GetUnit(unit->idx);
            // The simulation may count below zero where the screen stops: a unit at -20 HP is
            // shown with 0.
            EXPECT_EQ(std::tuple(unit->hp.Value(), unit->shield.Value(), unit->mp.Value()),
                      std::tuple(std::max(real.HP(), 0), real.Shield(), real.MP()))
                << "unit " << unit->idx;
        }
    }

    // Fast, up to the end of the wave.
    void finishWave() {
        // Between two waves nothing is playing yet, and the wait for the end would be over at
        // once.
        game->await("the wave", [&] { return player->IsPlaying(); });
        game->await("the wave's end", [&] {
            // Set anew at each check, as the battle may change the time scale meanwhile.
            engine::time().setTimeScale(6);
            return !player->IsPlaying();
        });
    }

    void expectLobby() {
        game->awaitScene("2_Lobby");
        EXPECT_EQ(engine::time().timeScale(), 1);
        game->wait(1);
        game->settle();
    }

    engine::Ref<RBattleSystem::Client::BattleController> battle;
    engine::Ref<RBattleSystem::Client::BattlePlayer> player;
};
