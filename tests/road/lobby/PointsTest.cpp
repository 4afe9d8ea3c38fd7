/*
 * Tests refills that cost gems: action points, and a counted action that is free at first. Both
 * tests let the server refuse one RecoverPoint request, check that its text reaches the player,
 * and then go through with the purchase. The price is read from the window, and the balances from
 * the client's data before and after.
 */
#include <gmock/gmock.h>

#include "game/lobby/points/UIPlayLogConsume.h"
#include "game/lobby/points/UIRecoverPoint.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "tests/stage/StageTest.h"

namespace {

struct PointsTest : StageTest {
    static int actionPoints() { return ClientData::instance().myProfile->GetActionPoint(); }
    static int gems() { return ClientData::instance().GetGemAmount(ItemData::Currency::GEM); }
};

}  // namespace

TEST_F(PointsTest, ActionPointsAreBoughtOnceAfterARefusal) {
    startInHub();
    const int pointsBefore = actionPoints(), gemsBefore = gems();
    game->tap("ActionPoints");
    game->awaitButton("Foot/OK");
    const int price = std::stoi(game->text("Price/Value"));
    game->snapshot("recover-point");

    server.play({.at = "RecoverPoint", .kind = Kind::Refusal, .text = "closed", .number = -1});
    game->tap("Foot/OK");
    EXPECT_EQ(game->answer(), caption("2_lobby_recoverPoint_failed") + "\nclosed");
    // Resets the count of requests, so that the 1 expected below leaves out the refused one.
    server.clear();

    game->awaitButton("Foot/OK");
    // Calls the handler twice in a row, with no frame between. The second call must not send a
    // request: one price is paid and 60 points arrive.
    for (int taps = 0; taps < 2; ++taps) engine::findFirst<UIRecoverPoint>()->RecoverPoint();
    game->settle();
    EXPECT_EQ(server.count("RecoverPoint"), 1);
    EXPECT_EQ(actionPoints(), pointsBefore + 60);
    EXPECT_EQ(gems(), gemsBefore - price);
    EXPECT_TRUE(game->shows(std::to_string(actionPoints())));

    game->tap("ActionPoints");
    game->awaitButton("Foot/OK");
    // One of ten purchases is used; the refusal did not take another.
    EXPECT_THAT(game->text("Left"), testing::HasSubstr("9/10"));
}

TEST_F(PointsTest, ACountedActionIsFreeWhileItsShopSaysSoAndThenCostsGems) {
    startInHub({}, upright, "tw");
    ServerAPI::GetShopList(
        [](const ServerResponseObject& response) { ServerAPI::ProcessUpdateUserData(response, false, {}); });
    game->settle();
    int refreshes = 0;
    const int gemsBefore = gems();
    const auto open = [&] {
        UIPlayLogConsume::Open(DefPointType::sp_randomgoods, [&] { ++refreshes; }, {2});
        game->awaitButton("Foot/OK");
    };
    open();
    game->snapshot("play-log");
    server.play({.at = "RecoverPoint", .kind = Kind::Refusal, .text = "closed", .number = -1});
    game->tap("Foot/OK");
    EXPECT_THAT(game->answer(), testing::EndsWith("\nclosed"));
    EXPECT_EQ(refreshes, 0);
    // The loop's step opens the window again after a confirmed use. It therefore ends with the
    // first offer that is not free on show, and the price below is read from that window.
    for (; game->find("Free"); open()) {
        game->press("Foot/OK");
        game->settle();
    }
    EXPECT_GT(refreshes, 0);
    EXPECT_EQ(gems(), gemsBefore);

    const int price = std::stoi(game->text("Price/Value"));
    game->press("Foot/OK");
    game->settle();
    EXPECT_EQ(gems(), gemsBefore - price);
}
