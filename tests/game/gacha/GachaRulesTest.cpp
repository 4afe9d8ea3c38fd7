/*
 * Checks the rules behind the gacha screens without opening them: prices and questions of a pull,
 * which buttons show, what a reward reveals and how chances are written. Most tests build a
 * GachaInfo from a few JSON members on top of a common id and price, and record used-up limits
 * with use. PullRules reads those records from ClientData, so the order of use and the checks
 * matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "game/gacha/rates/RateRules.h"
#include "game/gacha/reveal/RevealChoice.h"
#include "game/gacha/scene/PullRules.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class GachaRules : public testing::Test {
  public:
    GachaRules() { stage.loadWorld(); }

    // The members are spliced in after a comma, so they must not be empty or begin with one.
    static GachaInfo gacha(const std::string& members) {
        GachaInfo info;
        EXPECT_TRUE(
            engine::readJson(R"({"id": 7, "consumeID": 10000, "consumeAmount": 150, )" + members + "}", info)
                .hasValue());
        return info;
    }
    // One record with counter 1 uses up a limit of 1 that has the same key.
    static void use(const std::string& key) {
        PlayLog& log = ClientData::instance().playLogs.emplace_back();
        engine::readJson(R"({"key": ")" + key + R"(", "counter": 1})", log);
    }

    GameStage stage;
};

TEST_F(GachaRules, WithTheFreeDrawUsedUpTheQuestionHasNoCostLineButThePriceIsSent) {
    const GachaInfo daily = gacha(
        R"("combo": 10, "playForFreeOne": {"playLogType": 0, "playLogKey": "free", "playLogLimit": 1})");
    EXPECT_EQ(PullRules::Parameters(daily, 1).Text("consumeAmount"), "0");
    use("free");
    EXPECT_THAT(PullRules::Question(daily, 1), HasSubstr(Caption::Get("3_gacha_ask_msg_playForFree_0", 0)));
    EXPECT_THAT(PullRules::Question(daily, 1), Not(HasSubstr("150")));
    // The free draw is spent, so a single pull is sent with 150, though the question does not name
    // this price. Ten draws cost 10 times 150 and are not covered by the free one.
    EXPECT_EQ(PullRules::Parameters(daily, 1).Text("consumeAmount"), "150");
    EXPECT_THAT(PullRules::Question(daily, 10), HasSubstr("1500"));
    EXPECT_EQ(
        PullRules::Parameters(daily, 10).Json(),
        R"({"id":7,"amount":10,"isReplace":false,"isRetryEnd":false,"consumeID":10000,"consumeAmount":1500})");
}

TEST_F(GachaRules, TheKindOfGachaDecidesItsButtons) {
    // Turns both buttons into one text, the single draw first: none when hidden, off when
    // misconfigured, else the daily number.
    auto looks = [](const GachaInfo& info) {
        std::string text;
        for (const int draws : {1, 10}) {
            const PullRules::Button button = PullRules::ButtonFor(info, draws);
            text += !button.isShown          ? "none "
                    : button.isMisconfigured ? "off "
                                             : std::to_string(button.daily) + " ";
        }
        return text;
    };
    const std::string limit =
        R"(, "playForGachaLimit": {"playLogType": -1, "playLogKey": "k", "playLogLimit": 1})";
    // A negative combo leaves only one button: -10 keeps the ten draws and -1 the single one, but
    // -10 with a cashierID keeps the single one. A limit cannot go with both buttons, so a
    // positive combo turns both off.
    for (const auto& [members, expected] : {std::pair<std::string, std::string>{R"("combo": 10)", "-1 -1 "},
                                            {R"("combo": -10)" + limit, "none 1 "},
                                            {R"("combo": -1)" + limit, "1 none "},
                                            {R"("combo": 10)" + limit, "off off "},
                                            {R"("combo": -10, "cashierID": 2)", "-1 none "}})
        EXPECT_EQ(looks(gacha(members)), expected) << members;

    const GachaInfo once = gacha(R"("order": 30)" + limit);
    // Order and id are padded to six digits, which keeps the keys comparable as text. The leading
    // 02 becomes 01 once the limit is used up.
    EXPECT_EQ(PullRules::RowKey(once), "02_000030_000007");
    use("k");
    EXPECT_EQ(PullRules::RowKey(once), "01_000030_000007");
}

TEST_F(GachaRules, ACardThatBecameAnItemStillLightsItsLantern) {
    // The reward is now item 31002, but its originID still names card 21002, whose rarity 3 lights
    // the lantern. The list of rarities is filled up with zeros to ten.
    Stuff converted(31002, 10);
    converted.originID = 21002;
    const std::vector<Stuff> rewards{converted, {21004, 1}, {10061, 1}};
    EXPECT_THAT(PullRules::RaritiesOf(rewards), ElementsAre(3, 1, 0, 0, 0, 0, 0, 0, 0, 0));
    // The origin is revealed only if it is in the second argument; otherwise the item itself is.
    EXPECT_THAT(PullRules::RevealedIDs(rewards, {21002}), ElementsAre(21002, 21004, 10061));
    EXPECT_THAT(PullRules::RevealedIDs(rewards, {}), ElementsAre(31002, 21004, 10061));
}

TEST_F(GachaRules, ARevealIsChosenByTheKindOfThingUnlessOneIsAskedFor) {
    for (const auto& [id, asset] : {std::pair{21002, "animate_card"},
                                    {22001, "animate_memoryCard"},
                                    {10003, "animate_item"},
                                    {40001, "animate_equip"},
                                    {50001, "animate_item"}}) {
        const auto thing = BaseDataInfo(id).originInfo;
        EXPECT_EQ(RevealChoice::For({}, *thing).asset, asset) << id;
        EXPECT_EQ(RevealChoice::For({"lobbyui2", "animate_card"}, *thing).asset, "animate_card");
    }
}

TEST_F(GachaRules, RowsCutTheirChancesAndSumsRoundThem) {
    using namespace RateRules;
    // 0.019999 is 1.9999%, cut to 1.999% in a row but rounded to 2% in a sum. In floating point
    // 0.29 times 100 falls just below 29, so a bare cut would show 28.999%.
    EXPECT_THAT((std::array{RowPercent(0.009), RowPercent(0.29), RowPercent(0.019999), SumPercent(0.019999)}),
                ElementsAre("0.9%", "29%", "1.999%", "2%"));
    EXPECT_EQ(RowKey(*BaseDataInfo(21002).originInfo, 2), "93_9997_0000102");
    EXPECT_THAT(NormalHint(gacha(R"("combo": 10)"), true), HasSubstr("1 to 9"));
    EXPECT_THAT(NormalHint(gacha(R"("combo": -10)"), true), Not(HasSubstr("1 to")));
}

}  // namespace
