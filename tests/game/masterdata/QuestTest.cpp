/*
 * Checks the tables of areas and quests against a small world of four areas. An area row names a
 * map, and a quest look-up first makes that map the loaded one, so the shared quest table changes
 * under the caller. On top of this the tests try server overwrites, reward and condition texts,
 * locks, editions and benefits. They steer the outcome through progress, owned cards, hooks and
 * the edition flag, which the look-ups and lock checks consult when they are called.
 */
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Quests : public PlayerWithTables {
  protected:
    // Areas 2 and 3 share map B, and area 4 names a map whose text can't be parsed. The captions
    // are short patterns, so an expected text shows both which key was chosen and which values
    // filled it.
    Quests() {
        load({{"Map/BattleArea.json", R"([
                {"id":1,"name":{"en":"Woods"},"mapName":"A","category":101,"playLogLimit":{"playLogKey":"woods","playLogLimit":2}},
                {"id":2,"name":{"en":"Hills"},"mapName":"B","preBattle":{"1":[1,2]},"bgOffset":{"localScale":{"x":1,"y":2,"z":3}}},
                {"id":3,"mapName":"B","level":9,"preBattle":{"1":[1]},"dateBegin":"2024/6/1","dateEnd":"2024/7/1"},
                {"id":4,"mapName":"Broken"}])"},
              {"Map/A.json", R"([
                {"areaID":1,"questID":1,"questName":{"en":"Path"},"cost":5,"starType":[3,5],"starParam1":[90],
                 "starParam2":[21001,500,7,1,21001,900],"id_gift1":11,"amount_gift1":1,"id_gift3":13,"amount_gift3":1,
                 "id_loots10":20,"amount_loots10":1},
                {"areaID":1,"questID":2,"isAdult":1,"preBattle":{"1":[1]},"winType":[3],"winParam1":[21001]},
                {"areaID":1,"questID":3,"preBattle":{"1":[2]},"pointObject":[{"id":-1},{"id":-1,"wave":1},{"id":9,"_type":1,"x":1,"y":2}]}])"},
              {"Map/B.json", R"([
                {"areaID":2,"questID":1,"preBattle":{"1":[1]},"ownCardID":21001,"ownCardRare":3,"ownCardKizuna":10},
                {"areaID":2,"questID":2,"dateBegin":"2024/1/1","dateEnd":"2024/2/1"},
                {"areaID":2,"questID":3,"dateBegin":"2019/12/31","dateEnd":"2099/1/1","weekdays":[9]}])"},
              {"Map/Broken.json", "[{"},
              {"Card.json", R"([{"id":21001,"name":{"en":"Iris"},"title":{"en":"Brave"}}])"}},
             {{"2_lobby_areaLock_time", "from {0:M/d}"},
              {"2_lobby_areaLock_time_end", "ended {0:M/d}"},
              {"ui_time_hasNotStarted", "not now"},
              {"2_lobby_areaLock_level", "level {0}"},
              {"2_lobby_areaLock_preBattle", "pass {0} {1}"},
              {"2_lobby_character_story_cantWatch_cardID", "own {0} {1}"},
              {"2_lobby_character_story_cantWatch_rare", "rarity {0}"},
              {"2_lobby_btSettle_winCon_0", "win in {0}"},
              {"2_lobby_btSettle_winCon_3", "guard {0} {1}"},
              {"2_lobby_btSettle_starCon_3", "within {0}"},
              {"2_lobby_btSettle_starCon_5", "{1} deals {2}"},
              {"2_lobby_btSettle_starCon_5_add", " and "}});
    }

    // Loads the map of the area if another one is current, so GetTable() may hold different rows
    // afterwards.
    static BattleMapData::Quest quest(int areaID, int questID) {
        return BattleMapData::GetDataInfo(areaID, questID);
    }
    static std::vector<int> questsOf(int areaID) {
        return ids(BattleMapData::GetDataInfos(areaID), &BattleMapInformation::questID);
    }
};

}  // namespace

// Going from map A to B and back must give the same row object, which shows that A wasn't parsed a
// second time.
TEST_F(Quests, LookUpsLoadTheMapOfTheirAreaAndParseItOnce) {
    const auto first = quest(1, 1);
    EXPECT_THAT(questsOf(2), ElementsAre(1, 2, 3));
    EXPECT_EQ(BattleMapData::markMapName, "B");
    EXPECT_EQ(quest(1, 1), first);

    EXPECT_THAT(questsOf(4), IsEmpty());
    EXPECT_EQ(BattleMapData::GetTable().size(), 3u) << "an unreadable map leaves the rows";
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("Map/Broken.json")));

    // New text for a map discards its parsed rows, so area 1 now has quest 8 alone. The row held
    // in first outlives them and keeps its old name.
    load({{"Map/A.json", R"([{"areaID":1,"questID":8}])"}});
    EXPECT_THAT(questsOf(1), ElementsAre(8));
    EXPECT_EQ(first->GetName(), "Path");
}

TEST_F(Quests, TheServersOverwriteLastsOnlyWhileItIsThere) {
    std::string overwrite = R"([{"areaID":1,"questID":1,"cost":1},{"areaID":1,"questID":9}])";
    // The hook captures the text by reference, so each assignment below takes effect at the next
    // look-up.
    masterDataHooks.overwriteOfArea = [&](int areaID) { return areaID == 1 ? overwrite : ""; };
    EXPECT_EQ(quest(1, 1)->cost, 1);
    // Quest 9 is in the overwrite but not in the map, and it isn't listed: an overwrite changes
    // quests and adds none to the list.
    EXPECT_THAT(questsOf(1), ElementsAre(1, 2, 3));
    overwrite = "[{";
    // An unreadable overwrite makes the look-up come back empty instead of falling back on the
    // map's row. Only an empty text brings back the cost of 5.
    EXPECT_FALSE(quest(1, 1));
    overwrite = "";
    EXPECT_EQ(quest(1, 1)->cost, 5);
}

TEST_F(Quests, RewardsAndConditionsAreSetUp) {
    const auto path = quest(1, 1);
    // The row fills gift slots 1 and 3, but starType has two entries, so slot 3 is ignored and the
    // empty slot 2 adds nothing.
    ASSERT_EQ(path->gift.size(), 1u) << "two stars, two slots";
    EXPECT_TRUE(path->IsContainedLoot(20));
    // The row has no winType, so condition 0 is the default one with its default of 60. An index
    // past the last condition gives an empty text.
    EXPECT_EQ(path->GetWinConditionInfo(0), "win in 60");
    EXPECT_EQ(path->GetWinConditionInfo(1), "");
    EXPECT_EQ(quest(1, 2)->GetWinConditionInfo(0), "guard Brave Iris");
    EXPECT_EQ(path->GetStarConditionInfo(0), "within 90");
    // starParam2 is read in pairs of card and number: (21001, 500), (7, 1), (21001, 900). No card
    // has the id 7, so its pair drops out, and the other two are joined by the caption ending in
    // "_add".
    EXPECT_EQ(path->GetStarConditionInfo(1), "Iris deals 500 and Iris deals 900");
    EXPECT_EQ(BattleAreaData::GetDataInfo(2)->bgOffset->localScale.y, 2);
}

// Area 2 lists quests 1 and 2 of area 1 as prerequisites. Passing quest 1 opens the area, though
// the full check still fails and names (1, 2) as the open one. Passing only quest 2 doesn't open
// it, so the first listed quest is what counts for an area.
TEST_F(Quests, AnAreaAsksLessOfItsPrerequisitesThanAQuest) {
    const auto hills = BattleAreaData::GetDataInfo(2);
    EXPECT_FALSE(hills->CanOpenArea());
    progress = {{"1", {{"1", {0}}}}};
    EXPECT_TRUE(hills->CanOpenArea());
    EXPECT_FALSE(BattleMapData::IsPreBattleeAllPassed(hills->preBattle));
    int areaID = 0, questID = 0;
    BattleMapData::GetOneNoPassedID(nullptr, hills->preBattle, areaID, questID);
    EXPECT_EQ(std::pair(areaID, questID), std::pair(1, 2));

    progress = {{"1", {{"2", {0}}}}};
    EXPECT_FALSE(hills->CanOpenArea());
    // An empty list of quests counts as not passed.
    EXPECT_FALSE(BattleMapData::IsPreBattleeAllPassed({{"1", {}}}));
}

// A lock text holds one line for each unmet condition, in the order date, level, prerequisite.
// Quest (2, 3) is within its dates, but its weekday 9 matches no day, so it gets the general "not
// now".
TEST_F(Quests, LocksTellTheirReasons) {
    EXPECT_EQ(lockOf(BattleAreaData::GetDataInfo(3)), "from 6/1\nlevel 9\npass Woods Path");
    EXPECT_EQ(lockOf(quest(2, 2)), "ended 2/1");
    EXPECT_EQ(lockOf(quest(2, 3)), "not now");
    EXPECT_EQ(lockOf(quest(2, 1)), "pass Woods Path\nown Brave Iris");

    progress = {{"1", {{"1", {0}}}}};
    own(21001).attribute["kizuna"] = 10;
    // The first copy meets the kizuna minimum of 10 but not the rarity of 3, so one reason is
    // left.
    EXPECT_EQ(lockOf(quest(2, 1)), "rarity 3");
    quest(1, 1);
    // The rarity lock still stands here, so IsAvailableQuest goes by less than the lock text does.
    // Quest (2, 2) fails because its dates are over.
    EXPECT_TRUE(BattleMapData::IsAvailableQuest(2, 1)) << "though another map is loaded";
    EXPECT_FALSE(BattleMapData::IsAvailableQuest(2, 2));
    own(21001, 3);
    EXPECT_EQ(lockOf(quest(2, 1)), "open") << "each minimum by another copy";
}

// Quest 3 requires the adult quest 2, which requires quest 1. In the other edition quest 2
// vanishes from the list, and quest 3 inherits its prerequisite, so [2] becomes [1]. A direct
// check of {1, 2} then passes with quest 1 alone.
TEST_F(Quests, OtherEditionsPassOverAdultQuests) {
    progress = {{"1", {{"1", {0}}}}};
    EXPECT_FALSE(quest(1, 3)->CanOpenQuest());
    ProjectConfig::isAdult = false;
    EXPECT_THAT(questsOf(1), ElementsAre(1, 3));
    EXPECT_THAT(quest(1, 3)->preBattle.at("1"), ElementsAre(1));
    EXPECT_TRUE(BattleMapData::IsPreBattleeAllPassed({{"1", {1, 2}}}));
}

// Woods allows 2 plays a day. After 3 plays the rest is 0, not -1, because -1 means that an area
// has no limit. With the benefit the limit is 4, which leaves 1, and the cost falls from 5 to 4.
TEST_F(Quests, BenefitsChangeCostAndPlays) {
    const auto woods = BattleAreaData::GetDataInfo(1);
    EXPECT_EQ(woods->RestDailyTimes(3), 0);
    EXPECT_EQ(BattleAreaData::GetDataInfo(2)->RestDailyTimes(), -1);
    masterDataHooks.player.CalculateBenefit = [](int value, const std::string& kind, const std::string&, int,
                                                 int) { return kind == "times" ? value + 2 : value - 1; };
    bool hasBenefit = false;
    EXPECT_EQ(quest(1, 1)->GetCost(hasBenefit), 4);
    EXPECT_TRUE(hasBenefit);
    EXPECT_EQ(woods->RestDailyTimes(3), 1);
}

// The two points with id -1 give the player's waves, 0 by default and 1 as written. Quest (1, 1)
// has no such point, so it has no waves and counts as role play.
TEST_F(Quests, PointsTellWhoFights) {
    const auto waves = quest(1, 3);
    EXPECT_THAT(*waves->GetMyTeammateWave(), ElementsAre(0, 1));
    EXPECT_THAT(waves->GetMembers(MapPointType::Enemy), ElementsAre(9));
    EXPECT_EQ(waves->GetPointType(9), MapPointType::Enemy);
    EXPECT_FALSE(waves->IsRolePlay());
    EXPECT_TRUE(quest(1, 1)->IsRolePlay());
    EXPECT_FALSE(quest(1, 1)->GetMyTeammateWave());
    EXPECT_EQ(waves->teamType(), "normal");
}

// Quests 11, 12 and 21 are open and come from the highest down. Of the locked 25 and 31 the lower
// follows and fills the limit of four.
TEST_F(Quests, SpeedAccessListsTheLatestOpenThenTheEarliestLocked) {
    BattleMapData::SetDataInfo(R"([{"areaID":1,"questID":1},{"areaID":1,"questID":2},{"areaID":2,"questID":1},
        {"areaID":3,"questID":1,"preBattle":{"1":[1]}},{"areaID":2,"questID":5,"preBattle":{"1":[1]}}])");
    std::vector<int> order;
    for (const auto& row : BattleMapData::GetSortedQuestForSpeedAccess(BattleMapData::GetTable(), 4))
        order.push_back(row->areaID * 10 + row->questID);
    EXPECT_THAT(order, ElementsAre(21, 12, 11, 25));
}
