/*
 * Plays the gallery through a GameStage as a person would: it presses keys by name, types and
 * waits, then compares the texts on the stage and the last callback. One test presses whatever it
 * finds on the pages and checks that nothing is left behind, while the others follow a single
 * widget step by step. A new fixture loads the world and opens the scene for each test, so no
 * state passes between them through the gallery.
 */
#include "tests/gallery/Gallery.h"

#include <gmock/gmock.h>
#include <set>

#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/TouchState.h"
#include "game/assets/AssetBundleManager.h"
#include "game/ui/screens/QuickPopUpMsg.h"
#include "game/ui/screens/TipsManager.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "tests/stage/GameStage.h"

using namespace engine;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct GalleryTest : testing::Test {
    GalleryTest() {
        stage.loadWorld();
        stage.openScene("gallery");
    }
    // Errors are checked after the test's body, so one that is logged late still fails the test.
    ~GalleryTest() override { EXPECT_THAT(stage.errors, IsEmpty()); }

    // Waits 0.3 s for the press to take effect and then until the page is idle. After "Back" there
    // may be no page, hence the check for null. A failed ASSERT leaves this helper but not the
    // test that called it.
    void press(const std::string& name) {
        stage.press(name);
        stage.wait(0.3);
        ASSERT_TRUE(stage.waitUntil([] { return !page() || !page()->IsBusy(); })) << name;
    }
    static GalleryPage* page() { return Gallery::ins->Page(); }
    static const std::string& answer() { return Gallery::ins->lastCallback; }

    // Buttons come and go while others are pressed. Without bundles nothing else works, so "Unload" waits.
    static Object* nextButton(const std::set<std::string>& pressed) {
        // The visitor's result tells whether the search is over. "Unload" is noted but does not
        // end it, so a later button replaces it, and it is returned only if no other unpressed
        // button follows.
        Object* next = nullptr;
        page()->object()->visitBelow(false, [&](Object& object) {
            if (!(object.get<Button>() || object.get<Toggle>()) || pressed.contains(object.path()))
                return false;
            next = &object;
            return object.name != "Unload";
        });
        return next;
    }

    void pressEveryButton() {
        std::set<std::string> pressed;
        while (Object* button = nextButton(pressed)) {
            // The path is taken before the tap, since the press may destroy the button. Paths also
            // recognise a button that was built anew, which pointers would not.
            const std::string path = button->path();
            // A page whose presses keep creating buttons with new paths would otherwise hold the
            // loop forever.
            ASSERT_LT(pressed.size(), 1000u) << "there is no end of buttons: " << path;
            pressed.insert(path);
            touches().tap(button);  // also those that are scrolled away
            stage.wait(0.2);
            ASSERT_TRUE(stage.waitUntil([] { return !page()->IsBusy(); })) << path;
            EXPECT_EQ(page()->Fault(), "") << path;
            // Open dialogs are declined, so that none stays over the page for the next press.
            for (UIPopUp_* dialog : findAll<UIPopUp_>()) dialog->No();
        }
    }

    GameStage stage;
};

TEST_F(GalleryTest, EveryButtonOfEveryPageLeavesNothingBehind) {
    for (const std::string name : Gallery::PAGES) {
        SCOPED_TRACE(name);
        press("Menu/" + name);
        ASSERT_TRUE(page());
        pressEveryButton();
        stage.snapshot("gallery-" + name);
        // The exchange empties the list, so that a flaw is reported for its own page and not again
        // for those after it.
        EXPECT_THAT(std::exchange(stage.flaws, {}), testing::IsEmpty());
        press("Back");
        // Checked after "Back", because holds may last as long as their page: QueuePage drops its
        // own when it is disabled.
        EXPECT_EQ(UILoading::Counter(0) + UILoading::Counter(1), 0);
        EXPECT_EQ(Gallery::ins->BackKeyLocks(), 0);
        EXPECT_THAT(std::exchange(stage.errors, {}), IsEmpty());
    }
}

TEST_F(GalleryTest, AnInputDialogStaysUntilTheLengthIsRight) {
    press("Dialogs");
    press("One input");
    press("Field");
    stage.type("ab");
    // Two characters are too few, but no error is expected while the text is still growing towards
    // four.
    EXPECT_FALSE(stage.find("Error"));
    stage.type("cd");
    EXPECT_FALSE(stage.find("Error"));
    // Takes "abcd" back to "abc", one short of the least length that the page sets.
    input().keyGoesDown(Key::Backspace);
    stage.step();
    EXPECT_EQ(stage.text("Error"), "At least 4 characters");
    // With three characters the press must neither answer nor close the dialog, which is why the
    // field can be pressed again below.
    press("Yes");
    EXPECT_EQ(answer(), "");

    press("Field");
    // The literal holds a backslash and an n, not a line break. Neither may reach the answer, so
    // "abc" becomes "abcde".
    stage.type("\\nde");
    press("Yes");
    EXPECT_EQ(answer(), "name abcde");
    EXPECT_FALSE(stage.find("Field"));
}

TEST_F(GalleryTest, TwoInputsNameTheFieldThatIsWrong) {
    press("Dialogs");
    press("Two inputs");
    // The name is still empty, as its default text does not count as input. The motto has a value
    // from the start, so the error concerns the name.
    press("Yes");
    EXPECT_EQ(stage.text("Error"), "Name: at least 2 characters");
    press("Field1");
    // Two characters, though six bytes in UTF-8: just enough for the least length of 2.
    stage.type("燈塔");
    press("Yes");
    EXPECT_EQ(answer(), "燈塔: Keep the light");
}

TEST_F(GalleryTest, OptionsStandInTheirOrder) {
    press("Dialogs");
    press("Three options");
    std::vector<Object*> rows = stage.get("Options").children();
    // Inactive children are no options on show and would spoil the count of three.
    std::erase_if(rows, [](Object* row) { return !row->isActive(); });
    // Larger y is higher up, so the sort puts the top row first.
    std::ranges::sort(rows, std::greater(), [](Object* row) { return row->position().y; });
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0]->getBelow<Label>()->text(), "Harbour Isle");
    stage.press(*rows[1]);
    EXPECT_EQ(answer(), "option 1");
    EXPECT_FALSE(stage.find("Options"));
}

TEST_F(GalleryTest, ACallbackMayOpenTheDialogAgain) {
    int answers = 0;
    // The first answer opens the same dialog again from within its callback. The new text must
    // survive the closing of the old one, lose its leading blank and get a real line break for the
    // backslash and n.
    UIPopUp_::Open("", "first", [&] { UIPopUp_::Open("", " second\\nline", [&] { ++answers; }); });
    stage.wait(0.3);
    press("OK");
    EXPECT_EQ(stage.text("Message"), "second\nline");
    press("OK");
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(stage.find("Message"));
}

TEST_F(GalleryTest, ATapBesideADialogAnswersOnceItHasOpened) {
    const auto tapBeside = [&] {
        input().touchBegins({5, 5});
        stage.step(2);
        input().touchEnds({5, 5});
        stage.step(2);
    };
    // The action is empty but is passed all the same, which makes this a dialog that can be
    // answered, unlike the one opened with two texts.
    UIPopUp_::Open("", "Read me", UIPopUp_::Action());
    // This tap comes right after the opening and must be ignored. The same tap 0.4 s later closes
    // the dialog.
    tapBeside();
    EXPECT_TRUE(stage.find("Message"));
    stage.wait(0.4);
    tapBeside();
    EXPECT_FALSE(stage.find("Message"));
}

TEST_F(GalleryTest, AConfiguredDialogTakesTextsAndCaptions) {
    auto* quick = createObject("Quick")->add<QuickPopUpMsg>();
    // The mark # stands for literal text and is not shown, whereas "ui_yes" is a key whose text is
    // "OK".
    quick->titleKey = "#Set sail";
    quick->msgKey = "ui_yes";
    std::string answers;
    quick->yseCallback += [&] { answers += "yes "; };
    quick->noCallback += [&] { answers += "no "; };
    for (const char* key : {"OK", "No"}) {
        quick->TriggerPopUpMsg();
        stage.wait(0.3);
        EXPECT_TRUE(stage.shows("Set sail") && !stage.shows("#"));
        EXPECT_EQ(stage.text("Message"), "OK");
        press(key);
        // Set after the first round, so "No" is there to be pressed in the second. The answers
        // then read "yes no ".
        quick->useNoCallback = true;
    }
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(GalleryTest, TipsGoRoundInBothDirections) {
    press("Small things");
    auto* tips = stage.get("Tips").get<TipsManager>();
    const auto shown = [&] { return stage.text("Tips/Text"); };
    const std::string first = shown();
    // The loop below ends at the first text seen before, so the count is right only if the tips'
    // texts differ.
    std::set<std::string> seen;
    while (seen.insert(shown()).second) tips->Next();
    EXPECT_EQ(seen.size(), TipData::GetInformation(std::vector{0}).size());
    EXPECT_EQ(shown(), first);
    // As many steps back as there are tips make one full turn, which ends at the first tip again.
    // An index of -1 must not lead away from it.
    for (size_t turn = 0; turn < seen.size(); ++turn) tips->Prev();
    tips->SetTip(-1);
    EXPECT_EQ(shown(), first);
}

TEST_F(GalleryTest, TheOverlayHintComesLateAndStaysUntilTheLastHold) {
    Hold first = UILoading::Open();
    stage.wait(0.4);
    Hold second = UILoading::Open();
    // After 0.4 s the overlay already blocks presses, but its hint is not yet visible. It is
    // expected by 0.6 s, even though the first hold has just been dropped, since the second
    // remains.
    EXPECT_FALSE(stage.canPress("Dialogs"));
    EXPECT_FALSE(stage.find("Connecting"));
    stage.wait(0.2);
    first = nullptr;
    EXPECT_TRUE(stage.find("Connecting"));

    Hold curtain = UILoading::Open(1);
    UILoading::ResetAll();
    stage.wait(0.5);
    EXPECT_TRUE(stage.canPress("Dialogs"));
    EXPECT_EQ(Gallery::ins->BackKeyLocks(), 0);
    // The second hold dates from before ResetAll. Letting it go must not lower the new count, so 1
    // remains and not 0.
    first = UILoading::Open();
    second = nullptr;
    EXPECT_EQ(UILoading::Counter(), 1);
}

TEST_F(GalleryTest, ABrokenPictureIsFetchedAgainAndUnloadingLeavesNoBundle) {
    press("Assets");
    // The number is the expected count of fetches: the broken picture needs a second one, the
    // others a single one.
    for (const auto& [key, fetched] : {std::pair{"From the web", "1"}, {"From disk", "1"}, {"Broken", "2"}}) {
        press(key);
        EXPECT_THAT(stage.text("Fetches"), HasSubstr(fetched)) << key;
    }
    press("Fail the next");
    // The update must get over the failure ordered just before, and leave all bundles loaded.
    press("Update");
    for (const auto& name : AssetBundleManager::BundleNames())
        EXPECT_TRUE(AssetBundleManager::GetLoadedAssetBundle(name)) << name;
    press("Unload");
    for (const auto& name : AssetBundleManager::BundleNames())
        EXPECT_EQ(AssetBundleManager::ReferenceCount(name), 0) << name;
}

}  // namespace
