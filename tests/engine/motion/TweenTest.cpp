/*
 * Moves alpha, colour, position and scale over time and checks values, callbacks and clocks after
 * each few steps of 0.1 s. Calling begin() on an object starts a tween from the present value
 * towards the one given and returns it for further settings. A tween switches itself off when it
 * ends and then tells onFinished. The last test sets tweens against coroutine waits of the same
 * length.
 */
#include "engine/motion/Tween.h"

#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenColour.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

// Tweens of alpha and colour reach the lamp through Tinted. Both work on the same value, alpha
// being its fourth part.
class Lamp : public Component, public Tinted {
  public:
    float alpha() const override { return light.a; }
    void setAlpha(float alpha) override { light.a = alpha; }
    glm::vec4 colour() const override { return light; }
    void setColour(const glm::vec4& colour) override { light = colour; }

    glm::vec4 light{1};
};

class TweenTest : public SceneTest {
  public:
    TweenTest() { lamp = object->add<Lamp>(); }

    Object* object = createObject("Lamp");
    Lamp* lamp = nullptr;
    int ends = 0;
};

TEST_F(TweenTest, movesFromThePresentValueAndSwitchesOffAtItsEnd) {
    TweenAlpha* tween = TweenAlpha::begin(object, 0.4f, 0);
    tween->onFinished += [&] { ++ends; };
    steps(1);
    EXPECT_FLOAT_EQ(lamp->alpha(), 0.75f);
    steps(2);
    // After 0.3 of 0.4 s it is still on; the fourth step has to land exactly on the end value, not
    // near it.
    EXPECT_TRUE(tween->isEnabled());
    steps(1);
    EXPECT_EQ(lamp->alpha(), 0);
    EXPECT_FALSE(tween->isEnabled());
    EXPECT_EQ(ends, 1);

    // The same tween runs back from its end and calls onFinished a second time.
    tween->playBackward();
    steps(4);
    EXPECT_EQ(lamp->alpha(), 1);
    EXPECT_EQ(ends, 2);
}

TEST_F(TweenTest, finishCallbackMayRestartIt) {
    TweenAlpha* tween = TweenAlpha::begin(object, 0.2f, 0);
    tween->onFinished += [&, tween] {
        ++ends;
        // Restarting from inside the callback has to outlast the switching off at the end. Each
        // round takes two steps, so six steps make three ends, and the callback is still
        // registered once.
        tween->restart();
    };
    steps(6);
    EXPECT_EQ(ends, 3);
    EXPECT_TRUE(tween->isEnabled());
    EXPECT_EQ(tween->onFinished.size(), 1u);
}

TEST_F(TweenTest, menusOpenWhileTheGameStandsStill) {
    time().setTimeScale(0);
    TweenAlpha::begin(object, 0.3f, 0)->onFinished += [&] { ++ends; };
    TweenPosition* marquee = TweenPosition::begin(object, 0.3f, {100, 0, 0});
    // A tween from begin() ignores the time scale unless told otherwise, so this one waits while
    // the other ends.
    marquee->ignoreTimeScale = false;
    steps(3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(object->localPosition().x, 0);
    time().setTimeScale(1);
    steps(3);
    EXPECT_EQ(object->localPosition().x, 100);
}

TEST_F(TweenTest, nothingIsWrittenDuringTheDelay) {
    auto* tween = object->add<TweenScale>();
    tween->from = glm::vec3(2);
    tween->to = glm::vec3(4);
    tween->delay = 0.2f;
    tween->duration = 0.2f;
    steps(1);
    EXPECT_EQ(object->localScale().x, 1);
    // Writes the start value at once and begins the delay anew, which the last check shows.
    tween->resetToStart();
    EXPECT_EQ(object->localScale().x, 2);
    object->setLocalScale(glm::vec3(7));
    steps(1);
    EXPECT_EQ(object->localScale().x, 7);
    // Three steps since the reset are 0.3 s: 0.2 s of delay and half of the duration, so halfway
    // from 2 to 4. Had the first step counted too, it would be at 4.
    steps(2);
    EXPECT_FLOAT_EQ(object->localScale().x, 3);
}

TEST_F(TweenTest, withoutADurationItIsAtItsEndAtOnce) {
    TweenColour* tween = TweenColour::begin(object, 0, {0, 1, 0, 1});
    // The end value is written by begin() itself, without a step.
    EXPECT_EQ(lamp->light, glm::vec4(0, 1, 0, 1));
    EXPECT_FALSE(tween->isEnabled());
}

TEST_F(TweenTest, standsStillWhileHidden) {
    TweenAlpha::begin(object, 0.4f, 0);
    steps(1);
    object->setActive(false);
    steps(5);
    EXPECT_FLOAT_EQ(lamp->alpha(), 0.75f);
    object->setActive(true);
    steps(1);
    // The five hidden steps do not count: 0.1 s before and 0.1 s after make half of the way.
    EXPECT_FLOAT_EQ(lamp->alpha(), 0.5f);
}

TEST_F(TweenTest, stylesAndCurvesShapeTheWay) {
    const struct {
        TweenStyle style;
        int frames;
        float place;
    } cases[] = {{TweenStyle::Loop, 5, 0.25f},
                 {TweenStyle::PingPong, 5, 0.75f},
                 {TweenStyle::PingPong, 7, 0.25f},
                 {TweenStyle::PingPong, 9, 0.25f}};
    for (const auto& [style, frames, place] : cases) {
        // A tween starts from the present value, so the place of the last case has to be cleared.
        object->setLocalPosition({0, 0, 0});
        TweenPosition::begin(object, 0.4f, {8, 0, 0})->style = style;
        steps(frames);
        EXPECT_NEAR(object->localPosition().x, 8 * place, 1e-4) << enumName(style) << frames;
    }
    object->setLocalPosition({0, 0, 0});
    TweenPosition::begin(object, 0.4f, {8, 0, 0})->curve =
        Curve({{0, 0, 0, 0}, {0.5f, 1.5f, 0, 0}, {1, 1, 0, 0}});
    steps(2);
    // The curve peaks at 1.5 in the middle and is not cut off at 1: 8 * 1.5 = 12.
    EXPECT_FLOAT_EQ(object->localPosition().x, 12);
}

// Screens take a tween for finished once they have waited as long as it lasts.
class Waiter : public Component {
  public:
    Routine<> Fade() {
        for (int i = 0; i < 50; ++i) {
            TweenAlpha* tween = TweenAlpha::begin(object(), 0.7f, i % 2 ? 1 : 0);
            co_await seconds(0.7f);
            // The wait has just ended, so a tween that is still on would need a frame more than
            // the wait.
            if (tween->isEnabled()) ++late;
        }
        done = true;
    }
    int late = 0;
    bool done = false;
};

TEST_F(TweenTest, endsInTheFrameOfAWaitOfTheSameLength) {
    auto* waiter = object->add<Waiter>();
    waiter->start(waiter->Fade());
    // Uneven frames let the sums of time round differently. Fifty waits of 0.7 s need some 500
    // frames, so the limit of 5000 only keeps a hanging test from running for ever.
    for (int i = 0; i < 5000 && !waiter->done; ++i) runtime.step(i % 3 ? 0.1 : 0.0123);
    EXPECT_TRUE(waiter->done);
    EXPECT_EQ(waiter->late, 0);
}

}  // namespace
}  // namespace engine
