/*
 * Checks the rules behind expeditions: the route's clock and daily limits, errands and their
 * teams, the collection, the skill tree, the garden and the crafting pot. A fixture stops the
 * clock at a known moment and provides a sample player. Tests add benefits, sent expeditions,
 * cards and items to that player's data, from which the rules compute their answers. Some tests
 * replace whole master tables with short JSON so that the expected numbers can be worked out by
 * hand.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/scene/Clock.h"
#include "game/expedition/ClockText.h"
#include "game/expedition/collection/CollectionPlan.h"
#include "game/expedition/errands/Errands.h"
#include "game/expedition/garden/GardenRules.h"
#include "game/expedition/route/Route.h"
#include "game/expedition/tree/TreeRules.h"
#include "game/lobby/rules/QuickGamePrice.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/net/ServerUtil.h"
#include "game/net/StartNet.h"
#include "tests/game/teams/SamplePlayer.h"

namespace {

using testing::ElementsAre;

class ExpeditionRules : public testing::Test, public SamplePlayer {
  public:
    // Date and real time are fixed so that results do not depend on the day the tests run. Dates
    // in the tests are past or future relative to this noon.
    ExpeditionRules() {
        StartNet();
        engine::time().setRealTime(1000);
        engine::time().setNow(*engine::parseDate("2026/12/9 12:00+08:00"));
    }

    // The pointer is shared with the player's list, so filling in the fields after adding still
    // reaches the stored benefit. With byPass it is tied to pass 50002; otherwise it needs no
    // qualification.
    static void benefit(const char* paramType, int value, float rate, bool byPass = false) {
        const auto granted = data().benefit.emplace_back(std::make_shared<Benefit>());
        granted->condition = "times";
        granted->paramType = paramType;
        granted->param1 = granted->param2 = -1;
        granted->value = value;
        granted->rate = rate;
        if (byPass) granted->qualifications = {50002};
    }

    // Returns the record inside the player's list, so a test can go on changing it, for instance
    // its accumulated count.
    static Expedition& send(int id, std::vector<std::string> team = {}) {
        Expedition& record = data().myExpedition.emplace_back(id);
        record.isStarted = true;
        record.assetIDs = std::move(team);
        return record;
    }

    template <class List>
    static std::vector<int> ids(const List& rows) {
        std::vector<int> found;
        for (const auto& row : rows) found.push_back(row->id);
        return found;
    }
};

}  // namespace

TEST_F(ExpeditionRules, TheRoutesClockRoundsToEvenAndStopsAtBothEnds) {
    benefit("expedition", 2, 1.5);
    const int cap = Route::Clock::Of(1).cap;
    // Thirteen hours stop at the cap of 12:20:00, and a start in the future counts as zero. Half
    // seconds go to the even neighbour: 3598.5 becomes 3598 and 3599.5 becomes 3600.
    for (const auto& [passed, text] :
         {std::pair(13 * 3600.0, "12:20:00"), {3598.5, "0:59:58"}, {3599.5, "1:00:00"}, {-30, "0:00:00"}})
        EXPECT_EQ(ClockText(ClockText::Since(ServerUtil::serverTime().addSeconds(-passed), cap)).Text(),
                  text);
    // Hours run on past 24 and do not turn into days.
    EXPECT_EQ(ClockText(90000).Text(), "25:00:00");
    EXPECT_EQ(ClockText(-60).Text(), "0:00:00");
}

TEST_F(ExpeditionRules, TheFirstLookAtTheDayOnlyNotesIt) {
    Route::DayWatch watch;
    const engine::DateTime noon = ServerUtil::serverTime();
    // The watch has nothing to compare with at first, so it stores the day and reports no change.
    // Otherwise opening the screen would look like midnight passing.
    EXPECT_FALSE(watch.Check(noon).serverDay);
    EXPECT_FALSE(watch.Check(noon.addSeconds(60)).serverDay);
    const Route::DayWatch::Change change = watch.Check(noon.addSeconds(86400));
    EXPECT_TRUE(change.serverDay && change.clientDay);
}

TEST_F(ExpeditionRules, RatesScaleTheDailyLimitAndValuesAddToIt) {
    benefit("idlegame", 2, 1, true);
    benefit("idlegame", 1, 1.5);
    DefPointInformation point;
    point.consume_limit = 3;
    // The rate applies to the base alone: 3 × 1.5 + 2 + 1 is 7.5, which comes out as 8. The parts
    // listed beside it add up to 6, since the rate's share appears in the total only.
    const auto limit = Route::DailyLimit::Of(point, 1);
    EXPECT_THAT((std::vector{limit.total, limit.base, limit.byQualification, limit.byEvent}),
                ElementsAre(8, 3, 2, 1));
    // The argument is the number already used, so with a limit of 8 the eighth use is allowed
    // after 7 and a ninth is not.
    EXPECT_TRUE(limit.Allows(7) && !limit.Allows(8));
    // A limit of -1 means unlimited.
    point.consume_limit = -1;
    EXPECT_TRUE(Route::DailyLimit::Of(point, 1).Allows(1000));
}

TEST_F(ExpeditionRules, ATeamShortensAnErrandAndEarnsSlots) {
    benefit("expedition", 2, 1);
    for (const int cardID : {21001, 21002}) {
        const auto card = own(std::to_string(cardID), cardID);
        card->limit = 3;
        card->SetLevel(30);
    }
    const ExpeditionInformation& errand = *ExpeditionData::GetDataInfo(103);
    const Expedition unsent(103);
    const auto most = [&](const Expedition* status) {
        return ClockText(Errands::Terms::Of(errand, status).expdIntervalMaxSec).Text();
    };
    Expedition& sent = send(103, {"21001", "", "21002"});
    // The team brings the time down to 8:20:00 from the 10:00:00 of a record without one. Passing
    // no record at all is a case of its own and gives 8:00:00. The empty middle slot does no harm.
    EXPECT_EQ(most(&sent), "8:20:00");
    EXPECT_EQ(most(nullptr), "8:00:00");
    EXPECT_EQ(most(&unsent), "10:00:00");
    EXPECT_EQ(Errands::Terms::Of(errand, &sent).giftExtraSize, 1);
    EXPECT_EQ(Errands::Terms::Of(errand, &sent).lootExtraSize, 0);

    // The wording follows the accumulated count: none yet is too short, 10 is an ordinary recall,
    // and 11 has reached the maximum.
    for (const auto& [count, ending] : {std::pair(0, "Ask_tooShort"), {10, "Ask"}, {11, "Ask_reachMax"}}) {
        sent.accumulateCount = count;
        EXPECT_THAT(Errands::RecallQuestion(sent), testing::EndsWith(ending));
    }
}

TEST_F(ExpeditionRules, TheListIsFilteredAndItsSelectionAvoidsWhatHasEnded) {
    // Errand 1 is over, 2 admits two cards, 3 admits all, and 4 admits a card that the character
    // asked for below does not have.
    ExpeditionData::SetDataInfo(R"([{"id": 1, "requireCards": [21001, 21002],
         "dateBegin": "2019/1/1 00:00+08:00", "dateEnd": "2020/1/1 00:00+08:00"},
        {"id": 2, "availableCards": [21001, 21002]}, {"id": 3}, {"id": 4, "availableCards": [21003]}])");
    const Errands::List all = Errands::All();
    EXPECT_THAT(ids(Errands::ForCards(all, Errands::CardsOfCharacter(20101))), ElementsAre(2, 3));
    // With no previous choice, or one that has ended, the first running errand is taken. A running
    // one is kept, and so is an ID the list does not contain.
    for (const auto& [previous, chosen] : {std::pair(-1, 2), {1, 2}, {4, 4}, {9, 9}})
        EXPECT_EQ(Errands::Choose(all, previous), chosen) << previous;
    EXPECT_FALSE(Errands::IsListed(*all[0], nullptr));
    // An ended errand stays listed while a record of it exists, so that a team still out can be
    // brought home.
    EXPECT_TRUE(Errands::IsListed(*all[0], &send(1)));
}

TEST_F(ExpeditionRules, TheAutomaticTeamTakesOnlyUnitsThatMayGo) {
    int experience = 0;
    // Experience rises by 10 along the list, so the later a card stands, the stronger it is.
    for (const int cardID : {21001, 21002, 21004, 21005, 21006, 20101, 22001})
        own(std::to_string(cardID), cardID)->experience = experience += 10;
    send(1);
    send(101, {"21005"});
    // Strongest first: 22001 and 20101 would lead by experience but may not go, and 21005 is away
    // on errand 101. That leaves 21006, 21004 and 21002, while 21001 is the weakest and finds no
    // room.
    EXPECT_THAT(Errands::BestTeam(*ExpeditionData::GetDataInfo(103), 3, -1),
                ElementsAre("21006", "21004", "21002"));
    EXPECT_THAT(Errands::BestTeam(*ExpeditionData::GetDataInfo(105), 3, -1), ElementsAre("21006", "21004"));
    EXPECT_THAT(Errands::BestTeam(*ExpeditionData::GetDataInfo(103), 3, 1), ElementsAre("21006"));

    send(102);
    EXPECT_FALSE(Errands::IsCapReached()) << "the route is no errand";
    // Now 101, 102 and 104 are out, and the third errand reaches the cap. The route's own record,
    // 1, does not count.
    send(104);
    EXPECT_TRUE(Errands::IsCapReached());
}

TEST_F(ExpeditionRules, APlanOfTheCollectionStopsWhereItsItemsEnd) {
    data().myProfile->expeditionCollectionLevel["1"].hp = 1;
    data().myItems.emplace_back(10055, 11);
    // Upgrading repeats until it is refused. From level 1 the plan gets to 3 for 8 of the 11
    // items; the 3 left over cannot pay the 10 that predictNeed shows.
    CollectionPlan plan(*ExpeditionData::GetDataInfo(1), AbilityType::HP);
    while (plan.Upgrade()) continue;
    EXPECT_THAT((std::vector{plan.ToLevel, plan.predictNeed, plan.CalcualteConsumeNeed()}),
                ElementsAre(3, 10, 8));
    EXPECT_EQ(plan.GetAbilityValueString(3), "120");
    EXPECT_FALSE(CollectionPlan(*ExpeditionData::GetDataInfo(1), AbilityType::MDEF).CanUpgrade())
        << "it has no price";

    EXPECT_THAT(CollectionPlan::OpenExpeditions(1), ElementsAre(1));
    // Passing this quest opens the second expedition, whose collection was closed just before.
    pass(90000, {5});
    EXPECT_THAT(CollectionPlan::OpenExpeditions(1), ElementsAre(1, 2));
}

TEST_F(ExpeditionRules, TheTreeIsLaidOutAndOpensAtItsLowestLearnableNode) {
    YggdrasillData::SetDataInfo(
        R"([{"id": 1}, {"id": 2, "requireID": 1, "offset": 2}, {"id": 3, "requireID": 2}, {"id": 4, "line": 1}])");
    const auto layout = TreeRules::Layout::Of(YggdrasillData::GetTable(), 1, 120, 40);
    ASSERT_EQ(layout.places.size(), 3u);
    EXPECT_THAT((std::vector{layout.places[0].y, layout.places[1].y, layout.places[2].y}),
                ElementsAre(0, 200, 320));
    EXPECT_EQ(layout.height + 120, 442);
    // With node 1 learned, node 2 is the lowest one to learn. Scroll runs from 1 at the top to 0
    // at the bottom, so its place is 1 - 200 / 320 = 0.375.
    EXPECT_FLOAT_EQ(TreeRules::OpeningScroll(layout, TreeRules::StatesOf(layout, {1}, 0)), 0.375);
}

TEST_F(ExpeditionRules, ChainsCrossLinesAndEndInACircle) {
    using enum TreeRules::State;
    YggdrasillData::SetDataInfo(
        R"([{"id": 1, "consumeNeed": 10}, {"id": 2, "requireID": 1, "line": 1, "consumeNeed": 20},
        {"id": 3, "requireID": 2, "line": 1, "consumeNeed": 30},
        {"id": 4, "requireID": 5, "line": 2, "consumeNeed": 20}, {"id": 5, "requireID": 4, "line": 3, "consumeNeed": 15}])");
    const auto layout = TreeRules::Layout::Of(YggdrasillData::GetTable(), 4, 120, 40);
    // A node is locked when the points do not cover its whole unlearned chain. Node 2 costs 20
    // plus 10 for node 1, just the 30 at hand; node 3 would need 60, and the circle of 4 and 5
    // needs 35.
    EXPECT_THAT(TreeRules::StatesOf(layout, {}, 30),
                ElementsAre(Unlearned, Unlearned, Locked, Locked, Locked));
    // A learned node ends the chain, so node 3 costs just its own 30, even though node 1 below is
    // not learned.
    EXPECT_THAT(TreeRules::StatesOf(layout, {2}, 35),
                ElementsAre(Unlearned, Learned, Unlearned, Unlearned, Unlearned));
    EXPECT_THAT(ids(TreeRules::ChainOf(YggdrasillData::GetDataInfo(2), {})), ElementsAre(2, 1));
    // Nodes 4 and 5 require each other. The walk stops when it comes back to a node it already
    // has; otherwise it would never end.
    EXPECT_THAT(ids(TreeRules::ChainOf(YggdrasillData::GetDataInfo(4), {})), ElementsAre(4, 5));
}

TEST_F(ExpeditionRules, APlotRipensByTheClock) {
    using enum FarmingSlotStatus;
    // Slot 0 is past its date and ripe, slot 1 still waits. Slot 2 has a plant but no date and
    // counts as growing, slot 3 has no plant, and slot 4 has no record at all; both are idle.
    data().myFarming = {
        {0, "2020/1/1 00:00+08:00", 10070}, {1, "2040/1/1 00:00+08:00", 10070}, {2, "", 10070}, {3, "", 0}};
    for (const auto& [slotID, status] :
         {std::pair(0, CanReceive), {1, Growing}, {2, Growing}, {3, Idle}, {4, Idle}})
        EXPECT_EQ(Plot::Of(slotID).status, status) << slotID;
}

TEST_F(ExpeditionRules, ThePotHoldsFourOwnedResources) {
    using enum CraftingPot::Change;
    for (const int id : {10073, 10074, 10075, 10076, 10077}) data().myItems.emplace_back(id, 1);
    CraftingPot pot;
    // 10070 is not among the items added above, so the pot refuses it.
    EXPECT_EQ(pot.Toggle(10070), None);
    for (const int id : {10073, 10074, 10075, 10076}) EXPECT_EQ(pot.Toggle(id), Added);
    // The fifth is owned as well, but the four places are taken.
    EXPECT_EQ(pot.Toggle(10077), None);
    // Owning is checked by amount: two are asked for and one is there.
    pot.resources[0].amount = 2;
    EXPECT_FALSE(pot.IsOwned());
    EXPECT_EQ(pot.Toggle(10073), Removed);
    data().myItems[1].amount = 0;
    // One resource was taken out by hand and another has run out, so two of the four remain.
    pot.DropUsedUp();
    EXPECT_EQ(pot.resources.size(), 2u);

    // One mark per character, not per byte, and just the first character of the mask is used, even
    // when it is a wide one. An empty mask falls back to spaces, so the length of the name still
    // shows.
    EXPECT_EQ(Recipes::Masked("蘋果派", "?!"), "???");
    EXPECT_EQ(Recipes::Masked("Pie", "？!"), "？？？");
    EXPECT_EQ(Recipes::Masked("Pie", ""), "   ");
}
