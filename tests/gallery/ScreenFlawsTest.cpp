/*
 * Shows small templates one at a time, each built around a single flaw, and checks that
 * flawsOfScreen() finds that flaw and nothing else. The expected text is just a part of the
 * message, so the rest of its wording may change freely.
 */
#include "tests/stage/ScreenFlaws.h"

#include <gmock/gmock.h>

#include "engine/assets/Template.h"
#include "tests/stage/GameStage.h"

TEST(ScreenFlaws, EachKindIsFound) {
    // Print is measured as it appears, after scaling: a font size of 28 at a scale of 0.5 counts
    // as 14. In the last case Tabs has a panel with an order of its own, which lifts it above the
    // later window Tags.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Label": {"text": "\"2_lobby_nothing\""}})", "a missing caption"},
        {R"({"Label": {"text": "{0} coins"}})", "an unfilled placeholder"},
        {R"({"Sprite": {"sprite": "unicorn"}})", "a missing sprite"},
        {R"({"Label": {"text": "Far too much for it", "fit": "Shrink", "width": 20, "height": 12}})",
         "text outside"},
        {R"({"scale": [0.5, 0.5, 1], "Label": {"text": "Small print", "fontSize": 28}})", "print of 14"},
        {R"({"Label": {"text": "Lv 12", "fontSize": 17}})", "print of 17"},
        {R"({"Sprite": {"sprite": "buttonGold", "width": 200, "height": 76}, "children": [
              {"name": "Go", "Label": {"text": "Go", "depth": 1}}]})",
         "a contrast of 1.7"},
        {R"({"at": [300, 0], "Label": {"text": "Over the edge"}})", "text off the screen"},
        {R"({"at": [0, 720], "use": "builtin:UI/Button"})", "a button off the screen"},
        {R"({"Picture": {"texture": "bg/lake", "width": 640, "height": 1136}})",
         "a scenery that ends in sight"},
        {R"({"children": [{"name": "Sort", "use": "ui/common/Window", "children": [{"name": "Tabs", "Sprite": {"sprite": "card"},
                              "Panel": {"useSortingOrder": true, "sortingOrder": 5001}}]},
                          {"name": "Tags", "use": "ui/common/Window"}]})",
         "Tabs is drawn above Tags"},
    };
    for (const auto& [text, flaw] : cases) {
        // A new stage for each case, so nothing shown by the last one can add a second flaw.
        GameStage stage({.screen = {720, 1560}, .dataFolder = {}});
        stage.loadWorld();
        stage.show(engine::Template(text, "a case").root());
        stage.wait(0.5);
        // ElementsAre with one matcher also fails when a second flaw is reported.
        EXPECT_THAT(flawsOfScreen(), testing::ElementsAre(testing::HasSubstr(flaw)));
    }
}
