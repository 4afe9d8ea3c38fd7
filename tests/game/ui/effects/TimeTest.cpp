/*
 * Checks what depends on the clock: when daily, weekly and monthly resets fall, how remaining time
 * is worded, and how countdowns, marquees, cycles and cool-downs behave while frames pass. The
 * frame clock is moved by wait and steps, at 0.01 s and 0.1 s a frame, and the server time is set
 * apart from it to bring a reset near. Expected captions are composed from Caption keys, so their
 * wording may change freely.
 */
#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerUtil.h"
#include "game/ui/effects/time/Countdowns.h"
#include "game/ui/effects/time/LabelMarquee.h"
#include "game/ui/effects/time/RefreshButton.h"
#include "game/ui/effects/time/UICoolDown.h"
#include "game/ui/effects/time/UIPlayCycleManual.h"
#include "game/ui/effects/time/UIReciprocal.h"
#include "tests/game/ui/effects/EffectsTest.h"

using namespace engine;

namespace {

struct TimeTest : EffectsTest {
    static DateTime Utc(int month, int day, int hour) {
        return DateTime::of(WallTime::of(2024, month, day, hour), 0);
    }

    static std::string Rest(const std::string& key, int first, int second = 0) {
        return compose(Caption::Get("ui_time_rest_" + key), first, second);
    }

    UIPlayCycle* ShowCycle() {
        return show<UIPlayCycle>(
            R"({"UIPlayCycle": {"playList": ["0", "1", "2"], "playCycleTime": 2}, "children": [
            {"name": "0", "Widget": {}, "TweenAlpha": {"duration": 0.25}},
            {"name": "1", "Widget": {}, "TweenAlpha": {"duration": 0.25}},
            {"name": "2", "Widget": {}, "TweenAlpha": {"duration": 0.25}}]})");
    }
    // Joins the names of children with any alpha, so a cross-fade shows as two names, such as
    // "01".
    std::string Visible() const {
        std::string names;
        for (const Object* child : shown->childList())
            if (child->get<Widget>()->alpha() > 0) names += child->name;
        return names;
    }
};

TEST_F(TimeTest, ResetsFallOnMidnightOfTheConfiguredZone) {
    using enum EndTimeType;
    // 2024/5/19 is a Sunday; at 16:00 UTC Monday begins eight hours east.
    EXPECT_EQ(NextReset(NextDay, Utc(5, 19, 15), 8), Utc(5, 19, 16));
    // In zone 8 midnight is 16:00 UTC, so 17:00 already belongs to the next day; in zone -1
    // midnight is 01:00 UTC.
    EXPECT_EQ(NextReset(NextDay, Utc(5, 19, 17), 8), Utc(5, 20, 16));
    EXPECT_EQ(NextReset(NextDay, Utc(5, 19, 0), -1), Utc(5, 19, 1));
    EXPECT_EQ(NextReset(NextWeek, Utc(5, 19, 15), 8), Utc(5, 19, 16));
    EXPECT_EQ(NextReset(NextWeek, Utc(5, 19, 16), 8), Utc(5, 26, 16));
    EXPECT_EQ(NextReset(NextMonth, Utc(1, 31, 15), 8), Utc(1, 31, 16));
    // 17:00 on 31 January is 1 February in zone 8, so the next month begins there on 1 March,
    // which is 29 February 16:00 UTC in the leap year 2024.
    EXPECT_EQ(NextReset(NextMonth, Utc(1, 31, 17), 8), Utc(2, 29, 16));
}

TEST_F(TimeTest, TheTimeLeftShowsItsTwoLargestUnits) {
    // The smaller remainder is cut, not rounded: 48.5 hours are 2 days and 0 hours, which takes
    // the caption without a second number, and 7230 s are 2 hours with 30 s dropped.
    EXPECT_EQ(RestTimeCaption(TimeSpan::fromHours(48.5)), Rest("moreThanOneDay_0H", 2));
    EXPECT_EQ(RestTimeCaption(TimeSpan::fromHours(51)), Rest("moreThanOneDay", 2, 3));
    EXPECT_EQ(RestTimeCaption(TimeSpan::fromSeconds(7230)), Rest("moreThanOneHours_0m", 2));
    EXPECT_EQ(RestTimeCaption(TimeSpan::fromSeconds(125)), Rest("lessThenOneHours", 2, 5));
    EXPECT_EQ(CoolDownText(TimeSpan::fromHours(26.5)), "1d 02h");
    EXPECT_EQ(CoolDownText(TimeSpan::fromMinutes(185)), "3h 05m");
    EXPECT_EQ(CoolDownText(TimeSpan::fromSeconds(45)), "0m 45s");
}

TEST_F(TimeTest, ACountdownRollsOverOnceAndThenHides) {
    ConfigIntData::SetDataInfo(R"([{"key": "_timeZone", "content": 8}])");
    const auto setClockNear = [](DateTime reset) {
        ServerUtil::SetServerTime((reset.unixSeconds() - 30) * 1000);
    };
    time().setRealTime(0);
    setClockNear(Utc(5, 19, 16));
    show<UIReciprocal>(R"({"Label": {}, "UIReciprocal": {"timeLabel": ""}})");
    EXPECT_EQ(shown->get<Label>()->text(), Rest("lessThenOneHours_0m", 30));
    // 31.5 s pass the reset that was 30 s away, so the countdown now aims at the next one, 24
    // hours on.
    steps(315);
    EXPECT_EQ(shown->get<Label>()->text(), Rest("moreThanOneHours", 23, 59));
    steps(550);
    EXPECT_EQ(shown->get<Label>()->text(), Rest("moreThanOneHours", 23, 59));  // it looks once a minute
    time().setRealTime(time().realTime() + 1200);                              // the device slept
    steps(1);
    EXPECT_EQ(shown->get<Label>()->text(), Rest("moreThanOneHours", 23, 39));
    setClockNear(Utc(5, 20, 16));
    steps(1);
    EXPECT_EQ(shown->get<Label>()->text(), Rest("lessThenOneHours_0m", 29));
    steps(310);
    EXPECT_FALSE(shown->isActive());
}

TEST_F(TimeTest, AMarqueeRestsScrollsRestsAndSlides) {
    auto* marquee = show<LabelMarquee>(R"({"Panel": {"clipSize": [200, 40]}, "children": [{"name": "Text",
        "Label": {"fit": "Shrink", "width": 300}, "LabelMarquee": {"rootPanel": "", "label": "Text"}}]})");
    const auto x = [&](const char* name) { return part(name).localPosition().x; };
    // The text is 300 wide in a panel of 200, so it scrolls 100. It rests until 5 s, scrolls at
    // 100 a second until 6 s and rests until 11 s.
    wait(4.95);
    EXPECT_EQ(x("Text"), 0);
    wait(0.55);
    EXPECT_NEAR(x("Text"), -50, 2);
    wait(5.45);
    EXPECT_EQ(x("Text"), -100);
    // The copy stands right behind the text at -100 + 300 = 200. Both then slide 200 to the left,
    // and the copy is gone once the text is back at 0.
    EXPECT_EQ(x("NewLabel"), 200);
    wait(0.25);
    EXPECT_NEAR(x("Text"), -200, 15);
    EXPECT_NEAR(x("NewLabel") - x("Text"), 300, 0.01);
    wait(0.25);
    EXPECT_EQ(x("Text"), 0);
    EXPECT_FALSE(shown->child("NewLabel"));

    wait(5.5);
    // A new text in mid-scroll starts over with the full rest at 0.
    marquee->label->setText("other");
    wait(4.9);
    EXPECT_EQ(x("Text"), 0);
}

TEST_F(TimeTest, ACycleShowsOneAtATimeAlsoAfterItWasHidden) {
    ShowCycle();
    for (int showing = 0; showing < 2; ++showing) {
        for (const char* expected : {"0", "1", "2", "0"}) {
            wait(1);
            EXPECT_EQ(Visible(), expected);
            wait(1.5);
        }
        shown->setActive(false);
        shown->setActive(true);
    }
}

TEST_F(TimeTest, ACycleByHandNoLongerRunsByItself) {
    UIPlayCycle* cycle = ShowCycle();
    auto* hand = make<UIPlayCycleManual>("Hand");
    hand->Added(cycle);
    wait(3);
    hand->PlayNext();
    // 0.1 s is inside the fade of 0.25 s, so both children are visible.
    wait(0.1);
    EXPECT_EQ(Visible(), "01");
    wait(3);
    EXPECT_EQ(Visible(), "1");
}

TEST_F(TimeTest, ARefreshWaitsForItsConfiguredGap) {
    // The key is the name given to Setup, rival, with sec behind it.
    ConfigIntData::SetDataInfo(R"([{"key": "rivalsec", "content": 10}])");
    time().setNow(Utc(5, 19, 0));
    auto* refresh = show<RefreshButton>(R"({"UIButton": {},
        "RefreshButton": {"btn_refresh": "", "refreshCountDown": "Shade", "refreshCountDownHint": "Hint"},
        "children": [{"name": "Shade", "Sprite": {}}, {"name": "Hint", "Label": {}}]})");
    EXPECT_FALSE(shown->get<UIButton>()->isUsable());
    int refreshes = 0;
    bool isAllowed = true;
    const auto stamp = [&] { ++refreshes, refresh->UpdateRefreshTime(time().now().ticks); };
    refresh->Setup({}, [&] { return isAllowed; }, stamp, true, "rival");
    refresh->ClickBtnRefresh();
    // After 4.5 s of the 10 s gap the next click is refused, which the count of 1 at the end
    // proves; 5.5 s are left, cut to 5 in the hint.
    steps(45);
    refresh->ClickBtnRefresh();
    EXPECT_EQ(label("Hint").text(), "0m 05s");
    EXPECT_NEAR(part("Shade").get<Sprite>()->fillAmount(), 0.6, 0.05);
    steps(56);
    EXPECT_EQ(label("Hint").text(), "");
    // CanRefresh stays true although the condition given to Setup refuses the click.
    isAllowed = false;
    refresh->ClickBtnRefresh();
    EXPECT_TRUE(refresh->CanRefresh());
    EXPECT_EQ(refreshes, 1);
}

TEST_F(TimeTest, ASecondClickDoesNotProlongACoolDown) {
    auto* coolDown = show<UICoolDown>(R"({"UIButton": {}, "UICoolDown": {"coolDownSeconds": 2}})");
    steps(1);
    coolDown->OnClick();
    wait(1.95);
    // Had this click at 1.95 s started a new 2 s, the button would still be unusable at 2.05 s.
    coolDown->OnClick();
    EXPECT_FALSE(coolDown->button->isUsable());
    wait(0.1);
    EXPECT_TRUE(coolDown->button->isUsable());
}

}  // namespace
