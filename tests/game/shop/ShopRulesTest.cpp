/*
 * Checks what the shop and the cashier tell a player about an offer: how many can be bought, why
 * it is not for sale, where its row is sorted and what a failed purchase says. The fixture fills
 * the shared ClientData with a profile, two items and one play log. The tests then build offers
 * from short pieces of JSON, and the rules weigh the limits of these offers against that data.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerResponseObject.h"
#include "game/shop/cashier/ProductTexts.h"
#include "game/shop/goods/GoodsRules.h"
#include "game/shop/purchase/PurchaseStrategies.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

using testing::HasSubstr;

class ShopRules : public testing::Test {
  public:
    ShopRules() {
        stage.loadWorld();
        ClientData& data = ClientData::instance();
        data.myProfile = std::make_shared<UserInfo>();
        // 95 of item 10003 are the purse, because goods() sets that item as the price. The 9994 of
        // item 10040 leave room for two packs of 2 but not for a third.
        engine::readJson(R"([{"id": 10003, "amount": 95}, {"id": 10040, "amount": 9994}])", data.myItems);
        engine::readJson(R"([{"key": "once", "counter": 1}])", data.playLogs);
    }

    // Takes the members without their braces. A text that cannot be read fails the test and is
    // printed, but the offer is still returned.
    template <class Offer>
    static Offer read(const std::string& members) {
        Offer offer;
        EXPECT_TRUE(engine::readJson("{" + members + "}", offer).hasValue()) << members;
        return offer;
    }
    // The members follow a comma, so they must not be empty.
    static GoodsInfo goods(const std::string& members) {
        return read<GoodsInfo>(R"("priceID": 10003, )" + members);
    }
    // Starts with a comma because it is appended to other members. The play log "once" already
    // counts 1, so weekly(3) leaves 2.
    static std::string weekly(int limit) {
        return R"(, "playLogType": 1, "playLogKey": "once", "playLogLimit": )" + std::to_string(limit);
    }

    GameStage stage;
};

TEST_F(ShopRules, TheLargestQuantityObeysPurseLimitsAndRoom) {
    // The tightest bound wins: 95 / 10 gives 9, a restLimit of 4 lowers that to 4, and the play
    // log's 3 - 1 = 2 beats both 9 and 12. A free offer without limits gives -1 for "no bound",
    // while a restLimit of -1 under a real limit counts as 0.
    for (const auto& [members, most] : {std::pair<std::string, int>{R"("price": 10)", 9},
                                        {R"("price": 10, "limit": 9, "restLimit": 4)", 4},
                                        {R"("price": 10, "limit": 20, "restLimit": 12)" + weekly(3), 2},
                                        {R"("price": 10, "id_goods": 10040, "amount_goods": 2)", 2},
                                        {R"("price": 0)", -1},
                                        {R"("price": 0, "limit": 3, "restLimit": -1)", 0}})
        EXPECT_EQ(GoodsRules::LargestQuantity(goods(members)), most) << members;
}

TEST_F(ShopRules, GoodsTellTheirPeriodButAreSoldOutByEitherLimit) {
    // The two limits disagree here: the play log leaves 2, which is the rest that is described,
    // but the restLimit of 0 already makes the goods sold out.
    const GoodsInfo gone = goods(R"("order": 2, "limit": 5, "restLimit": 0)" + weekly(3));
    EXPECT_EQ(GoodsRules::DescribeLimit(gone).rest, Caption::Get("2_lobby_shop_goods_weeklyRest", 2));
    EXPECT_EQ(GoodsRules::WhyNotForSale(gone, true), Caption::Get("2_lobby_shop_soldOut"));
    EXPECT_EQ(GoodsRules::WhyNotForSale(goods(R"("order": 1)" + weekly(1)), true),
              Caption::Get("2_lobby_shop_soldOut_Weekly"));

    // Neither of these has a limit, so only the flag can give a reason. Goods that are sold out
    // come behind those for sale whatever their order: with true the key of order 3 is below that
    // of order 2, with false the key of order 1 is above it.
    const GoodsInfo first = goods(R"("order": 1)"), last = goods(R"("order": 3)");
    EXPECT_EQ(GoodsRules::WhyNotForSale(first, true), Caption::Get("2_lobby_shop_goods_equipMax"));
    EXPECT_LT(GoodsRules::RowKey(last, true), GoodsRules::RowKey(gone, true));
    EXPECT_GT(GoodsRules::RowKey(first, false), GoodsRules::RowKey(gone, false));
}

TEST_F(ShopRules, AProductTellsTheFirstThingInItsWay) {
    struct Case {
        std::string members, reason;
        bool isSpent = false;
    };
    // The second and third product have two obstacles, which fixes the order: a start date still
    // to come is told before the used-up limit and is not "spent", and a missing battle is told
    // before the account level.
    for (const Case& each : std::vector<Case>{
             {R"("limit": 1, "billingTimes": 1)", "Sold out", true},
             {R"("limit": 1, "billingTimes": 1, "dateBegin": "2099/01/01 00:00+08:00")", "On its way"},
             {R"("limit": -1, "accountLevel_up": 5, "preBattle": {"90000": [1]})", "The Dark Harbour"},
             {R"("limit": -1, "accountLevel_up": 5)", "From level 5"}}) {
        const auto obstacle = ProductTexts::WhyNotForSale(read<CashierData::Product>(each.members));
        EXPECT_THAT(obstacle.text, HasSubstr(each.reason));
        EXPECT_EQ(obstacle.isSpent, each.isSpent) << each.members;
    }
    // Bought once with a limit of 1, yet still for sale: the play log decides here, and 2 - 1 = 1
    // is left. In the row key, order and id are padded with zeros so that they sort as text.
    const auto again =
        read<CashierData::Product>(R"("id": 42, "order": 5, "limit": 1, "billingTimes": 1)" + weekly(2));
    EXPECT_EQ(ProductTexts::WhyNotForSale(again).text, "");
    EXPECT_EQ(ProductTexts::Limit(again), Caption::Get("2_cashier_ui_playLogLimit", 1));
    EXPECT_EQ(ProductTexts::RowKey(again, false), "0_005_000042");
}

TEST_F(ShopRules, EveryFailedPurchaseComesWithWordsForThePlayer) {
    // Read right after each call, so the callback has to run before the purchase method returns.
    // Each expected message differs from the one before, so a value left over from an earlier call
    // cannot pass.
    std::optional<FailReason> told;
    const IAP_Param order{
        std::make_shared<CashierData::Product>(), "1_0",
        [&](const std::optional<FailReason>& reason, const std::string&) { told = reason; }};
    const std::string caption = Caption::Get("2_cashier_ui_cashier_result");
    IAPCommon().PurchaseSucceed(order, ServerResponseObject::Reply(""));
    EXPECT_EQ(std::pair(told->errorCode, told->errorMsg),
              std::pair(-1, caption + Caption::Get("error_resultEmpty")));
    IAPCommon().PurchaseSucceed(order,
                                ServerResponseObject::Reply(R"({"errorCode": -101, "result": "Too few"})"));
    EXPECT_EQ(std::pair(told->errorCode, told->errorMsg), std::pair(-101, caption + "\nToo few"));

    KaldoraIAP().Purchase(order);
    EXPECT_EQ(told->errorMsg, caption + "\n" + Caption::Get("2_cashier_ui_cashier_result_SDK_NoLogin"));
    EditorIAP().Purchase(order);
    EXPECT_EQ(told->errorMsg, Caption::Get("2_cashier_invalid_platform"));
    // The result is in milliseconds, but the added span does not show in it: 1798761600 * 1000 is
    // expected exactly.
    const engine::DateTime tapped =
        engine::DateTime::fromUnixSeconds(1798761600) + engine::TimeSpan{9'000'000};
    EXPECT_EQ(IAPManager::ConvertToUnixTimestamp(tapped), 1798761600000);
}

}  // namespace
