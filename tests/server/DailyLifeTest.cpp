// What time brings: tasks, gifts, points, expeditions and the garden.
#include "game/masterdata/things/FarmingCraftingRecipeData.h"
#include "game/net/apidata/FarmingCraftingLog.h"
#include "game/net/apidata/GiftReceived.h"
#include "game/net/apidata/LoginBonus.h"
#include "server/rules/Gifts.h"
#include "server/rules/Growth.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Points.h"
#include "server/rules/Quests.h"
#include "server/rules/Tasks.h"
#include "tests/server/OtherTable.h"
#include "tests/server/ServerTest.h"

namespace server {

namespace {

class DailyLifeTest : public ServerTest {
  public:
    // Each call is a visit to the server at the test's current time. An ID that is not in the list
    // gives an empty TaskProgress and no failure.
    TaskProgress task(int id) {
        for (const TaskProgress& progress : send("GetTaskList").get<std::vector<TaskProgress>>("taskList"))
            if (progress.id == id) return progress;
        return {};
    }
    // Other tests store {0} alone where a quest only has to be passed; the numbers 1 to 5 are the
    // stars.
    void earnAllStars() {
        arrange([](Call& call) { call.player().myQuestProgress["90000"]["1"] = {0, 1, 2, 3, 4, 5}; });
    }
    Reply mopUp(int times, int areaID = 90000) {
        constexpr auto params = "{{'mopupInfo':[{{'areaID':{},'questID':1,'counter':{}}}],'teamID':0}}";
        return send("MopUpBattle", fmt::format(params, areaID, times));
    }
    engine::Dictionary<std::string, LoginBonus> loginBonuses() {
        return send("GetUserData", "{'collectionList':['LoginBonus']}")
            .get<engine::Dictionary<std::string, LoginBonus>>("loginbonus");
    }
    // The numbered fields change the order: petals, the last parameter, go first in the message,
    // and apples, wheat and honey follow.
    Reply craft(int apples, int wheat, int honey, int petals) {
        constexpr auto params =
            "{{'stuffs':[{{'id':10076,'amount':{3}}},{{'id':10073,'amount':{0}}},"
            "{{'id':10074,'amount':{1}}},{{'id':10075,'amount':{2}}}]}}";
        return send("FarmingCrafting", fmt::format(params, apples, wheat, honey, petals));
    }
};

TEST_F(DailyLifeTest, AMopUpNeedsAllStarsAndCountsAsSoManyVictories) {
    EXPECT_EQ(mopUp(1).result(), "#server_starsMissing");
    earnAllStars();
    EXPECT_EQ(mopUp(-1).result(), "#server_badRequest");
    EXPECT_EQ(mopUp(99).errorCode(), -20);
    // Four rounds, each with 5 experience for every action point of the quest's cost.
    EXPECT_EQ(mopUp(4).get<BattleResult>("finalRewards").experience, 4 * 5 * findQuest(90000, 1)->cost);
    // Four victories count, but this task stops at its goal of 3, while 201 below goes on to 4.
    EXPECT_EQ(task(102).count, 3) << "up to the goal";
    EXPECT_EQ(task(103).count, 1) << "for the companions' experience";
    EXPECT_EQ(task(201).count, 4);
    EXPECT_EQ(task(301).count, 1);
    EXPECT_EQ(task(302).count, 0) << "another quest";
    EXPECT_EQ(task(501).count, 0) << "another area";

    arrange([](Call& call) {
        QuestProgress& passed = call.player().myQuestProgress;
        passed["90000"]["14"] = passed["90150"]["1"] = passed["90300"]["1"] = {0, 3};
    });
    // The quest's own row offers no mop-up, yet the server accepts one, as opposed to the boss in
    // 90300.
    EXPECT_EQ(findQuest(90150, 1)->mapSpeedBattleType, MapSpeedBattleType::None);
    EXPECT_EQ(mopUp(1, 90150).result(), "") << "the page offers it for the gifts that it drops";
    EXPECT_EQ(mopUp(1, 90300).result(), "#server_locked") << "a boss has to be fought";
}

TEST_F(DailyLifeTest, DailyLimitsStartAgainEvenIfTheyWereStoredWithoutAPeriod) {
    arrange([](Call& call) {
        // The first count has no period though its quest has a daily limit, and the second carries
        // whatever its row says; both must end. A gacha count without a period must stay.
        countUses(call.player(), "quest_90200_1", EndTimeType::None, 3);
        countUses(call.player(), "quest_21001_1", findQuest(21001, 21001001)->playLogType, 3);
        countUses(call.player(), "gacha_4", EndTimeType::None);
    });
    passHours(24);
    send("GetTaskList");
    const Player player = saved();
    EXPECT_EQ(usesOf(player, "quest_90200_1") + usesOf(player, "quest_21001_1"), 0);
    EXPECT_EQ(usesOf(player, "gacha_4"), 1);
}

TEST_F(DailyLifeTest, HintsCountTheRewardsThatWait) {
    using Hints = engine::Dictionary<std::string, int>;
    EXPECT_EQ(send("GetTaskList").get<Hints>("hints").at("task_daily"), 1);
    // Counts ten battles without fighting them. That completes 501 and 502, while 503 shows only
    // once the pass 50003 is there.
    arrange([](Call& call) { countForTasks(call, {.condition = "battle", .times = 10, .areaID = 90200}); });
    Hints hints = send("GetTaskList").get<Hints>("hints");
    EXPECT_EQ(hints.at("taskgroup_1"), 2);
    EXPECT_FALSE(hints.contains("taskQualify_50003"));

    // 60 units last for an hour, so the pass is over after the two hours below.
    give({{50003, 60}});
    hints = send("ReceiveTaskGift", "{'id':[501,502]}").get<Hints>("hints");
    EXPECT_EQ(hints.at("taskQualify_50003"), 1);
    passHours(2);  // the pass has run out; what was earned with it stays
    EXPECT_EQ(send("ReceiveTaskGift", "{'id':[503]}").get<Hints>("hints").at("taskgroup_1"), 0);
}

TEST_F(DailyLifeTest, CountersTellPhonesWhenAWaitingRewardIsLost) {
    using Hints = engine::Dictionary<std::string, int>;
    constexpr int hour = 60 * 60;
    pass({});
    // A Wednesday, so 12 hours remain until midnight and 4 days more until Monday begins.
    setNow(*engine::parseDate("2026/6/10 12:00+08:00"));
    Hints hints = send("GetTaskList").get<Hints>("hints");
    EXPECT_EQ(hints.at("taskNotification_daily"), 12 * hour) << "the login's, until midnight";
    EXPECT_EQ(hints.at("taskNotification"), -1);

    arrange([](Call& call) { countForTasks(call, {.condition = "equipenhance", .times = 5}); });
    send("ReceiveTaskGift", "{'id':[101]}");
    hints = send("ReceiveTaskGift", "{'id':[151]}").get<Hints>("hints");
    // With 101 and 151 taken no daily reward waits, and -1 stands for that. What is still to be
    // taken belongs to the week.
    EXPECT_EQ(hints.at("taskNotification_daily"), -1);
    EXPECT_EQ(hints.at("taskNotification"), 4 * 24 * hour + 12 * hour) << "the week's, until Monday";
}

TEST_F(DailyLifeTest, TasksPayOnceAndBeginAnewWithTheirPeriod) {
    EXPECT_EQ(send("ReceiveTaskGift", "{'id':[102]}").result(), "#server_taskNotDone");
    // 102 is not done and 101 is named twice: one reward, with its 2 loots, is paid and the rest
    // is passed over. A list with nothing to pay is refused, as the lines around this show.
    EXPECT_EQ(send("ReceiveTaskGift", "{'id':[102,101,101]}").get<BattleResult>("rewards").loots.size(), 2);
    EXPECT_EQ(send("ReceiveTaskGift", "{'id':[101]}").result(), "#server_taskNotDone");
    EXPECT_EQ(amount(gems), 1510);
    earnAllStars();
    mopUp(3);

    passHours(24);
    EXPECT_EQ(send("ReceiveTaskGift", "{'id':[101]}").result(), "");
    EXPECT_EQ(task(102).count, 0);
    // The next day ends the daily count of 102 but not the weekly one of 201. Four days later it
    // is Monday and that one is gone too, while 301 keeps its count.
    EXPECT_EQ(task(201).count, 3);
    passHours(4 * 24);
    EXPECT_EQ(task(201).count, 0);
    EXPECT_EQ(task(301).count, 1);
}

TEST_F(DailyLifeTest, MissedDaysCanBeBoughtBackOnce) {
    passHours(48);
    EXPECT_EQ(task(101).countLog.size(), 2);
    EXPECT_EQ(send("RetrieveTaskGift", "{'retrieveList':{'101':[0,1]}}").result(), "");
    // The two days cost 20 and 5 gems, and each pays the task's 10, which makes 1,495.
    EXPECT_EQ(amount(gems), 1500 - 20 - 5 + 2 * 10);
    EXPECT_EQ(send("RetrieveTaskGift", "{'retrieveList':{'101':[0]}}").result(), "#server_taskNotDone");
}

TEST_F(DailyLifeTest, GiftsAreTakenOnceLoggedAndDoNotWaitForEver) {
    const std::string welcome = "{'uuid':['" + saved().giftList.at(0).uuid + "']}";
    EXPECT_EQ(send("ReceiveGifts", welcome).get<std::vector<Stuff>>("rewardList").size(), 4);
    EXPECT_EQ(send("ReceiveGifts", welcome).result(), "#server_giftGone");
    EXPECT_EQ(amount(gems), 1800);
    const auto log = send("GetExtraData", "{'types':['gift_log']}").get<std::vector<GiftReceived>>("giftLog");
    EXPECT_EQ(log.at(0).message, "<key_server_gift_welcome>");

    // Eleven things are too many for one mail: the first takes ten, so the second is left with
    // one.
    arrange([](Call& call) { sendGift(call, call.player(), "many", std::vector(11, Stuff(gold, 1))); });
    EXPECT_EQ(saved().giftList.at(1).GetGiftSize(), 1);
    passHours(31 * 24);
    EXPECT_TRUE(send("GetGiftList").get<std::vector<Gift>>("giftList").empty());
}

TEST_F(DailyLifeTest, EquipmentWaitsInTheBoxWhileTheBackpackIsFull) {
    constexpr int sword = 40001, rune = 40201;
    arrange([](Call& call) {
        // The VIP extra raises both limits, so it is added here to leave no room.
        const int ofVIP = vipExtra(VIPCurveData::TYPE::EquipLimit);
        grant(call, {{sword, 198 + ofVIP}, {rune, 200 + ofVIP}});
        sendGift(call, call.player(), "both", {{sword, 1}, {rune, 1}});
    });
    const std::string both = "{'uuid':['" + saved().giftList.back().uuid + "']}";
    EXPECT_EQ(send("ReceiveGifts", both).result(), "#server_backpackFull");
    // Makes room. The refused gift was left whole in the box, so the same request works now.
    send("UseItem", "{'type':'use','stuffs':[{'id':10000,'amount':50}]}");
    EXPECT_EQ(send("ReceiveGifts", both).result(), "");
}

TEST_F(DailyLifeTest, LoginBonusesGoByDaysOfAttendance) {
    // 48 hours between visits leave every second day out, yet today goes up by one each time.
    for (int day = 1; day <= 7; ++day, passHours(48)) {
        loginBonuses();
        EXPECT_EQ(loginBonuses().at("welcome").today, day);
    }
    EXPECT_FALSE(loginBonuses().contains("welcome"));
    EXPECT_EQ(loginBonuses().at("daily").today, 1);
    // One welcome gift, 7 bonuses of the welcome series and 8 daily ones, the eighth from the
    // visit after the loop.
    EXPECT_EQ(saved().giftList.size(), 1 + 7 + 8);

    give({{10006, 1'000'000}});
    send("GetTaskList");  // brings the gifts of all VIP levels
    passHours(24);
    loginBonuses();
    EXPECT_EQ(saved().giftList.back().GetGift(1)->amount, 5000) << "for the highest patrons";
}

TEST_F(DailyLifeTest, RefillsGetDearerUntilTheDayIsOver) {
    // The ten refills of a day cost 920 gems together; an eleventh is refused. On the next day the
    // price is back at 30.
    for (int i = 0; i < 10; ++i) send("RecoverPoint", fmt::format("{{'key':'ap','paramList':[{}]}}", i));
    EXPECT_EQ(amount(gems), 1500 - 920);
    EXPECT_EQ(saved().userdata.GetActionPoint(), 660);
    EXPECT_EQ(send("RecoverPoint", "{'key':'ap'}").result(), "#server_limitReached");
    arrange([](Call& call) { spendPoints(call.player(), "tp_playercpu", 5); });

    passHours(24);
    EXPECT_EQ(send("RecoverPoint", "{'key':'ap'}").result(), "");
    EXPECT_EQ(amount(gems), 1500 - 920 - 30);
    EXPECT_EQ(pointsOf(saved(), "tp_playercpu"), 5);
}

TEST_F(DailyLifeTest, PassesComeBackEachDayWhateverTheirRowSaysOfIt) {
    const OtherTable<DefPointData> points(R"([{"id":11,"key":"tp_playercpu","isPoint":true,"max_value":5}])");
    arrange([](Call& call) { spendPoints(call.player(), "tp_playercpu", 5); });
    passHours(24);
    send("GetTaskList");
    EXPECT_EQ(pointsOf(saved(), "tp_playercpu"), 5);
}

TEST_F(DailyLifeTest, AttemptsOfAnAreaCanBeBoughtBack) {
    const std::string params = "{'key':'sp_battleareatimes','paramList':[90100]}";
    EXPECT_EQ(send("RecoverPoint", params).result(), "#server_nothingToUndo");
    arrange([](Call& call) { countUses(call.player(), "area_90100", EndTimeType::NextDay, 3); });
    EXPECT_EQ(send("RecoverPoint", params).result(), "");
    EXPECT_EQ(usesOf(saved(), "area_90100"), 0);
    EXPECT_EQ(usesOf(saved(), "recover_sp_battleareatimes_90100"), 1);
}

TEST_F(DailyLifeTest, TheRouteGathersInWholeCyclesUpToAFullLoad) {
    auto settle = [&] {
        const int before = amount(gold);
        EXPECT_EQ(send("SettleExpedition", "{'id':1,'isContinue':true}").result(), "");
        // Turns the gold gained into cycles, at 40 for each.
        return (amount(gold) - before) / 40;
    };
    EXPECT_EQ(settle(), 12) << "what the tutorial's clock shows, and only once";
    EXPECT_EQ(settle(), 0);
    // 15.6 minutes hold one cycle and part of another. The 4.8 minutes after it complete the
    // second only because the part is kept.
    passHours(0.26);
    EXPECT_EQ(settle(), 1);
    passHours(0.08);
    EXPECT_EQ(settle(), 1) << "the begun cycle went on";
    passHours(100);
    // A full load is 72 cycles, and the rest of the 100 hours adds nothing.
    EXPECT_EQ(settle(), 72);
    EXPECT_EQ(settle(), 0);
    give({{50002, 24 * 60}});
    passHours(23);
    // A visit at 23 hours, while the 24-hour pass still runs, secures the larger load; at 25 hours
    // the pass is gone and 74 are still paid.
    send("GetTaskList");
    passHours(2);
    EXPECT_EQ(settle(), 74) << "though the pass that let it gather more has ended";

    EXPECT_EQ(send("StartExpedition", "{'id':2,'assetIDs':[]}").result(), "#server_locked");
    arrange([](Call& call) { call.player().myQuestProgress["90000"]["5"] = {0}; });
    passHours(1.01);
    // Starting route 2 pays out what route 1 has gathered and stops it, which the next check
    // confirms.
    EXPECT_EQ(send("StartExpedition", "{'id':2}").get<BattleResult>("finalRewards").experience, 12);
    EXPECT_FALSE(saved().myExpedition.at(0).isStarted);

    const Reply quick = send("RecoverPoint", "{'key':'sp_quickidlegame','paramList':[1,2,1]}");
    EXPECT_EQ(quick.get<BattleResult>("finalRewards").experience, 36);
    EXPECT_EQ(usesOf(saved(), "recover_sp_quickidlegame_1"), 1);
}

TEST_F(DailyLifeTest, AnErrandTakesItsPartyAwayAndBringsGossipHome) {
    const std::string bram = saved().card.at(0)->assetID, party = "'assetIDs':['" + bram + "',null]}";
    EXPECT_EQ(send("StartExpedition", "{'id':101,'assetIDs':[]}").result(), "#server_emptyTeam");
    ASSERT_EQ(send("StartExpedition", "{'id':101," + party).result(), "");
    // Done before the next request, so that the refusal is about Bram being away and not about a
    // locked errand.
    arrange([](Call& call) { call.player().myQuestProgress["90000"]["8"] = {0}; });
    EXPECT_EQ(send("StartExpedition", "{'id':102," + party).result(), "#server_badTeam");

    arrange([](Call& call) { call.player().notices.clear(); });
    passHours(2.5);
    const Reply reply = send("SettleExpedition", "{'id':101,'isContinue':false}");
    EXPECT_TRUE(reply.get<bool>("hasGossip"));
    EXPECT_EQ(reply.get<Notify>("Notify").param1, "gossip_bram");
    EXPECT_EQ(amount(10075), 2);
    EXPECT_EQ(task(104).count, 1);
    // With isContinue false the errand ended, so it can't be settled twice and Bram is free for
    // the next one.
    EXPECT_EQ(send("SettleExpedition", "{'id':101}").result(), "#server_notUnderWay");
    EXPECT_EQ(send("StartExpedition", "{'id':102," + party).result(), "");
}

TEST_F(DailyLifeTest, APartyThatHasLostLevelsGathersOnAtOnce) {
    const auto setExperience = [&](int amount) {
        arrange([=](Call& call) { call.player().card.at(0)->experience = amount; });
    };
    const std::string errand =
        "{'id':103,'isContinue':true,'assetIDs':['" + saved().card.at(0)->assetID + "']}";
    setExperience(1'000'000);
    ASSERT_EQ(send("StartExpedition", errand).result(), "");
    passHours(5);
    send("GetTaskList");
    setExperience(0);
    // The first round settles at once, with no time gone since the levels fell, and the second an
    // hour later; each must bring a reward.
    for (int i = 0; i < 2; ++i, passHours(1))
        EXPECT_TRUE(send("SettleExpedition", errand).get<std::optional<BattleResult>>("finalRewards")) << i;
}

TEST_F(DailyLifeTest, ACropIsHarvestedOnceWhenItIsRipe) {
    give({{10072, 1}});
    // 10072 is no seed; further down it serves to speed the crop up.
    EXPECT_EQ(send("FarmingPlanting", "{'slotID':1,'seedID':10072}").result(), "#server_doesNotFit");
    EXPECT_EQ(send("FarmingPlanting", "{'slotID':1,'seedID':10070}").result(), "");
    EXPECT_EQ(send("FarmingPlanting", "{'slotID':1,'seedID':10070}").result(), "#server_plotTaken");
    EXPECT_EQ(send("FarmingReceive", "{'slotIDList':[1]}").result(), "#server_notRipe");
    EXPECT_EQ(send("FarmingSpeedUp", "{'slotID':1,'speedUpItemID':10072}").result(), "");
    // A plot named twice spoils the whole request and leaves the crop standing, as the next one
    // still harvests it.
    EXPECT_EQ(send("FarmingReceive", "{'slotIDList':[1,1]}").result(), "#server_plotEmpty");
    EXPECT_TRUE(
        send("FarmingReceive", "{'slotIDList':[1]}").get<std::vector<FarmingInfo>>("myFarming").empty());
    EXPECT_EQ(amount(10073), 3);
}

TEST_F(DailyLifeTest, RecipesAreFoundByTryingOrRead) {
    using Verdict = FarmingCraftingResultType;
    give({{10073, 20}, {10074, 20}, {10075, 20}, {10076, 20}, {10080, 1}});
    EXPECT_EQ(craft(1, 9, 1, 1).get<Verdict>("resultType"), Verdict::Failed);
    // One petal more than the recipe's 1, 1, 2, 2.
    EXPECT_EQ(craft(1, 1, 2, 3).get<Verdict>("resultType"), Verdict::Almost);
    EXPECT_EQ(craft(1, 1, 2, 0).result(), "#server_badRequest");
    // Twice the recipe, which is why 2 pieces of 10020 come out. The proportions count, not the
    // amounts.
    const auto recipes =
        craft(2, 2, 4, 4).get<std::vector<FarmingCraftingRecipeInformation>>("myFarmingCraftingRecipe");
    EXPECT_EQ(amount(10020), 2);
    EXPECT_TRUE(recipes.at(0).IsLearned() && recipes.at(1).IsLearned());
    EXPECT_FALSE(recipes.at(2).IsLearned());
    // The newest entry comes first; the two poorer attempts were made earlier.
    EXPECT_EQ(send("FarmingCraftingLog").get<std::vector<FarmingCraftingLog>>("list").at(0).resultType,
              Verdict::Successful);
}

}  // namespace

}  // namespace server
