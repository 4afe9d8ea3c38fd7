/*
 * Checks which hooks run, and in what order, as objects are shown, hidden, copied and destroyed.
 * Witness components add a line per hook to the static notes, and takeNotes() hands these over and
 * empties the list, so an expectation covers what happened since the call before. Created and
 * enabled run inside setActive(), while started waits for the next step; tests about later hooks
 * therefore step once and drop the notes first.
 */
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

// Notes its value from created(), which shows whether a field set on a copy is there before the
// hook runs.
class Setting : public Component {
  public:
    void created() override { SceneTest::notes.push_back("value " + std::to_string(value)); }
    int value = 1;
    FIELDS(Setting, Component, value)
};

class ActivationTest : public SceneTest {
  public:
    Witness* witness(const std::string& name, Object* parent = nullptr) {
        return createObject(name, parent)->add<Witness>();
    }
};

TEST_F(ActivationTest, copyIsFilledBeforeItsHooksRun) {
    Object* original = createTemplate("parent");
    original->add<Setting>();
    original->add<Witness>();
    witness("child", original);
    witness("hidden", original)->object()->setActive(false);

    Object* copy = copyObject(original);
    copy->name = "parent";
    copy->get<Setting>()->value = 2;
    EXPECT_THAT(takeNotes(), IsEmpty());

    copy->setActive(true);
    // Created goes through the whole visible tree before the first enabled, so an enabled hook
    // finds its neighbours created.
    EXPECT_THAT(takeNotes(),
                ElementsAre("value 2", "created parent", "created child", "enabled parent", "enabled child"));
    copy->setActive(true);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("started parent", "started child"));

    copy->child("hidden")->setActive(true);
    EXPECT_THAT(takeNotes(), ElementsAre("created hidden", "enabled hidden"));
}

TEST_F(ActivationTest, switchedOffComponentIsCreatedButNotEnabled) {
    Object* object = createObject("a");
    object->setActive(false);
    auto* component = object->add<Witness>();
    // Created depends on the object being shown, enabled also on the component's own switch.
    component->setEnabled(false);
    object->setActive(true);
    EXPECT_THAT(takeNotes(), ElementsAre("created a"));
    component->setEnabled(true);
    EXPECT_THAT(takeNotes(), ElementsAre("enabled a"));
}

TEST_F(ActivationTest, whatAHookHidesOrDestroysIsLeftOut) {
    Object* parent = createObject("parent");
    parent->setActive(false);
    auto* first = parent->add<Witness>();
    Object* hidden = witness("hidden", parent)->object();
    Object* gone = witness("gone", parent)->object();
    witness("last", parent);
    // Runs as the first created hook, before the turn of the others. The hidden and the destroyed
    // object then get no hook at all, not even disabled or destroyed, while last still gets its
    // own.
    first->then = [=](const std::string& hook) {
        if (hook != "created") return;
        hidden->setActive(false);
        gone->destroy();
    };
    parent->setActive(true);
    EXPECT_THAT(takeNotes(), ElementsAre("created parent", "created last", "enabled parent", "enabled last"));
}

TEST_F(ActivationTest, objectMayCloseItselfWhileItIsCreated) {
    Object* object = createObject("a");
    object->setActive(false);
    object->add<Witness>()->then = [=](const std::string& hook) {
        if (hook == "created") object->setActive(false);
    };
    object->setActive(true);
    // Having been hidden before enabled, it gets neither enabled nor disabled.
    EXPECT_THAT(takeNotes(), ElementsAre("created a"));
    EXPECT_FALSE(object->isActiveInScene());
}

TEST_F(ActivationTest, hidingAndShowingInOneCallRefreshes) {
    Object* object = witness("a")->object();
    steps(1);
    takeNotes();
    object->setActive(false);
    object->setActive(true);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("disabled a", "enabled a"));
}

TEST_F(ActivationTest, destroyedPartsReadEachOtherUntilAllHooksRan) {
    Object* parent = witness("parent")->object();
    Ref<Witness> child = witness("child", parent);
    witness("last", parent);
    createObject("hidden", parent)->setActive(false);
    // Added below a hidden object, so it is not created and leaves no note when the tree is
    // destroyed.
    parent->child("hidden")->add<Witness>();
    steps(1);
    takeNotes();
    // Runs after the disabled hooks of the whole tree and before the child's destroyed hook; the
    // Ref must still hold then, and it is empty once destroy() returns.
    parent->get<Witness>()->then = [&](const std::string& hook) {
        if (hook == "destroyed") notes.push_back(child ? "child is there" : "child is gone");
    };
    parent->destroy();
    EXPECT_THAT(takeNotes(),
                ElementsAre("disabled parent", "disabled child", "disabled last", "destroyed parent",
                            "child is there", "destroyed child", "destroyed last"));
    EXPECT_EQ(child, nullptr);
    EXPECT_THROW(child->object(), NoneError);
    EXPECT_EQ(findObject("child", true), nullptr);
}

class SelfDestroyer : public Component {
  public:
    void frame() override {
        // The Ref is empty right after destroy(), yet the members stay readable for the rest of
        // frame(); the second destroy() adds no hooks.
        Ref<SelfDestroyer> self = this;
        object()->destroy();
        object()->destroy();
        SceneTest::notes.push_back(text + (self ? " is there" : " is gone"));
    }
    // Too long for the buffer inside common std::string implementations, so its characters lie on
    // the heap and go when the component is released.
    std::string text = "a text that is too long to stand in the object itself";
};

TEST_F(ActivationTest, componentMayDestroyItsObjectAndReadItsMembers) {
    Object* object = witness("a")->object();
    object->add<SelfDestroyer>();
    steps(2);
    EXPECT_THAT(takeNotes(), ElementsAre("created a", "enabled a", "started a", "disabled a", "destroyed a",
                                         "a text that is too long to stand in the object itself is gone"));
}

TEST_F(ActivationTest, singleComponentIsTakenOff) {
    Object* object = witness("a")->object();
    steps(1);
    takeNotes();
    object->get<Witness>()->destroy();
    EXPECT_THAT(takeNotes(), ElementsAre("disabled a", "destroyed a"));
    EXPECT_EQ(object->get<Witness>(), nullptr);
}

TEST_F(ActivationTest, delayedDestructionWorksWhileHiddenAndCanBeCancelled) {
    for (bool cancels : {true, false}) {
        Ref<Object> panel = createObject("panel");
        panel->setActive(false);
        panel->destroyAfter(5);
        // At 0.1 seconds per step this is 4 of the 5 seconds; nine more steps make 4.9, and the
        // last one reaches 5.
        steps(40);
        ASSERT_TRUE(panel);
        if (cancels) {
            panel->cancelDestroy();
            panel->setActive(true);
        }
        steps(9);
        EXPECT_TRUE(panel);
        steps(1);
        EXPECT_EQ(panel != nullptr, cancels);
    }
}

// A routine's local that looks around when it is released.
struct Observer {
    Ref<Object> object;
    // Runs when the routine's frame is released, so time() must still answer at that point.
    ~Observer() {
        SceneTest::notes.push_back(object ? "object is there"
                                          : "object is gone " + std::to_string(time().frameNumber));
    }
};

Routine<> observe(Ref<Object> object) {
    Observer observer{object};
    co_await seconds(5);
}

TEST(QuitTest, noHookRuns) {
    Ref<Object> object;
    {
        Runtime runtime;
        object = createObject("a");
        object->add<Witness>()->start(observe(object));
        runtime.step(0.1);
        SceneTest::takeNotes();
    }
    EXPECT_THAT(SceneTest::notes, ElementsAre("object is gone 1"));
    EXPECT_EQ(object, nullptr);
}

}  // namespace
}  // namespace engine
