/*
 * Checks the event bus, where handlers registered under an event name receive a data pointer, or
 * null when the trigger brings no data. The bus is shared by the process, so the fixture clears it
 * after each test; otherwise handlers would keep pointing at listeners that are gone.
 */
#include "game/foundation/EventNote.h"

#include <gtest/gtest.h>

using namespace EventNote;

namespace {

struct Listener {
    int calls = 0;
    int newBp = 0;
    void OnBp(const IEventData* data) {
        ++calls;
        if (data) newBp = dynamic_cast<const UpdateLocalTotalCardBpEventData&>(*data).newBp;
    }
};

constexpr auto bp = EventName::UpdateLocalTotalCardBp;

class EventNoteTest : public testing::Test {
  protected:
    void TearDown() override { ClearAllEvent(); }
};

}  // namespace

TEST_F(EventNoteTest, HandlerRunsOncePerRegistration) {
    Listener listener;
    TriggerEvent(bp);
    RegisterEvent(bp, Handler(&listener, &Listener::OnBp));
    RegisterEvent(bp, Handler(&listener, &Listener::OnBp));
    TriggerEvent(bp, UpdateLocalTotalCardBpEventData(1, 7));
    EXPECT_EQ(listener.calls, 2);
    EXPECT_EQ(listener.newBp, 7);

    // A newly built handler matches by object and method and takes away one of the two
    // registrations, so the next trigger adds one call: 2 + 1 = 3.
    RemoveEvent(bp, Handler(&listener, &Listener::OnBp));
    TriggerEvent(bp);
    EXPECT_EQ(listener.calls, 3);
}

TEST_F(EventNoteTest, HandlerRemovedDuringTheRoundStillRunsInIt) {
    Listener g;
    RegisterEvent(bp, [&](const IEventData*) { RemoveEvent(bp, Handler(&g, &Listener::OnBp)); });
    RegisterEvent(bp, Handler(&g, &Listener::OnBp));
    // The first round still reaches g, the second no longer does.
    TriggerEvent(bp);
    TriggerEvent(bp);
    EXPECT_EQ(g.calls, 1);
}

TEST_F(EventNoteTest, HandlerMayClearTheBus) {
    Listener listener;
    RegisterEvent(bp, [](const IEventData*) { ClearAllEvent(); });
    RegisterEvent(bp, Handler(&listener, &Listener::OnBp));
    TriggerEvent(bp);
    TriggerEvent(bp);
    EXPECT_EQ(listener.calls, 1);
}
