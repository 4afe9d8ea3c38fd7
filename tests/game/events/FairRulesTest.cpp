/*
 * Checks the arithmetic of three fair games: collecting stakes and showing their pay, turning a
 * wheel to its place, and arranging a race around a winner fixed beforehand. No scene is needed,
 * since time steps and random draws are passed in as arguments.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/events/fair/rules/RacePlan.h"
#include "game/events/fair/rules/Stakes.h"
#include "game/events/fair/rules/WheelTurn.h"

using testing::ElementsAre;

TEST(FairStakes, OnlyWhatIsStakedIsSentAndNothingAboveTheLimit) {
    const std::vector<Stakes::Stake> stakes{{"2", 0}, {"7", 2}, {"12", 1}};
    // The limit holds for each stake, not for their sum of 3. If one stake exceeds it nothing is
    // collected: 2 units at 100 pass a limit of 200 but not 199.
    EXPECT_EQ(engine::writeJson(Stakes::Collect(stakes, 2)), R"({"7":2,"12":1})");
    EXPECT_TRUE(Stakes::Collect(stakes, 1).empty());
    EXPECT_FALSE(Stakes::Collect(stakes, 200, 100).empty());
    EXPECT_TRUE(Stakes::Collect(stakes, 199, 100).empty());
    EXPECT_EQ(Stakes::MostUnits(550, 100), 5);
    // A unit price of 0 gives no units instead of a division by zero.
    EXPECT_EQ(Stakes::MostUnits(550, 0), 0);
}

TEST(FairStakes, PayIsCutToTwoDecimals) {
    // 1.15f and 4.35f are stored slightly below their decimal values, so plainly cutting the
    // digits would show 1.14 and 4.34.
    for (const auto& [pay, shown] :
         {std::pair{1.239f, "1.23"}, {1.15f, "1.15"}, {4.35f, "4.35"}, {2.005f, "2"}, {1.5f, "1.5"}})
        EXPECT_EQ(engine::compose("{0}", Stakes::ShownPay(pay)), shown);
}

TEST(FairWheel, SlowsDownAndEndsExactlyAtItsPlace) {
    const auto steps = [](float normalize, float frameTime) {
        std::vector<float> all;
        for (WheelTurn turn(normalize); !turn.HasStopped();) all.push_back(turn.Step(frameTime));
        return all;
    };
    // The steps add up to 1530 degrees: four full turns plus 90, a quarter of the circle for 0.25.
    // The last step is shortened to 45 so the wheel does not overshoot.
    EXPECT_THAT(steps(0.25f, 0.5f), ElementsAre(405, 180, 180, 180, 180, 180, 180, 45));
    // Even a single frame of a minute yields just the four full turns.
    EXPECT_THAT(steps(0, 60), ElementsAre(1440));
}

TEST(FairRace, TheWinnerGetsTheLeadersTraps) {
    // The second runner's draw goes to the winner, with its 3 turned into 2, and the winner's own
    // draw goes to the second runner.
    RacePlan plan = RacePlan::Arrange({{{2, 0, 1}, {2, 2, 3}, {0, 0, 1}, {3, 1, 2}}}, 0);
    EXPECT_THAT(plan.rank, ElementsAre(1, 3, 4, 2));
    EXPECT_THAT(plan.n[0], ElementsAre(2, 2, 2));
    EXPECT_THAT(plan.n[1], ElementsAre(2, 0, 1));

    plan = RacePlan::Arrange({{{2, 2, 2}, {2, 2, 2}, {0, 1, 0}, {1, 1, 3}}}, 2);
    EXPECT_THAT(plan.n[2], ElementsAre(2, 2, 2));
    // Places turns the order round: rank lists runners by place, while this gives each runner's
    // place.
    EXPECT_THAT(RacePlan::Places(plan.rank), ElementsAre(4, 2, 1, 3));
}

TEST(FairRace, WhateverIsDrawnTheWinnerStandsFirstAndNoPlaceIsShared) {
    // A fixed seed keeps a failing race repeatable, and the remainder below lets the four runners
    // win in turn.
    engine::SeededRandom random(1);
    for (int race = 0; race < 4000; ++race) {
        const int winner = race % RacePlan::runners;
        const RacePlan plan = RacePlan::Arrange(RacePlan::DrawTraps(random), winner);
        const RacePlan::Ranks places = RacePlan::Places(plan.rank);
        ASSERT_EQ(places[winner], 1) << race;
        ASSERT_TRUE(std::ranges::is_permutation(places, RacePlan::Ranks{1, 2, 3, 4})) << race;
        ASSERT_EQ(std::ranges::count(plan.n[winner], RacePlan::SETBACK), 0) << race;
    }
}
