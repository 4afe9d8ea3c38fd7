/*
 * Checks events, the handlers they hold and the references beneath them. An event calls its
 * handlers in order of adding. Handlers may change the event or even replace themselves during a
 * call, and those bound to a destroyed Listener are passed over. What was called is collected in
 * one shared list of notes.
 */
#include "engine/base/Handler.h"

#include <gmock/gmock.h>
#include <unordered_map>

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> notes;

struct Listener : Referable {
    void f() { notes.push_back("f"); }
    void g() {
        notes.push_back("g");
        // Adds to the event while that event is being called.
        if (event) event->add(Handler<>(this, &Listener::h));
    }
    void h() { notes.push_back("h"); }
    void fail() { throw std::runtime_error("fail"); }
    Event<>* event = nullptr;
};

class HandlerTest : public testing::Test {
  public:
    // The list outlives each test, so it's emptied whenever a fixture is built.
    HandlerTest() { notes.clear(); }
    Event<> event;
    Listener listener;
};

TEST_F(HandlerTest, freshlyBuiltOneRemovesTheLastEqualOne) {
    listener.event = &event;
    // Adds f, g, f, and the removal takes the last f. The first call runs f and g, and the h that
    // g adds waits for the second call, which therefore notes f, g, h.
    for (auto method : {&Listener::f, &Listener::g, &Listener::f}) event += {&listener, method};
    event -= {&listener, &Listener::f};
    event();
    EXPECT_THAT(notes, ElementsAre("f", "g"));
    event();
    EXPECT_THAT(notes, ElementsAre("f", "g", "f", "g", "h"));
}

TEST_F(HandlerTest, lambdaEqualsOnlyItsCopies) {
    auto lambda = [] { notes.push_back("lambda"); };
    Handler<> handler = lambda;
    event += handler;
    // Lambdas can't be compared, so a handler newly made from the same one is a different handler
    // and removes nothing.
    event -= lambda;
    EXPECT_EQ(event.size(), 1u);
    event -= handler;
    EXPECT_TRUE(event.empty());
}

TEST_F(HandlerTest, destroyedTargetsAreSkippedAndFailuresReachTheCaller) {
    {
        Listener gone;
        event += {&gone, &Listener::f};
        // The lambda doesn't use its target, yet it's skipped because it was bound to it.
        event += Handler<>(&gone, [] { notes.push_back("bound"); });
    }
    event += {&listener, &Listener::f};
    event += {&listener, &Listener::fail};
    event += {&listener, &Listener::h};
    // The exception ends the call, so h is never reached.
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_THAT(notes, ElementsAre("f"));
}

TEST_F(HandlerTest, callbackMayReplaceTheFieldThatHoldsIt) {
    Handler<> field;
    // The captured text is too long for a small string and lives on the heap, where using it after
    // release is more likely to show.
    std::string text = "a text that is too long to stand in the callback itself";
    field = [&field, text] {
        // This drops the handler being run, whose captured text is still needed on the next line.
        // The second call finds the field empty and does nothing.
        field = nullptr;
        notes.push_back(text);
    };
    field();
    field();
    EXPECT_THAT(notes, ElementsAre(text));
}

TEST(Ref, isAKeyThatOutlastsItsTarget) {
    std::unordered_map<Ref<Listener>, int> numbers;
    auto first = std::make_unique<Listener>(), second = std::make_unique<Listener>();
    Ref<Listener> a = first.get(), b = second.get();
    numbers[a] = 1;
    numbers[b] = 2;
    first.reset();
    second.reset();
    EXPECT_EQ(a, nullptr);
    // Both references now equal nullptr and so each other, yet the map must still tell them apart.
    // What it goes by can't depend on the living target.
    EXPECT_EQ(a, b);
    EXPECT_EQ(numbers[a], 1);
    EXPECT_EQ(numbers[b], 2);
}

}  // namespace
}  // namespace engine
