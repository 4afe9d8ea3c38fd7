/*
 * Plays short stories on a test stage and checks what the player would see: the text, the figures
 * and their sides, pictures, covers and the way a story ends. The fixture opens the story template
 * in a loaded world; play() parses nodes and shows them, and the tests then alternate between
 * letting time pass and pressing buttons. Timing matters throughout, since a tap on an unfinished
 * line completes it and only the next tap goes on. EventMode also keeps static state, whether a
 * story is running and whether it was skipped, which the tests read even after the player object
 * has gone.
 */
#include "game/story/EventMode.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/draw/Image.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollBar.h"
#include "game/assets/DownloadImgManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/net/apidata/UserInfoPrivate.h"
#include "game/story/script/StoryScript.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;

class StoryPlayer : public testing::Test {
  public:
    StoryPlayer() {
        stage.loadWorld();
        ClientData& data = ClientData::instance();
        data.myProfile = std::make_shared<UserInfo>();
        data.myProfile->name = "Wren";
        data.myProfile->hairID = data.myProfile->faceID = 1;
        data.myProfilePrivate = std::make_shared<UserInfoPrivate>();
        data.myProfilePrivate->eventName = "Wren";
        player = stage.openTemplate("lobbyui1/EventMode")->get<EventMode>();
    }
    // Exceptions collected by the stage fail the test here, even if everything it checked looked
    // right.
    ~StoryPlayer() override { EXPECT_THAT(stage.exceptions, IsEmpty()); }

    // The nodes must be a valid list, as value() throws on a refused one. Twelve frames are enough
    // to bring up the first line, but not to finish a long one.
    void play(const std::string& nodes) {
        player->ShowCustomEvent(StoryScript::Parse(nodes, "sample").value());
        stage.step(12);
    }
    void tap() { stage.press("NextLine"); }
    // The second lets a short line finish, so that the tap leads on to the next node instead of
    // completing the text.
    void goOn() {
        stage.wait(1);
        tap();
    }
    // An absent text box reads as "", so a test can check that no line is shown without failing on
    // the lookup.
    std::string line() const { return stage.find("View/Text") ? stage.text("View/Text") : ""; }
    // Gives the story up to 45 frames to close. Both signs are needed: the player object is gone
    // and the static flag is cleared.
    bool ends() {
        for (int frame = 0; frame < 45 && player; ++frame) stage.step();
        return !player && !EventMode::eventRunning();
    }
    // "Left bright", "Right grey" or "" for one that is not shown.
    std::string stance(int faceID) const {
        // The side is the name of the object the figure hangs on, and a full red channel is enough
        // to tell bright from grey.
        engine::Object* figure = stage.find("autoFace_" + std::to_string(faceID));
        if (!figure) return "";
        const bool isBright = figure->get<MyUnitSprite>()->spineChar->colour().r == 1;
        return figure->parent()->name + (isBright ? " bright" : " grey");
    }

    GameStage stage;
    // Turns empty once the player object is destroyed, which is how the tests notice the end of a
    // story.
    engine::Ref<EventMode> player;
};

TEST_F(StoryPlayer, ATapCompletesTheLineAndTheNextOneGoesOn) {
    // The first line is too long to be complete after the frames in play(), so the first tap only
    // fills it in and the second one moves on.
    play(R"([{"message": "Twenty-five characters, and then more"}, {"message": "Two"}])");
    EXPECT_TRUE(EventMode::eventRunning());
    EXPECT_THAT(line(), testing::AllOf(testing::StartsWith("Twenty"), testing::Not(HasSubstr("more"))));
    tap();
    EXPECT_THAT(line(), HasSubstr("more"));
    tap();
    stage.wait(0.3);
    EXPECT_EQ(line(), "Two");
    tap();
    EXPECT_TRUE(ends() && !EventMode::isEndBySkip());
}

TEST_F(StoryPlayer, EveryBackgroundKeepsItsShape) {
    play(R"([{"message": "1", "background": "terraceNight"}, {"message": "2", "background": "meadow"}])");
    // The same Picture is read again after the background has changed, so it has to be reused and
    // not replaced.
    const auto* picture = stage.get("Background/Picture").get<engine::Picture>();
    const auto shape = [](glm::vec2 size) { return size.x / size.y; };
    EXPECT_NEAR(shape(picture->size()), shape(picture->textureSize()), 0.01);
    goOn();
    stage.wait(1);
    EXPECT_EQ(picture->width(), 800);
}

TEST_F(StoryPlayer, ALongLineScrollsAlong) {
    // The doubled backslash reaches the script as a backslash and an "n", not as a line break; the
    // player has to turn it into one. Seven lines overfill the box and the bar runs to its end at
    // 1, while the short line sets it back to 0.
    play(R"([{"message": "1\\n2\\n3\\n4\\n5\\n6\\n7"}, {"message": "Short"}])");
    stage.wait(1.5);
    auto* bar = stage.get("Plain/Bar").get<engine::ScrollBar>();
    EXPECT_NEAR(bar->value(), 1, 0.01);
    tap();
    stage.wait(1);
    EXPECT_EQ(bar->value(), 0);
}

TEST_F(StoryPlayer, EachNewSpeakerTakesTheOtherSideAndTheMainCharacterNone) {
    // The speaker named "<name>" gets the close-up and leaves both sides alone, so 20003 only
    // turns grey and is bright again on the same side afterwards.
    play(R"([{"faceID": 20003}, {"faceID": 20002, "name": "<name>"}, {"faceID": 20003}, {"faceID": 20001},
             {"faceID": 21001}])");
    stage.wait(0.6);
    EXPECT_EQ(stance(20003), "Right bright");
    goOn();
    EXPECT_EQ(stance(20003), "Right grey");
    EXPECT_TRUE(stage.find("CloseUp") && stage.find("autoWipe_20002") && stage.find("Boxes/Self"));
    goOn();
    EXPECT_EQ(stance(20003), "Right bright");
    EXPECT_FALSE(stage.find("CloseUp"));
    goOn();
    EXPECT_EQ(stance(20001) + ", " + stance(20003), "Left bright, Right grey");
    goOn();
    // The last two stances are joined without a separator, so exactly one of 21001 and 20003 may
    // be on stage, at the right.
    EXPECT_EQ(stance(20001) + ", " + stance(21001) + stance(20003), "Left grey, Right bright");
}

TEST_F(StoryPlayer, AJumpBackOverCommandsEndsTheStory) {
    // Neither command waits for anything, so following the jump would go round for ever. The story
    // has to end instead, with a single error.
    play(R"([{"command": "mute", "tag": "a"}, {"command": "clear", "to": "a"}])");
    EXPECT_TRUE(ends());
    EXPECT_EQ(stage.errors.size(), 1);
}

TEST_F(StoryPlayer, AFadeGoesOnAfterItsFadeInTimeAndTakesNoTap) {
    // B appears between 0.5 and 1.1 seconds although the fade lasts 2, so the cover is still
    // mostly opaque over the new line. The tap in between must neither shorten the fade nor skip
    // B.
    play(R"([{"message": "A"}, {"command": "fade", "duration": 2}, {"message": "B"}])");
    goOn();
    stage.wait(0.5);
    tap();
    EXPECT_EQ(line(), "");
    stage.wait(0.6);
    EXPECT_EQ(line(), "B");
    EXPECT_GT(stage.get("Cover").get<FadeController>()->Alpha(), 0.6);
}

TEST_F(StoryPlayer, AnAnimationIsSpreadOverItsNodesAndCannotBeSkipped) {
    // A lockCount of 2 spreads the animation over A and B, which follow each other without a tap;
    // the tap and the back button at the start do nothing. With C the lock is over: the story
    // stays there for 5 seconds, and the back button skips it.
    play(R"([{"command": "spine on", "param": "eventprefab/puppets"},
             {"command": "spine animation", "param": "swim", "lockCount": 2},
             {"message": "A"}, {"message": "B"}, {"message": "C"}, {"message": "D"}])");
    tap();
    stage.pressBack();
    stage.wait(1.2);
    EXPECT_EQ(line(), "A");
    stage.wait(1.2);
    EXPECT_EQ(line(), "B");
    EXPECT_TRUE(stage.find("Controls/Lock"));
    stage.wait(5);
    EXPECT_EQ(line(), "C");
    stage.pressBack();
    EXPECT_TRUE(ends() && EventMode::isEndBySkip());
}

TEST_F(StoryPlayer, ALockThatComesWhileTheLogIsOpenStillPlaysByItself) {
    // The lock is reached while the open log holds the story up. Once the log is closed, A must
    // still give way to B by itself, and B, which is unlocked again, stays.
    play(R"([{"command": "wait", "duration": 2}, {"command": "lock", "param": "skipButton"}, {"message": "A"},
             {"command": "unlock", "param": "skipButton"}, {"message": "B"}, {"message": "C"}])");
    stage.wait(0.6);
    stage.press("Buttons/Log");
    stage.wait(5);
    stage.pressBack();
    EXPECT_EQ(line(), "A");
    stage.wait(5);
    EXPECT_EQ(line(), "B");
}

TEST_F(StoryPlayer, APartFindsTheStageSetAndItsFirstLineWaitsForATap) {
    ASSERT_TRUE(player->Load("event_lanternPlay", "", false, 11, 11));  // behind a "wait" and a jump
    // After 6 seconds the first line is still there, so it does not advance by itself. The
    // background and the place of "bram" come from nodes before the part, but their lines must not
    // turn up in the log.
    stage.wait(6);
    EXPECT_THAT(line(), HasSubstr("I am the lighthouse"));
    EXPECT_TRUE(stage.find("Background/Picture") && !stage.find("ChapterTitle"));
    EXPECT_EQ(stage.get("bram").localPosition().x, -150);
    stage.press("Buttons/Log");
    EXPECT_FALSE(stage.shows("Places, everybody"));
    stage.pressBack();
    goOn();
    EXPECT_TRUE(ends());
}

TEST_F(StoryPlayer, SkipShowsTheOutlineAndAutoModeWaitsMeanwhile) {
    ASSERT_TRUE(player->Load("main_05", "A king will not part with his crown."));
    stage.wait(1.5);
    stage.press("Buttons/Auto");
    // The outline pauses auto mode: its sign disappears while the box is open and returns after
    // "No", without another press on Auto.
    stage.press("Buttons/Skip");
    stage.wait(0.4);
    EXPECT_TRUE(stage.shows("will not part") && !stage.find("Auto/Running"));
    stage.press("StoryBox/Window/Foot/No");
    EXPECT_TRUE(stage.find("Auto/Running"));
    stage.press("Buttons/Skip");
    stage.wait(0.4);
    stage.press("StoryBox/Window/Foot/Yes");
    EXPECT_TRUE(ends() && EventMode::isEndBySkip());
}

TEST_F(StoryPlayer, APictureFromTheWebFillsTheFrameUntilItIsCleared) {
    const std::string address = "http://127.0.0.1/sea.png";
    // The file is stored beforehand under the name the manager gives to this address. The size of
    // 8 by 4 then proves that this very picture is shown.
    engine::writeFile(DownloadImgManager::FileOf(address), engine::writePng(engine::Image({8, 4})));
    play(R"([{"command": "cg", "cg": ")" + address + R"("}, {"message": "A"},
             {"command": "cg", "cg": "clear"}, {"message": "B"}])");
    stage.wait(1.2);
    const auto* frame = stage.get("sea.png").get<engine::Picture>();
    EXPECT_EQ(frame->textureSize(), glm::ivec2(8, 4));
    EXPECT_EQ(frame->alpha(), 1);
    tap();
    stage.wait(1);
    EXPECT_EQ(line(), "B");
    EXPECT_EQ(frame->texture(), nullptr);
    EXPECT_FALSE(frame->object()->isActive());
}

TEST_F(StoryPlayer, AChangeOfSceneEndsTheStory) {
    engine::Scenes& scenes = engine::Runtime::current().scenes();
    // The message "1" is an index into this list and counts from 0, so it leads to "lake". The
    // player goes with the old scene and B is never reached.
    scenes.setList({"harbour", "lake"}, [](const std::string&) {});
    play(R"([{"message": "A"}, {"command": "changeScene", "message": "1"}, {"message": "B"}])");
    goOn();
    stage.step(2);
    EXPECT_EQ(scenes.active().name(), "lake");
    EXPECT_FALSE(player || EventMode::eventRunning());
    EXPECT_THAT(stage.errors, IsEmpty());
}

TEST_F(StoryPlayer, AMissingStoryIsRefusedAndAChangeOfSceneEndsARunningOne) {
    EXPECT_FALSE(player->Load("untold") || EventMode::eventRunning());
    // A wrong scene number is only logged and the story continues to A. The "wait" at the end
    // keeps it running until another scene is opened from outside.
    play(R"([{"command": "changeScene", "message": "-1"}, {"command": "input"}, {"message": "A"},
             {"command": "wait", "duration": 1}])");
    EXPECT_EQ(line(), "A");
    EXPECT_THAT(stage.errors, testing::ElementsAre("Invalid change scene command!!"));
    goOn();
    stage.openScene("80_ForceReLogin");
    stage.wait(1.5);
    EXPECT_TRUE(ends());
}

TEST_F(StoryPlayer, AutoModeEndsWithARememberedChoiceThatLeadsNowhere) {
    // The flag marks "Goodbye." as chosen before. That option has no target, so auto mode takes it
    // and the story ends without reaching "There is more."
    ClientData::instance().flags = {"goodbye"};
    play(R"([{"command": "switch", "option": [
        {"message": "Go on.", "to": "more", "pickFlagKey": "more"}, {"message": "Goodbye.", "pickFlagKey": "goodbye"}]},
        {"tag": "more", "message": "There is more."}, {"message": "The end."}])");
    player->AutoPlay();
    stage.wait(5);
    EXPECT_FALSE(player);
}

}  // namespace
