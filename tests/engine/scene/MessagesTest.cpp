/*
 * Checks calls by method name. Receiver lists its methods in ACTIONS and notes their calls, so the
 * notes show which components send() reached and when a callLater() came due. A step is 0.1
 * seconds.
 */
#include "engine/scene/Messages.h"

#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class Receiver : public Component {
  public:
    void OnPress() { SceneTest::notes.push_back(object()->name + " pressed"); }
    void OnDrop(Object* other) { SceneTest::notes.push_back("dropped on " + other->name); }
    Routine<> Blink() {
        co_await nextFrame();
        SceneTest::notes.push_back("blinked");
    }
    FIELDS(Receiver, Component)
    ACTIONS(OnPress, OnDrop, Blink)
};

class MessagesTest : public SceneTest {
  public:
    Object* object = createObject("a");
    Receiver* receiver = object->add<Receiver>();
};

TEST_F(MessagesTest, reachEachComponentThatKnowsThem) {
    // Adds no note and no error: components that don't know a message are passed over.
    object->add<Worker>();
    object->add<Receiver>();
    // OnPress takes no argument, so the 3.5 is dropped.
    send(object, "OnPress", 3.5);
    send(object, "OnDrop", createObject("b"));
    send(object, "OnNothing");
    // Starts the routine on both receivers, which blink in the next step.
    send(object, "Blink");
    steps(1);
    EXPECT_THAT(notes,
                ElementsAre("a pressed", "a pressed", "dropped on b", "dropped on b", "blinked", "blinked"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(MessagesTest, delayedCallsOutlastHidingButNotDestroying) {
    auto* other = createObject("b")->add<Receiver>();
    callLater(receiver, "OnPress", 0.2);
    callLater(other, "OnPress", 0.1);
    callLater(other, "OnPress", 0.3);
    receiver->object()->setActive(false);
    steps(2);
    // Due at 0.1 and 0.2; hiding a does not hold up its call.
    EXPECT_THAT(takeNotes(), ElementsAre("b pressed", "a pressed"));

    EXPECT_TRUE(isCallPending(other, "OnPress"));
    // Takes the call still due at 0.3 with it.
    other->object()->destroy();
    callLater(receiver, "OnPress", 0.1);
    cancelCall(receiver, "OnPress");
    steps(2);
    EXPECT_THAT(notes, IsEmpty());
}

}  // namespace
}  // namespace engine
