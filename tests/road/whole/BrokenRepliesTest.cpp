// A reply that is empty, null or no JSON, in a sound envelope: the request layer hands it on, and a dialog
// must follow.
#include "game/lobby/LobbyMode.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/Agreement.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

class BrokenReplies : public StageTest, public testing::WithParamInterface<std::string> {
  public:
    // The hub is reached before a test breaks any reply, so starting up meets sound ones.
    BrokenReplies() { startInHub(veteran()); }

    void breakReplyTo(const std::string& command) {
        server.play({.at = command, .kind = Kind::Reply, .text = GetParam(), .afterWork = true});
    }
    // A dialog must have had some text, and once all has settled no loading screen may still be
    // counted; a leftover one would show as a counter above 0.
    void expectDialog(const std::string& command) {
        EXPECT_NE(game->answer(), "") << command;
        game->settle();
        EXPECT_EQ(UILoading::Counter(), 0) << command;
    }
};

TEST_P(BrokenReplies, ScreensThatFetchSayWhatHappenedAndOpenAgain) {
    const std::pair<const char*, const char*> fetches[] = {{"Navigation/Quest", "GetAreaListAndProgress"},
                                                           {"Navigation/Tasks", "GetTaskList"},
                                                           {"Navigation/Guild", "GetMyKnightInfo"},
                                                           {"Navigation/Gacha", "GetGachaList"},
                                                           {"Rail/Gifts", "GetGiftList"},
                                                           {"Features/Friends", "GetFriendList"}};
    for (const auto& [button, command] : fetches) {
        breakReplyTo(command);
        game->tap(button);
        expectDialog(command);
        // A screen may have opened in spite of the broken reply and cover the button. Going back
        // uncovers it, and the button must then become pressable again.
        if (!game->canPress(button)) game->pressBack();
        game->awaitButton(button);
    }
}

TEST_P(BrokenReplies, ABattleIsEnteredAndReportedAtTheNextTry) {
    const auto enter = [] { LobbyMode::instance()->questEntry.EnterBattleInit(90000, 6, "normal"); };
    breakReplyTo("EnterBattle");
    enter();
    expectDialog("EnterBattle");

    enter();
    breakReplyTo("ExitBattle");
    awaitBattle(*game);
    EXPECT_NE(game->answer(), "");
    fightBattle(*game);
    // The report with the broken reply and one more, so the battle is neither lost nor reported a
    // third time.
    EXPECT_EQ(server.count("ExitBattle"), 2);
    game->settle();
    expectWhatTheServerHas(serversPlayer());
}

// The lone brace begins an object and never ends it, so it fails to parse, whereas "null" is valid
// JSON without an object in it.
INSTANTIATE_TEST_SUITE_P(EmptyNullOrUnreadable, BrokenReplies, testing::Values("", "null", "{"));
