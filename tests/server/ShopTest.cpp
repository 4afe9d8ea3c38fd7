/*
 * Plays a new player through shops, cashier, VIP levels, passes and coupons. Most checks read the
 * saved file after a command, so they cover what lasts and not just what a reply says. give()
 * writes things straight into that file, past prices and limits, and passHours() moves a clock
 * that otherwise stands still. ShopTest buys with what the player holds, while CashierTest has an
 * order checked before it is paid. Some tests send a command only to let the server catch up
 * before they read the file.
 */
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/net/apidata/BattleResult.h"
#include "game/net/apidata/CashierData.h"
#include "game/net/apidata/GoodsInfo.h"
#include "server/rules/Benefits.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

using GoodsByShop = engine::Dictionary<std::string, std::vector<GoodsInfo>>;

// Ids from the sample world's tables, which the fixture loads, so a change there has to be
// followed here. The amount given of a pass is its time in minutes: 60 is an hour.
constexpr int patronPoints = 10006, ore = 10051, chest = 10061, title = 10090;
constexpr int merchantsSeal = 10096, tailwindPass = 50001, moonPass = 50002, festivalPass = 50003;

class ShopTest : public ServerTest {
  public:
    Reply buy(int shop, int goods, int quantity = 1) {
        return send("BuyGoods", fmt::format("{{'shopID':{},'id':{},'quantity':{}}}", shop, goods, quantity));
    }
    // Shops are keyed by their number as text. Each call asks anew and so shows the stock of that
    // moment.
    std::vector<GoodsInfo> stalls() { return send("GetShopList").get<GoodsByShop>("goodsList").at("2"); }
    Reply refreshStalls() { return send("RecoverPoint", "{'key':'sp_randomgoods','paramList':[2]}"); }
};

TEST_F(ShopTest, GoodsComeWithTheirExtrasUntilTheyAreSoldOut) {
    // Goods 22 can be bought five times, so one is left after four. Each piece brings a chest and
    // ten ore.
    const auto shelf = buy(1, 22, 4).get<GoodsByShop>("goodsList").at("1");
    EXPECT_EQ(std::ranges::find(shelf, 22, &GoodsInfo::id)->restLimit, 1);
    EXPECT_EQ(amount(gems), 700);
    EXPECT_EQ(amount(chest), 4);
    EXPECT_EQ(amount(ore), 40);
    // Two days do not renew this limit, unlike that of goods 1 in the next test, which a day
    // lifts.
    passHours(48);
    EXPECT_EQ(buy(1, 22, 2).result(), "#server_soldOut");
}

TEST_F(ShopTest, ARefusedPurchaseChangesNothing) {
    // Prepares two of the refusals: a stock of ore that leaves no room for goods 12, and goods 1
    // bought up for the day. The snapshot has to come after both.
    give({{ore, 9999}});
    buy(1, 1);
    const std::string before = engine::writeJson(saved().item);
    const std::tuple<int, int, int, const char*> cases[] = {
        {1, 11, 0, "#server_badRequest"},  {1, 11, -1, "#server_badRequest"},
        {1, 11, 999, "#server_notEnough"}, {1, 1, 1, "#server_limitReached"},
        {1, 12, 1, "#server_cannotHold"},  {1, 31, 1, "#server_notOnSale"},
        {1, 99, 1, "#server_notOnSale"},   {9, 1, 1, "#server_notOnSale"}};
    for (const auto& [shop, goods, quantity, refusal] : cases)
        EXPECT_EQ(buy(shop, goods, quantity).result(), refusal) << goods << " " << quantity;
    EXPECT_EQ(engine::writeJson(saved().item), before);
    // Gifts are not held to the limit: 9999 and 5 make 10004. A second title, however, adds
    // nothing.
    give({{ore, 5}, {title, 1}, {title, 1}});
    EXPECT_EQ(amount(ore), 10'004) << "only what is bought has to fit";
    EXPECT_EQ(amount(title), 1);
    passHours(24);
    EXPECT_EQ(buy(1, 1).result(), "");
}

TEST_F(ShopTest, ACommandSentAgainIsPaidOnceAndOnlyTheLastAnswersStayOnTheDisk) {
    // Leaves enough for a second purchase, so a repeated command that was charged again would show
    // in the balance.
    give({{gems, 1000}});
    const auto buy = [&](int token) {
        return send("BuyGoods", fmt::format("{{'shopID':1,'id':22,'quantity':1,'token':{}}}", token))
            .result();
    };
    EXPECT_EQ(buy(1), "");
    const int left = amount(gems);
    EXPECT_EQ(buy(1), "");
    EXPECT_EQ(amount(gems), left);

    // Tokens 2 to 69 bring 68 more answers. With the first that makes 69, of which 50 files
    // remain.
    for (int token = 2; token < 70; ++token)
        send("SetFlag", fmt::format("{{'flag':'f{0}','token':{0}}}", token));
    const std::filesystem::directory_iterator answers(folder.path / "answers" / uid);
    EXPECT_EQ(std::distance(begin(answers), end(answers)), 50);
}

TEST_F(ShopTest, EverythingOnSaleToAPatronCanBeBought) {
    give({{gems, 99'999}, {gold, 999'999}, {10013, 999}, {10014, 9999}, {patronPoints, 9'999'999}});
    // The shelves are read once, before the first purchase, so goods that an earlier purchase took
    // off sale would fail here.
    for (const auto& [shop, shelf] : send("GetCommerceData").get<GoodsByShop>("goodsList"))
        for (const GoodsInfo& goods : shelf)
            EXPECT_EQ(buy(goods.shopID, goods.id).result(), "") << shop << " " << goods.id;
    EXPECT_EQ(amount(10099), 1);  // the title of the highest level
}

TEST_F(ShopTest, EachVIPLevelBringsItsGiftsOnce) {
    const auto mails = [&] {
        // Sent before the file is read, so that gifts that are due have been handed out.
        send("GetGiftList");
        return std::ranges::count(saved().giftList, "<key_server_gift_vipLevel>", &Gift::message);
    };
    EXPECT_EQ(mails(), 0);
    give({{patronPoints, 1'000}});
    // Several levels are gained in one step, and each still has to bring its gift. The second
    // round of the loop shows that asking again adds none.
    ASSERT_GT(vipLevelOf(saved()), 1);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(mails(), vipLevelOf(saved()));
}

TEST_F(ShopTest, AVIPLevelThatPromisesTheHighestSpeedBringsItsPassForGood) {
    // A pass of one hour gives qualify an entry from the first round on, and a timed one to tell
    // from an endless one.
    give({{tailwindPass, 60}});
    // The total for a level stands in the curve one step lower. Each round adds only the
    // difference, for level 3 pointsTo(3) - pointsTo(2), to what earlier rounds gave.
    const auto pointsTo = [curve = ConfigIntData::GetConfig("vipExpCurve")](int level) {
        return ExpCurveData::GetTotalExpByLevel(level - 1, curve);
    };
    for (int level = 1; level <= ConfigIntData::GetConfig("vipMaxLevel"); ++level) {
        give({{patronPoints, pointsTo(level) - pointsTo(level - 1)}});
        send("GetGiftList");
        // Fatal, because a wrong level would carry over into the later rounds.
        ASSERT_EQ(vipLevelOf(saved()), level);
        const double speed = VIPCurveData::GetDataInfo(VIPCurveData::TYPE::BattleSpeed, level)->param2;
        EXPECT_EQ(saved().qualify.at(0).IsNoEndTime(), speed > 2) << level;
    }
}

TEST_F(ShopTest, TheStallsAreStockedAnewEachDayAndByARefresh) {
    const auto hasSoldOut = [&] { return std::ranges::count(stalls(), 0, &GoodsInfo::restLimit) > 0; };
    // Fatal, because front() needs a filled list.
    ASSERT_EQ(stalls().size(), 4);
    buy(2, stalls().front().id);
    EXPECT_TRUE(hasSoldOut());
    passHours(24);
    EXPECT_FALSE(hasSoldOut());
    buy(2, stalls().front().id);
    refreshStalls();
    EXPECT_FALSE(hasSoldOut());
}

TEST_F(ShopTest, ABenefitAddsAFreeRefresh) {
    give({{merchantsSeal, 1}});
    // With the seal two refreshes cost nothing, and the third is paid in gems.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(refreshStalls().result(), "");
    EXPECT_EQ(amount(gems), 1500);
    refreshStalls();
    EXPECT_LT(amount(gems), 1500);
}

class CashierTest : public ServerTest {
  public:
    // Pays only if the check passes, with the same parameters for both, so a refusal may come from
    // either step. For product 22 verify reads 22_1000.
    Reply order(int product, const std::string& command = "CashierForNotRealMoney",
                const std::string& payer = "") {
        const std::string params =
            fmt::format("{{'verify':'{}_1000','tavrinParam':{{'user_id':'{}'}}}}", product, payer);
        const Reply check = send("CashierPreCheck", params);
        return check.result().empty() ? send(command, params) : check;
    }
};

TEST_F(CashierTest, PacksKeepTheirOrderAndTheirLimits) {
    // Pack 23 goes on sale only once 22 is bought, and 22 is then off sale itself.
    EXPECT_EQ(order(23).result(), "#server_notOnSale");
    const Reply bought = order(22);
    EXPECT_EQ(bought.get<BattleResult>("finalRewards").loots.size(), 2);
    const auto products = bought.get<std::vector<CashierData::Product>>("productList");
    EXPECT_EQ(std::ranges::find(products, 22, &CashierData::Product::id)->billingTimes, 1);
    EXPECT_FALSE(products.front().IsSpeicalPack());
    EXPECT_EQ(order(22).result(), "#server_notOnSale");
    EXPECT_EQ(order(23).result(), "");
    EXPECT_EQ(amount(gems), 700);
    EXPECT_EQ(order(21).result(), "");
    EXPECT_EQ(order(21).result(), "#server_notOnSale");
    give({{10095, 1}});
    EXPECT_EQ(order(41).result(), "#server_cannotHold");
}

TEST_F(CashierTest, RealMoneyNeedsAnOpenOrderAndTheAccountsOwnPlatformUser) {
    // Ties the platform user ada to the account, which lets the cashier turn eve away.
    sendAs("", "Login",
           "{'userCache':{'seqID':'" + uid + "','deviceID':'Ada'},'tavrinParam':{'user_id':'ada'}}");
    EXPECT_EQ(order(2).result(), "#server_badRequest");
    EXPECT_EQ(order(2, "CashierForTavrin", "eve").result(), "#server_accountRefused");
    EXPECT_EQ(order(2, "CashierForTavrin", "ada").result(), "");
    // Sent without a new check: the payment before has used up its order, so this one finds none.
    EXPECT_EQ(send("CashierForTavrin", "{'verify':'2_1000','tavrinParam':{'user_id':'ada'}}").result(),
              "#server_orderUnknown");
    EXPECT_EQ(amount(paidGems), 500);
    EXPECT_GT(vipLevelOf(saved()), 0);

    constexpr auto hamper = "{'verify':'24_1000','tavrinParam':{'user_id':'ada'}}";
    // Check and payment are sent apart here, as an hour has to pass between them. An order opened
    // during the sale stays payable after it.
    setNow(*engine::parseDate("2099/12/31 23:58+08:00"));
    send("CashierPreCheck", hamper);
    passHours(1);
    EXPECT_EQ(send("CashierForTavrin", hamper).result(), "") << "the sale ended while the platform was paid";
}

TEST_F(CashierTest, APassLowersCostsFromItsPurchaseToItsEnd) {
    const auto costOfTen = [&] {
        const Player player = saved();
        const RulesView view(player);
        // Without a benefit the full cost of 10 stands; the pass makes it 8.
        return masterDataHooks.player.CalculateBenefit(10, "point_cost", "battle", 90000, 1).value_or(10);
    };
    EXPECT_EQ(order(12).get<std::vector<Benefit>>("benefit").at(0).qualifications, std::vector{tailwindPass});
    EXPECT_EQ(costOfTen(), 8);
    passHours(7 * 24 + 1);
    for (const Benefit& held : send("GetShopList").get<std::vector<Benefit>>("benefit"))
        EXPECT_TRUE(held.qualifications.empty());
    EXPECT_EQ(costOfTen(), 10);
}

TEST_F(CashierTest, AGainCountsOnlyForItemsAndOnlyInItsArea) {
    give({{festivalPass, 60}});
    send("GetShopList");
    const auto gained = [&](int id, int area) {
        return boostedGains(saved(), {{id, 3}}, "battle", area)[0].amount;
    };
    EXPECT_EQ(gained(ore, 90200), 5);
    EXPECT_EQ(gained(ore, 90000), 3);
    EXPECT_EQ(gained(40001, 90200), 3);
}

TEST_F(CashierTest, TheMoonPassSendsAGiftForEachMorningOfItsTime) {
    // Counts from the gifts already there, so only the growth matters.
    const size_t mails = saved().giftList.size();
    give({{moonPass, 3 * 24 * 60}});
    // The hours add up from Wednesday noon: 13:00, then 01:00 on Thursday with the first gift,
    // then long past the end of the pass on Saturday noon. Thursday, Friday and Saturday make
    // three, the last two handed out by one command, and a further day adds none.
    for (const auto [hours, gifts] : {std::pair{1, 0}, {12, 1}, {5 * 24, 3}, {24, 3}}) {
        passHours(hours);
        send("GetShopList");
        EXPECT_EQ(saved().giftList.size(), mails + gifts) << hours;
    }
}

TEST_F(CashierTest, ACouponCountsOnceAndInItsTime) {
    // Codes are matched without regard to case, so the same word in capitals counts as used. The
    // gems are read after all three calls and would show a reward paid on a refusal.
    EXPECT_EQ(send("UseCoupon", "{'code':'lantern'}").get<std::vector<Stuff>>("rewardList").size(), 2);
    EXPECT_EQ(send("UseCoupon", "{'code':'LANTERN'}").result(), "#server_couponUsed");
    EXPECT_EQ(send("UseCoupon", "{'code':'FIRSTLIGHT'}").result(), "#server_couponUnknown");
    EXPECT_EQ(amount(gems), 1800);
}

}  // namespace
}  // namespace server
