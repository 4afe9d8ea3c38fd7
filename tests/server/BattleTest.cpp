/*
 * Plays quests through the server's commands and checks what entering and leaving a battle does to
 * the player's save. The fixture's two helpers write the requests, and the tests compare replies
 * with the stored state. A report is refused for a quest that was not entered, so the calls come
 * in that order. States that play would reach slowly are set with arrange, and passHours moves the
 * clock.
 */
#include "server/rules/Levels.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Quests.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

struct BattleTest : ServerTest {
    Reply enter(int quest) {
        return send("EnterBattle", fmt::format("{{'areaID':90000,'questID':{}}}", quest));
    }
    // The tests send 2 as the result of a victory and 1 for a defeat. The star list stays empty,
    // so these reports claim no stars.
    Reply report(int quest, int result, int token) {
        constexpr auto params = "{{'areaID':90000,'questID':{},'result':{},'starCondition':[],'token':{}}}";
        return send("ExitBattle", fmt::format(params, quest, result, token));
    }
};

TEST_F(BattleTest, AVictoryCountsOnceHoweverOftenItIsReported) {
    EXPECT_EQ(enter(2).result(), "#server_locked");
    EXPECT_EQ(enter(1).result(), "");
    EXPECT_EQ(report(2, 2, 1).result(), "#server_battleNotEntered");

    const Reply first = report(1, 2, 2);
    EXPECT_TRUE(first.get<BattleResult>("finalRewards").gift1);
    EXPECT_THAT(first.get<std::vector<std::string>>("updateList"),
                testing::IsSupersetOf({"UserData", "BattleProgress"}));
    // The whole save as text, so that a second payment or count of any kind shows. The loop then
    // repeats the counted report with its own token 2 and with a new token 3; neither may change
    // anything.
    const std::string after = engine::writeJson<Collections>(saved());
    for (const int token : {2, 3}) {
        EXPECT_EQ(report(1, 2, token).members.at("finalRewards"), first.members.at("finalRewards"));
        EXPECT_EQ(engine::writeJson<Collections>(saved()), after);
    }

    enter(1);
    EXPECT_FALSE(report(1, 2, 4).get<BattleResult>("finalRewards").gift1);
    EXPECT_EQ(enter(2).result(), "");
}

TEST_F(BattleTest, TheNewPlayersRoadIsPaidWithoutWaitingOrBuying) {
    for (int quest = 1; quest <= 13; ++quest) {
        ASSERT_EQ(enter(quest).result(), "") << "quest " << quest;
        ASSERT_EQ(report(quest, 2, quest).result(), "");
    }
}

TEST_F(BattleTest, OnlyTheFirstVictoryTeachesSoMuchThatLevelsPayForTheNext) {
    int token = 0;
    // A refused entry ends the expression at once: no report is sent and the token stays as it
    // was.
    const auto win = [&](int quest) {
        return enter(quest).result().empty() && report(quest, 2, ++token).has("finalRewards");
    };
    for (int quest = 1; quest <= 14; ++quest) ASSERT_TRUE(win(quest));
    EXPECT_GT(levelOf(saved()), 12);
    while (levelOf(saved()) < highestPlayerLevel() && win(8)) continue;
    // Quest 8 was replayed until the highest level or a failed win, with no passHours in between,
    // so this bounds what can be learnt without waiting.
    EXPECT_LE(levelOf(saved()), 20) << "in one sitting";
}

TEST_F(BattleTest, ADefeatPassesNothingAndCostsNothing) {
    enter(1);
    EXPECT_FALSE(report(1, 1, 1).get<BattleResult>("finalRewards").HasReward());
    EXPECT_FALSE(IsPassedBattle(saved().myQuestProgress, 90000, 1));
    EXPECT_EQ(actionPoints(saved()), mostActionPoints(saved()));
}

TEST_F(BattleTest, AVictoryCountsThoughThePassThatMadeItCheaperHasEnded) {
    give({{50001, 1}});
    // Leaves 5 points of a full store, enough for quest 1 while the pass lasts. After 0.02 hours,
    // or 72 seconds, the same entry is refused, yet the battle already entered can still be
    // reported.
    arrange([](Call& call) { addActionPoints(call.player(), 5 - mostActionPoints(call.player())); });
    EXPECT_EQ(enter(1).result(), "");
    passHours(0.02);
    EXPECT_EQ(enter(1).errorCode(), -20);
    EXPECT_EQ(report(1, 2, 1).result(), "");
}

TEST_F(BattleTest, QuestsWithADailyLimitGiveAllThatTheyShow) {
    for (const auto& [area, id] : {std::pair(90200, 1), {90100, 1}}) {  // its own, and its area's
        const Row<Quest> quest = findQuest(area, id);
        // Repeated twenty times because a loot left to chance could turn up in a single draw.
        for (int i = 0; i < 20; ++i) EXPECT_EQ(drawLoots(*quest).size(), quest->loots.size());
    }
}

TEST_F(BattleTest, NobodyFightsWithoutATeam) {
    arrange([](Call& call) { ownTeam(call.player(), "normal", 0).member = {"", ""}; });
    EXPECT_EQ(enter(1).result(), "#server_emptyTeam");
    EXPECT_EQ(enter(20).result(), "");  // a story
}

TEST_F(BattleTest, ActionPointsComeBackUpToTheirMaximum) {
    arrange([](Call& call) { addActionPoints(call.player(), -mostActionPoints(call.player())); });
    EXPECT_EQ(enter(1).errorCode(), -20);
    passHours(48);
    const auto sent = send("GetUserData", "{'collectionList':['UserData']}").get<UserInfo>("userdata");
    EXPECT_EQ(sent.GetPoint(UserInfo::AP_KEY), mostActionPoints(saved()));
}

TEST_F(BattleTest, CountsStartAgainWithTheirPeriod) {
    arrange([](Call& call) {
        countUses(call.player(), "daily", EndTimeType::NextDay);
        countUses(call.player(), "weekly", EndTimeType::NextWeek);
    });
    const auto countsAfter = [&](double hours) {
        passHours(hours);
        return send("GetUserData", "{'collectionList':['PlayLog']}")
            .get<std::vector<PlayLog>>("playLogs")
            .size();
    };
    // Hours add up from Wednesday noon: 23:54 keeps both counts, 00:06 on Thursday ends the daily
    // one, and by Monday 00:06 the weekly one is gone too.
    EXPECT_EQ(countsAfter(11.9), 2u);
    EXPECT_EQ(countsAfter(0.2), 1u);
    EXPECT_EQ(countsAfter(3 * 24), 1u);  // Sunday
    EXPECT_EQ(countsAfter(24), 0u);
}

TEST_F(BattleTest, ATeamTakesOnlyOwnCardsAndEachOnce) {
    const std::string own = saved().card.at(0)->assetID, other = saved(newPlayer("Bea")).card.at(0)->assetID;
    const auto update = [&](const std::string& a, const std::string& b) {
        return send("UpdateTeam",
                    fmt::format("{{'team':{{'type':'normal','id':1,'member':['{}',null,'{}']}}}}", a, b));
    };
    EXPECT_EQ(update(own, other).result(), "#server_notOwned");
    EXPECT_EQ(update(own, own).result(), "#server_badTeam");
    // Blank and null slots both come back as empty text and keep their place.
    EXPECT_THAT(update("", own).get<Team>("team").member, testing::ElementsAre("", "", own));
}

}  // namespace
}  // namespace server
