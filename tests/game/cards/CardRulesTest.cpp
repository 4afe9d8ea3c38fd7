// The rules of this folder that need no screen.
#include "game/cards/dialogs/ExpFeeding.h"
#include "game/cards/library/LibraryRewards.h"
#include "game/cards/selector/CardSelection.h"
#include "game/cards/skills/SkillStanding.h"
#include "game/cards/training/TrainingPlan.h"
#include "game/masterdata/skills/SkillData.h"
#include "tests/game/cards/CardsTest.h"

namespace {

using testing::ElementsAre;

// Rules tested on plain objects with a few numbers each. The sample world is still loaded, because
// the experience curve, skills and rewards come from its tables.
class CardRules : public CardsTest {
  protected:
    // The curve's totals begin with 50, 120, 220, 360, 540.
    static ExpFeeding feeding(std::vector<ExpFeeding::Food> foods, int experience, int maxLevel) {
        // A million gold at 1 gold per point keeps gold from being the limit until a test lowers
        // it.
        return {std::move(foods), 1'000'000, 1, 10, experience, maxLevel};
    }
};

TEST_F(CardRules, GoldBoundsTheFoodsAndEachBoundsTheOthers) {
    ExpFeeding fed = feeding({{100, 50}, {1000, 1}}, 0, 60);
    fed.gold = 2501, fed.goldPerExp = 2;
    // 2501 gold at 2 per point pays for 1250.5 points, which is rounded up.
    EXPECT_EQ(fed.Capacity(), 1251);
    // Twelve foods of 100 fit into 1251 points; the second food is bounded by the one that is
    // owned.
    EXPECT_EQ(fed.MaxOf(0), 12);
    EXPECT_EQ(fed.MaxOf(1), 1);
    fed.foods[1].chosen = 1;
    // The chosen 1000 leaves 251 points, enough for two foods of 100.
    EXPECT_EQ(fed.MaxOf(0), 2);
    fed.foods[0].chosen = 13;
    // 13 foods make 1300 points, already more than 1251. The negative answer tells this apart from
    // 0, where the others just leave no room.
    EXPECT_EQ(fed.MaxOf(1), -1);
}

TEST_F(CardRules, TheLastFoodMayPassTheLevelCap) {
    // Level 3 ends at 220, so 219 is the most a card may hold and 119 are left. One food of 100
    // falls short, the second passes the cap and is still allowed, and a third would be wasted
    // whole.
    EXPECT_EQ(feeding({{100, 9}}, 100, 3).MaxOf(0), 2);
    EXPECT_EQ(feeding({{100, 9}}, 219, 3).Capacity(), 0);
}

TEST_F(CardRules, AFoodTakesThePlaceOfWhatWouldBeWasted) {
    ExpFeeding fed = feeding({{1, 500, 150}, {100, 9, 1}}, 0, 3);  // 219 until the cap
    // 150 + 100 points are 31 more than the 219 that fit, so the first food gives up 31 and keeps
    // 119.
    fed.SpareOthers(1);
    EXPECT_EQ(fed.foods[0].chosen, 119);
    fed.foods[1].chosen = 3;
    // Three foods of 100 pass 219 by themselves, so nothing of the other remains.
    fed.SpareOthers(1);
    EXPECT_EQ(fed.foods[0].chosen, 0);
}

TEST_F(CardRules, NothingDividesByZeroOrOverflows) {
    // A food worth 0 points would be a divisor of zero, and 9999 foods of two thousand million
    // points don't fit into an int.
    ExpFeeding fed = feeding({{0, 5}, {2'000'000'000, 9999}}, 0, 3);
    // When a point costs nothing, an empty purse is no limit. The level cap still is: one big food
    // already passes 219.
    fed.gold = fed.goldPerExp = 0;
    EXPECT_EQ(fed.MaxOf(0), 0);
    EXPECT_EQ(fed.MaxOf(1), 1);
    EXPECT_TRUE(fed.OfferFor(1, 1).canPay);
}

TEST_F(CardRules, ALevelButtonTakesFromAllFoodsAndWastesLeast) {
    struct Case {
        std::vector<ExpFeeding::Food> foods;
        // The button may give from fewest to most levels. The offer is the highest number that can
        // be paid, or most if none can.
        int fewest, most, gold, levels;
        std::vector<int> amounts;  // none: can't be paid
    };
    const std::vector<ExpFeeding::Food> mixed{
        {.exp = 1, .owned = 30}, {.exp = 100, .owned = 2}, {.exp = 500, .owned = 1}};
    // From 0 points, 1, 2, 4 and 5 levels need 50, 120, 360 and 540. Five foods of 100 thus reach
    // 4 levels, using four. In the mixed stock, 120 is met exactly by 20 small ones and one of
    // 100; for 540, 500 + 30 falls short, so a 100 goes with the 500. With 99 gold not even one
    // food of 100 can be paid. The last case shows that an earlier choice of 9 is not counted.
    const Case cases[] = {
        {{{100, 5}}, 1, 5, 5000, 4, {4}},   {{{100, 5}}, 6, 10, 5000, 10, {}},
        {{{100, 5}}, 1, 1, 99, 1, {}},      {mixed, 1, 1, 5000, 1, {0, 1, 0}},
        {mixed, 2, 2, 5000, 2, {20, 1, 0}}, {mixed, 4, 4, 5000, 4, {0, 0, 1}},
        {mixed, 5, 5, 5000, 5, {0, 1, 1}},  {{{.exp = 100, .owned = 9, .chosen = 9}}, 1, 1, 5000, 1, {1}}};
    for (const Case& each : cases) {
        ExpFeeding fed = feeding(each.foods, 0, 10);
        fed.gold = each.gold;
        const ExpFeeding::LevelOffer offer = fed.OfferFor(each.fewest, each.most);
        EXPECT_EQ(offer.levels, each.levels);
        EXPECT_EQ(offer.canPay, !each.amounts.empty());
        EXPECT_EQ(offer.amounts, each.amounts) << each.levels << " levels for " << each.gold;
    }
}

TEST_F(CardRules, InATeamEveryCardKeepsItsPlace) {
    CardSelection team{{"A"}, 3, true}, other{{"A", "B", "C"}, 3, false};
    // The team goes A; A,B; _,B; C,B. The gap left by A is kept, so B does not move up, and C
    // fills it.
    for (const char* tapped : {"B", "A", "C"}) EXPECT_TRUE(team.Toggle(tapped));
    EXPECT_THAT(team.selectList, ElementsAre("C", "B"));
    // All three places are taken, so D is refused. Outside a team, taking A out closes the gap.
    EXPECT_FALSE(other.Toggle("D"));
    other.Toggle("A");
    EXPECT_THAT(other.selectList, ElementsAre("B", "C"));
}

TEST_F(CardRules, RewardStepsAreEarnedNextAndBest) {
    const auto curve = CurveAbilityData::GetDataInfos(201, 2);  // at 10, 20 … 60
    const auto ordinals = [&](int level) {
        // At level 25 the steps are 20 reached, 30 next, and 40 as the last one within 45. The
        // best one depends on the 45 alone and not on the level; -1 stands for no step.
        const RewardSteps steps(curve, level, 45);
        const auto of = [](const auto& step) { return step ? step->ordinal : -1; };
        return std::tuple(of(steps.current), of(steps.next), of(steps.best));
    };
    EXPECT_EQ(ordinals(25), std::tuple(20, 30, 40));
    EXPECT_EQ(ordinals(4), std::tuple(-1, 10, 40));
    EXPECT_EQ(ordinals(60), std::tuple(60, -1, 40));

    CurveAbilityInformation reward;
    // A rate is shown as a percentage, 0.0525 as +5.25, and the fields left at zero are not
    // mentioned.
    reward.atk = 30, reward.criRate = 0.0525;
    EXPECT_EQ(GetCurveAbilityDataString(&reward),
              "Attack+30 " + engine::compose(Caption::Get("2_lobby_build_extra_criRate"), "+5.25"));
}

TEST_F(CardRules, ASkillsButtonsFollowItsLevelAndItsViewer) {
    const int id = row(SAFFI)->ultimate;
    const auto card = own(SAFFI, "a");
    const auto standing = [&](SkillStanding::Viewer viewer, int learnLV = 1) {
        // The card has no experience and so is at level 1, which makes a learning level of 30 out
        // of reach.
        return SkillStanding(*SkillData::GetDataInfo(id), {learnLV, 0, id}, *card, *row(SAFFI), viewer);
    };
    EXPECT_TRUE(standing({.offersEnhancing = true}).canRaise);
    EXPECT_FALSE(standing({}).canRaise);
    EXPECT_FALSE(standing({.isOwner = false, .offersEnhancing = true}).hasEnhanceButton);
    EXPECT_EQ(standing({}, 30).disableReason, "Learned at level 30");

    card->extraQualify["awaken"] = true;
    // The skill's progress is stored under a key made of "skill@" and its id. At 9 the enhance
    // button gives way to awakening, for which this player has no materials.
    card->attribute["skill@" + std::to_string(id)] = 9;
    const SkillStanding atTheTop = standing({.offersEnhancing = true});
    EXPECT_EQ(atTheTop.maxEnhance, 14);
    EXPECT_TRUE(atTheTop.canAwaken);
    EXPECT_FALSE(atTheTop.hasAwakeningMaterials || atTheTop.hasEnhanceButton);
}

TEST_F(CardRules, TheAutomaticPlanFillsEarlierAbilitiesFirst) {
    TrainingPlan plan{{{AbilityType::HP}, {AbilityType::ATK}, {AbilityType::DEF}}, 0, 10, 80};
    plan.Auto();
    EXPECT_EQ(engine::writeJson(plan.Targets()), R"({"hp":10,"atk":4,"def":0})");
    // This is what would be left of the 80: hp goes up to 10 first, atk gets as far as 4, and the
    // remaining 1 is too little for another step. After Reset all 80 are back.
    EXPECT_EQ(plan.PredictConsumeOwn(), 1);
    EXPECT_FALSE(plan.CanUpgradeAny());
    plan.Reset();
    EXPECT_FALSE(plan.ReadyToUpgrade());
    EXPECT_EQ(plan.PredictConsumeOwn(), 80);
}

}  // namespace
