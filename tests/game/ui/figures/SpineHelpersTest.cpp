/*
 * Runs the helpers that act on a Spine figure against one skeleton, which the fixture offers as
 * doll. A test adds a helper to that object, sets its fields, lets frames pass where the helper
 * needs them and reads the result from the pose, the animation state or the renderer's materials.
 * Two tests also make sure that the material in the shared skeleton data stays as it was.
 */
#include "game/foundation/FoundationHooks.h"
#include "game/ui/figures/SpineAvatarHelper.h"
#include "game/ui/figures/SpineDissolveController.h"
#include "game/ui/figures/SpineEventHandler.h"
#include "game/ui/figures/SpineFlashEffect.h"
#include "game/ui/figures/SpineOutlineHelper.h"
#include "game/ui/figures/SpineQuickAnimation.h"
#include "tests/engine/motion/MotionFiles.h"

using namespace engine;

namespace {

class SpineHelpersTest : public MotionFiles {
  public:
    Object& doll = *skeleton->object();
};

TEST_F(SpineHelpersTest, eventsSwitchEffectsAfterTheirDelay) {
    Object* effect = createObject("effect");
    effect->setActive(false);
    auto* handler = doll.add<SpineEventHandler>();
    // The null entry has to be skipped. Four frames end before the delay of half a second, so the
    // effect is still off at the first check and on at the second.
    handler->fx_target = {nullptr, effect};
    handler->fxon_delay_sec = 0.5f;
    skeleton->setAnimation("cast");
    for (const bool shown : {false, true, false}) {
        steps(4);
        EXPECT_EQ(effect->isActive(), shown);
    }

    // Without a skeleton beside it the handler logs its message and switches itself off.
    auto* lonely = createObject("lonely")->add<SpineEventHandler>();
    steps(2);
    EXPECT_FALSE(lonely->isEnabled());
    EXPECT_THAT(errors, ElementsAre("spine null."));
}

TEST_F(SpineHelpersTest, looksAreComposedOfThePartsThatExist) {
    auto* standing = doll.add<SpineSkinHelper>();
    standing->Skeleton = skeleton;
    standing->Refresh();
    EXPECT_EQ(std::pair(widthIn(0), widthIn(1)), std::pair(4.f, 0.f));

    auto* fighter = doll.add<SpineAvatarHelper>();
    fighter->Skeleton = skeleton;
    fighter->HairID = 12;
    fighter->Refresh();
    EXPECT_EQ(std::pair(widthIn(0), widthIn(1)), std::pair(2.f, 6.f));
}

TEST_F(SpineHelpersTest, oneOutlineStandsBehindTheFigure) {
    skeleton->renderer().sortingOrder = 5;
    SpineOutlineHelper::CreateOutline(skeleton, glm::vec4(1), 3, "Outline");
    SpineOutlineHelper::CloseOutLine(skeleton, "Outline");
    EXPECT_FALSE(doll.child("Outline")->isActive());
    // The second call takes up the closed child instead of adding another, with the new width 2 in
    // place of 3. Its sorting order is 5 - 1 = 4, right behind the figure.
    SpineOutlineHelper::CreateOutline(skeleton, glm::vec4(1), 2, "Outline");
    ASSERT_EQ(doll.children().size(), 1u);
    const auto* outline = doll.child("Outline")->get<SkeletonRenderer>();
    EXPECT_TRUE(outline->isActive());
    EXPECT_EQ(outline->sortingOrder, 4);
    EXPECT_EQ(outline->sharedMaterials.at(0)->number("_OutlineWidth"), 2);
    EXPECT_EQ(skeleton->data()->material->shaderName(), "Widget");
}

TEST_F(SpineHelpersTest, quickAnimationsFillTheTracksAndWearTheAllAgesSkin) {
    // The hooks are global, so they are emptied just for the frame in which the component starts
    // and then put back.
    const FoundationHooks before = std::exchange(foundationHooks, {});
    auto* quick = doll.add<SpineQuickAnimation>();
    quick->skinName = "face1";
    quick->animationName = {"idle", "", "blink"};
    steps(1);
    foundationHooks = before;
    EXPECT_EQ(skeleton->pose()->skin().name, "normal_face1");
    EXPECT_EQ(skeleton->animation(), "idle");
    // Tracks count from 0, and "blink", third in the list, plays on track 1.
    EXPECT_EQ(skeleton->state()->current(1)->animation->name, "blink");
}

TEST_F(SpineHelpersTest, theFlashRunsOnWhileTheGameStandsStill) {
    time().setTimeScale(0);
    doll.add<SpineFlashEffect>()->PlayFlash();
    // The frames add up, so alpha is read after 1, 3 and 5 frames: it is 1, rises to 3 and returns
    // to 1 although the time scale is 0.
    for (const auto& [frames, alpha] : {std::pair(1, 1), {2, 3}, {2, 1}}) {
        steps(frames);
        EXPECT_EQ(skeleton->pose()->slots[0].colour.a, alpha);
    }
}

TEST_F(SpineHelpersTest, onlyItsOwnFigureDissolves) {
    doll.add<SpineDissolveController>()->SetAnimationValue(12);
    steps(1);
    // The renderer must hold a material of its own; changing the one in the skeleton data would
    // dissolve other figures built from it.
    const Material& own = *skeleton->renderer().sharedMaterials.at(0);
    EXPECT_EQ(own.shaderName(), "Skeleton/Dissolve");
    EXPECT_EQ(own.number("_animation"), 12);
    EXPECT_EQ(skeleton->data()->material->shaderName(), "Widget");
}

}  // namespace
