/*
 * Draws are made here through the Gacha command and checked for their price, their prizes and
 * their record. The player's account carries the state from one draw to the next: the free draw of
 * the day, the count down to a featured card, a roll not yet kept and the step reached in a
 * series. The order of the pulls within a test is therefore part of what it checks. Two tests go
 * past the command to the rules themselves, to measure the rates and to see that the prizes exist.
 */
#include "game/net/apidata/GachaRateInfo.h"
#include "game/net/apidata/Notify.h"
#include "server/rules/Draws.h"
#include "server/rules/History.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

using Things = std::vector<Stuff>;

constexpr int ticket = 10012, splinter = 10062;

class GachaTest : public ServerTest {
  public:
    // What is passed as more goes in behind the amount, so it has to begin with a comma: pull(1,
    // 1, ",'consumeAmount':0") sends {'id':1,'amount':1,'consumeAmount':0}.
    Reply pull(int id, int amount, const std::string& more = "") {
        return send("Gacha", fmt::format("{{'id':{},'amount':{}{}}}", id, amount, more));
    }
    // The order of the server is kept, as the checks with ElementsAre compare it too.
    std::vector<int> listed(const std::string& command) {
        std::vector<int> ids;
        for (const GachaInfo& gacha : send(command).get<std::vector<GachaInfo>>("gachaList"))
            ids.push_back(gacha.id);
        return ids;
    }
};

TEST_F(GachaTest, TheDailyDrawIsFreeAndNobodyPaysAnotherPriceThanWasShown) {
    EXPECT_EQ(pull(1, 1, ",'consumeAmount':0").result(), "");
    // consumeAmount is the price that the player saw. The free draw is used up, so 0 no longer
    // holds and the draw is refused instead of being charged at 150.
    EXPECT_EQ(pull(1, 1, ",'consumeAmount':0").result(), "#server_priceChanged");
    EXPECT_EQ(amount(gems), 1500);
    EXPECT_EQ(pull(1, 1, ",'consumeAmount':150").result(), "");
    EXPECT_EQ(pull(1, 10).errorCode(), -101);
    passHours(24);
    EXPECT_EQ(pull(1, 1, ",'consumeAmount':0").result(), "");
    // Two free draws and one paid one: 1500 - 150 = 1350. The refusals took nothing.
    EXPECT_EQ(amount(gems), 1350);
}

TEST_F(GachaTest, TheFirstPassengerOfAllIsSomebodyNew) {
    // Prizes are a matter of chance, so a single lucky account would prove little.
    for (int i = 0; i < 20; ++i) {
        uid = newPlayer("Newcomer" + std::to_string(i));
        const size_t cards = saved().card.size();
        pull(1, 1);
        EXPECT_GT(saved().card.size(), cards);
    }
}

TEST_F(GachaTest, WhatNoButtonOffersIsRefused) {
    // With this many gems a refusal cannot come from an empty purse.
    give({{gems, 100'000}});
    // The wrong amounts include none, a negative one, and 2^30, which an int could not even hold
    // at a price of 2 each.
    for (const auto [id, draws] :
         {std::pair{1, 0}, {1, -10}, {1, 5}, {4, 1}, {101, 1}, {105, 1 << 30}, {9, 1}})
        EXPECT_NE(pull(id, draws).result(), "") << id << " " << draws;
}

TEST_F(GachaTest, TheCountRunsDownToTheFeaturedCardAndASecondCardComesAsItsItem) {
    // With the 1500 gems of the start this pays exactly three times ten draws at 1500. Card 21007
    // is owned beforehand, so that the featured one comes as a second copy.
    give({{gems, 3000}, {21007, 1}});
    pull(2, 10);
    using Counts = engine::Dictionary<std::string, int>;
    // The count begins at 30: 20 draws leave 10, the 30th draw is the last of the third ten, at
    // index 9, and then it stands at 30 again.
    EXPECT_EQ(pull(2, 10).get<Counts>("gachaExtraEnsureCountList").at("2"), 10);
    const Reply third = pull(2, 10);
    EXPECT_EQ(third.get<std::vector<int>>("cardList").at(9), 21007);
    // For a card that is already owned an item is given, and originID still tells which card it
    // replaces.
    EXPECT_EQ(third.get<Things>("rewardList").at(9).originID, 21007);
    EXPECT_EQ(third.get<Counts>("gachaExtraEnsureCountList").at("2"), 30);
    EXPECT_EQ(amount(third.get<Things>("bonusList").at(0).id), 300);

    const auto log = send("QueryLog", "{'action':'gacha','ids':[2],'system_language':'tw'}")
                         .get<std::vector<Log_Gacha>>("list");
    ASSERT_EQ(log.size(), 3);
    // The latest draw stands first in this log, which is the third ten with the featured card.
    EXPECT_EQ(log.front().result.at(9).originID, 21007);
    EXPECT_EQ(log.front().name, "祭典渡輪");
}

TEST_F(GachaTest, OnlyTheRollThatIsKeptIsPaidAndGiven) {
    const size_t cards = saved().card.size();
    // There is no roll yet that could be kept.
    EXPECT_EQ(pull(4, 10, ",'isRetryEnd':true").result(), "#server_nothingToKeep");
    pull(4, 10);
    // Rolling again replaces the first result, so this second one is what must be given below.
    const auto shown = pull(4, 10).get<std::vector<int>>("cardList");
    // Rolling costs nothing and gives nothing. Keeping takes the 1000 gems, and after that the
    // offer is gone.
    EXPECT_EQ(amount(gems), 1500);
    EXPECT_EQ(saved().card.size(), cards);

    EXPECT_EQ(pull(4, 10, ",'isRetryEnd':true").get<std::vector<int>>("cardList"), shown);
    EXPECT_EQ(amount(gems), 500);
    EXPECT_GT(saved().card.size(), cards);
    EXPECT_EQ(pull(4, 10).result(), "#server_limitReached");
    EXPECT_THAT(listed("GetGachaList"), testing::Not(testing::Contains(4)));
}

TEST_F(GachaTest, AStepOfASeriesWaitsForTheOneBeforeAndTheLastSaysFarewell) {
    give({{gems, 100'000}});
    EXPECT_EQ(pull(8, 10).result(), "#server_notOnSale");
    // Draw 8 follows draw 7 and stays hidden until 7 is done. It then takes the place of 7, and
    // after the last step neither is listed.
    EXPECT_THAT(listed("GetGachaList"), testing::ElementsAre(1, 2, 3, 4, 5, 7));
    EXPECT_TRUE(pull(7, 10).get<std::vector<Notify>>("noResponseNotify").empty());
    EXPECT_THAT(listed("GetGachaList"), testing::ElementsAre(1, 2, 3, 4, 5, 8));
    EXPECT_EQ(pull(8, 10).get<std::vector<Notify>>("noResponseNotify").at(0).type, "msg");
    EXPECT_THAT(listed("GetGachaList"), testing::ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(GachaTest, AMergeTakesItsItemsForEachDraw) {
    give({{splinter, 25}});
    // The item itself names the draw that merges it.
    const int merge = ItemData::GetDataInfo(splinter)->param1;
    // One merge takes 10 splinters: three would need 30 of the 25, two leave 5.
    EXPECT_EQ(pull(merge, 3).result(), "#server_notEnough");
    const Reply merged = pull(merge, 2, fmt::format(",'gachaIDs':[{}]", merge));
    EXPECT_EQ(merged.get<std::vector<GachaInfo>>("gachaList").at(0).id, merge);
    EXPECT_EQ(amount(splinter), 5);
    EXPECT_EQ(amount(crystal), 2);
}

TEST_F(GachaTest, ABoxGivesItsPrizesAtTheRatesThatItShows) {
    EXPECT_THAT(listed("GetGachaBoxList"), testing::ElementsAre(101, 102));
    constexpr int draws = 20'000;
    std::map<int, double> shares;
    // Over 20,000 draws the share of a prize strays by at most about 0.0035 (one standard
    // deviation), so the tolerance of 0.01 seldom fails by chance. A prize that never came counts
    // as 0.
    for (int i = 0; i < draws; ++i) shares[drawFrom(101).id] += 1.0 / draws;
    const Reply box = send("GetGachaBoxList", "{'gachaIDs':[101]}");
    for (const GachaRateInfo& rate : box.get<std::vector<GachaRateInfo>>("gachaRateList"))
        EXPECT_NEAR(shares[rate.id], rate.probability, 0.01) << rate.id;
}

TEST_F(GachaTest, EveryPrizeOfTheWorldExists) {
    // Giving is the test: a prize whose id is in no table makes it throw.
    for (const Gacha& gacha : allGachas())
        for (const auto* prizes : {&gacha.prizes, &gacha.ensured})
            EXPECT_NO_THROW(give(Things(prizes->begin(), prizes->end()))) << gacha.id;
}

TEST_F(GachaTest, TheHistoryOfGemsTellsFreeFromPaidAndHasACoolDown) {
    give({{paidGems, 200}, {ticket, 1}});
    pull(3, 1);
    pull(2, 1);
    pull(2, 10);
    const auto ask = [&] { return send("QueryLog", "{'action':'stuff','ids':[10000,10001]}"); };
    std::vector<std::array<int, 3>> changes;
    for (const Log_Stuff& line : ask().get<std::vector<Log_Stuff>>("list"))
        changes.push_back({line.id, line.amount, line.after});
    // The ten draws cost 1500: the 1350 free gems go first and the paid ones add 150, which makes
    // two lines. Unlike the log of draws, this one begins with the oldest. The draw with the
    // ticket has no line, as it moved no gems.
    EXPECT_EQ(changes, (std::vector<std::array<int, 3>>{
                           {gems, 1500, 1500}, {gems, -150, 1350}, {gems, -1350, 0}, {paidGems, -150, 50}}));
    // That is 20 seconds. About 20 more remain, so the whole wait is some 40 seconds; the
    // tolerance allows for the time the test itself takes.
    passHours(20.0 / 3600);
    EXPECT_NEAR(ask().get<int>("cdTimeSec"), 20, 5);
    passHours(1);
    EXPECT_EQ(ask().result(), "");
}

}  // namespace
}  // namespace server
