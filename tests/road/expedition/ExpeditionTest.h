/*
 * Provides the steps and checks shared by the expedition tests: pressing, running commands,
 * letting hours pass and taking rewards. After a test that passed, TearDown compares the client's
 * items with the server's, so a reward or cost booked on one side only fails any test built on
 * this.
 */
#pragma once

#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/userdata/LookUp.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

// A player in the hub. What the client believes to own in the end must be what the server has.
struct ExpeditionTest : StageTest {
    void TearDown() override {
        // After a failure or inside the tutorial the screens may be in any state, and further
        // messages would only hide the first.
        if (HasFailure() || TutorialSystem::InTutorial()) return;
        game->settle();
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_FALSE(UIPopManager::GetInstance()->IsPopping());
        // An item the client doesn't list counts as 0, which matches a server entry with amount 0.
        // Items that only the client has are not compared.
        for (const Item& item : serversPlayer().item) EXPECT_EQ(owned(item.id), item.amount) << item.id;
    }

    static int owned(int itemID) {
        const Item* item = LookUp::first(ClientData::instance().myItems, &Item::id, itemID);
        return item ? item->amount : 0;
    }

    void tap(const std::string& button) {
        game->tap(button);
        game->settle();
        // Settling alone is not enough for the tests that read the screen next, so a short wait
        // follows.
        game->wait(0.4);
    }

    void run(const std::string& commandText) {
        CommandManager::Execute(commandText);
        game->settle();
        game->wait(0.4);
    }

    bool isUsable(const std::string& button) const { return game->get(button).get<UIButton>()->isUsable(); }
    void passHours(double hours) { game->skip(engine::TimeSpan::fromSeconds(hours * 3600)); }

    void closeRewardList() {
        // Skips the reveals until the button of the list appears.
        Drawing::skipTo(*game, Drawing::resultButton);
        game->snapshot("expedition-finds");
        game->press(Drawing::resultButton);
    }

    // The reveals, the list and the experience.
    void takeFinds() {
        closeRewardList();
        readResult(*game);
        game->wait(0.5);
        game->snapshot("expedition-experience");
        game->tap("End/Close");
        game->wait(0.4);
    }
};
