/*
 * Runs tweens on labels, pictures and sliders and compares the value that ends up on the widget.
 * Begin attaches a tween to an object and sets its end. Then wait moves it on with the frame
 * clock, or sample places it at a fraction directly, which keeps frame timing out of the check.
 * Value receivers are called by method name.
 */
#include "engine/widgets/Picture.h"
#include "game/ui/effects/tweens/AxisTweens.h"
#include "game/ui/effects/tweens/BarTweens.h"
#include "game/ui/effects/tweens/ClockTweens.h"
#include "game/ui/effects/tweens/TextureTweens.h"
#include "game/ui/effects/tweens/TweenNumberLabel.h"
#include "game/ui/effects/tweens/TweenShake.h"
#include "game/ui/effects/tweens/TweenShowLabel.h"
#include "game/ui/effects/tweens/ValueTweens.h"
#include "tests/game/ui/effects/EffectsTest.h"

using namespace engine;

class ValueWitness : public Component {
  public:
    void Take(TweenFloatValue* tween) { values.push_back(tween->CurrentValue()); }
    std::vector<float> values;

    FIELDS(ValueWitness, Component)
    ACTIONS(Take)
};

namespace {

struct TweensTest : EffectsTest {
    Label* text = make<Label>("Text", {5, 7});
    Object* object = text->object();
};

TEST_F(TweensTest, WithoutADurationTheEndIsThereAtOnce) {
    EXPECT_FALSE(TweenY::Begin(object, 0, 30)->isEnabled());
    EXPECT_FALSE(TweenShake::Begin(object, 0, 10)->isEnabled());
    EXPECT_EQ(object->localPosition(), glm::vec3(5, 30, 0));

    Picture* picture = make<Picture>("Picture");
    // The second tween replaces only the horizontal offset, so 0.5 gives way to 1 while 2 stays.
    TweenUV::Begin(picture->object(), 0, {0.5f, 2});
    TweenU::Begin(picture->object(), 0, 1);
    EXPECT_EQ(picture->uv(), (Rect{{1, 2}, {2, 3}}));

    Slider* slider = make<Slider>("Slider");
    TweenProgress::Begin(slider, 0, 0.25f);
    // The start is read off the slider, where the tween before has left 0.25.
    EXPECT_EQ(TweenUISlider::Begin(slider->object(), 0, 0.75f)->from, 0.25f);
    EXPECT_EQ(slider->value(), 0.75f);
}

TEST_F(TweensTest, AClockTurnsTowardMinusItsAngle) {
    object->setLocalAngles({0, 0, 30});
    TweenClock::Begin(object, 1, 90);
    wait(0.5);
    // Half way from 30 to -90 is -30, which reads as 330; the end, -90, reads as 270.
    EXPECT_NEAR(object->localAngles().z, 330, 0.01);
    wait(0.5);
    EXPECT_NEAR(object->localAngles().z, 270, 0.01);
}

TEST_F(TweensTest, ANumberIsCutAndNeverOvershoots) {
    text->setText("10");
    TweenNumberLabel* tween = TweenNumberLabel::Begin(object, 1, 15);
    tween->sample(0.5f, false);
    EXPECT_EQ(text->text(), "12");
    tween->parseText = "x{0}";
    tween->AddToNumberAndReset(5);
    // The curve runs up to 2, yet the number stops at its target of 15 + 5.
    tween->curve = Curve({{0, 0}, {1, 2}});
    wait(0.9);
    EXPECT_EQ(text->text(), "x20");
    // The label reads "x20", which is no plain number, so the count begins at 0.
    EXPECT_EQ(TweenNumberLabel::Begin(object, 1, 15)->from, 0);
}

TEST_F(TweensTest, ATypewriterNeverShowsHalfACharacter) {
    TweenShowLabel* tween = TweenShowLabel::Begin(object, 1, "燈a🌙b");
    // At 0.7 a cut by bytes or UTF-16 units would fall inside the moon, so the text stays as it
    // was until the moon fits whole.
    for (const auto& [place, expected] : {std::pair{0.5f, "燈a"}, {0.7f, "燈a"}, {0.9f, "燈a🌙"}}) {
        tween->sample(place, false);
        EXPECT_EQ(text->text(), expected);
    }
}

TEST_F(TweensTest, AShakeJumpsOncePerPeriodAndRestsInAPause) {
    const glm::vec3 origin = object->localPosition();
    TweenShake::Begin(object, 1, 10, 3)->ignoreTimeScale = false;
    int jumps = 0;
    // A period of 3 frames gives 30 / 3 = 10 jumps.
    for (int frame = 0; frame < 30; ++frame) {
        const glm::vec3 before = object->localPosition();
        wait(0.01);
        jumps += object->localPosition() != before;
    }
    EXPECT_EQ(jumps, 10);
    time().setTimeScale(0);
    wait(0.01);
    EXPECT_EQ(object->localPosition(), origin);
}

TEST_F(TweensTest, EachRandomRunDrawsOnceWithinTheOneBefore) {
    TweenX* tween = TweenX::Begin(object, 0.1f, 100);
    tween->isRandom = true;
    for (int run = 0; run < 5; ++run) {
        const float reach = std::abs(tween->to);
        tween->restart();
        // Read right after the restart and compared again at the end, to show that no frame draws
        // anew.
        const float drawn = tween->to;
        wait(0.2);
        EXPECT_LT(std::abs(drawn), reach);
        EXPECT_EQ(object->localPosition().x, drawn);
    }
}

TEST_F(TweensTest, AValueGoesToTheReceiverOnlyUnderAName) {
    auto* witness = make<ValueWitness>("Receiver");
    TweenFloatValue* tween = TweenFloatValue::Begin(object, 1, 2, 4);
    tween->eventReceiver = witness->object();
    // 2.5 is not delivered, as no method is named yet; later, half way between 2 and 4 gives the
    // 3.
    tween->sample(0.25f, false);
    tween->OnValueChangedFunName = "Take";
    tween->sample(0.5f, false);
    EXPECT_THAT(witness->values, ElementsAre(3));
}

}  // namespace
