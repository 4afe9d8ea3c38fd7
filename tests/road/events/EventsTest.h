/*
 * Gives the event tests their common steps: pressing and settling, going back, entering an arena,
 * and letting a command fail. A test calls startInHub first, and fail expects its button to be on
 * the screen already.
 */
#pragma once

#include "game/ui/screens/UILoading.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

class EventsTest : public StageTest {
  public:
    void open(const std::string& button) {
        game->tap(button);
        game->settle();
    }
    void back() {
        game->pressBack();
        game->settle();
    }
    void openArena(const std::string& door) {
        open("Features/Arena");
        open(door);
    }
    // Presses the button, and closes the dialog that its command's failure must bring.
    void fail(const std::string& command, Kind kind, const std::string& button, bool afterWork = false) {
        // The fault is repeated so that further attempts fail too, and clear() removes what is
        // left of it. For Kind::Reply the text "{" is JSON that breaks off, so the answer arrives
        // but can't be read.
        server.play({.at = command,
                     .kind = kind,
                     .text = kind == Kind::Reply ? "{" : "No.",
                     .number = -1,
                     .times = 9,
                     .afterWork = afterWork});
        game->tap(button);
        EXPECT_NE(game->answer(), "") << command;
        server.clear();
        game->settle();
        EXPECT_EQ(UILoading::Counter(), 0) << command;
    }
    // The lobby is at rest, with nothing over it.
    void expectHub() {
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_FALSE(game->find("Head/Back"));
    }

    static constexpr Kind failures[] = {Kind::Refusal, Kind::Close, Kind::Reply};
    static constexpr auto festival = "a_99999999", boss = "a_99999998";
};
