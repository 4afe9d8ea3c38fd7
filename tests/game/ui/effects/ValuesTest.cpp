/*
 * Feeds experience bars, counters, gauges, fades, particles and texture sheets with known numbers
 * and reads the result off their objects after a measured time. Values come in through Setup or
 * the template, and the components move toward them as frames run. Step size matters: fades go by
 * seconds while the trail counts frames, so wait and steps are not interchangeable.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/ui/effects/decoration/AnimatedUV.h"
#include "game/ui/effects/decoration/FxLayerControl.h"
#include "game/ui/effects/decoration/ScreenTapFX.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/effects/values/BarEffect.h"
#include "game/ui/effects/values/CircleStatus.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/ui/effects/values/NumAnimation.h"
#include "tests/game/ui/effects/EffectsTest.h"

using namespace engine;

namespace {

using ValuesTest = EffectsTest;

TEST_F(ValuesTest, ExperienceEndsOnItsValueAlsoInAReplay) {
    // totalExperience is where a level ends: level 6 runs from 400 to 10400, so 4400 is 4000 into
    // it and fills 0.4 of the bar.
    ExpCurveData::SetDataInfo(R"([{"level": 3, "totalExperience": 100}, {"level": 4, "totalExperience": 200},
        {"level": 5, "totalExperience": 400}, {"level": 6, "totalExperience": 10400}])");
    auto* bar = show<ExpAnimation>(R"({
        "ExpAnimation": {"LvLabel": "Lv", "NowExpLabel": "Now", "ExpBar": "Bar", "LvMaxReachHint": "Max"},
        "children": [{"name": "Lv", "Label": {}}, {"name": "Now", "Label": {}}, {"name": "Max"},
                     {"name": "Bar", "ProgressBar": {}}]})");
    struct Case {
        int now, maxLevel;
        std::string level, inLevel;
        float filled;
    };
    for (const Case& gain :
         {Case{4400, 9, "6", "4000", 0.4f}, {4400, 5, "5", "0", 0}, {10399, 9, "6", "9999", 1}}) {
        // The second argument is the gain, so each case starts from 190 points, which lies between
        // 100 and 200 and is level 4.
        bar->Setup(gain.now, gain.now - 190, 0, gain.maxLevel);
        for (int run = 0; run < 2; ++run) {
            bar->UpdateUI();
            EXPECT_EQ(label("Lv").text(), "4");
            wait(0.75);
            EXPECT_EQ(label("Lv").text(), gain.level);
            EXPECT_EQ(label("Now").text(), gain.inLevel);
            EXPECT_NEAR(part("Bar").get<ProgressBar>()->value(), gain.filled, 1e-3);
            EXPECT_EQ(part("Max").isActive(), gain.maxLevel == 5);
        }
    }
}

TEST_F(ValuesTest, ANumberSlowsDownToItsSpeedAndShowsItsTarget) {
    auto* number = show<NumAnimation>(R"({"Label": {}, "NumAnimation": {}})");
    number->Setup(1000);
    // Each frame covers a fifth of what is left: 200, 160, 128, 102. A fifth of 410 would be 82,
    // below the least step of 83 at 1/60 s, so from there it goes on evenly, and the last step is
    // cut to end on 1000.
    for (const int expected : {200, 360, 488, 590, 673, 756, 839, 922, 1000}) {
        runtime.step(1.0 / 60);
        EXPECT_EQ(number->current, expected);
    }
    number->gap = 0;  // lands exactly, in one step
    number->Setup(700);
    steps(1);
    EXPECT_EQ(number->num->text(), "700");
}

TEST_F(ValuesTest, AGaugeWithoutAMaximumStaysEmpty) {
    auto* gauge = show<CircleStatus>(R"({"Picture": {}, "CircleStatus": {"texture_circle": ""}})");
    gauge->Setup(4, 3);
    wait(0.5);
    EXPECT_EQ(shown->get<Picture>()->fillAmount(), 0.75f);
    gauge->Refresh();
    // A maximum of 0 gives an empty gauge whatever the value, instead of a quotient of 5 / 0.
    gauge->Setup(0, 5);
    wait(0.2);
    EXPECT_EQ(shown->get<Picture>()->fillAmount(), 0);
}

TEST_F(ValuesTest, ATrailPausesAndThenShrinksByFrames) {
    auto* bar = show<ProgressBar>(R"({"ProgressBar": {"value": 1, "foreground": "Life"}, "children": [
        {"name": "Life", "Widget": {"width": 400}},
        {"name": "Trail", "Widget": {}, "BarEffect": {"FollowObj": "Life"}}]})");
    const Widget& trail = *part("Trail").get<Widget>();
    steps(1);
    bar->setValue(0.25f);
    // The pause lasts beyond 52 frames. Two frames later the trail has lost 40, and it ends at
    // 100, a quarter of 400.
    steps(52);
    EXPECT_EQ(trail.width(), 400);
    steps(2);
    EXPECT_EQ(trail.width(), 360);
    steps(20);
    EXPECT_EQ(trail.width(), 100);
    EXPECT_EQ(trail.alpha(), 0.75f);
}

TEST_F(ValuesTest, AFadeGoesOnWhileHiddenAndMayOutliveItsCover) {
    auto* fade = show<FadeController>(R"({"Widget": {}, "FadeController": {"fadeAlpha": ""}})");
    shown->setActive(false);
    fade->Fade(0.5f, 0.5f, 1, 0);
    // 0.5 s up, 1 s held and 0.5 s down, looked at every 0.25 s while the object is inactive.
    for (const float alpha : {0.5f, 1.0f, 1.0f, 1.0f, 1.0f, 1.0f, 0.5f, 0.0f}) {
        wait(0.25);
        EXPECT_NEAR(fade->fadeAlpha->alpha(), alpha, 0.03);
    }
    EXPECT_FALSE(fade->IsFading());
    // FadeOut covers, ending at alpha 1, and FadeIn uncovers, ending at 0. A duration of 0 takes
    // effect without a frame.
    fade->FadeOut(0, 0);
    EXPECT_EQ(fade->fadeAlpha->alpha(), 1);
    fade->FadeIn(1, 5);
    fade->ForceFinish();
    EXPECT_EQ(fade->fadeAlpha->alpha(), 0);
    fade->FadeOut(1, 0);
    // The cover goes while its fade has a second to run; 1.1 s carry past the end, where no error
    // may be logged.
    shown->destroy();
    wait(1.1);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ValuesTest, SparksLeaveTheirSourcesInTurnAndOnlyTheLastEffectStays) {
    auto* gather = show<VellumSpiritGatherEffect>(R"({"children": [
        {"name": "A", "at": [-100, 0]}, {"name": "B", "at": [100, 0]}, {"name": "Goal", "at": [0, 300]},
        {"name": "Spark", "active": false}, {"name": "Burst", "active": false},
        {"name": "Effect", "VellumSpiritGatherEffect": {
            "particlePrefab": "Spark", "finalEffectPrefab": "Burst",
            "sourcePoints": ["A", "B"], "targetPoint": "Goal", "randomOffset": [0, 0]}}]})");
    const std::vector<Object*>& flying = gather->object()->childList();
    gather->Play();
    wait(0.05);
    ASSERT_EQ(flying.size(), 2u);
    EXPECT_NEAR(flying[1]->localPosition().x, 100, 0.1);
    // 2.12 s in, the last spark has not been replaced yet; 2.14 s in, the final effect is there.
    // It alone remains at the goal until hiding clears it.
    wait(2.07);
    EXPECT_THAT(flying.back()->name, HasSubstr("Spark"));
    wait(0.02);
    EXPECT_THAT(flying.back()->name, HasSubstr("Burst"));
    wait(0.5);
    ASSERT_EQ(flying.size(), 1u);
    EXPECT_NEAR(flying[0]->localPosition().y, 300, 0.1);
    shown->setActive(false);
    shown->setActive(true);
    EXPECT_THAT(flying, IsEmpty());
}

TEST_F(ValuesTest, ParticlesAreLiftedOnlyOnce) {
    auto* sparks =
        show<ParticleSystem>(R"({"layer": 5, "Panel": {"sortingOrder": 10}, "FxLayerControlByPanel": {},
        "children": [{"active": false, "layer": 1, "ParticleSystem": {"sortingOrder": 2}}]})");
    shown->setActive(false);
    shown->setActive(true);
    // 10 of the panel plus 2 of its own; lifting again on the second showing would give 22.
    EXPECT_EQ(sparks->sortingOrder, 12);
    EXPECT_EQ(sparks->layer(), 5);
}

TEST_F(ValuesTest, TheFirstTapEffectServesAllLaterScenes) {
    runtime.scenes().setList({"title", "lobby"}, [](const std::string& name) {
        Object* top = createObject(name);
        // Stays inactive until the fields are set, so that ScreenTapFX does not start without
        // them.
        top->setActive(false);
        auto* taps = createObject("Taps", top)->add<ScreenTapFX>();
        taps->Root = top;
        taps->Camera = top->add<Camera>();
        taps->effectGo = createObject("Ripple", top);
        taps->effectGo->setActive(false);
        top->setActive(true);
    });
    for (const char* scene : {"title", "lobby"}) {
        loadScene(scene);
        steps(2);
    }
    ASSERT_THAT(findAll<ScreenTapFX>(), testing::ElementsAre(ScreenTapFX::ins.get()));
    const Object& taps = *ScreenTapFX::ins->object();
    EXPECT_EQ(taps.parent()->name, "title");

    tap({0, 0}, 1);
    tap({100, -50});
    // After the two taps there is one ripple, at the place of the second.
    ASSERT_EQ(taps.children().size(), 1u);
    const glm::vec2 shownAt = ScreenTapFX::ins->Camera->worldToScreen(taps.children().front()->position());
    EXPECT_LT(glm::distance(shownAt, pixel({100, -50})), 0.5f);
    wait(1.6);
    EXPECT_TRUE(taps.children().empty());
}

TEST_F(ValuesTest, ASheetRunsFromTheTopLeftAndEndsBehindItsLastCell) {
    auto* renderer = show<Renderer>(R"({"MeshRenderer": {"materials": [{}]},
        "AnimatedUV": {"width": 4, "height": 2, "playSpeed": 0.05, "isLoop": false}})");
    // 4 by 2 cells make 8, and each step moves on one. After five steps the sixth cell shows:
    // lower row, second column. The last cell is up after seven, and the eighth step destroys the
    // object.
    steps(5);
    EXPECT_EQ(renderer->materials()[0]->textureScale, glm::vec2(0.25f, 0.5f));
    EXPECT_EQ(renderer->materials()[0]->textureOffset, glm::vec2(0.25f, 0));
    steps(2);
    EXPECT_TRUE(shown);
    steps(1);
    EXPECT_FALSE(shown);
}

}  // namespace
