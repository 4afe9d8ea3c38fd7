/*
 * Checks how widgets are sized, coloured and anchored, and how touches and keys reach them. Input
 * is queued on the fixture's screen and handled when the runtime steps; listeners then write what
 * they were told into the shared notes. The order of the notes matters as much as their content,
 * since many rules here are about what comes first or does not come at all.
 */
#include "tests/engine/widgets/WidgetTest.h"

#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EventListener.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/TouchState.h"

namespace engine {
namespace {

void note(std::string text) {
    SceneTest::notes.push_back(std::move(text));
}

// Makes the widget's object tell what happens to it.
EventListener& listenTo(Component* widget) {
    // Touches find an object by its collider, so one is added unless the widget has brought its
    // own.
    widget->object()->getOrAdd<BoxCollider>();
    EventListener& listener = EventListener::of(widget->object());
    listener.click += [](Object* object) { note("click " + object->name); };
    listener.drop += [](Object* object, Object* other) { note(other->name + " on " + object->name); };
    return listener;
}

TEST_F(WidgetTest, TheRootFitsTheDesignToTheScreen) {
    device().screenSize = {1080, 2400};
    // 1080 / 640 = 1.6875 and 2400 / 1136 = 2.11; the smaller factor wins so that the whole design
    // fits. The height then shows 2400 / 1.6875 = 1422.2 units.
    EXPECT_FLOAT_EQ(root->pixelsPerUnit(), 1.6875f);
    EXPECT_NEAR(root->visibleSize().y, 1422.2, 0.05);
}

TEST_F(WidgetTest, MarkupColoursAndIsReadBackAsItStands) {
    const std::string text = "100[92A8F3]+12[-][FFD95F][-] [x]";
    auto* label = make<Label>("Label");
    label->setText(text);
    // Colour tags vanish from the shown text, but [x] is no tag and stays.
    EXPECT_EQ(label->shownText(), "100+12 [x]");
    EXPECT_EQ(label->text(), text);

    std::string coloured;
    // The added [-] closes a colour that was never opened; it must neither show nor colour the
    // exclamation mark.
    const PlainText plain = readMarkup(text + "[-]!", glm::vec4(1));
    for (size_t i = 0; i < plain.text.size(); ++i) {
        glm::vec4 now(0);
        // The last entry that starts at or before the character wins, which relies on the entries
        // being in the order of their starts.
        for (const auto& [start, colour] : plain.colours)
            if (start <= i) now = colour;
        if (now != glm::vec4(1)) coloured += plain.text[i];
    }
    EXPECT_EQ(coloured, "+12");
}

TEST_F(WidgetTest, ALabelOfFixedWidthGrowsDownwardsAlsoAsACopy) {
    auto* label = make<Label>("Label");
    label->setText("word");
    const int oneLine = label->height();
    label->setFit(LabelFit::FixedWidth);
    label->setWidth(150);
    label->setText("燈塔的光已經熄滅了很久很久");
    EXPECT_GT(label->height(), 2 * oneLine);
    // The copy must have the grown height at once, without a step in between.
    EXPECT_EQ(copyObject(label->object())->get<Label>()->size(), glm::ivec2(150, label->height()));
}

TEST_F(WidgetTest, AlphaIsPassedDownAndAnchorsFollowTheirTarget) {
    auto* frame = make<Widget>("Frame");
    auto* inner = make<Widget>("Inner", {0, 0}, frame->object());
    root->object()->get<Panel>()->setAlpha(0.5f);
    frame->setAlpha(0.5f);
    // Panel and frame multiply: 0.5 * 0.5, with the inner widget's own alpha left at 1.
    EXPECT_EQ(inner->visibleAlpha(), 0.25f);

    Anchors anchors;
    anchors.left = {frame->object(), 0, 10};
    anchors.right = {frame->object(), 1, -10};
    anchors.update = AnchorUpdate::EveryFrame;
    inner->setAnchors(anchors);
    frame->setWidth(300);
    steps(1);
    // The left edge is 10 inside the frame's left and the right edge 10 inside its right, so 300 -
    // 20 remain.
    EXPECT_EQ(inner->width(), 280);
}

TEST_F(WidgetTest, AGroupJoinsOnlyTheTogglesThatAreShown) {
    const auto toggle = [&](std::string name, bool isOn) {
        auto* made = make<Toggle>(std::move(name));
        made->group = 10;
        made->setValue(isOn);
        made->onChange += [](bool value, Toggle* it) { note(it->object()->name + (value ? " on" : " off")); };
        return made;
    };
    Toggle* c = toggle("C", true);
    steps(1);
    // Hiding C takes it out of the group, so A may be on as well and C keeps its value.
    c->object()->setActive(false);
    toggle("A", true);
    Toggle* b = toggle("B", false);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("C on", "A on", "B off"));

    b->setValue(true);
    // The toggle that loses tells of it before the one that takes over.
    EXPECT_THAT(takeNotes(), ElementsAre("A off", "B on"));
    EXPECT_TRUE(c->value());
    // A tap can't switch off the only toggle that is on in its group, and gives no note; setValue
    // below can.
    touches().tap(b->object());
    EXPECT_TRUE(b->value());
    b->setValue(false);
    EXPECT_THAT(takeNotes(), ElementsAre("B off"));
}

TEST_F(WidgetTest, TheTopmostColliderInsideTheClipRegionGetsTheTouch) {
    listenTo(make<Widget>("Back"));
    auto* panel = make<Panel>("Panel");
    panel->depth = 1;
    panel->clips = true;
    panel->clipSize = {40, 40};
    auto* front = make<Widget>("Front", {0, 0}, panel->object());
    // Even a fully transparent widget takes the touch, because only its collider counts.
    front->setAlpha(0);
    listenTo(front);
    tap({0, 0});
    // The clip region ends at x = 20 though Front itself reaches to 50, so this touch falls
    // through to Back.
    tap({40, 0});
    // The second button gives no click on either of them.
    tap({0, 0}, 1);
    EXPECT_THAT(notes, ElementsAre("click Front", "click Back"));
}

TEST_F(WidgetTest, ADragStaysWithThePressedObjectAndEndsInADropWithoutAClick) {
    EventListener& card = listenTo(make<Widget>("Card"));
    card.drag += [](Object*, glm::vec2) { note("drag"); };
    card.press += [](Object*, bool isDown) {
        // The touch can still be asked for its total way while the release is being told; after
        // the step there is no current touch any more.
        if (!isDown)
            note("released after " + std::to_string(static_cast<int>(touches().current()->totalDrag.x)));
    };
    listenTo(make<Widget>("Slot", {200, 0}));
    press({0, 0});
    move({200, 0});
    release({200, 0});
    // The drop comes after the release, and there is no click even though press and release both
    // went to the card.
    EXPECT_THAT(notes, ElementsAre("drag", "released after 200", "Card on Slot"));
    EXPECT_EQ(touches().current(), nullptr);
}

TEST_F(WidgetTest, WhatHasBeenCoveredSinceItsPressIsNotClicked) {
    listenTo(make<Widget>("Sell", {-200, 0})).click += [&](Object*) {
        auto* dialog = make<Panel>("Dialog", {200, 0});
        dialog->depth = 1;
        listenTo(make<Widget>("Yes", {0, 0}, dialog->object()));
    };
    listenTo(make<Widget>("Back", {200, 0}));
    constexpr int first = 3, second = 4;
    input().touchBegins(pixel({-200, 0}), first);
    input().touchBegins(pixel({200, 0}), second);
    steps(1);
    // Both fingers are lifted in the same frame. The click of the first opens the dialog over
    // Back, so the second finger, which was pressed on Back, ends over Yes and clicks neither.
    input().touchEnds(pixel({-200, 0}), first);
    input().touchEnds(pixel({200, 0}), second);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("click Sell"));
    tap({200, 0});
    EXPECT_THAT(notes, ElementsAre("click Yes"));
}

TEST_F(WidgetTest, TheClickIsJudgedAfterTheRelease) {
    bool givesBack = true;
    listenTo(make<Widget>("Card")).press += [&](Object*, bool isDown) {
        // Taken away at the press, the permission can still be given back at the release, since it
        // is looked at only after this call. The second tap doesn't give it back and has no click.
        touches().current()->click =
            !isDown && givesBack ? ClickPermission::ByMovement : ClickPermission::None;
    };
    tap({0, 0});
    givesBack = false;
    tap({0, 0});
    EXPECT_THAT(notes, ElementsAre("click Card"));
}

TEST_F(WidgetTest, AButtonIsCurrentOnlyWhileItsCallsRun) {
    auto* button = make<Button>("Button");
    button->clicked += [&] {
        note(Button::current() == button ? "current" : "other");
        // A call that throws must neither end the tap nor leave the button current.
        throw std::runtime_error("a call fails");
    };
    tap({0, 0});
    EXPECT_EQ(Button::current(), nullptr);
    button->setUsable(false);
    tap({0, 0});
    EXPECT_THAT(notes, ElementsAre("current"));
    EXPECT_EQ(button->state(), ButtonState::Disabled);
}

TEST_F(WidgetTest, BarsAndInputsTellOnlyOfRealChanges) {
    auto* slider = make<Slider>("Slider");
    std::vector<float> values;
    slider->onChange += [&](float value) { values.push_back(value); };
    const int length = slider->foreground()->width();
    // 3 is cut to 1 and told once; setting 1 again changes nothing and is not told. The tap in the
    // middle then gives about 0.5.
    slider->setValue(3);
    slider->setValue(1);
    tap({0, 0});
    EXPECT_THAT(values, ElementsAre(1, testing::FloatNear(0.5f, 0.01f)));
    EXPECT_EQ(slider->foreground()->width(), length);

    auto* field = make<Input>("Input", {0, 200});
    field->characterLimit = 3;
    field->onChange += note;
    tap({0, 200});
    // The limit counts characters, not bytes: "a燈" is two of them, and "b" is the third. The emoji
    // changes nothing although there is still room, and "c" comes too late.
    for (const char* typed : {"a燈", "😀", "b", "c"}) {
        input().textIsEntered(typed);
        steps(1);
    }
    EXPECT_THAT(notes, ElementsAre("a燈", "a燈b"));
}

TEST_F(WidgetTest, TabHandsWhatFollowsToThePanelsNextField) {
    auto* first = make<Input>("First");
    auto* second = make<Input>("Second", {0, 200});
    tap({0, 0});
    // All keys arrive before one step, so they must be handled in the order they were typed. "a"
    // goes to the first field and "b" to the second; Tab there returns to the first, which gets
    // "c", and the last Tab selects the second again.
    for (const char* typed : {"a", "b", "c"}) {
        input().textIsEntered(typed);
        input().keyGoesDown(Key::Tab);
    }
    steps(1);
    EXPECT_EQ(first->text(), "ac");
    EXPECT_EQ(second->text(), "b");
    EXPECT_TRUE(second->isSelected());
}

TEST_F(WidgetTest, WhatIsPastedBecomesOneLineOfLetters) {
    auto* field = make<Input>("Input");
    tap({0, 0});
    // The stray and cut-off UTF-8 bytes are dropped, as are the line breaks at both ends, while
    // the break and tab in the middle become a single space.
    device().setClipboard("\n燈\xE7\x87 and\r\n\toil\xFF!\xF0\n");
    input().keyGoesDown(Key::Paste);
    steps(1);
    EXPECT_EQ(field->text(), "燈 and oil!");
}

TEST_F(WidgetTest, ALongLineScrollsWithTheCursorAtItsSize) {
    auto* field = make<Input>("Input");
    const auto shown = [&] {
        steps(1);
        // The text has to scroll at its full size instead of being shrunk to fit.
        EXPECT_EQ(field->label->shownFontSize(), field->label->fontSize());
        std::string text = field->label->text();
        // The cursor is drawn as part of the label's text and has to go before comparing.
        std::erase_if(text, [](char c) { return c == '|' || c == ' '; });
        return text;
    };
    std::string line;
    // Each number occurs once, so a visible piece fits only one place in the line.
    for (int i = 100; i < 200; ++i) line += std::to_string(i) + "燈";
    field->setText(line);
    EXPECT_TRUE(line.starts_with(shown()));
    tap({0, 0});
    EXPECT_TRUE(line.ends_with(shown()));
    input().keyGoesDown(Key::Home);
    EXPECT_TRUE(line.starts_with(shown()));
    input().keyGoesDown(Key::End);
    EXPECT_TRUE(line.ends_with(shown()));
    input().keyGoesDown(Key::Left);
    // One step to the left keeps the cursor inside the visible part, so nothing scrolls.
    EXPECT_TRUE(line.ends_with(shown()));
}

}  // namespace
}  // namespace engine
