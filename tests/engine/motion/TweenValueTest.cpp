/*
 * Checks when a tween calls its setter and its finished action as game steps pass. The fixture's
 * move() tweens from 0 to 10 on owner, writes to value and counts finished actions in ends, so a
 * test can read these two after steps(). A step is worth 0.1 seconds here: a tween of 0.4 seconds
 * covers a quarter of its way per step.
 */
#include "engine/motion/TweenValue.h"

#include <glm/vec3.hpp>

#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class TweenValueTest : public SceneTest {
  public:
    TweenHandle move(double seconds, TweenOptions options = {}) {
        options.finished = [this] { ++ends; };
        return tweenValue(
            owner, 0.0f, 10.0f, seconds, [this](float now) { value = now; }, std::move(options));
    }

    Object* owner = createObject("Bar");
    // Lies outside 0 to 10, which tells a setter that has not run from one that set the start.
    float value = -1;
    int ends = 0;
};

TEST_F(TweenValueTest, movesHiddenOwnersToo) {
    TweenHandle tween = move(0.4);
    // The start value is set inside tweenValue() itself, before any step.
    EXPECT_EQ(value, 0);
    owner->setActive(false);
    steps(1);
    EXPECT_FLOAT_EQ(value, 2.5f);
    steps(3);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(tween.isActive());
}

TEST_F(TweenValueTest, endsWithoutAWordWithItsOwner) {
    TweenHandle tween = move(0.4);
    steps(1);
    owner->destroy();
    EXPECT_FALSE(tween.isActive());
    tween.complete();
    steps(5);
    EXPECT_FLOAT_EQ(value, 2.5f);
    EXPECT_EQ(ends, 0);
}

TEST_F(TweenValueTest, withoutALengthOnlyTheEndActionWaits) {
    move(0);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(ends, 0);
    // A further call of the setter in the next step would overwrite this.
    value = 3;
    steps(1);
    EXPECT_EQ(value, 3);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenValueTest, stopsCompletesAndPauses) {
    // The delay holds back even the call with the start value, so stopping leaves -1.
    move(0.4, {.delay = 0.1}).stop();
    EXPECT_EQ(value, -1);
    TweenHandle completed = move(0.4, {.delay = 0.1});
    completed.complete();
    completed.complete();
    EXPECT_EQ(value, 10);
    EXPECT_EQ(ends, 1);

    TweenGroup battle;
    battle.add(move(0.4));
    steps(2);
    battle.setSpeed(0);
    steps(5);
    EXPECT_FLOAT_EQ(value, 5);
    battle.setSpeed(1);
    steps(1);
    EXPECT_FLOAT_EQ(value, 7.5f);
    battle.stop();
    EXPECT_FALSE(battle.isActive());
    steps(3);
    EXPECT_FLOAT_EQ(value, 7.5f);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenValueTest, integersRoundAtEachStep) {
    std::vector<int> shown;
    tweenValue(owner, 0, 2, 0.4, [&](int now) { shown.push_back(now); });
    glm::vec3 place{0};
    tweenValue(owner, glm::vec3(0), glm::vec3(4, 8, 0), 0.4, [&](glm::vec3 now) { place = now; });
    steps(1);
    EXPECT_EQ(place, glm::vec3(1, 2, 0));
    steps(3);
    // The first 0 is the call at the start. The steps then give 0.5, 1, 1.5 and 2, and halves go
    // to the even neighbour: 0.5 to 0, 1.5 to 2.
    EXPECT_THAT(shown, ElementsAre(0, 0, 1, 2, 2));
}

class Mover : public Component {
  public:
    Routine<> Move() {
        co_await tweenValue(this, 0.0f, 1.0f, 0.2, [this](float now) { value = now; });
        co_await tweenValue(this, 5.0f, 7.0f, 0.2, [this](float now) { value = now; });
        done = true;
    }
    float value = 0;
    bool done = false;
};

TEST_F(TweenValueTest, routinesDoOneAfterAnother) {
    auto* mover = owner->add<Mover>();
    mover->start(mover->Move());
    steps(2);
    // The second tween sets its start in the same step in which the first one ends.
    EXPECT_EQ(mover->value, 5);
    steps(1);
    EXPECT_FLOAT_EQ(mover->value, 6);
    steps(1);
    EXPECT_TRUE(mover->done);
}

TEST_F(TweenValueTest, aSetterThatFailsEndsOnlyItsOwnTween) {
    TweenHandle broken = tweenValue(owner, 0.0f, 1.0f, 0.4, [](float now) {
        // Lets the call with the start value pass, so that the throw comes out of a step.
        if (now > 0) throw std::runtime_error("broken");
    });
    move(0.2);
    steps(3);
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_FALSE(broken.isActive());
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace engine
