/*
 * Receives gifts singly and together, reads the log, and checks which refusals leave the box open.
 * The client's gift list serves as the measure for what the screen shows.
 */
#include <gmock/gmock.h>

#include "engine/scene/Object.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/StageTest.h"

namespace {

struct GiftBoxTest : StageTest {
    void openBox() {
        game->tap("Gifts");
        game->settle();
    }

    // Past the reveals and the list of rewards.
    void closeRewards() {
        // The condition acts as well as asks: it presses on through however many reveals come up
        // until the list of rewards is shown.
        game->await("the rewards", [&] {
            if (game->canPress("Reveal")) game->press("Reveal");
            return game->shows(caption("2_lobby_resultTitle_receiveGifts"));
        });
        game->tap("Foot/OK");
        game->settle();
    }

    static int waiting() { return static_cast<int>(ClientData::instance().giftList.size()); }
};

}  // namespace

TEST_F(GiftBoxTest, GiftsAreReceivedOneByOneOrAllAndStandInTheLog) {
    startInHub();
    openBox();
    const int gifts = waiting();
    // One gift is taken singly and at least one must be left for ReceiveAll.
    ASSERT_GE(gifts, 2);
    EXPECT_EQ(game->text("Count"), std::to_string(gifts) + "/200");
    game->snapshot("gifts");

    game->tap("Receive");
    closeRewards();
    EXPECT_EQ(game->text("Count"), std::to_string(gifts - 1) + "/200");

    game->tap("ReceiveAll");
    closeRewards();
    EXPECT_EQ(waiting(), 0);
    EXPECT_FALSE(game->find("Receive"));
    EXPECT_EQ(ClientData::instance().GetItemAmount(10020), 3);
    game->snapshot("gifts-empty");

    game->tap("ShowLog");
    game->awaitButton("Log/Head/Back");
    // The log holds the gift taken alone and those taken together, so its length equals the first
    // count.
    EXPECT_EQ(game->get("Log/List/View/Rows").childList().size(), gifts);
    game->snapshot("gifts-log");
    game->pressBack();
    game->wait(0.5);
    game->pressBack();
    game->awaitButton("Gifts");
}

TEST_F(GiftBoxTest, AFailureIsToldAndClosesTheBoxOnlyIfTheServerSaysSo) {
    startInHub({}, wide, "tw");
    openBox();
    game->snapshot("gifts-wide");
    server.play({.at = "ReceiveGifts", .kind = Kind::Refusal, .text = "full", .number = -5});
    game->tap("ReceiveAll");
    EXPECT_EQ(game->answer(), caption("2_lobby_gift_receiveFailed") + "\nfull");

    // The refusal with -5 left the box open for this second try; the one with -2 closes it, so it
    // is opened again below.
    server.play({.at = "ReceiveGifts", .kind = Kind::Refusal, .number = -2});
    game->tap("ReceiveAll");
    EXPECT_EQ(game->answer(), caption("2_lobby_gift_receiveFailed"));
    server.clear();
    // A refusal must not leave a loading overlay behind.
    EXPECT_EQ(UILoading::Counter(), 0);

    openBox();
    game->tap("ReceiveAll");
    closeRewards();
    EXPECT_EQ(waiting(), 0);
}
