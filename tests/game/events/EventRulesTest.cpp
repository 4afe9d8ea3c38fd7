/*
 * Checks event rules as plain functions on a sample player: which entrances appear, which cards
 * earn a bonus, how a relay team is spread over its battles, and how rankings are shown. The tests
 * write campaigns, passes and bonuses into the player's data, then compare the computed lists,
 * whose order is part of the rule.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/events/arena/RelayRules.h"
#include "game/events/campaign/BonusCards.h"
#include "game/events/entrances/EntranceRules.h"
#include "game/events/ranking/RankValues.h"
#include "game/ui/lists/Rows.h"
#include "tests/game/teams/SamplePlayer.h"

using testing::ElementsAre;

struct EventRules : testing::Test, SamplePlayer {
    // The map owns the campaign and the returned reference lets a test set its dates. Using a key
    // again would replace the campaign and leave the older reference dangling.
    static CampaignInfo& campaign(const std::string& key, int entranceOrder) {
        CampaignInfo& added = *(data().campaignInfo[key] = std::make_shared<CampaignInfo>());
        added.entranceOrder = entranceOrder;
        return added;
    }
    static BattleMapData::Quest relay() { return BattleMapData::GetDataInfo(90500, 0); }
};

TEST_F(EventRules, PlayableCampaignsHaveTheFirstEntrances) {
    constexpr auto past = "2001/01/01 00:00+08:00", future = "2999/01/01 00:00+08:00";
    // Playable campaigns come by falling entrance order, so 5 stands before 3. Order 0 means no
    // entrance, and "coming" is left out because it has not begun.
    campaign("three", 3);
    campaign("hidden", 0);
    campaign("five", 5);
    campaign("coming", 7).dateBegin = future;
    // It has ended but may still be viewed, so it is listed after the playable ones in spite of
    // its higher order 9. "gone" is past both dates and disappears.
    CampaignInfo& over = campaign("over", 9);
    over.dateBegin = "2000/01/01 00:00+08:00";
    over.dateEnd = past;
    over.viewDateEnd = future;
    CampaignInfo& gone = campaign("gone", 8);
    gone.dateEnd = gone.viewDateEnd = past;
    // A key may hold a null campaign; the listing has to pass over it.
    data().campaignInfo["none"] = nullptr;

    EXPECT_THAT(EntranceRules::CampaignKeys(), ElementsAre("five", "three", "over"));
}

TEST_F(EventRules, APassHasAnEntranceWhileItLeadsSomewhere) {
    data().myQualifies = {{50001, ""}, {50002, ""}, {50003, ""}};
    EXPECT_THAT(EntranceRules::PassCommands(), ElementsAre(testing::Field(&CommandData::param1, 50003)));
    // The login bonus gives one more of the passes somewhere to lead. Without passes, the bonus
    // alone makes no entrance.
    data().loginBonus["daily"] = std::make_shared<LoginBonus>();
    EXPECT_EQ(EntranceRules::PassCommands().size(), 2u);
    data().myQualifies.clear();
    EXPECT_TRUE(EntranceRules::PassCommands().empty());
}

TEST_F(EventRules, BonusCardsAreListedOnceAndTheBestFirst) {
    const auto low = std::make_shared<Benefit>(), high = std::make_shared<Benefit>();
    low->rate = 1.125f;
    low->paramArray4 = {1};
    high->rate = 1.375f;
    high->paramArray4 = {2, 1};

    std::vector<std::pair<int, int>> hints;
    // Card 1 is named by both benefits but listed once, with the rate of the first one given. The
    // percentages are rounded from 37.5 to 38 and from 12.5 to 12.
    for (const BonusCard& card : BonusCard::Of({low, high})) hints.emplace_back(card.cardID, card.Percent());
    EXPECT_THAT(hints, ElementsAre(std::pair(2, 38), std::pair(1, 12)));
}

TEST_F(EventRules, EveryBattleIsDealtACardBeforeAnyGetsASecond) {
    // Twelve slots make three battles of four. Gaps in the input are skipped and cards go round in
    // turn: a, b, c open the battles, then d joins a and e joins b.
    EXPECT_THAT(RelayRules::Deal({"a", "b", "", "c", "d", "e", "", "", "", "", "", ""}, *relay()),
                ElementsAre("a", "d", "", "", "b", "e", "", "", "c", "", "", ""));
    // Thirteen cards do not fit into twelve slots; the surplus is dropped and the size stays
    // fixed.
    EXPECT_EQ(RelayRules::Deal(RelayRules::AssetIDs(13, "x"), *relay()).size(), 12u);
    EXPECT_FALSE(RelayRules::HasMemberInEachBattle(RelayRules::Deal({"a", "b"}, *relay()), *relay()));
    EXPECT_TRUE(RelayRules::HasMemberInEachBattle({}, *BattleMapData::GetDataInfo(90400, 1)));
}

TEST_F(EventRules, NoPickMayEmptyABattle) {
    const RelayRules::AssetIDs team = {"a", "b", "", "", "c", "", "", "", "d"};
    // The battles hold a and b, c alone, and d alone. Clearing slot 4 or moving c into the empty
    // slot 2 would empty the second battle. Putting c on slot 0 is fine because a changes places
    // with it, and b can leave because a stays.
    const std::tuple<int, const char*, bool> cases[] = {{4, "", false}, {1, "", true},   {2, "c", false},
                                                        {0, "c", true}, {11, "b", true}, {8, "new", true}};
    for (const auto& [slot, card, isAllowed] : cases)
        EXPECT_EQ(RelayRules::AllowsPick(team, slot, card, *relay()), isAllowed) << slot << card;
}

TEST_F(EventRules, PointsStandInsideTheirTier) {
    Ranking entry;
    entry.type = "playercpu";
    entry.point = 400;
    const TierProgress progress = TierProgress::Of(entry, "playercpu");
    // With 300 missing to 700, the point count 400 is a quarter of the way through a tier that
    // runs from 300 to 700.
    EXPECT_EQ(std::tuple(progress.tier->level, progress.fraction, progress.next, progress.missing),
              std::tuple(3, 0.25f, 700, 300));

    // Above the last tier there is no next goal, and an unknown ranking type yields no tier at
    // all.
    entry.point = 9000;
    EXPECT_FALSE(TierProgress::Of(entry, "playercpu").hasNext);
    EXPECT_FALSE(TierProgress::Of(entry, "unknown").tier);
}

TEST_F(EventRules, RanksTellTheirChangeAndOrderTheRows) {
    // A smaller rank is better, so going from 8 to 5 is rising. A last rank of 0 means there was
    // none, hence "new"; an unchanged rank gets no caption.
    const std::tuple<int, int, const char*> cases[] = {{5, 8, "20_ranking_hint_rising"},
                                                       {8, 5, "20_ranking_hint_declining"},
                                                       {3, 0, "20_ranking_hint_new"},
                                                       {4, 4, ""},
                                                       {0, 0, ""}};
    for (const auto& [rank, lastRank, key] : cases)
        EXPECT_EQ(RankValues::ChangeCaptionKey(rank, lastRank), key);

    const NumericNameOrder order{.isAscending = true};
    // The rank decides before the name and is compared as a number, so 3 precedes 12 even with the
    // later name. A row without a rank comes last.
    EXPECT_LT(order(RankValues::RowName(3, "z"), RankValues::RowName(12, "a")), 0);
    EXPECT_LT(order(RankValues::RowName(12, "z"), RankValues::RowName(std::nullopt, "a")), 0);
}
