/*
 * Plays the casino's four games and checks each payment against the table that the server shows.
 * table fetches a game's rows and play sends one round. The outcome isn't known beforehand, so the
 * tests work out the expected amount from the round's own result and then compare the balance of
 * tokens.
 */
#include "game/net/apidata/CasinoData.h"
#include "game/net/apidata/CasinoResult.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

constexpr int token = 10014;

class CasinoTest : public ServerTest {
  public:
    template <class Row>
    std::vector<Row> table(const std::string& type) {
        return send("GetCasinoData", "{'type':'" + type + "'}").get<std::vector<Row>>("casinoData");
    }
    // more goes inside the object just before its closing brace, so it has to begin with a comma.
    Reply play(const std::string& type, const std::string& more = "") {
        return send("GetCasinoResult", "{'type':'" + type + "'" + more + "}");
    }
};

TEST_F(CasinoTest, TheWheelStopsAtItsPrizeAndIsFreeOnceADay) {
    EXPECT_TRUE(send("GetUserData", "{'collectionList':['campaign']}")
                    .get<JsonObject>("campaignInfo")
                    .contains("casino"));
    const auto slots = table<CasinoData::Roulette>("Roulette");
    const auto spin = play("Roulette").get<CasinoResult>("roulette");
    // normalize is the slot's place as a share of a full turn: with 8 slots, 0.375 would mean
    // index 3. Rounding makes up for a float product just under the whole number.
    const CasinoData::Roulette& slot =
        slots.at(std::lround(spin.normalize * static_cast<float>(slots.size())));
    EXPECT_EQ(std::pair(spin.id, spin.amount), std::pair(slot.id_reward, slot.amount_reward));
    arrange([&](Call& call) { pay(call, token, amount(token)); });
    EXPECT_EQ(play("Roulette").result(), "#server_notEnough");
}

TEST_F(CasinoTest, TheReelsPayByTheirLines) {
    give({{token, 400}});
    int won = 0;
    for (int i = 0; i < 40; ++i) {
        const auto spin = play("Slot").get<CasinoResult>("slot");
        const bool areAlike = std::ranges::count(spin.symbol, spin.symbol.at(0)) == 3;
        EXPECT_EQ(spin.amount > 0, areAlike || spin.symbol[0] == 7);
        won += spin.amount;
    }
    // Of the 40 spins 37 were paid for at 10 tokens; 3 were free.
    EXPECT_EQ(amount(token), 400 - 37 * 10 + won);
}

TEST_F(CasinoTest, OnlyTheStakeOnTheSumOfTheDiceWins) {
    give({{token, 1000}});
    for (const std::string stakes : {"{}", "{'7':11}", "{'7':-1}", "{'13':1}", "{'07':1}"})
        EXPECT_EQ(play("Dice", ",'dice':" + stakes).result(), "#server_badRequest") << stakes;
    // A stake on every sum from 2 to 12 makes sure that one wins: 22 units at 10 tokens cost 220.
    const auto roll =
        play("Dice", ",'dice':{'2':2,'3':2,'4':2,'5':2,'6':2,'7':2,'8':2,'9':2,'10':2,'11':2,'12':2}")
            .get<CasinoResult>("dice");
    // Rows start at the sum 2, hence the index minus 2; the winning stake of 2 units brings 20
    // times pay.
    EXPECT_EQ(roll.amount, 20 * table<CasinoData::Dice>("Dice").at(roll.dice1 + roll.dice2 - 2).pay);
    EXPECT_EQ(amount(token), 1000 - 220 + roll.amount);
}

TEST_F(CasinoTest, ARacePaysTheOddsThatWereShownForEachUnit) {
    give({{token, 1000}});
    const auto runners = table<CasinoData::Race>("Race");
    engine::Dictionary<std::string, int> stakes;
    for (const CasinoData::Race& runner : runners) stakes[std::to_string(runner.id)] = 3;
    const auto race = play("Race", ",'cardList':" + engine::writeJson(stakes)).get<CasinoResult>("race");
    const auto winner = std::ranges::find(runners, race.cardID, &CasinoData::Race::id);
    ASSERT_NE(winner, runners.end());
    EXPECT_EQ(race.amount, static_cast<int>(winner->pay * 10));
    // Four runners with 3 units each at 10 tokens cost 120. The reply's amount is for one unit, so
    // it is credited three times.
    EXPECT_EQ(amount(token), 1000 - 120 + 3 * race.amount);

    // The table is not asked for in between, so the second race pays by the same odds; asking
    // afterwards brings new runners.
    const auto again = play("Race", ",'cardList':" + engine::writeJson(stakes)).get<CasinoResult>("race");
    const auto second = std::ranges::find(runners, again.cardID, &CasinoData::Race::id);
    ASSERT_NE(second, runners.end()) << "who missed the result still sees these runners";
    EXPECT_EQ(again.amount, static_cast<int>(second->pay * 10));
    EXPECT_NE(engine::writeJson(table<CasinoData::Race>("Race")), engine::writeJson(runners));
}

}  // namespace
}  // namespace server
