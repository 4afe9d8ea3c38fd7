/*
 * Plays short tutorial scripts on a stage and checks what the player can touch meanwhile and when
 * the tutorial ends. The fixture puts three buttons and an anchor on screen; play() then starts a
 * tutorial and hands a JSON script to its last step. From there the tests press widgets and let
 * time pass, and judge by the recorded clicks, the text in the box and whether a tutorial is still
 * running. Two tests stand apart, one driving the script object directly and the other a hint that
 * shows only once.
 */
#include "game/lobby/tutorial/TutorialStep.h"

#include <gmock/gmock.h>

#include "engine/assets/Template.h"
#include "engine/base/Json.h"
#include "game/foundation/EventNote.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/lobby/tutorial/VCTutorial.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

// A tutorial of one step over three buttons, which note the clicks that they take.
struct TutorialStepTest : testing::Test {
    TutorialStepTest() {
        stage.loadWorld();
        show(R"({"name": "Screen", "Panel": {}, "children": [
          {"name": "Enhance", "at": [0, 300], "Widget": {"width": 101, "height": 40},
           "UIButton": {"buttonID": "EnhanceSkill_7"}},
          {"name": "Awaken", "at": [0, 200], "Widget": {}, "UIButton": {"buttonID": "AwakenSkill_7"}},
          {"name": "Story", "at": [0, 100], "Widget": {}, "UIButton": {}, "OutsideTutorial": {}},
          {"name": "Place", "at": [50, 0], "TutorialAnchorPoint": {"id": "Place"}}]})");
        // Only buttons that exist at this point are hooked up. A dialog opened later has to note
        // its own click, as the OK callback below does.
        for (UIButton* button : engine::findAll<UIButton>())
            button->clicked += [this, button] { clicked.push_back(button->object()->name); };
    }

    engine::Object* show(const std::string& text) {
        return stage.show(engine::Template(text, "test").root());
    }

    // Runs the script in the third step. "Seen" is skipped because its flag is set, and "Missing"
    // because its event isn't known, which the check for an active "Step" confirms. A failed
    // ASSERT leaves only this helper, not the test that called it.
    void play(const std::string& script) {
        ClientData::instance().flags = {"seen"};
        engine::Object* tutorial = show(R"({"name": "Tutorial", "use": "tutorialforce/Tutorial",
          "TutorialSystem": {"Step": ["Seen", "Missing", "Step"]}, "children": [
          {"name": "Seen", "use": "tutorialforce/Step", "TutorialStep": {"SkipFlag": "seen", "EventName": "Tutorial_4"}},
          {"name": "Missing", "use": "tutorialforce/Step", "TutorialStep": {"EventName": "Nothing"}},
          {"name": "Step", "use": "tutorialforce/Step"}]})");
        stage.step(6);
        ASSERT_TRUE(tutorial->child("Step")->isActive());
        std::vector<TutorialNode> nodes;
        ASSERT_TRUE(engine::readJson(script, nodes).hasValue());
        tutorial->child("Step")->get<TutorialStep>()->ShowCustomEvent(nodes);
        stage.wait(0.5);
    }

    std::string line() const { return stage.text("Box/Text"); }

    GameStage stage;
    std::vector<std::string> clicked;
};

}  // namespace

TEST_F(TutorialStepTest, LinesAreTypedAndTappedAwayAndTheLastOneEndsIt) {
    play(R"([{"name": "Wick", "message": "A rather long first line"}, {"message": ""}, {"message": "Bye"}])");
    EXPECT_EQ(stage.text("NameBox"), "Wick");
    // The first tap comes while the line is still being typed and completes it; the second one
    // moves on.
    stage.press("Tap");
    EXPECT_EQ(line(), "A rather long first line");
    stage.press("Tap");
    stage.wait(0.3);
    // The node with an empty message needs no tap of its own, so one tap leads to "Bye". That node
    // has no name, and the name box goes.
    EXPECT_EQ(line(), "Bye");
    EXPECT_FALSE(stage.find("NameBox"));
    stage.press("Tap");
    // The end isn't immediate: the tutorial still runs right after the last tap and is over 0.6
    // seconds later.
    EXPECT_TRUE(TutorialSystem::InTutorial());
    stage.wait(0.6);
    EXPECT_FALSE(TutorialSystem::InTutorial());
}

TEST_F(TutorialStepTest, OnlyTheAwaitedClickPassesButDialogsAndStoriesStayUsable) {
    // %slot% stands for the varying part of a button's id, so the script finds EnhanceSkill_7
    // without naming the 7.
    play(
        R"([{"command": "off", "param": "Speech"}, {"command": "on", "param": "Pointer", "pointTo": "EnhanceSkill_%slot%"},
             {"command": "wait", "param": "EnhanceSkill_%slot%"}])");
    EXPECT_EQ(stage.get("Pointer").position(), stage.get("Enhance").position());
    // The frame is sized after the button it surrounds, with a margin: 101 by 40 becomes 130 by
    // 68.
    EXPECT_EQ(stage.get("Pointer/Frame").get<engine::Widget>()->size(), glm::ivec2(130, 68));

    stage.press("Awaken");
    EXPECT_TRUE(stage.find("Error"));
    stage.press("Story");
    // Dialogs need a root to open in, so this has to come before Open.
    UIPopUp_::InitUIPopUp(stage.get("Place").root());
    UIPopUp_::Open("Failure", "No answer", [&] { clicked.push_back("OK"); });
    stage.wait(0.5);
    stage.press("OK");
    // The message alone must not end the wait; only the real click on the button does.
    TutorialSystem::Send("EnhanceSkill_7");
    stage.wait(1);
    EXPECT_TRUE(TutorialSystem::InTutorial());

    stage.press("Enhance");
    stage.wait(1);
    EXPECT_THAT(clicked, testing::ElementsAre("Story", "OK", "Enhance"));
    EXPECT_FALSE(TutorialSystem::InTutorial());
}

TEST_F(TutorialStepTest, WhereNoFingerGetsAtTheAwaitedWidgetTheNextOtherTouchEndsIt) {
    play(
        R"([{"command": "off", "param": "Speech"}, {"command": "wait", "param": "EnhanceSkill_7"}, {"message": "Bravo"}])");
    UIPopUp_::InitUIPopUp(stage.get("Place").root());
    // The button can still be reached during these four seconds, so they don't count towards
    // giving up on it.
    stage.wait(4);
    stage.get("Enhance").get<UIButton>()->setUsable(false);
    // Two seconds out of reach are too few, so the press on "Awaken" is still held back.
    stage.wait(2);
    stage.press("Awaken");
    UIPopUp_::Open("Failure", "No answer", [] {});
    stage.wait(4);  // the player may have been reading
    stage.press("OK");
    stage.press("Awaken");
    EXPECT_TRUE(TutorialSystem::InTutorial());
    EXPECT_THAT(clicked, testing::IsEmpty());

    // Now four seconds pass with no dialog in the way. The next touch both ends the tutorial,
    // without the "Bravo" line, and reaches the button it was meant for.
    stage.wait(4);
    stage.press("Awaken");
    EXPECT_FALSE(TutorialSystem::InTutorial());
    EXPECT_THAT(clicked, testing::ElementsAre("Awaken"));
}

TEST_F(TutorialStepTest, ThePointerFallsBackOnAnchorPointsAndElseLeavesTheView) {
    // No button has the id "Place", so the pointer goes to the anchor point of that id. "Nowhere"
    // matches neither, and the pointer is moved far out of view.
    play(R"([{"command": "on", "param": "Pointer", "pointTo": "Place"}, {"command": "wait", "param": "next"},
             {"command": "on", "param": "Pointer", "pointTo": "Nowhere"}, {"command": "wait", "param": "end"}])");
    EXPECT_EQ(stage.get("Pointer").position(), stage.get("Place").position());
    // Moves the script past the wait for "next", which no widget here could satisfy.
    TutorialSystem::GetInstance()->EventTest();
    stage.step(2);
    EXPECT_NEAR(stage.get("Pointer").position().y, 200000, 1);
}

TEST_F(TutorialStepTest, WaitsHoldTheScriptAndNoTapSkipsWhatFollowsThem) {
    std::vector<int> grants;
    EventNote::RegisterEvent(
        EventNote::EventName::Tutorial_BattleModifyUnitMP, [&](const EventNote::IEventData* data) {
            // Casting to a reference makes a wrong event type throw instead of passing unnoticed.
            const auto& grant = dynamic_cast<const EventNote::Tutorial_BattleModifyUnitMPEventData&>(*data);
            grants.insert(grants.end(), {grant.actorIndex, grant.value});
        });
    // The first line moves on by itself through sys_auto_next. "soon" isn't a number and must not
    // hold the script up, while the 2 does.
    play(R"([{"message": "Hi", "param": "sys_auto_next"}, {"command": "waitSec", "param": "soon"},
             {"command": "waitSec", "param": "2"}, {"command": "battle_modifyUnitMP", "param": "1,500"},
             {"command": "waitFlag", "param": "late"}, {"command": "battle_modifyUnitMP", "param": "x"}])");
    stage.wait(1);
    // About 1.5 seconds in, the wait of two seconds is still running, and the tap must not cut it
    // short or let the grant through early.
    stage.press("Tap");
    EXPECT_EQ(line(), "Hi");
    EXPECT_THAT(grants, testing::ElementsAre());
    stage.wait(2);
    EXPECT_THAT(grants, testing::ElementsAre(1, 500));
    ClientData::instance().flags.push_back("late");
    stage.step(2);
    // "1,500" was split into unit 1 and value 500. The unreadable "x" still sends an event, with
    // -1 and 0.
    EXPECT_THAT(grants, testing::ElementsAre(1, 500, -1, 0));
}

TEST_F(TutorialStepTest, OnlyTheOtherEditionJumpsToATag) {
    // Only NORMAL_end jumps, straight to the third node that carries the tag. ADULT_end and an
    // unknown target simply continue with the second.
    for (const auto& [target, next] :
         {std::pair{"ADULT_end", "second"}, {"NORMAL_end", "third"}, {"none", "second"}}) {
        std::vector<TutorialNode> nodes(3);
        nodes[0].adualtTo = target;
        nodes[1].message = "second";
        nodes[2].message = "third";
        nodes[2].tag = "NORMAL_end";
        TutorialScript script(nodes);
        script.Advance();
        EXPECT_EQ(script.currentNode()->message, next) << target;
    }
}

TEST_F(TutorialStepTest, AOneTimeHintStaysAwayOnceItIsDone) {
    const std::string hint =
        R"({"name": "Screen", "children": [{"name": "Hint", "VCTutorial": {"Key": "LobbyChange"}}]})";
    // The hint hasn't been on screen yet, so this call has no effect and the hint still shows. The
    // same call after it was shown keeps it away.
    VCTutorial::Done("LobbyChange");
    show(hint);
    stage.step(2);
    EXPECT_TRUE(stage.find("Hint"));
    VCTutorial::Done("LobbyChange");
    show(hint);
    stage.step(2);
    EXPECT_FALSE(stage.find("Hint"));
}
