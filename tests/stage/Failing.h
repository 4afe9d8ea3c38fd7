#pragma once

#include "game/ui/UIHooks.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/StageTest.h"

// The command that `send` sends is refused, lost, answered with an error in place of a reply, and answered
// with what cannot be read. Each time a dialog tells of it in words, and no overlay stays. `prepare` leads
// from the hub to where the command is sent.
inline void expectFailuresAreTold(StageTest& test, const std::string& command,
                                  const std::function<void()>& prepare, const std::function<void()>& send) {
    using enum StageTest::Kind;
    for (const StageTest::Kind kind : {Refusal, Close, Error, Reply}) {
        SCOPED_TRACE(command + " " + engine::enumName(kind));
        prepare();
        const std::string text = kind == Reply ? "{" : "#server_tooSoon";
        test.server.play({.at = command, .kind = kind, .text = text, .number = -1, .times = 9});
        send();
        EXPECT_THAT(test.game->answer(), testing::AllOf(testing::Not(testing::IsEmpty()),
                                                        testing::Not(testing::ContainsRegex("_|\""))));
        test.server.clear();
        test.game->settle();
        EXPECT_EQ(UILoading::Counter(), 0);
        uiHooks.lobby.ReturnToLobby();
        test.game->settle();
    }
}
