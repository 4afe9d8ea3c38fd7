/*
 * Checks the rules behind several lobby panels without building the panels: how long action points
 * take to refill, what an activity costs, which benefits are listed, and where an item can be
 * obtained. Inputs are either rows of the sample world or records parsed from JSON, and results
 * are mostly compared by id or UID. The shop and recipe tests write to the global player data,
 * from which the rules read.
 */
#include <gmock/gmock.h>

#include "game/lobby/benefits/BenefitRules.h"
#include "game/lobby/points/PointRules.h"
#include "game/lobby/speedaccess/ItemSources.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

struct PanelRulesTest : testing::Test {
    PanelRulesTest() { stage.loadWorld(); }

    template <class T>
    static T parsed(const std::string& json) {
        T value;
        EXPECT_TRUE(engine::readJson(json, value).hasValue());
        return value;
    }

    GameStage stage;
};

}  // namespace

TEST_F(PanelRulesTest, ActionPointsCountDownUntilTheyAreFull) {
    // At 180 seconds a point, the missing 0.1 takes 18 seconds, which is the text shown. The time
    // to full covers 2.1 points, or 378 seconds.
    EXPECT_EQ(PointRules::CountdownOf(47.9, 50, 180)->Text(), "0:18");
    EXPECT_NEAR(PointRules::CountdownOf(47.9, 50, 180)->secondsToFull, 378, 1e-6);
    EXPECT_EQ(PointRules::CountdownOf(10.25, 50, 180)->Text(), "2:15");
    // At or above the maximum there is no countdown at all, rather than one of zero.
    EXPECT_FALSE(PointRules::CountdownOf(50, 50, 180));
    EXPECT_FALSE(PointRules::CountdownOf(60, 50, 180));
}

TEST_F(PanelRulesTest, PricesFollowTheirCurveAndAShopsOwnUsesAreFree) {
    const auto stalls = DefPointData::GetDataInfo(DefPointType::sp_randomgoods);
    EXPECT_GT(PointRules::PriceOf(*stalls, 4), PointRules::PriceOf(*stalls, 0));
    // Past the end of its curve an activity has no price, while one with a fixed price costs the
    // same 10 after 1000 uses.
    EXPECT_FALSE(PointRules::PriceOf(*stalls, 1000));
    EXPECT_EQ(PointRules::PriceOf(*DefPointData::GetDataInfo(DefPointType::sp_playercpulist), 1000), 10);

    ClientData::instance().shopList = parsed<ClientData::Shared<ShopInfo>>(
        R"([{"shopID": 2, "playLogType": 1, "playLogKey": "stalls", "playLogLimit": 1}])");
    // A free use needs a shop that is both in the given list and in shopList. Shop 3 isn't in
    // shopList, and an empty list offers none.
    EXPECT_TRUE(PointRules::HasFreeUse(*stalls, {2}));
    EXPECT_FALSE(PointRules::HasFreeUse(*stalls, {3}));
    EXPECT_FALSE(PointRules::HasFreeUse(*stalls, {}));
}

TEST_F(PanelRulesTest, BenefitsAreChosenByTargetTimeAndCondition) {
    const auto benefits = parsed<Benefit::List>(R"([
      {"id": 1, "condition": "a", "paramType": "battle", "paramArray1": [7, 8]},
      {"id": 2, "condition": "b", "paramType": "battle", "param1": 9},
      {"id": 3, "condition": "a", "paramType": "battle", "param1": -1},
      {"id": 4, "condition": "c", "paramType": "gacha", "param1": -1},
      {"id": 5, "condition": "d", "dateEnd": "0002/1/1", "displayRule": 1},
      {"id": 6, "condition": "e", "displayRule": 2}])");
    const auto chosen = [&](const BenefitFilter& filter, bool showAll) {
        std::vector<int> ids;
        for (const auto& benefit : filter.Choose(benefits, showAll)) ids.push_back(benefit->id);
        return ids;
    };
    using testing::ElementsAre;
    // Benefit 1 matches because its array shares the 7; benefit 3 matches any target through its
    // -1. Benefit 2 wants 9 and benefit 4 has another type.
    EXPECT_THAT(chosen({.paramType = "battle", .paramArray1 = {5, 7}, .param2 = -1}, true),
                ElementsAre(1, 3));
    EXPECT_THAT(chosen({.paramType = "battle", .param1 = 9, .param2 = -1}, true), ElementsAre(2, 3));
    // Benefit 5 ended long ago but is kept by displayRule 1, whereas displayRule 2 hides benefit 6
    // even when all are asked for.
    EXPECT_THAT(chosen({}, true), ElementsAre(1, 2, 3, 4, 5));
    // Without showAll each condition appears once, so 3 gives way to 1, which comes earlier with
    // the same condition "a".
    EXPECT_THAT(chosen({}, false), ElementsAre(1, 2, 4, 5));
}

TEST_F(PanelRulesTest, ABenefitLeadsToTheFirstQuestOfItsArea) {
    const auto way = WayToBenefit(parsed<Benefit>(R"({"paramType": "battle", "param1": -1})"));
    // The UID joins the kind of way, the area and the quest, here quest 1 of area 90000. A type
    // that leads nowhere gives an empty result.
    EXPECT_EQ(way->GetUID(), "004_090000_001");
    EXPECT_FALSE(WayToBenefit(parsed<Benefit>(R"({"paramType": "expedition"})")));
}

TEST_F(PanelRulesTest, EachShopAndOneLearnedRecipeAreWaysToAnItem) {
    ClientData& player = ClientData::instance();
    player.goodsList = parsed<decltype(player.goodsList)>(R"({
      "5": [{"shopID": 5, "id": 11, "id_goods": 1}, {"shopID": 5, "id": 12, "id_goods": 10030},
            {"shopID": 5, "id": 13, "id_goods": 10030}],
      "6": [{"shopID": 6, "id": 1, "id_goods": 10030}]})");
    const std::string learned =
        R"("resourceItemAmount1": 1, "resourceItemAmount2": 1, "resourceItemAmount3": 1, "resourceItemAmount4": 1)";
    player.myFarmingCraftingRecipe = parsed<decltype(player.myFarmingCraftingRecipe)>(
        R"([{"id": 1, "rewardItemID": 10030}, {"id": 2, "rewardItemID": 10030, )" + learned +
        R"(}, {"id": 3, "rewardItemID": 10030, )" + learned + "}]");
    const auto uids = [](const ItemSources::Ways& ways) {
        std::vector<std::string> list;
        for (const CommandData& way : ways) list.push_back(way.GetUID());
        return list;
    };
    const ItemInformation& book = *ItemData::GetDataInfo(10030);
    // Each shop gives one way, to its first goods that hold the item: 12 stands for shop 5 and 13
    // is left out.
    EXPECT_THAT(uids(ItemSources::Shops(book)), testing::ElementsAre("001_000005_012", "001_000006_001"));
    // Recipe 1 lacks the four resource amounts and doesn't count as learned. Of the two learned
    // ones only the first is offered.
    EXPECT_THAT(uids(ItemSources::Crafting(book)), testing::ElementsAre("020_000002_-001"));
    EXPECT_EQ(ItemSources::HeadingsOf(ItemSources::Shops(book)).at(0).UID, "001_000000_0_SHOP");
    EXPECT_TRUE(ItemSources::HeadingsOf(ItemSources::Crafting(book)).empty());
}
