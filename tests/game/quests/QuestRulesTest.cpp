/*
 * Checks the rules for choosing areas and quests, for counting the runs a player may make and for
 * listing quests to mop up, mostly as plain function calls on the sample player's data. A test
 * first brings the player to a state with pass, played and own, then asks a rule and compares ids
 * or counts. Results depend on the state at the moment of the call, so the order of steps within a
 * test matters.
 */
#include <gtest/gtest.h>

#include "game/masterdata/cards/CardData.h"
#include "game/quests/prepare/PrepareBattleObject.h"
#include "game/quests/rules/MopUpLists.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/rules/QuestPlays.h"
#include "tests/game/teams/SamplePlayer.h"

namespace {

class QuestRules : public testing::Test, public SamplePlayer {
  public:
    static BattleMapInformation quest(int areaID, int questID) {
        return *BattleMapData::GetDataInfo(areaID, questID);
    }

    static void played(const std::string& key, int count) {
        // Appends an entry without looking for an older one of the same key, so a test gives the
        // whole count in one call.
        PlayLog& log = data().playLogs.emplace_back();
        log.key = key;
        log.counter = count;
    }

    static std::string named(const MopUpLists::List& list) {
        std::string text;
        // A space follows each id, the last one too, so expected texts end in a space and an empty
        // list gives an empty text.
        for (const auto& entry : list) text += QuestPlays::RowID(entry.areaID, entry.questID) + " ";
        return text;
    }
};

TEST_F(QuestRules, TheAreaOfTheHighestOrderIsChosen) {
    BattleAreaData::SetDataInfo(R"([
        {"id": 1, "category": 101, "order": 5}, {"id": 2, "category": 101, "order": 5},
        {"id": 3, "category": 101, "order": 9, "dateBegin": "2001/01/01", "dateEnd": "2002/01/01"},
        {"id": 4, "category": 101, "order": 9, "displayRule": 2}, {"id": 5, "category": 102, "order": 9},
        {"id": 6, "category": 101, "order": 7, "displayRule": 1, "dateBegin": "2001/01/01", "dateEnd": "2002/01/01"}])");
    // Areas 1 and 2 tie at order 5 and the later one wins. Area 3 has order 9 but ended in 2002, 4
    // is kept out by its displayRule and 5 belongs to another category.
    EXPECT_EQ(QuestChoice::DefaultArea(AreaCategory::MAIN, {1, 2, 3, 4, 5}), 2);
    // Area 6 has ended like area 3, but its displayRule of 1 keeps it eligible, and order 7 beats
    // 5.
    EXPECT_EQ(QuestChoice::DefaultArea(AreaCategory::MAIN, {1, 6}), 6);
    EXPECT_EQ(QuestChoice::DefaultArea(AreaCategory::EVENT, {1, 2, 3, 4, 5, 6}), -1);
}

TEST_F(QuestRules, AnAreaIsEnteredAtItsLatestQuestOfTheFirstTab) {
    pass(90000, {1, 2, 3});
    EXPECT_EQ(QuestChoice::QuestOnEntering(BattleMapData::GetDataInfos(90000)), 4);
    EXPECT_EQ(QuestChoice::QuestOnEntering({}), 0);

    pass(90800, {1, 2, 3, 4, 5});
    const auto quests = BattleMapData::GetDataInfos(90800);
    EXPECT_EQ(QuestChoice::QuestOnEntering(quests), 5);
    EXPECT_EQ(QuestChoice::LatestOpenQuest(quests, false), 5);
    // With quests 1 to 5 passed the flag decides: false stays at 5, as entering does, while true
    // goes on to 6.
    EXPECT_EQ(QuestChoice::LatestOpenQuest(quests, true), 6);
}

TEST_F(QuestRules, WhatFollowsAQuest) {
    using enum QuestChoice::Aftermath;
    // Must come before the first pass: a quest not yet passed counts as lost.
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90700, 1), false), Lost);
    pass(90700, {1});
    pass(90800, {3, 5});
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90700, 1), false), NextArea);
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90700, 1), true), Nothing);
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90800, 3), false), Nothing);
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90800, 3), true), OfferAgain);
    EXPECT_EQ(QuestChoice::AfterPlaying(quest(90800, 5), false), CategoryEnds);
}

TEST_F(QuestRules, MemoriesOfTheMainStoryEndWhereThePlayerStands) {
    pass(90000, {20, 1, 2, 3, 4});
    std::vector<int> questIDs;
    for (const auto& row : QuestChoice::MemoryQuests(*BattleAreaData::GetDataInfo(90000)))
        questIDs.push_back(row->questID);
    // Of the five passed quests just 20 and 4 remain, and 20 comes first although its number is
    // higher.
    EXPECT_EQ(questIDs, (std::vector{20, 4}));
}

TEST_F(QuestRules, RunsAreBoundByPointsAndByBothLimits) {
    // Both are copies, so the changes to cost, key and limit below leave the master data as it
    // was.
    BattleMapInformation unlimited = quest(90700, 1), limited = quest(90100, 1);  // its area has three plays
    unlimited.cost = 10;
    // 57 points pay for five runs at 10 each. The limited quest can be paid for as often, but the
    // three plays of its area bring most down to 3, while affordable ignores that limit.
    EXPECT_EQ(QuestPlays::RunBounds(unlimited, 57).most, 5);
    EXPECT_EQ(QuestPlays::RunBounds(limited, 57).most, 3);
    EXPECT_EQ(QuestPlays::RunBounds(limited, 57).affordable, 5);

    limited.playLogKey = "own";
    limited.playLogLimit = 6;
    played("own", 4);
    // The quest's own limit leaves 6 - 4 = 2 plays, fewer than the 3 of its area, and the smaller
    // number counts.
    EXPECT_EQ(QuestPlays::Left(limited), 2);
    EXPECT_EQ(QuestPlays::RunBounds(quest(90800, 2), 0).most, 99);  // it is free
    EXPECT_EQ(QuestPlays::RunBounds(quest(90800, 3), 57).most, 0);
}

TEST_F(QuestRules, TheMopUpListsTheLatestLimitedQuestOfEachArea) {
    pass(90000, {1, 2, 3, 4, 5});
    pass(90100, {1, 2});
    pass(90200, {1, 2});
    // Passing quests is not enough: as long as no area is open the list stays empty.
    EXPECT_EQ(named(MopUpLists::GetNormalMopUpList()), "");
    data().myOpenArea = {90000, 90100, 90200};
    played("quest_90200_1", 1);
    const MopUpLists::List list = MopUpLists::GetNormalMopUpList();
    EXPECT_EQ(named(list), "90100_002 90200_001 ");
    EXPECT_EQ(named(MopUpLists::TryFilterItem(list, 10062)), "90200_001 ");
    EXPECT_EQ(QuestPlays::DistinctLoots(*list[1].mapInfo).size(), 1u);
    // Five runs are asked for, but each quest is charged only for the plays it has left: three in
    // area 90100, and two in 90200, where one is already logged.
    EXPECT_EQ(MopUpLists::CalculateTotalCost(list, 5), 3 * 10 + 2 * 10);

    // Three plays use up the area's limit, so its quest drops out of the list altogether.
    played("area_90100", 3);
    EXPECT_EQ(named(MopUpLists::GetNormalMopUpList()), "90200_001 ");
}

TEST_F(QuestRules, ACharactersQuestsGoByWhatTheyDrop) {
    own("first", 21001);
    // A second card of the same character must not list its quests twice.
    own("second", 21001);
    pass(21001, {21001001, 21001002});
    pass(90200, {1, 2});
    const MopUpLists::List list = MopUpLists::GetCardMopUpList();
    EXPECT_EQ(named(MopUpLists::OfType(list, MopUpQuestType::Card)), "21001_21001001 ");
    EXPECT_EQ(named(MopUpLists::OfType(list, MopUpQuestType::Ink)), "21001_21001002 ");
    EXPECT_EQ(named(MopUpLists::OfType(list, MopUpQuestType::Default)), "90200_002 ");
}

TEST_F(QuestRules, AnOpponentsCardIsShownAsACopy) {
    const BattleMapInformation map = quest(90700, 1);
    const auto info = CardData::GetDataInfo(21001);
    MapPoint point(2, 1, 21001, MapPointType::Enemy, "");
    // Without an opponent the card takes its level from the map.
    EXPECT_EQ(PrepareBattleObject::EnemyCard(map, point, *info, nullptr)->GetLevel(), map.level);

    PlayerData opponent;
    opponent.cards = {std::make_shared<Card>("theirs", 21001, 4, 2, 0)};
    point.level = 9;
    // The id and the limit come from the opponent's card, the level 9 from the point. The
    // opponent's own card must still be at level 1 afterwards, or showing it would have changed
    // it.
    const auto shown = PrepareBattleObject::EnemyCard(map, point, *info, &opponent);
    EXPECT_EQ(std::tuple(shown->assetID, shown->GetLevel(), shown->limit), std::tuple("theirs", 9, 2));
    EXPECT_EQ(opponent.cards[0]->GetLevel(), 1);
}

}  // namespace
