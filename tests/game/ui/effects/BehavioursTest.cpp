/*
 * Runs small interface behaviours on templates written as JSON text and checks what they do to the
 * objects around them. Most tests build their object through show, change a value and let frames
 * pass before looking, since many of the effects appear only in a later frame. Calls that leave no
 * trace on an object are collected in notes, and logged errors in errors.
 */
#include "engine/base/Text.h"
#include "engine/draw/SvgTexture.h"
#include "engine/widgets/Toggle.h"
#include "game/ui/effects/behaviours/AppOpenURLButton.h"
#include "game/ui/effects/behaviours/CompareValue_ChangeColor.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/behaviours/DelayAction.h"
#include "game/ui/effects/behaviours/LibPanel.h"
#include "game/ui/effects/behaviours/SceneObjectTriggerByValue.h"
#include "game/ui/effects/behaviours/SignalReceiverProxy.h"
#include "game/ui/effects/behaviours/TouchZoom.h"
#include "game/ui/effects/decoration/PictureSides.h"
#include "tests/game/ui/effects/EffectsTest.h"

using namespace engine;

namespace {

using BehavioursTest = EffectsTest;

TEST_F(BehavioursTest, ASwitchFollowsItsComparison) {
    auto* trigger = show<SceneObjectTriggerByValue>(
        R"({"SceneObjectTriggerByValue": {
            "target": {"triggerValue": 3, "comparisonSign": "LessThanOrEqualTo"}}})");
    for (const bool opens : {true, false}) {
        trigger->target.triggerActive = opens;
        trigger->TriggerValueChangeCallback(3);
        EXPECT_EQ(trigger->GetStatus(), opens);
        trigger->TriggerValueChangeCallback(4);
        EXPECT_EQ(trigger->GetStatus(), !opens);
    }
}

TEST_F(BehavioursTest, APictureGoesOnBeyondItsEdgesWhateverItShows) {
    auto* picture = show<Picture>(R"({"Picture": {"width": 320}, "PictureSides": {}})");
    picture->setTexture(std::make_shared<Texture>(Image({4, 4})));
    picture->setColour({1, 0, 0, 0.5f});
    wait(0.01);
    std::vector<float> places;
    for (const Object* side : shown->childList()) {
        places.push_back(side->localPosition().x);
        EXPECT_EQ(side->localScale().x, -1);
        EXPECT_EQ(side->get<Picture>()->texture(), picture->texture());
        EXPECT_EQ(side->get<Picture>()->colour(), glm::vec4(1, 0, 0, 1));
    }
    EXPECT_EQ(places, std::vector<float>({-320, 320}));
}

TEST_F(BehavioursTest, ASceneryThatIsDrawnBeyondItsFrameIsShownThere) {
    auto* picture = show<Picture>(R"({"Picture": {"width": 320}, "PictureSides": {}})");
    // The rect lies at x 10 to 26, beyond the view box but drawn because overflow is visible. The
    // right side shows that part unmirrored, and its 16 by 10 units become 32 by 20 pixels.
    picture->setTexture(
        SvgTexture::fromText(R"(<svg width="10" height="10" viewBox="0 0 10 10" overflow="visible">
        <rect x="10" width="16" height="10"/></svg>)"));
    wait(0.01);
    const Picture& right = *shown->childList().back()->get<Picture>();
    EXPECT_EQ(right.object()->localScale().x, 1);
    EXPECT_EQ(right.textureSize(), glm::ivec2(32, 20));
}

TEST_F(BehavioursTest, ASceneryThatEndsWithTheDesignGoesOnOnATallerScreenUntilItIsHidden) {
    // A picture 400 high at y -368 ends at -568. Half of 1386 is 693, which leaves 125 to fill
    // below it, beginning 200 under the picture's centre.
    device().screenSize = {640, 1386};
    auto* picture =
        show<Picture>(R"({"at": [0, -368], "Picture": {"width": 320, "height": 400}, "PictureSides": {}})");
    picture->setTexture(std::make_shared<Texture>(Image({4, 4})));
    struct Case {
        float edge, least, most;
    };
    // The picture shows 0.5 of the texture over 400 units, so 125 units need 0.15625. From an edge
    // at 0.5 the strip reaches down to 0.34375; from 0.1 it would pass below 0, so the one row at
    // 0.103 is stretched instead.
    for (const auto& [edge, least, most] : {Case{0.5f, 0.34375f, 0.5f}, {0.1f, 0.103f, 0.103f}}) {
        picture->setUv({{0, edge}, {1, edge + 0.5f}});
        wait(0.01);
        const Object& end = *shown->childList().back();
        EXPECT_EQ(end.localPosition().y, -200);
        EXPECT_EQ(end.get<Picture>()->height(), 125);
        EXPECT_FLOAT_EQ(end.get<Picture>()->uv().min.y, least);
        EXPECT_FLOAT_EQ(end.get<Picture>()->uv().max.y, most);
    }
    picture->setEnabled(false);
    wait(0.01);
    for (const Object* part : shown->childList()) EXPECT_FALSE(part->isActive());
}

TEST_F(BehavioursTest, AZeroLeavesForTheEndOfTheGridAndFadesBackIn) {
    auto* source = show<DataSource>(R"({"DataSource": {}, "Grid": {"cellWidth": 100}, "children": [
        {"Label": {}, "DataSourceLabel": {"Key": "a"}}, {"Label": {}, "DataSourceLabel": {"Key": "b"}}]})");
    const Label& a = *shown->getBelow<Label>();
    source->SetSource(R"({"a": "", "b": 7})");
    wait(0.2);
    EXPECT_EQ(a.alpha(), 0);
    EXPECT_EQ(a.object()->localPosition().x, 100);
    source->SetSource(R"({"a": 5, "b": 7})");
    // 0.1 s gives about half the alpha, so the fade takes roughly 0.2 s, while the place in the
    // grid is already regained.
    wait(0.1);
    EXPECT_NEAR(a.alpha(), 0.5, 0.06);
    EXPECT_EQ(a.text(), "5");
    EXPECT_EQ(a.object()->localPosition().x, 0);
    EXPECT_EQ(source->GetValue("c"), "0");
    EXPECT_THAT(errors, testing::Contains("Cannot find c"));
}

TEST_F(BehavioursTest, ASumOfRatesIsShownInItsFormat) {
    auto* source = show<DataSource>(R"({"DataSource": {}, "children": [
        {"Label": {}, "DataSourceLabel": {"Key": "a", "numberFormat": "{0:0.#%}"}}]})");
    source->SetSource(R"({"a": 0.15000000000000002})");
    wait(0.1);
    EXPECT_EQ(shown->getBelow<Label>()->text(), "15%");
}

TEST_F(BehavioursTest, ADelayedActionRunsInEveryLaterFrameUntilItIsReset) {
    auto* delayed = show<DelayAction>(R"({"DelayAction": {"actionList": [{"delayTime": 0.95}]}})");
    int runs = 0;
    delayed->actionList[0].action += [&] { ++runs; };
    // Steps take 0.1 s, so the delay of 0.95 s is over in the tenth and the action runs in steps
    // 10, 11 and 12. After Reset nine steps come to only 0.9 s.
    steps(12);
    EXPECT_EQ(runs, 3);
    delayed->Reset();
    steps(9);
    EXPECT_EQ(runs, 3);
}

TEST_F(BehavioursTest, APinchZoomsWithinItsBoundsAndOnlyThenOneFingerMoves) {
    show<TouchZoom>(R"({"Widget": {"width": 400}, "TouchZoom": {}})");
    press({0, 0});
    // One finger does not move the widget at scale 1. With the second finger the distance shrinks
    // from 100 to 50 without going below scale 1, then grows to 300 and stops at 1.5. Once that
    // finger lifts, the first travels 400 but moves the widget only 200.
    move({-100, 0});
    EXPECT_EQ(shown->localPosition().x, 0);
    press({0, 0}, 1);
    move({-50, 0}, 1);
    EXPECT_EQ(shown->localScale().x, 1);
    move({200, 0}, 1);
    EXPECT_EQ(shown->localScale(), glm::vec3(1.5f, 1.5f, 1));
    release({200, 0}, 1);
    move({300, 0});
    EXPECT_EQ(shown->localPosition().x, 200);
}

TEST_F(BehavioursTest, TheLibraryOpensOnTheLastTip) {
    std::vector<std::string> tips;
    for (int id = 1; id <= 12; ++id) tips.push_back(R"({"id": )" + std::to_string(id) + "}");
    TipData::SetDataInfo("[" + join(tips, ",") + "]");
    auto* library = show<LibPanel>(R"({"LibPanel": {"scrollView": ""}, "Grid": {},
        "BaseScrollView": {"Grid": "", "ObjectPrefab": "Row"},
        "children": [{"name": "Row", "BaseScrollViewObject": {}, "LibObject": {},
                      "Toggle": {"group": 1}}]})");
    steps(3);
    const std::vector<Object*> rows = library->scrollView->GetSortObjects();
    ASSERT_EQ(rows.size(), 12u);
    // 9988 is 10000 - 12, so the tip with the highest id comes first, and its toggle is on.
    EXPECT_EQ(rows.front()->name, "9988");
    EXPECT_TRUE(rows.front()->get<Toggle>()->value());
}

TEST_F(BehavioursTest, OnlyWebAndStoreAddressesAreOpened) {
    ConfigStringData::SetDataInfo(R"([{"key": "help", "content": "https://isles.example/help"}])");
    device().services.openAddress = [](const std::string& address) { notes.push_back(address); };
    auto* button = make<AppOpenURLButton>("Link");
    // A leading # is looked up in the config table: #help becomes its content, while #none has no
    // entry. The empty text and the file scheme are not passed on either.
    for (const char* url : {"#help", "", "#none", "file:///etc/passwd"}) {
        button->url = url;
        button->OnClk();
    }
    device().services.openAddress = nullptr;
    EXPECT_THAT(notes, ElementsAre("https://isles.example/help"));
}

TEST_F(BehavioursTest, AComparisonColoursOnlyNumbers) {
    // Only the moreThan colour is configured. LessThan asks for the config too, finds no entry and
    // keeps the #FF0000 of its template.
    ConfigStringData::SetDataInfo(R"([{"key": "ui_compareColor_moreThan", "content": "#0F0"}])");
    show<CompareValue_ChangeColor>(R"({"CompareValue_ChangeColor": {"value1": "A", "value2": "B",
        "LessThan": "#FF0000", "moreThanColorUseConfig": true, "lessThanColorUseConfig": true},
        "children": [{"name": "A", "Label": {"text": "10"}}, {"name": "B", "Label": {}}]})");
    const glm::vec4 red(1, 0, 0, 1), green(0, 1, 0, 1), white(1);
    // The order matters: "x" is no number and leaves the green of the 11 before it, and equality
    // brings back white.
    for (const auto& [text, colour] : {std::pair{"9", red}, {"11", green}, {"x", green}, {"10", white}}) {
        label("B").setText(text);
        steps(1);
        EXPECT_EQ(label("B").colour(), colour) << text;
    }
}

TEST_F(BehavioursTest, ASignalFindsTheFirstReactionOfItsName) {
    // Makes a new Signal each time, so a match can come only from the name and not from the same
    // object.
    const auto named = [](std::string name) {
        auto signal = std::make_shared<Signal>();
        signal->name = std::move(name);
        return AssetPtr<Signal>(signal);
    };
    auto* receiver = make<SignalReceiver>("Receiver");
    // The first reaction matches but has no calls, so it is passed over; after the second has run,
    // the third is left out.
    receiver->reactions = {{named("hit"), {}}, {named("hit"), {}}, {named("hit"), {}}};
    receiver->reactions[1].calls += [] { notes.push_back("first with calls"); };
    receiver->reactions[2].calls += [] { notes.push_back("later"); };
    auto* proxy = receiver->object()->add<SignalReceiverProxy>();
    proxy->onNotice(named("miss"));
    proxy->onNotice(named("hit"));
    EXPECT_THAT(notes, ElementsAre("first with calls"));
    EXPECT_FALSE(receiver->isEnabled());
}

}  // namespace
