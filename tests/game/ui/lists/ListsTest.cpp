/*
 * Exercises the scrolling lists, their bars, the paging choosers and the pure rules for geometry,
 * grouping and pooling behind them. The list fixtures build a small view with a template row, bind
 * a run of numbers and then scroll, tap or drag; results are read as positions, row names or the
 * entries that the cells hold. Plain lists make a row per entry and fill in a coroutine, so a
 * frame must pass before they are checked. Recycled lists move a few cells along a long run of
 * data, which is why their tests look at indices rather than at objects. Choosers use pages of 600
 * instead of rows.
 */
#include <numeric>

#include "engine/base/NameOrder.h"
#include "engine/widgets/EventListener.h"
#include "engine/widgets/Table.h"
#include "engine/widgets/TouchState.h"
#include "game/ui/lists/BarGeometry.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/lists/ListFrame.h"
#include "game/ui/lists/ListItem.h"
#include "game/ui/lists/LoopUI.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/lists/UICenterOn.h"
#include "game/ui/lists/UICenterOnChildLite.h"
#include "game/ui/lists/UIDropdown.h"
#include "game/ui/lists/UIRootMobile.h"
#include "game/ui/lists/UIToggleKeyGroup.h"
#include "game/ui/lists/UIWrapContentMultiRow.h"
#include "tests/engine/widgets/ScrollingTest.h"

namespace {

using namespace engine;

std::vector<int> Numbers(int count) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

// Joins the names in the order given, so that one comparison covers both which rows there are and
// how they are sorted.
std::string Names(const std::vector<Object*>& objects) {
    std::string names;
    for (const Object* object : objects) names += (names.empty() ? "" : " ") + object->name;
    return names;
}

// -- Plain lists and tables --

class PlainListTest : public ScrollingTest {
  public:
    PlainListTest() {
        grid->maxPerLine = 1;
        grid->cellHeight = 100;
        list->ScrollView = view;
        list->Grid = grid;
        // The template hangs under the grid itself and therefore counts among the grid's children.
        list->ObjectPrefab = row("Template", {0, 0}, grid->object())->add<BaseScrollViewObject>();
        list->HintEmptyLabel = make<Label>("Empty");
    }

    void Show(int count, ScrollTarget target = ScrollTarget::Stay, float value = -1) {
        const auto name = [](int, int id, BaseScrollViewObject* row, bool&) {
            row->SetupUID(std::to_string(id));
        };
        // ShowList is a coroutine: it is started on the root, and the frame after it lets the rows
        // be laid out before a test reads positions.
        root->start(list->ShowList(Numbers(count), name, {}, target, value));
        steps(1);
    }

    Grid* grid = make<Grid>("Grid", {0, 150}, view->object());
    BaseScrollView* list = view->object()->add<BaseScrollView>();
};

TEST_F(PlainListTest, RowsAreUsedAgainAndShownHighestFirst) {
    Show(10);
    // Kept to show that row "0" is the same object after the list has shrunk to 4 rows and grown
    // to 12.
    const BaseScrollViewObject* first = list->GetObject(0);
    Show(4);
    EXPECT_EQ(list->counter(), 4);
    EXPECT_EQ(Names(list->GetSortObjects()), "3 2 1 0");
    Show(12);
    EXPECT_EQ(list->GetObjects().size(), 12u);
    EXPECT_EQ(list->GetObject("0"), first);
    // The highest number comes first, so row 0 is the last of 12: 11 rows of 100 above it put it
    // at -1100.
    EXPECT_EQ(at(first->object()).y, -1100);
    EXPECT_FALSE(list->HintEmptyLabel->isActive());
    Show(0);
    EXPECT_TRUE(list->HintEmptyLabel->isActive());
}

TEST_F(PlainListTest, ARowHiddenByItsSetUpLeavesNoGhost) {
    for (int fill = 0; fill < 3; ++fill)
        root->start(
            list->ShowList(Numbers(3), [](int i, int, BaseScrollViewObject*, bool& res) { res = i > 0; }));
    EXPECT_EQ(Names(list->GetSortObjects()), "000001 000000");
    // The four children are the template and three rows. A hidden row that was not taken up again
    // would raise the number with each fill.
    EXPECT_EQ(grid->object()->childList().size(), 4u);
}

TEST_F(PlainListTest, ScrollsToItsTarget) {
    view->verticalBar = make<ScrollBar>("Bar", {300, 0});
    // Ten rows of 100 in a view of 400 leave 600 to scroll, and half of that is 300.
    Show(10, ScrollTarget::Fraction, 0.5f);
    EXPECT_EQ(scrolled(), 300);
    // Without a value the fraction is taken over from before: half of 1200 - 400 is 400. Stay, in
    // contrast, keeps the distance of 400 when the list grows to 14 rows, and End goes to 1400 -
    // 400 = 1000.
    Show(12, ScrollTarget::Fraction);
    EXPECT_EQ(scrolled(), 400);
    Show(14);
    EXPECT_EQ(scrolled(), 400);
    Show(14, ScrollTarget::End);
    EXPECT_EQ(scrolled(), 1000);
    Show(14, ScrollTarget::Start);
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(PlainListTest, FadesBackToItsFirstAlphaEvenIfHiddenMeanwhile) {
    list->isTweenAlpha = true;
    view->panel()->setAlpha(0.8f);
    Show(3);
    steps(1);
    // The fade starts from 0 and has to remember 0.8 as its goal. Hiding the view in mid-fade must
    // put 0.8 back at once; otherwise the next refresh would take a half-faded value for the first
    // one.
    list->Refresh();
    EXPECT_EQ(view->panel()->alpha(), 0);
    steps(6);
    EXPECT_EQ(view->panel()->alpha(), 0.8f);

    list->Refresh();
    view->object()->setActive(false);
    EXPECT_FALSE(list->refreshing);
    EXPECT_EQ(view->panel()->alpha(), 0.8f);
}

TEST_F(PlainListTest, RowsAreRemovedAndReplacedByTheirIds) {
    Show(5);
    // One id without a row, here "9", is enough for the answer false.
    EXPECT_FALSE(list->RemoveList({"1", "9"}));
    EXPECT_TRUE(list->RemoveList({"1", "3"}));
    const Ref<BaseScrollViewObject> old = list->GetObject("2"), fresh = list->CreateObject();
    fresh->SetupUID("2");
    // The fresh row takes the place of the one with the same id, which is destroyed. Row 4 is
    // handed in as itself and stays, and row 0 stays although it is not named. RemoveOld works the
    // other way round and keeps just the rows it is given.
    list->MergeUpdate({fresh, list->GetObject("4")}, ScrollTarget::Stay);
    EXPECT_FALSE(old);
    EXPECT_EQ(Names(list->GetSortObjects()), "4 2 0");
    list->RemoveOld({fresh}, ScrollTarget::Stay);
    EXPECT_EQ(Names(list->GetSortObjects()), "2");
}

TEST_F(PlainListTest, NamesSortAsNumbersWhereBothAreSome) {
    EXPECT_LT(BaseScrollView::SortByNumericNameAscending("9", "12"), 0);
    EXPECT_GT(BaseScrollView::SortByNumericNameDesc("a", "b"), 0);
    // The second name is too large for a 32-bit number, so the two are compared as text, where '9'
    // comes after '1'. As numbers the result would be negative.
    EXPECT_GT(BaseScrollView::SortByNumericNameAscending("9", "10000000000"), 0);
}

TEST_F(PlainListTest, ARowCentresItselfWithoutLeavingTheCentringOn) {
    auto* centring = grid->object()->add<CentreOnChild>();
    list->ObjectPrefab->centerObject = centring;
    Show(10);
    list->GetObject("4")->CenterOnThis();
    EXPECT_FALSE(centring->isEnabled());
    steps(20);
    // Row 4 is sixth from the top, 500 below the first, which stands at 150. Its centre is thus at
    // -350, and scrolling by 350 brings it to the middle.
    EXPECT_NEAR(scrolled(), 350, 0.01);
}

TEST_F(PlainListTest, ATableShowsEveryRowAndIsReadyInItsThirdFrame) {
    auto* table = make<BaseUITable>("Table");
    table->Grid = table->object()->add<Table>();
    table->ObjectPrefab = row("Template", {0, 0}, table->object())->add<BaseUITableObject>();
    // A plain list hides a row whose set-up answers false; the table pays no heed to it and still
    // counts three.
    const auto refuse = [](int, int, BaseUITableObject*, bool& res) { res = false; };
    root->start(table->ShowListWithInfo(Numbers(3), refuse, [] { notes.push_back("ready"); }));
    EXPECT_EQ(table->counter(), 3);
    // The start runs the first frame's share, this step the second, and the callback comes with
    // the third.
    steps(1);
    EXPECT_THAT(notes, IsEmpty());
    steps(1);
    EXPECT_THAT(notes, ElementsAre("ready"));
    EXPECT_EQ(Names(table->GetSortObjects()), "000002 000001 000000");
    EXPECT_EQ(at(table->GetObject(0)->object()).x, 250);
}

TEST_F(PlainListTest, AWrappingLayoutCountsAlongItsLines) {
    auto* wrap = make<UIWrapContentMultiRow>("Wrap", {0, 150}, view->object());
    addRows(18, wrap->object());
    std::map<int, int> indices;
    wrap->onInitializeItem = [&](Object*, int place, int index) { indices[place] = index; };
    steps(1);
    EXPECT_EQ(at(wrap->object()->child("4")), glm::vec2(100, -100));
    EXPECT_EQ(indices[4], 4);
    view->moveRelative({0, 300});
    // The cell has left at one end and come back at the other, past all 18 places, so it now shows
    // 4 + 18 = 22.
    EXPECT_EQ(indices[4], 22);
}

// -- Recycled lists: five lines of 80 are visible --

class RecycledListTest : public ScrollingTest {
  public:
    RecycledListTest() {
        grid->cellHeight = 80;
        // With asyncLoad off a Bind fills its cells at once, so most tests need no frame before
        // they look.
        grid->asyncLoad = false;
        grid->itemTemplate = row("Template", {0, 0}, grid->object());
        grid->itemTemplate->get<Widget>()->setHeight(80);
        grid->itemTemplate->add<UIDropdownItem>();
        list->IsRecycleObjectPool = true;
        list->ScrollView = view;
        list->RecycleGrid = grid;
    }

    void Bind(int count) {
        // fills counts the calls of the set-up, not the cells, and so reveals cells that are
        // filled twice.
        list->CreateRecycle<BaseScrollViewObject>(Numbers(count), [this](int, int, auto*) { ++fills; });
    }
    std::vector<int> Held() const {
        std::vector<int> entries;
        for (const auto& cell : list->GetObjects()) entries.push_back(cell->index());
        return entries;
    }
    // The handle starts as long as the track, 400, and the list shortens it to the share of
    // entries in view.
    void AddDragBar(UIBar::Movement movement = UIBar::Movement::Vertical, glm::ivec2 size = {30, 400}) {
        list->scrollViewBar = make<UIBar>("Track", {250, 0});
        list->scrollViewBar->movement = movement;
        auto* handle = make<Widget>("Handle", {0, 0}, list->scrollViewBar->object());
        handle->setSize(size);
        list->scrollViewBar->bar = handle->object();
    }
    // Five columns of 80, from the left.
    void TurnHorizontal() {
        view->movement = Movement::Horizontal;
        grid->cellWidth = 80;
        grid->object()->setLocalPosition({-160, 0, 0});
        grid->itemTemplate->get<Widget>()->setWidth(80);
    }

    // The view is 400 high, so the centre of the first line of 80 lies at 200 - 40 = 160.
    UIRecycleGrid* grid = make<UIRecycleGrid>("Grid", {0, 160}, view->object());
    BaseScrollView* list = view->object()->add<BaseScrollView>();
    int fills = 0;
};

TEST_F(RecycledListTest, ItsFrameEndsBelowTheLastRowAndTheWindowLosesTheRest) {
    auto* window = make<Widget>("Window", {0, 0}, make<Widget>("Dialog")->object());
    window->setSize({600, 700});
    auto* border = make<Widget>("Border");
    border->setSize({420, 420});
    view->object()->setParent(border->object());
    view->contentPivot = Pivot::Top;
    auto* frame = border->object()->add<ListFrame>();
    frame->list = view;
    frame->window = window;
    frame->below = make<Widget>("Below")->object();
    // The border is 20 higher than the view. Two rows need 2 * 80 + 20 = 180, four need 340, and
    // nine would need 740 but stop at the border's own 420. The window loses what the border
    // loses, and the object below moves up by the same amount.
    for (const auto& [rows, height] : {std::pair(2, 180), {4, 340}, {9, 420}}) {
        Bind(rows);
        list->SetEmptyHint(rows);
        steps(1);
        EXPECT_EQ(window->height(), 700 - 420 + height);
        EXPECT_EQ(frame->below->localPosition().y, 420 - height);
    }
}

TEST_F(RecycledListTest, AJumpFillsEachCellOnce) {
    Bind(20);
    fills = 0;
    // Entry 14 lies at 1120, short of the end at 20 * 80 - 400 = 1200. Eight cells are held and
    // eight fills counted, so none was filled on the way for an entry that is merely passed. The
    // next jump would overshoot and stops at 1200.
    grid->MoveRelative(14);
    EXPECT_EQ(grid->slots().m_lastDataIndex, 14);
    EXPECT_THAT(Held(), testing::UnorderedElementsAre(12, 13, 14, 15, 16, 17, 18, 19));
    EXPECT_EQ(fills, 8);
    grid->MoveRelative(40);
    EXPECT_EQ(scrolled(), 1200);
}

TEST_F(RecycledListTest, CellsAreListedBackwardsAndTheFirstFillIsSpread) {
    grid->maxPerLine = 3;
    grid->asyncLoad = true;
    Bind(7);
    steps(2);
    EXPECT_THAT(Held(), ElementsAre(2, 1, 0));
    // Clearing in the middle of the spread fill must also end that fill, or the list would go on
    // reporting that it loads and the drag would stay off.
    list->Clear();
    steps(1);
    EXPECT_TRUE(list->IsAsycLoadInitDone());
    EXPECT_TRUE(grid->m_scrollViewDrag->isEnabled());
    EXPECT_THAT(list->GetSortObjects(), IsEmpty());

    Bind(7);
    EXPECT_FALSE(list->IsAsycLoadInitDone());
    steps(7);
    EXPECT_TRUE(list->IsAsycLoadInitDone());
    EXPECT_THAT(Held(), ElementsAre(6, 5, 4, 3, 2, 1, 0));
}

TEST_F(RecycledListTest, NoVisibleEntryIsMissingAfterAnyMove) {
    grid->maxPerLine = 3;
    Bind(100);
    for (int move = 1; move < 300; ++move) {
        if (move == 150) {
            // From here on the same moves run with a different number of spare lines, which has to
            // be followed by a new Bind.
            grid->m_cacheNum = 1;
            Bind(100);
        }
        if (move % 50 == 0) grid->ResetToBegin();
        // Two of three moves jump to a scattered distance from -200 to 2499, which passes both
        // ends, since 34 lines of 80 leave 2320 to scroll. Each third move goes back by 70, less
        // than a line. Move 1 gives 37 - 200 = -163.
        const int distance = move % 3 ? move * move * 37 % 2700 - 200 : static_cast<int>(scrolled()) - 70;
        view->moveTo({0, distance});
        const std::vector<int> held = Held();
        for (int entry = std::max(distance, 0) / 80 * 3; entry < std::min((distance + 479) / 80 * 3, 100);
             ++entry)
            ASSERT_EQ(std::ranges::count(held, entry), 1) << entry << " at " << distance;
    }
}

TEST_F(RecycledListTest, ArrowsMoveOneLineAndGoAtTheEnds) {
    grid->upArrow = createObject("Up");
    grid->downArrow = createObject("Down");
    Bind(7);
    EXPECT_FALSE(grid->upArrow->isActive());
    // Seven lines of 80 leave 560 - 400 = 160 to scroll, which is exactly two taps.
    touches().tap(grid->downArrow);
    touches().tap(grid->downArrow);
    EXPECT_EQ(scrolled(), 160);
    EXPECT_TRUE(grid->upArrow->isActive());
    EXPECT_FALSE(grid->downArrow->isActive());
}

TEST_F(RecycledListTest, AShortenedListIsRefreshedWhereItEnds) {
    Bind(50);
    grid->MoveRelative(40);
    // The data is shortened behind the grid's back while it stands at 3200. RefreshData has to
    // bring it back to 1200, where 20 rows end, and show the last five.
    grid->GetDatas().resize(20);
    grid->RefreshData();
    EXPECT_EQ(scrolled(), 1200);
    EXPECT_THAT(Held(), testing::IsSupersetOf({15, 16, 17, 18, 19}));
}

TEST_F(RecycledListTest, TheDragBarMovesTheListAndKeepsItsPlace) {
    AddDragBar();
    Bind(20);
    // Binding a second time must not add a second drag listener, or each drag would be handled
    // twice.
    Bind(20);
    UIBar& bar = *list->scrollViewBar;
    EXPECT_EQ(bar.bar->get<Widget>()->height(), 100);
    EXPECT_EQ(EventListener::of(bar.bar).drag.size(), 1u);
    // The handle is 400 * 5 / 20 = 100 long, so its centre runs from 150 to -150. Dragging it to 0
    // is half the way, hence half of 1200.
    press({250, 150});
    move({250, 0});
    release({250, 0});
    EXPECT_NEAR(scrolled(), 600, 0.5);

    const float place = bar.GetLastPosition();
    Bind(10);
    // The place kept from 20 rows lies beyond the end of 10, so the list stops at 800 - 400 = 400
    // and the handle, now 200 long, at its lowest centre, -100. Three rows fit into the view:
    // nothing scrolls and the bar goes.
    bar.GoPosition(place);
    steps(1);
    EXPECT_EQ(scrolled(), 400);
    EXPECT_EQ(at(bar.bar).y, -100);
    Bind(3);
    bar.GoPosition(place);
    EXPECT_EQ(scrolled(), 0);
    EXPECT_FALSE(bar.isActive());
}

TEST_F(RecycledListTest, AHorizontalListRecyclesColumns) {
    TurnHorizontal();
    grid->maxPerLine = 2;
    Bind(40);
    // With two entries to a column, index 19 leads ten columns on, to -800. Columns 10 to 14 are
    // then in view, with entries 20 to 29. The cell listed first is the last one held, entry 35:
    // column 17, second place.
    grid->MoveToIndex(19);
    EXPECT_EQ(at(view->object()).x, -800);
    EXPECT_THAT(Held(), testing::IsSupersetOf({20, 21, 28, 29}));
    EXPECT_EQ(at(list->GetObjects().front()->object()), glm::vec2(17 * 80, -80));
    grid->MoveRelative(40);
    EXPECT_EQ(at(view->object()).x, -1200);
}

struct DragBarForm {
    UIBar::Movement movement;
    glm::ivec2 size;
    float degrees;    // by which its track is turned
    glm::vec2 start;  // where the bar stands then, from the track's middle
};

class DragBarFormTest : public RecycledListTest, public testing::WithParamInterface<DragBarForm> {};

TEST_P(DragBarFormTest, RunsAlongItsList) {
    const auto [movement, size, degrees, start] = GetParam();
    // A bar that starts off to the side at height 0 runs sideways, whatever its Movement is
    // called.
    const bool isHorizontal = start.y == 0;
    const glm::vec2 middle{0, -380};
    if (isHorizontal) TurnHorizontal();
    AddDragBar(movement, size);
    Object* track = list->scrollViewBar->object();
    track->setLocalPosition({middle, 0});
    track->setLocalRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
    Bind(20);
    press(middle + start);
    // The handle can go from start to the point opposite, 300 in all. From 150 to -75 it covers
    // 225, three quarters, so the list scrolls 0.75 * 1200 = 900. Entry 11 then covers the near
    // edge (900 / 80 = 11.25) and entry 16 the far one.
    move(middle - start / 2.0f);
    release(middle - start / 2.0f);
    EXPECT_NEAR(isHorizontal ? -at(view->object()).x : scrolled(), 900, 0.5);
    EXPECT_THAT(Held(), testing::IsSupersetOf({11, 16}));
}

// A quarter turn makes the track's own up point left and its own right point up. The upright track
// therefore begins at -150 on the left, and the lying one begins at its right end, which is now
// the top.
INSTANTIATE_TEST_SUITE_P(, DragBarFormTest,
                         testing::Values(DragBarForm{UIBar::Movement::Horizontal, {400, 30}, 0, {-150, 0}},
                                         DragBarForm{UIBar::Movement::VHorizontal, {30, 400}, 90, {-150, 0}},
                                         DragBarForm{UIBar::Movement::HVertical, {400, 30}, 90, {0, 150}}));

TEST_F(RecycledListTest, AScrollBarMayShowOnlyWhileTheListMoves) {
    auto* place = make<UIRecycleScrollBar>("Place");
    place->movement = UIRecycleScrollBar::Movement::Vertical;
    place->showScrollBars = UIRecycleScrollBar::ShowCondition::WhenDragging;
    place->bar = make<Sprite>("Mark");
    place->barBG = make<Sprite>("Rail");
    place->defaultSize = {6, 400};
    grid->scrollBarForView = place;
    Bind(100);
    steps(4);
    EXPECT_EQ(place->barBG->alpha(), 0);
    press({0, -150});
    for (const float y : {-50, 50, 150}) move({0, y});
    EXPECT_EQ(place->bar->alpha(), 1);
    release({0, 150});
    steps(40);
    EXPECT_EQ(place->bar->alpha(), 0);
    // The rail is 400 long for 100 entries, so the mark moves down by 4 for each entry scrolled.
    EXPECT_EQ(at(place->bar->object()).y, -4 * grid->slots().m_lastDataIndex);
}

TEST_F(RecycledListTest, AScrollBarWithoutATrackRunsAlongTheView) {
    auto* place = make<UIRecycleScrollBar>("Place");
    place->movement = UIRecycleScrollBar::Movement::Vertical;
    place->bar = make<Sprite>("Mark");
    grid->scrollBarForView = place;
    Bind(100);
    steps(2);
    // Without a rail the view's height serves as the length: the mark begins 6 below the upper
    // edge, and at entry 50 of 100 it stands in the middle.
    EXPECT_EQ(at(place->bar->object()).y, view->panel()->view().height() / 2 - 6);
    grid->MoveRelative(50);
    steps(2);
    EXPECT_EQ(at(place->bar->object()).y, 0);
}

TEST_F(RecycledListTest, AfterATeardownItStartsAnew) {
    // Counted before the first Bind, because the teardown must also take away what binding adds to
    // the view. The one child left in the grid is the template.
    const size_t children = view->object()->childList().size();
    Bind(20);
    grid->MoveRelative(10);
    grid->ResetChild();
    steps(1);
    EXPECT_EQ(view->object()->childList().size(), children);
    EXPECT_EQ(grid->object()->childList().size(), 1u);
    Bind(3);
    EXPECT_EQ(scrolled(), 0);
    EXPECT_THAT(Held(), ElementsAre(2, 1, 0));
}

TEST_F(RecycledListTest, TheSampleScreenShowsItsNumbersAndLogsThem) {
    Object* screen = createObject("Screen", root->object());
    view->object()->setParent(createObject("bg", createObject("mul_row", screen)), Placement::KeepLocal);
    view->object()->name = "Scroll View";
    grid->object()->name = "LoopTitleGrid";
    createObject("Label", grid->itemTemplate);
    grid->itemTemplate->add<ListItem>();
    // Added last, when the tree and the names it is to work with are complete.
    screen->add<LoopUI>();
    steps(1);
    grid->MoveRelative(499);
    // The lowest of the five visible lines has its centre at 160 - 4 * 80 = -160.
    tap({0, -160});
    EXPECT_THAT(errors, testing::Contains("500"));
}

TEST_F(RecycledListTest, ADropdownSelectsAtOnceAndByRowsThatWereRecycled) {
    auto* dropdown = make<UIDropdown>("Dropdown");
    dropdown->menuScrollView = list;
    dropdown->dropdownObject = view->object();
    std::vector<UIDropdownItem::Data> entries;
    for (const int number : Numbers(20))
        entries.push_back(
            {"", number, [](const std::any& n) { notes.push_back(std::to_string(any_cast<int>(n))); }});
    // Setup runs the callback of entry 2 at once, before any tap. The later tap meets the top
    // line, which shows entry 10 after the scroll, so a cell must act on the entry it holds now
    // and not on its first one.
    dropdown->Setup(entries, 2);
    grid->MoveRelative(10);
    tap({0, 160});
    EXPECT_THAT(notes, ElementsAre("2", "10"));
    EXPECT_FALSE(view->isActive());
}

TEST(ListRules, BarsAreMeasuredWithoutDividingByZero) {
    // 4 of 20 entries on a track of 300 give a length of 60, and the centre may move (300 - 60) /
    // 2 = 120 to either side. With nothing to show, the length does not fall below 50.
    const DragBarGeometry bar = DragBarGeometry::For(300, 50, 20, 4);
    EXPECT_EQ(bar.length, 60);
    EXPECT_EQ(bar.reach, 120);
    EXPECT_EQ(DragBarGeometry::For(300, 50, 20, 0).length, 50);
    EXPECT_EQ(ScrollBarGeometry::For(300, 20, 5, 10).offset, 150);
    EXPECT_EQ(ScrollBarGeometry::For(300, 0, 0, 0).offset, 0);
}

TEST(ListRules, GroupsBeginOnLinesOfTheirOwn) {
    TitledGroups groups;
    const std::vector<TitledGroup> three{{'A', {1, 2, 3}}, {'B', {}}, {'C', {4}}};
    EXPECT_EQ(groups.Flatten(three, 2, 100, 30).size(), 8u);
    EXPECT_THAT(groups.titles(), ElementsAre(testing::Key(0), testing::Key(2), testing::Key(3)));
    EXPECT_THAT(groups.gapDistances(), ElementsAre(30, 260, 390));
    EXPECT_TRUE(groups.IsEmptyGroup(2));
    EXPECT_EQ(groups.SpaceBeforeLine(1), 30);
    EXPECT_EQ(groups.SpaceBeforeDistance(260), 60);

    EXPECT_EQ(groups.Flatten(three, 1, 100, -30).size(), 7u);
    EXPECT_THAT(groups.titles(), ElementsAre(testing::Key(1), testing::Key(5), testing::Key(6)));
}

TEST(ListRules, APoolResetsWhatPassesThroughIt) {
    int made = 0, resets = 0;
    ObjectPool<std::shared_ptr<int>> pool;
    EXPECT_EQ(pool.GetObject(), nullptr);
    pool.Init(0, [&] { return std::make_shared<int>(++made); }, [&](const auto&) { ++resets; });
    // Null is not taken in: the count is 1 after the real object has been stored. Getting the
    // value 1 again shows that the stored object came back and no second one was made.
    pool.Store(nullptr);
    pool.Store(pool.GetObject());
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_EQ(*pool.GetObject(), 1);
    EXPECT_EQ(resets, 2);
}

// -- Choosers: five pages of 600 side by side --

class ChooserTest : public ScrollingTest {
  public:
    ChooserTest() {
        view->movement = Movement::Horizontal;
        pages->cellWidth = 600;
        addRows(5, pages->object());
        pages->layOut();
    }

    Grid* pages = make<Grid>("Pages", {0, 0}, view->object());
};

TEST_F(ChooserTest, ACarouselGoesOnFromWhereItStands) {
    auto* carousel = make<UICenterOn>("Carousel");
    carousel->panel = view->panel();
    carousel->grid = pages;
    carousel->nextBtn = make<UIButton>("Next");
    carousel->SetTotal(5);
    carousel->SetActiveIndex(2);
    view->moveTo({-1200, 0});
    // The carousel sets out from where the view stands, -1200, towards -1800. A further call in
    // mid-flight must not make the view jump, so the position is compared exactly.
    carousel->NextGacha();
    steps(5);
    const float halfWay = at(view->object()).x;
    EXPECT_THAT(halfWay, testing::AllOf(testing::Lt(-1700), testing::Gt(-1800)));
    carousel->NextGacha();
    EXPECT_EQ(at(view->object()).x, halfWay);
    carousel->NextGacha();
    steps(11);
    // Page 4 is the last one, at -4 * 600. The clip offset runs against the view's position, so
    // the same content stays cut out.
    EXPECT_EQ(at(view->object()).x, -2400);
    EXPECT_EQ(view->panel()->clipOffset().x, 2400);
    EXPECT_FALSE(carousel->nextBtn->object()->isActive());
}

TEST_F(ChooserTest, ACarouselWithABarMovesTheBarAndHearsOfSwipes) {
    view->horizontalBar = make<ScrollBar>("Bar", {0, -300});
    auto* carousel = make<UICenterOn>("Carousel");
    carousel->panel = view->panel();
    carousel->grid = pages;
    carousel->centerController = pages->object()->add<CentreOnChild>();
    // Called by hand once the fields are set, because the component was made before them.
    carousel->enabled();
    carousel->SetTotal(5);
    carousel->SetMoveCallback([](int page) { notes.push_back(std::to_string(page)); },
                              [] { notes.push_back("there"); });
    steps(1);
    carousel->AutoMove(2);
    steps(11);
    // Page 2 of pages 0 to 4 is 2 / 4 of the way. This move reports nothing; the notes below come
    // from the centring alone, first the page and then the arrival.
    EXPECT_NEAR(view->horizontalBar->value(), 0.5, 0.001);
    EXPECT_NEAR(at(view->object()).x, -1200, 0.5);

    carousel->centerController->centreOn(pages->object()->child("4"));
    steps(30);
    EXPECT_EQ(carousel->activeIndex, 4);
    EXPECT_THAT(notes, ElementsAre("4", "there"));
}

TEST_F(ChooserTest, ASwipeTurnsThePageButNotBeyondTheEdge) {
    pages->pivot = Pivot::Centre;
    pages->layOut();
    auto* centring = pages->object()->add<UICenterOnChildLite>();
    centring->nextPageThreshold = 40;
    view->onDragEnd += {centring, &UICentring::Recenter};
    centring->Recenter();
    press({0, 0});
    // Sixty is more than the threshold of 40, so the page turns although page 2 is still by far
    // the nearest.
    move({-60, 0});
    steps(5);
    release({-60, 0});
    steps(20);
    EXPECT_EQ(centring->centeredObject()->name, "3");
    EXPECT_NEAR(at(view->object()).x, -600, 0.01);
    centring->CenterOn(pages->object()->child("4"));
    steps(20);
    // Page 4 would need -1200 to be centred, but the content ends earlier and holds the view at
    // -1050.
    EXPECT_NEAR(at(view->object()).x, -1050, 0.01);
}

TEST_F(ChooserTest, SwitchesAndGroupsSkipEmptyEntries) {
    auto* lever = make<SwitchGOButton>("Switch");
    lever->open_list = {nullptr, pages->object()};
    lever->ForceClose();
    EXPECT_FALSE(pages->isActive());

    auto* group = make<UIToggleKeyGroup>("Group");
    group->group = 3;
    // Three keys against two entries: the group logs the mismatch and switches itself off, yet the
    // toggle that exists still gets its group number.
    group->key = {"a", "b", ""};
    group->list = {make<Toggle>("A"), nullptr};
    steps(1);
    EXPECT_EQ(group->list[0]->group, 3);
    EXPECT_FALSE(group->isEnabled());
    EXPECT_THAT(errors, testing::Contains("Key and list size not match"));
}

TEST_F(ChooserTest, TheMobileRootPicksADesignForTheScreen) {
    // The heights agree with 640 * height / width, cut to a whole number and held between 854 and
    // 1136. 1000 x 1560 gives 998.4 and so 998, while 1080 x 2400 would give 1422 and becomes
    // 1136. The flag does not follow from the height: 854 occurs with both values.
    const std::tuple<glm::ivec2, int, bool> cases[] = {
        {{1000, 1560}, 998, true},  {{900, 1000}, 854, false},  {{1200, 1920}, 1024, false},
        {{1080, 2400}, 1136, true}, {{1080, 1800}, 1066, true}, {{768, 1024}, 854, true}};
    for (const auto& [screen, height, fitsWidth] : cases) {
        device().screenSize = screen;
        root->object()->getOrAdd<UIRootMobile>()->ApplyChange();
        EXPECT_EQ(root->manualHeight, height);
        EXPECT_EQ(root->fitWidth, fitsWidth) << height;
        EXPECT_EQ(root->object()->get<Panel>()->height(), height);
    }
}

}  // namespace
