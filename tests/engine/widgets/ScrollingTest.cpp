/*
 * Checks scrolling, springs, centring, wrapping and the layouts of grids and tables by comparing
 * positions after a fixed number of steps. Most tests fill the fixture's 400 high view with rows
 * of 100, so that ten rows make 1000 and leave 600 to scroll. Fingers, wheel and scroll bar, or
 * direct calls, then move the view's object, whose y is the distance scrolled.
 */
#include "tests/engine/widgets/ScrollingTest.h"

#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Table.h"
#include "engine/widgets/WrapContent.h"

namespace engine {
namespace {

TEST_F(ScrollingTest, PanelAndClipOffsetMoveAgainstEachOther) {
    addRows(10, view->object());
    int moves = 0;
    view->panel()->clipMoved = [&](Panel*) { ++moves; };
    // Half of the 600 that can be scrolled is 300; the clip offset goes the other way by as much,
    // so the visible region stays in its place on the screen.
    view->setDragAmount({0, 0.5f});
    EXPECT_EQ(scrolled(), 300);
    EXPECT_EQ(view->panel()->clipOffset().y, -300);
    EXPECT_EQ(moves, 1);

    // 300 + 900 = 1200 lies beyond the end at 600, so the restriction has something to correct.
    view->moveRelative({0, 900});
    EXPECT_TRUE(view->restrictWithinBounds());
    EXPECT_EQ(scrolled(), 600);
    EXPECT_EQ(view->panel()->clipOffset().y, -600);
    view->resetPosition();
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(ScrollingTest, FollowsTheFingerAndCoastsWhileTheGameStandsStill) {
    // Thirty rows leave 2600 to scroll, which gives the coasting room after the drag of 150.
    addRows(30, view->object());
    time().setTimeScale(0);
    press({0, -100});
    move({0, 50});
    EXPECT_TRUE(view->isDragging());
    EXPECT_NEAR(scrolled(), 150, 0.1);
    // The distance still to coast is worked out before the release: the momentum, brought to the
    // root's units by its scale, divided by 9.
    const float travel = view->momentum().y / root->object()->scale().y / 9;
    EXPECT_GT(travel, 100);
    release({0, 50});
    steps(20);
    EXPECT_NEAR(scrolled(), 150 + travel, 1);
}

TEST_F(ScrollingTest, TheWheelScrollsTheListUnderThePointerAsFarAsItsEnds) {
    addRows(10, view->object());
    const auto turn = [&](glm::vec2 over, float turns) {
        input().pointerMoves(pixel(over));
        input().wheelTurns(turns);
        steps(30);
        return scrolled();
    };
    // The view ends at y = 200, so a pointer at 300 is above it and the wheel must do nothing.
    EXPECT_EQ(turn({0, 300}, -2), 0);  // beside the view
    EXPECT_NEAR(turn({0, 20}, -2), 2 * view->wheelStep, 1);
    // Two turns down and five back would overshoot the start by three; the list stops at 0.
    EXPECT_NEAR(turn({0, 20}, 5), 0, 0.01);
}

TEST_F(ScrollingTest, ContentBeyondItsEndSpringsBackUnlessItMayNotMoveAtAll) {
    // Two rows are 200 high and fit into the view of 400, so each pull leads beyond an end.
    addRows(2, view->object());
    press({0, 150});
    move({0, 0});
    EXPECT_LT(scrolled(), -50);
    release({0, 0});
    steps(20);
    EXPECT_NEAR(scrolled(), 0, 0.01);

    // From here on content that fits must not follow the finger at all, where before it gave way
    // and sprang back.
    view->disableDragIfFits = true;
    press({0, 150});
    move({0, 0});
    EXPECT_NEAR(scrolled(), 0, 0.01);
}

TEST_F(ScrollingTest, BarAndListFollowEachOtherCountingFromTheStart) {
    addRows(10, view->object());
    view->contentPivot = Pivot::Bottom;
    view->verticalBar = make<ScrollBar>("Bar", {300, 0});
    steps(1);
    EXPECT_EQ(view->verticalBar->value(), 1);
    // The bar is as long as the visible share of the list: 400 of 1000.
    EXPECT_FLOAT_EQ(view->verticalBar->barSize(), 0.4f);
    // With the pivot at the bottom the bar counts from the lower end and reads 1 at the top of the
    // list. At 0.25 a quarter of the 600 is left below, so 450 has been scrolled.
    view->verticalBar->setValue(0.25f);
    EXPECT_EQ(scrolled(), 450);
}

TEST_F(ScrollingTest, ASpringDoesNotDependOnTheFrameRateAndLandsExactly) {
    for (const int frames : {2, 6}) {
        Object* object = make<Widget>("Pulled", {-350, 0})->object();
        int arrivals = 0;
        Spring::begin(object, {0, 0, 0}, 15, [&] { ++arrivals; });
        for (int i = 0; i < frames; ++i) runtime.step(0.1 / frames);
        // The distance shrinks exponentially: after 0.1 seconds at strength 15, 350 * exp(-1.5) =
        // 78.1 is left, whether that time took two frames or six.
        EXPECT_NEAR(at(object).x, -78.1, 0.05);
        steps(10);
        // The decay alone would only come near the target, so the exact comparison shows that the
        // spring sets the final position itself.
        EXPECT_EQ(at(object).x, 0);
        EXPECT_EQ(arrivals, 1);
        EXPECT_FALSE(Spring::pulls(object));
    }
}

TEST_F(ScrollingTest, CentringGoesOnWhenItIsSwitchedOffInItsCallback) {
    auto* centring = make<CentreOnChild>("Rows", {0, 0}, view->object());
    addRows(10, centring->object());
    centring->centred = [&](Object* row) {
        notes.push_back(row->name);
        centring->setEnabled(false);
    };
    centring->finished = [] { notes.push_back("finished"); };
    press({0, 0});
    // Row 3 starts at -150 and is now at -20, while row 2 is at 80. Row 3 is therefore the nearest
    // to the middle, and centring it takes the scroll from 130 to 150.
    move({0, 130});
    // Holding the finger still lets the momentum die away before the release, so it can't carry
    // the list to another row.
    steps(5);
    release({0, 130});
    steps(20);
    EXPECT_THAT(notes, ElementsAre("3", "finished"));
    EXPECT_NEAR(scrolled(), 150, 0.01);
}

TEST_F(ScrollingTest, WrappedItemsComeBackAtTheOtherEndWithinTheirLimits) {
    auto* wrap = make<WrapContent>("Rows", {0, 200}, view->object());
    addRows(5, wrap->object());
    steps(1);
    std::vector<int> indices;
    wrap->onInitializeItem = [&](Object*, int, int index) { indices.push_back(index); };
    view->moveRelative({0, 300});
    // Five items of 100 jump by 500 when they wrap. Item 2 goes from -200 to -700, and its index
    // is that position divided by 100, which is -7.
    EXPECT_THAT(indices, ElementsAre(-5, -6, -7));
    EXPECT_EQ(at(wrap->object()->child("2")).y, -700);
    EXPECT_FALSE(view->restrictWithinPanel);

    wrap->minIndex = -8;
    // Without a limit this move would ask for -8, -9 and -10. The limit lets only -8 through, and
    // since the list now has an end, the view is restricted again.
    view->moveRelative({0, 300});
    EXPECT_THAT(indices, ElementsAre(-5, -6, -7, -8));
    EXPECT_TRUE(view->restrictWithinPanel);
}

TEST_F(ScrollingTest, AGridLeavesNoGapAndWorksOnAHiddenScreen) {
    auto* grid = make<Grid>("Grid");
    grid->maxPerLine = 3;
    grid->cellWidth = 100;
    grid->cellHeight = 80;
    addRows(5, grid->object());
    grid->object()->child("1")->setActive(false);
    grid->object()->setActive(false);
    grid->layOut();
    std::vector<glm::vec2> places;
    for (const Object* child : grid->childList()) places.push_back(at(child));
    // The hidden child takes no cell, so four are left: three fill the first line and the fourth
    // starts the next one, 80 lower.
    EXPECT_THAT(places,
                ElementsAre(glm::vec2(0, 0), glm::vec2(100, 0), glm::vec2(200, 0), glm::vec2(0, -80)));

    grid->pivot = Pivot::Centre;
    grid->order = [](Object* a, Object* b) { return b->name.compare(a->name); };
    grid->object()->setActive(true);
    steps(1);
    // The cells span 200 by 80 between their centres, so centring moves the first one to (-100,
    // 40). The reversed order puts "4" there.
    EXPECT_EQ(at(grid->object()->child("4")), glm::vec2(-100, 40));
}

TEST_F(ScrollingTest, ATableMakesRoomForTheLargestAndInnerLayoutsComeFirst) {
    auto* table = make<Table>("Table");
    table->columns = 2;
    table->padding = {10, 20};
    auto* inner = make<Grid>("Inner", {0, 0}, table->object());
    addRows(2, inner->object());  // 300 by 100 once it is laid out
    addRows(3, table->object());
    table->object()->child("0")->get<Widget>()->setHeight(160);
    steps(1);
    // The first column is 300 wide, so the second starts at 300 + 10 and a child of 100 has its
    // centre at 360. The first row is 160 high and its middle is at -80; the next starts at -180,
    // which puts "1" at -230. Were the table laid out before the inner grid, it would measure rows
    // that are not arranged yet.
    EXPECT_EQ(at(table->object()->child("0")), glm::vec2(360, -80));
    EXPECT_EQ(at(table->object()->child("1")), glm::vec2(50, -230));
}

}  // namespace
}  // namespace engine
