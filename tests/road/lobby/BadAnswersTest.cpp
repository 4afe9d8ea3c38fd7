// Each of the lobby's commands meets an answer that is lost, empty or unreadable.
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "tests/road/lobby/HubTest.h"

namespace {

// A command and the touches that make the client send it.
struct Errand {
    std::string command;
    std::vector<std::string> touches;  // from the hub; "=" types the rest
};

// Plain TEST_F cases share this fixture, so GetParam may be called only from TEST_P, where a
// parameter is set.
class BadAnswers : public HubTest, public testing::WithParamInterface<Errand> {
  public:
    // The closed line repeats, so that further tries fail as well. The other three answers arrive
    // but hold nothing, a JSON null without an object, or an object that breaks off.
    static std::vector<Fault> faultsAt(const std::string& command) {
        return {{.at = command, .kind = Kind::Close, .times = 99},
                {.at = command, .kind = Kind::Reply, .text = ""},
                {.at = command, .kind = Kind::Reply, .text = "null"},
                {.at = command, .kind = Kind::Reply, .text = "{"}};
    }

    void touch(const std::vector<std::string>& touches) {
        // "=LANTERN" types LANTERN into the field touched just before; other entries are names to
        // tap.
        for (const std::string& name : touches)
            name.starts_with('=') ? game->type(name.substr(1)) : game->tap(name);
    }
};

}  // namespace

TEST_P(BadAnswers, AreToldAndTheNextTryIsSent) {
    const auto& [command, touches] = GetParam();
    startInHub({.passedQuest = 13});
    for (const Fault& fault : faultsAt(command)) {
        SCOPED_TRACE(fault.kindName() + " " + fault.text);
        // Clearing along with the order keeps the faults of earlier rounds from piling up.
        server.order({.clear = true, .faults = {fault}});
        touch(touches);
        EXPECT_NE(game->answer(), "");
        // Proves that the message came from this command and not from a step on the way to it.
        EXPECT_GT(server.count(command), 0);
        game->settle();
        // The touches of the next round start from the hub.
        lobby().ReturnToLobby();
        expectFreeHub();
    }
}

INSTANTIATE_TEST_SUITE_P(
    Lobby, BadAnswers,
    testing::Values(Errand{"EnterBattle", {"MainQuest", "Go/Battle"}}, Errand{"GetGiftList", {"Gifts"}},
                    Errand{"ReceiveGifts", {"Gifts", "ReceiveAll"}},
                    Errand{"GetExtraData", {"Gifts", "ShowLog"}},
                    Errand{"RecoverPoint", {"ActionPoints", "Foot/OK"}},
                    Errand{"ChangeProfile", {"Settings", "MainCharacter"}},
                    Errand{"GetTransferID", {"Settings", "GetTransferID"}},
                    Errand{"UseCoupon", {"Settings", "Menu/Coupon", "Field", "=LANTERN", "Foot/Yes"}}),
    [](const auto& row) { return row.param.command; });

TEST_F(BadAnswers, OnALineThatStaysDeadThePlayerTriesOnOrLeavesForTheTitle) {
    for (const char* language : {"en", "tw"}) {
        startInHub({.passedQuest = 13}, upright, language);
        // The server does the work and then drops the answer, so the gems are spent there while
        // the client still shows the old amount.
        const Fault dead{.at = "*", .kind = Kind::Close, .times = 999, .afterWork = true};
        server.play(dead);
        touch({"ActionPoints", "Foot/OK"});
        game->awaitButton("MsgBox/Window/Foot/Yes");
        game->wait(0.5);
        game->snapshot(std::string("lost-answer-") + language);
        EXPECT_TRUE(game->shows(caption("2_lobby_catchUp_ask")));
        const auto gems = [] { return ClientData::instance().GetGemAmount(ItemData::Currency::GEM); };
        const int gemsBefore = gems();
        // The line is restored before answering, so that the renewed try gets through and brings
        // the lower number of gems.
        server.clear();
        game->answer("No");
        EXPECT_THAT(game->answer(), testing::EndsWith(std::string(engine::trim(caption("error_connect")))));
        EXPECT_LT(gems(), gemsBefore);

        server.play(dead);
        touch({"Foot/OK"});
        game->answer("Yes");
        game->awaitScene("0_Title");
        server.clear();
    }
}

TEST_F(BadAnswers, ToAStorysReportAreAskedAgainUntilItCounts) {
    constexpr int mainStory = 90000, pureStory = 4;
    startInHub();
    ClientConfig::Set("system_playEventWhenMainStory", false);
    BattleDataCache::noMoreAutoNext = true;
    const std::vector<Fault> faults = faultsAt("ExitBattle");
    // Must be in place before the story is entered, because with playing switched off the report
    // goes out right away.
    server.play(faults.front());
    lobby().questEntry.EnterBattleInit(mainStory, pureStory, "normal");
    BattleDataCache::alreadyPassedBattleBeforEnter = false;  // else the story is played
    // Each box reports the fault before faults[next], and answering it sends the report again, so
    // the next fault is set first. With four faults, rounds 1 to 3 set faults 1 to 3, and round 4
    // sets none, which lets the report count.
    for (size_t next = 1; next <= faults.size(); ++next) {
        game->awaitButton("MsgBox/Window/Foot/OK");
        server.clear();
        if (next < faults.size()) server.play(faults[next]);
        EXPECT_THAT(game->answer(), testing::StartsWith(caption("2_lobby_quest_exitBattle")));
    }
    game->settle();
    lobby().CloseAllUI();
    expectFreeHub();
    EXPECT_FALSE(BattleDataCache::isEnteringBattle);
}
