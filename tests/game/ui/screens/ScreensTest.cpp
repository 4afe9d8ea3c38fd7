/*
 * Covers the stack of open screens and the small parts around it: the popup queue, buttons and
 * toggles, the dialog, the watch dog and the safe area. Activating an object with a UIViewFlow
 * opens it, which puts it on the stack and lifts its sorting orders and depths above the screen in
 * front. The tests read those numbers and the printed stack, where brackets mark the screen in
 * front. Calls to the rest of the game go through the global uiHooks, which tests fill with
 * lambdas that note events. Much happens in later frames, so the runtime is stepped before such
 * results are read.
 */
#include <gmock/gmock.h>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/widgets/Anchor.h"
#include "engine/widgets/Panel.h"
#include "game/ui/UIHooks.h"
#include "game/ui/effects/decoration/FxLayerControl.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/FittingToSafeArea.h"
#include "game/ui/screens/HasSortOrders.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIToggle.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/ui/screens/UIViewFlowMarkers.h"
#include "game/ui/screens/UIWatchDog.h"
#include "tests/engine/base/LogRecorder.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using Orders = std::vector<std::pair<int, int>>;  // sorting order and depth of panels

struct ScreensTest : testing::Test {
    // The hooks are global and hold lambdas that refer to this fixture, so they must go before it
    // does.
    ~ScreensTest() override { uiHooks = {}; }

    static Object* withPanels(const std::string& name, const Orders& orders) {
        Object* object = createObject(name);
        // Kept inactive while it is built, so that opening it later finds all its panels in place.
        object->setActive(false);
        for (const auto& [order, depth] : orders) {
            auto* panel = createObject("Panel", object)->add<Panel>();
            panel->useSortingOrder = true;
            panel->sortingOrder = order;
            panel->depth = depth;
        }
        return object;
    }
    static UIViewFlow* open(const std::string& name, const Orders& orders = {{0, 0}}) {
        auto* screen = withPanels(name, orders)->add<UIViewFlow>();
        screen->object()->setActive(true);
        return screen;
    }
    static Orders ordersOf(Component* screen) {
        Orders orders;
        for (const Panel* panel : screen->object()->getAllBelow<Panel>(true))
            orders.emplace_back(panel->sortingOrder, panel->depth);
        return orders;
    }
    void wait(double seconds) {
        // Runs whole frames of 0.02, so a wait of 0.03 takes two.
        for (double passed = 0; passed < seconds; passed += 0.02) runtime.step(0.02);
    }

    LogRecorder log;
    std::vector<std::string> events;
    // Declared last and therefore destroyed first, while the log and the events that callbacks
    // write to still exist.
    Runtime runtime;
};

TEST_F(ScreensTest, EachLiftStartsFromTheDesignedNumbers) {
    open("Top", {{10, 50}});
    UIViewFlow* screen = open("Screen", {{0, 3}, {5, 8}});
    // The lowest panel lands one above the 10 and 50 in front, and the other keeps its distance of
    // 5. A second lift gives the same numbers because it does not build on the first.
    EXPECT_EQ(ordersOf(screen), (Orders{{11, 51}, {16, 56}}));
    UIViewFlow::PutUIToTheTop(screen->object(), screen);
    EXPECT_EQ(ordersOf(screen), (Orders{{11, 51}, {16, 56}}));
    screen->Close();

    UIViewFlow* high = open("High", {{100, 5}, {103, 9}});
    // Order 100 is above 10, but depth 5 is not above 50, so both are set anew and the distances
    // of 3 and 4 are kept. Above clears both numbers already and is left alone.
    EXPECT_EQ(ordersOf(high), (Orders{{11, 51}, {14, 55}}));
    EXPECT_EQ(ordersOf(open("Above", {{30, 80}})), (Orders{{30, 80}}));
    screen->object()->setActive(true);
    EXPECT_EQ(ordersOf(screen), (Orders{{31, 81}, {36, 86}}));
}

TEST_F(ScreensTest, MarkersAndObjectsWithoutPanels) {
    open("Top", {{10, 50}});
    Object* plain = withPanels("Plain", {{1, 1}, {7, 7}, {-9, -9}});
    for (int i : {0, 1}) plain->childList()[i]->add<UIViewFlowGroupID>();
    plain->childList()[2]->add<IgnoreUIViewFlowGroup>();
    UIViewFlow::PutUIToTheTop(plain);
    // Each marked child is lifted on its own, so both land on 11 and 51 instead of keeping their
    // distance of 6. The ignored one keeps its -9.
    EXPECT_EQ(ordersOf(plain->add<IgnoreUIViewFlow>()), (Orders{{11, 51}, {11, 51}, {-9, -9}}));

    Object* effect = withPanels("Effect", {});
    const auto* sparks = effect->add<ParticleSystem>();
    effect->add<UIViewFlow>();
    EXPECT_FALSE(UIViewFlow::PutUIToTheTop(effect));
    effect->setActive(true);
    EXPECT_EQ(sparks->sortingOrder, 11);
    // The effect has a sorting order but no panel, hence no depth to clear: the order rises to 12
    // while depth 3 stays.
    EXPECT_EQ(ordersOf(open("Next", {{0, 3}})), (Orders{{12, 3}}));
}

// Stands for a component that keeps sorting orders as plain numbers, to be applied later; lifting
// reads them and writes them back through the interface.
struct OrderKeeper : Component, HasSortOrders {
    std::vector<int> sortOrders() const override { return orders; }
    void setSortOrders(const std::vector<int>& lifted) override { orders = lifted; }
    std::vector<int> orders{2, 9, 4};
};

TEST_F(ScreensTest, OrdersKeptForLaterAreLiftedAndTakeUpRoom) {
    open("Top", {{10, 50}});
    Object* screen = withPanels("Screen", {{3, 0}});
    auto* keeper = screen->add<OrderKeeper>();
    screen->add<UIViewFlow>();
    screen->setActive(true);
    UIViewFlow::PutUIToTheTop(screen, screen->get<UIViewFlow>());
    // The lowest, 2, becomes 11 and the others follow by the same 9. The next screen has to clear
    // the highest of them, 18, and so gets 19.
    EXPECT_THAT(keeper->orders, ElementsAre(11, 18, 13));
    EXPECT_EQ(ordersOf(open("Next")), (Orders{{19, 52}}));
}

TEST_F(ScreensTest, ParticlesStayBetweenTheirPanelAndTheNextScreen) {
    open("Top", {{10, 50}});
    Object* screen = withPanels("Screen", {{5, 0}, {5, 1}, {5, 2}});
    std::vector<ParticleSystem*> sparks;
    for (Object* panel : screen->childList()) {
        panel->add<FxLayerControlByPanel>();
        sparks.push_back(createObject("Sparks", panel)->add<ParticleSystem>());
        sparks.back()->sortingOrder = 1;
    }
    sparks[1]->object()->add<IgnoreUIViewFlow>();
    Object& later = *screen->childList().back();
    later.setActive(false);
    screen->add<UIViewFlow>();
    for (int opening = 0; opening < 2; ++opening) {
        screen->setActive(true);
        later.setActive(true);
        // The panels come to 11 and each spark to its own 1 above that. This also holds for the
        // spark marked to be ignored, for the panel that wakes after the opening, and for the
        // second opening, where nothing may add up.
        for (const ParticleSystem* spark : sparks) EXPECT_EQ(spark->sortingOrder, 12);
        screen->get<UIViewFlow>()->Close();
    }
    screen->setActive(true);
    EXPECT_EQ(ordersOf(open("Next", {{0, 3}})), (Orders{{13, 54}}));
}

TEST_F(ScreensTest, PoppedEntriesStayUntilTheNextPush) {
    open("A");
    UIViewFlow* b = open("B");
    const UIViewFlow* c = open("C");
    b->Close();
    // Closing B also puts C behind the front mark, but the entries remain in the list and C stays
    // active. The next push cuts them off, which is why D follows A directly.
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "[A] > B > C");
    EXPECT_TRUE(c->isActive());
    open("D");
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "A > [D]");
    UIViewFlow::ClearViewFlow(true);
    b->ReOpen();
    b->TemperateClose();
    b->ReOpen();
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "[B]");
}

TEST_F(ScreensTest, AScreenFromBelowComesToTheFrontAndStandsThereOnly) {
    UIViewFlow* a = open("A");
    const UIViewFlow* b = open("B");
    int refreshes = 0;
    // The second call finds A in front already and does not refresh again. A must also leave its
    // old place, or the list would name it twice.
    for (int time = 0; time < 2; ++time) a->BringToFront([&] { ++refreshes; });
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "B > [A]");
    EXPECT_EQ(refreshes, 1);
    a->Close();
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "[B] > A");
    EXPECT_TRUE(b->isActive());
}

TEST_F(ScreensTest, AScreenThatTheClosingOneBringsBackIsInFront) {
    UIViewFlow* a = open("A", {{10, 50}});
    a->TemperateClose();
    UIViewFlow* b = open("B");
    b->closeCB = [a] { a->ReOpen(); };
    b->Close();
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "[A]");

    a->TemperateClose();
    b->object()->setActive(true);
    // The part is opened as the callback is made, so it lies above B when B closes. The callback
    // then changes the stack twice in the middle of that closing, and still only A may remain.
    b->closeCB = [a, part = open("PartOfB")] {
        part->Close();
        a->ReOpen();
    };
    b->Close();
    EXPECT_EQ(UIViewFlow::ShowInfoList(), "[A]");
    EXPECT_EQ(ordersOf(open("C")), (Orders{{11, 51}}));
}

TEST_F(ScreensTest, ClosingAllEndsWhileTheLobbyEmptiesTheStack) {
    uiHooks.lobby.isGachaOpen = [] { return true; };
    uiHooks.lobby.ReturnToLobby = [&] {
        // The hook and B's callback both empty the stack while CloseAllUI is working through it.
        // The loop has to notice this and end; -1 means that no screen is open.
        events.push_back("hub");
        UIViewFlow::ClearViewFlow();
    };
    open("A")->isForceDestroy = true;
    open("B")->closeCB = [] { UIViewFlow::ClearViewFlow(true); };
    UIViewFlow::CloseAllUI();
    EXPECT_THAT(events, ElementsAre("hub"));
    EXPECT_EQ(UIViewFlow::openingIndex(), -1);
}

TEST_F(ScreensTest, TheQueueShowsOneAtATimeAndOnlySuperOnesWhileLocked) {
    uiHooks.lobby.IsInLobby = [] { return true; };
    uiHooks.lobby.MustTriggerAfterEveryGetUserData = [&] { events.push_back("duties"); };
    UIPopManager& queue = *UIPopManager::GetInstance();
    for (const std::string key : {"refused", "normal", "normal", "super"})
        queue.EnqueueData({{{"key", key}, {"isSuper", key == "super"}}, [this, key](auto&) {
                               events.push_back(key);
                               return key != "refused";
                           }});
    auto report = [&](const std::string& key) {
        queue.TriggerPOPUI(key);
        wait(0.1);
    };
    queue.LockPopup();
    // While the queue is locked, only the entry marked isSuper may show. Reporting its key
    // afterwards tells the queue that it is done.
    report("");
    report("super");
    EXPECT_THAT(events, ElementsAre("super"));
    queue.UnlockPopup();
    // "refused" answers false, so the queue goes straight on to "normal". The key "stale" is not
    // the one on show and moves nothing.
    for (const char* key : {"", "stale"}) report(key);
    EXPECT_THAT(events, ElementsAre("super", "refused", "normal"));
    for (const char* key : {"normal", ""}) report(key);
    // "normal" was queued twice under one key but shows once; with nothing left, the lobby's
    // duties are run.
    EXPECT_THAT(events, ElementsAre("super", "refused", "normal", "duties"));

    // The entry throws if it is ever shown, so a queue that outlives its ClearInstance would leave
    // an exception in the log.
    queue.EnqueueData({{{"key", "late"}}, [](auto&) -> bool { throw std::logic_error("shown"); }});
    queue.TriggerPOPUI();
    UIPopManager::ClearInstance();
    wait(0.1);
    EXPECT_EQ(UILoading::Counter(), 0);
    EXPECT_EQ(std::ranges::count(log.kinds, LogKind::Exception), 0);
}

TEST_F(ScreensTest, AClickPassesFrameGuardGateAndSound) {
    uiHooks.clickGate = [&](Component& widget, const std::string& id) {
        events.push_back("gate");
        return IsAwaitedClick("EnhanceSkill_%slot%", widget, id);
    };
    uiHooks.PlaySound = [&](const std::string& name) { events.push_back(name); };
    using Events = std::vector<std::string>;
    for (const auto& [id, expected] : {std::pair{"EnhanceSkill_102", Events{"gate", "ui_click", "clicked"}},
                                       {"AwakenSkill_102", {"gate"}},
                                       {"x_devTool", {"ui_click", "clicked"}}}) {
        events.clear();
        auto* button = createObject("Button")->add<UIButton>();
        button->buttonID = id;
        button->clicked += [&] { events.push_back("clicked"); };
        // This click comes in the frame in which the button was made and must do nothing; the
        // click after the step is the one that counts.
        button->onClick();
        runtime.step(0.1);
        button->onClick();
        // Repeats a click that got through, within the same frame, and must add no event. Reading
        // the last event relies on each id leaving at least one.
        if (events.back() == "clicked") button->onClick();
        EXPECT_EQ(events, expected) << id;
    }
}

TEST_F(ScreensTest, AToggleIsListedOnceAndObeysTheGate) {
    uiHooks.clickGate = [](Component&, const std::string& id) { return id == "awaited"; };
    uiHooks.PlaySound = [&](const std::string& name) { events.push_back(name); };
    for (const auto& [id, passes] : {std::pair{"awaited", true}, {"other", false}, {"x_devTool", true}}) {
        events.clear();
        auto* toggle = createObject("Toggle")->add<UIToggle>();
        toggle->toggleID = id;
        toggle->RegisterID();
        toggle->RegisterID();
        EXPECT_EQ(UIToggle::eventToggle.size(), 1u);
        runtime.step(0.1);
        toggle->onClick();
        EXPECT_EQ(toggle->value(), passes) << id;
        EXPECT_EQ(events.size(), passes ? 1u : 0u) << id;
        // Destroying the toggle takes it off the static list; otherwise the next round would find
        // two entries there.
        toggle->object()->destroy();
    }
}

TEST_F(ScreensTest, WithoutADialogTheAnswerIsNoAndABuiltInOneNeedsNoBundle) {
    auto ask = [&] {
        UIPopUp_::Open("", "", [&] { events.push_back("yes"); }, [&] { events.push_back("no"); });
    };
    // No dialog is set yet, so the question is answered with no at once and the caller is not left
    // waiting.
    ask();
    const Template box(R"({"use": "builtin:UI/UIPopUpInput"})", "box");
    Object* copy = box.copy();
    ASSERT_EQ(copy->getAll<UIPopUp_>().size(), 1u);
    UIPopUp_::InitUIPopUp(nullptr, builtin<Template>("UI/UIPopUp_")->copy()->get<UIPopUp_>());
    ask();
    UIPopUp_::ins->OK();
    EXPECT_THAT(events, ElementsAre("no", "yes"));
}

TEST_F(ScreensTest, TheWatchDogWaitsOnceAndThenReportsEveryChange) {
    Object* target = createObject("Target");
    auto* dog = createObject("Dog")->add<UIWatchDog>();
    dog->actionWhenOnEnable += [&] { events.push_back("shown"); };
    dog->actionWhenOnDisable += [&] { events.push_back("hidden"); };
    dog->SetTarget(target);
    // The change comes right after the target is set, inside the first second, so it is held back
    // and reported only when that time is over. Later changes are reported within two frames.
    target->setActive(false);
    wait(0.9);
    EXPECT_TRUE(events.empty());
    wait(0.2);
    target->setActive(true);
    wait(0.03);
    EXPECT_THAT(events, ElementsAre("hidden", "shown"));
}

TEST_F(ScreensTest, TheSafeAreaShiftsOnce) {
    const glm::vec2 screen = device().screenSize;
    // The top inset is 44. The 10 on either side must not matter, since both objects are fitted at
    // the top.
    device().setSafeArea({10, 0, screen.x - 10, screen.y - 44});
    auto* fitting = createObject("Header")->add<FittingToSafeArea>();
    fitting->side = SafeAreaSide::Top;
    auto* anchor = createObject("Anchored")->add<Anchor>();
    anchor->object()->add<FittingToSafeArea>()->side = SafeAreaSide::Top;
    wait(0.1);
    EXPECT_EQ(fitting->object()->localPosition(), glm::vec3(0, -44, 0));
    // An anchored object is shifted through its offset, not its position. The wait spans several
    // frames, so a shift repeated in each would show as more than 44.
    EXPECT_EQ(anchor->offset, glm::vec2(0, -44));
    // The device outlives the test, so the full screen is put back.
    device().setSafeArea({});
}

}  // namespace
