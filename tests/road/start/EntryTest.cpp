// What a first scene can hold, in place of the sample world's logo and warning.
#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/platform/AnalyticsServices.h"
#include "tests/stage/Visit.h"

namespace {

void show(GameStage& stage, const std::string& text) {
    stage.show(engine::Template(text, "entry").root());
}

TEST(Entry, AsksForTheTitleWhenItsPagesAreOver) {
    // Beside each scene stands the game time at which the title should be asked for: 4.6 seconds
    // with one page to show, at once without any.
    const std::pair<const char*, double> cases[] = {
        {R"({"InitialMode": {"warning": "Page"}, "children": [{"name": "Page", "Widget": {}}]})", 4.6},
        {R"({"InitialMode": {}})", 0},
        {R"({"InitialForZavoZividu": {}})", 0},
        {R"({"NivrosaWebInitial": {}})", 0}};
    for (const auto& [text, seconds] : cases) {
        // A new stage for each case, so that its clock starts at zero. The missing dependency must
        // not keep the title from being asked for.
        GameStage stage;
        AnalyticsServices::current().dependencyStatus = "Missing";
        show(stage, text);
        ASSERT_TRUE(stage.waitUntil([] { return MySceneManager::NextScene == MySceneManager::Type::TITLE; }));
        EXPECT_NEAR(engine::time().gameTime, seconds, 0.15) << text;
    }
}

// Three pages of one second each, with the middle one disabled.
constexpr auto splash = R"({
    "SplashSceneManager": {"splashList": ["A", "B", "C"], "splashTimeList": [1, 1, 1],
                           "splashDisabledList": [false, true, false], "nextSceneName": "80_ForceReLogin"},
    "children": [{"name": "A"}, {"name": "B"}, {"name": "C"}]})";

TEST(Entry, SplashPagesTakeTurnsUnlessTheyAreDisabled) {
    GameStage stage;
    show(stage, splash);
    EXPECT_TRUE(stage.find("A") && !stage.find("B") && !stage.find("C"));
    // Just over one second ends A. B is passed over without using up its second, so C is already
    // there.
    stage.wait(1.1);
    EXPECT_TRUE(!stage.find("A") && !stage.find("B") && stage.find("C"));
    stage.wait(1.1);
    EXPECT_EQ(Visit::scene(), "80_ForceReLogin");
}

TEST(Entry, AKeySkipsTheSplashPages) {
    GameStage stage;
    show(stage, splash);
    // One press, made during the first page, leads straight to the next scene and not merely to
    // the next page.
    stage.pressBack();
    EXPECT_EQ(Visit::scene(), "80_ForceReLogin");
}

}  // namespace
