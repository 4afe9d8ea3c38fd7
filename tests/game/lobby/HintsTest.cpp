/*
 * Checks the counters behind lobby badges, and the locks, marks and buttons that appear or hide by
 * player progress, date and server reply. Counter tests fill the player's data and the master
 * tables, trigger a recount of one hint type, then read the result back from the player's hint
 * map. Widget tests show a small JSON template on the stage and let it run a few frames before
 * looking at it. Both kinds share the global client data and tables, so anything a test replaces
 * has to be set before the recount or the template that reads it.
 */
#include "game/foundation/ClientConfig.h"
#include "game/lobby/hints/HintManager.h"
#include "game/lobby/hints/HintNewTimeUI.h"
#include "game/lobby/hints/Locker.h"
#include "game/lobby/rules/QuickGamePrice.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/features/InvisibleButtonData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "tests/game/lobby/LobbyRulesTest.h"

class Hints : public LobbyRulesTest {
  public:
    // The recount returns nothing; its result lands in data().myHints, where counter() looks it
    // up.
    static void count(HintType type) { HintManager::GetInstance().UpdateHint({type}); }
    // -1 for one that was never written.
    static int counter(const std::string& configKey, int id = 0) {
        // The configured value serves as a format for the id, so one config key can stand for a
        // family of counters, one per shop, slot or character.
        const int* value = data().myHints.get(engine::compose(ConfigStringData::GetConfig(configKey), id));
        return value ? *value : -1;
    }
};

// Shop 3 holds two goods without a price and one that costs 5, so the free counter is 2. The free
// item under key 4 belongs to no shop in shopList and adds nothing.
TEST_F(Hints, AShopCountsItsFreeGoodsAndItsNewStock) {
    data().shopList = {read<ShopInfo>(R"({"shopID": 3, "category": 5, "playLogKey": "daily"})")};
    const auto free = read<GoodsInfo>(R"({"shopID": 3, "limit": 1, "restLimit": 1})");
    data().goodsList["3"] = {free, free, read<GoodsInfo>(R"({"shopID": 3, "price": 5})")};
    data().goodsList["4"] = {free};
    const auto counters = [] {
        count(HintType::Shop);
        return std::vector{counter("2_lobby_shop_category_format", 5), counter("2_lobby_shop_freeHint"),
                           counter("2_lobby_shop_UpdatedHint"),
                           counter("2_lobby_shop_UpdatedHint_format", 3)};
    };
    EXPECT_THAT(counters(), testing::ElementsAre(3, 2, 1, 1));
    // Marking the shop as watched at the current server time clears both counters of new stock,
    // while the category's 3 and the 2 free goods stay.
    ClientConfig::SetWatched("shopUpdated_3", ServerUtil::serverTime());
    EXPECT_THAT(counters(), testing::ElementsAre(3, 2, 0, 0));

    data().myHints["gift"] = 2;
    // With the config table empty the counter names can't be looked up; the recount must then
    // leave unrelated entries such as "gift" alone.
    ConfigStringData::SetDataInfo("[]");
    count(HintType::Shop);
    EXPECT_EQ(data().myHints["gift"], 2);
}

// Slot 0 is planted, slot 1 has seedID -1, and slots 2 and 3 have no record at all. Both forms of
// empty count, which gives a total of 3 and then 0, 1, 1, 1 by slot.
TEST_F(Hints, EmptyPlotsCountWhileThereAreSeedsAndALockedFeatureKeepsItsCounter) {
    data().myFarming = {*read<FarmingInfo>(R"({"slotID": 0, "seedID": 1})"),
                        *read<FarmingInfo>(R"({"slotID": 1, "seedID": -1})")};
    data().myItems = {Item(ItemData::GetIDByUsage(ItemUsageType::FarmingSeed), 1)};
    const auto counters = [] {
        count(HintType::Farming);
        std::vector<int> all = {counter("2_lobby_Farming_EmptySlot_HintKey")};
        for (int slot = 0; slot < 4; ++slot)
            all.push_back(counter("2_lobby_Farming_EmptySlot_Hint_format", slot));
        return all;
    };
    NextData::SetDataInfo("[]");
    EXPECT_THAT(counters(), testing::ElementsAre(3, 0, 1, 1, 1));
    // The seeds run out while the feature is locked behind level 9, so the recount leaves the old
    // numbers standing. Only after the lock is lifted does the lack of seeds bring each counter to
    // 0.
    data().myItems[0].amount = 0;
    NextData::SetDataInfo(R"([{"id": 1, "systemKey": "FARMING", "PlayerLevel": 9}])");
    EXPECT_THAT(counters(), testing::ElementsAre(3, 0, 1, 1, 1));
    NextData::SetDataInfo("[]");
    EXPECT_THAT(counters(), testing::Each(0));
}

// Expedition 3 isn't started and takes only card 21001, so the idle counter depends on whether
// that card is away on another expedition.
TEST_F(Hints, ExpeditionsCountRewardsAndIdleCompanions) {
    ExpeditionData::SetDataInfo(R"([{"id": 1, "rare": 1, "isEternal": true}, {"id": 2, "rare": 1},
                                    {"id": 3, "rare": 1, "availableCards": [21001]}])");
    own(21001);
    own(21002);
    data().myExpedition = {*read<Expedition>(R"({"id": 1, "isStarted": true, "accumulateCount": 4})"),
                           *read<Expedition>(R"({"id": 2, "isStarted": true, "assetIDs": ["card21002"]})")};
    const auto counters = [] {
        count(HintType::Expedition);
        return std::vector{counter("2_lobby_expedition_isEternal_Reward_HintKey"),
                           counter("2_lobby_expedition_isntEternal_Reward_HintKey"),
                           counter("2_lobby_expedition_idleSlot_HintKey")};
    };
    const std::string eternal = R"({"id": 1, "systemKey": "EXPEDITION_isEternal", "PlayerLevel": 1},
                                   {"id": 3, "systemKey": "baseCharacter_20101", "PlayerLevel": 1})";
    NextData::SetDataInfo("[" + eternal + "]");
    // An accumulateCount of 4 still counts as one expedition with a reward. The other two counters
    // are never written, hence -1, as their feature has no row in NextData yet.
    EXPECT_THAT(counters(), testing::ElementsAre(1, -1, -1));
    NextData::SetDataInfo("[" + eternal +
                          R"(, {"id": 2, "systemKey": "EXPEDITION_isntEternal", "PlayerLevel": 1}])");
    // Once the feature is open, expedition 2 has gathered nothing, giving 0, and card 21001 is
    // free for expedition 3, giving 1.
    EXPECT_THAT(counters(), testing::ElementsAre(1, 0, 1));
    // Sending card 21001 on expedition 2 leaves nobody for expedition 3, although 21002 is now
    // free, so the idle counter falls to 0.
    data().myExpedition[1].assetIDs = {"card21001"};
    data().myExpedition[1].accumulateCount = 1;
    EXPECT_THAT(counters(), testing::ElementsAre(1, 1, 0));
}

TEST_F(Hints, ANewCharacterCountsOnlyOnceItsPageIsOpen) {
    own(21001);
    // Both characters have 5 new entries, but only card 21001 is owned. Character 20101 passes its
    // 5 on, while 20102 is written as 0 rather than left unwritten.
    data().myHints = {{"newCharacter_20101", 5}, {"newCharacter_20102", 5}};
    count(HintType::Character);
    EXPECT_EQ(counter("z_notify_get_base_character_key", 20101), 5);
    EXPECT_EQ(counter("z_notify_get_base_character_key", 20102), 0);
}

// Under the "curve" rule consume_value names a curve, not a price. A count of 2 looks up ordinal 3
// of curve 12 and finds 80; a count of 3 finds no row and costs 0. Without the rule, the 12 is
// itself the price.
TEST_F(Hints, AQuickExplorationCostsTheNextStepOfItsCurve) {
    CurveData::SetDataInfo(R"([{"type": 12, "ordinal": 3, "param": 80}])");
    const auto byCurve = read<DefPointInformation>(R"({"consume_rule": "curve", "consume_value": 12})");
    EXPECT_EQ(GetCurrentQuickGameConsumeValue(byCurve, 2, ""), 80);
    EXPECT_EQ(GetCurrentQuickGameConsumeValue(byCurve, 3, ""), 0);
    EXPECT_EQ(GetCurrentQuickGameConsumeValue(read<DefPointInformation>(R"({"consume_value": 12})"), 2, ""),
              12);
}

TEST_F(Hints, ABadgeWaitsForItsLockAndTheLockForItsQuest) {
    show(
        R"({"use": "ui/lobby/Feature", "children": [{"name": "Lock", "Locker": {"LimitStage": 5, "PlayerLevel": 99}},
             {"name": "Badge", "HintUISetByKeyList": {"keyList": ["a", "b", "c"]}}]})");
    // Key "c" has no entry and "a" is negative, so the dot depends on "b" alone.
    data().myHints = {{"a", -2}, {"b", 3}};
    passMainStory(4);
    stage.step(3);
    EXPECT_FALSE(stage.find("Badge/Dot"));
    EXPECT_NE(stage.get("Lock").get<Locker>()->hintStr, "");

    // Passing quest 5 removes the lock although the player's level hasn't changed, so PlayerLevel
    // 99 doesn't hold it once LimitStage is met. The dot can then show.
    passMainStory(5);
    stage.step(3);
    EXPECT_TRUE(stage.find("Badge/Dot") && !stage.find("Lock"));
    data().myHints.erase("b");
    stage.step(3);
    EXPECT_FALSE(stage.find("Badge/Dot"));
}

TEST_F(Hints, ALockTakesItsConditionFromTheConfigurationButNeverOpensByVIPLevel) {
    // The config value 2 is written into Locker.LimitStage of the object "Bound" through its
    // property reference. Quest 2 is already passed, so that lock opens, while the one with a
    // VIPLevel stays.
    ConfigIntData::SetDataInfo(R"([{"key": "opensAt", "content": 2}])");
    passMainStory(2);
    show(
        R"({"children": [{"name": "VIP", "Locker": {"VIPLevel": -1}}, {"name": "Bound", "Locker": {"overWriteLimitContents": [
             {"key": "opensAt", "propertyReferences": [["Bound", "Locker.LimitStage"]]}]}}]})");
    stage.step(2);
    EXPECT_TRUE(stage.find("VIP") && !stage.find("Bound"));
}

TEST_F(Hints, AMarkIsNewForItsDays) {
    auto* mark = show(R"({"HintNewTimeUI": {}})")->get<HintNewTimeUI>();
    const auto daysAgo = [](double days) {
        return engine::formatDate(ServerUtil::serverTime() - engine::TimeSpan::fromDays(days),
                                  "yyyy/M/d HH:mm:ss");
    };
    // The mark lasts for less than eight days: 7.9 shows and 8 doesn't. A start that isn't a date
    // hides it. One element has to name std::pair, since the braced ones have no type to deduce.
    for (const auto& [start, isShown] :
         {std::pair(daysAgo(7.9), true), {daysAgo(8), false}, {"soon", false}}) {
        mark->startTime = start;
        mark->RefreshUI();
        EXPECT_EQ(mark->object()->isActive(), isShown) << start;
    }
}

TEST_F(Hints, ButtonsShowByTheirWindowAndOneOfTheServerCanComeLater) {
    // A window normally says when a button shows; "invisible" turns it into the time when it is
    // hidden. So "over" is hidden and "after" is shown with the same past dates. A key without a
    // row stays hidden.
    InvisibleButtonData::SetDataInfo(
        R"([{"key": "plain"}, {"key": "over", "dateBegin": "2001/1/1", "dateEnd": "2002/1/1"},
        {"key": "after", "invisible": true, "dateBegin": "2001/1/1", "dateEnd": "2002/1/1"},
        {"key": "during", "invisible": true, "dateBegin": "2001/1/1", "dateEnd": "2099/1/1"}])");
    for (const auto& [key, isShown] :
         {std::pair("plain", true), {"over", false}, {"after", true}, {"during", false}, {"unknown", false}})
        EXPECT_EQ(show(std::string(R"({"InvisibleButton": {"key": ")") + key + "\"}}")->isActive(), isShown)
            << key;

    const engine::Object* button = show(R"({"ButtonControllerByServer": {"key": "late"}})");
    EXPECT_FALSE(button->isActive());
    // The reply goes through the same entry point that updates the user data, and the button must
    // react at once, as no frame runs before the check.
    ServerAPI::ProcessUpdateUserData(
        ServerResponseObject::Reply(R"({"buttonList": {"late": {"key": "late"}}})"), false, {});
    EXPECT_TRUE(button->isActive());
}
