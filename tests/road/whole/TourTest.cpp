// Every screen behind a button of the hub, with each of its tabs. With PICTURES it leaves one picture of
// each.
#include "engine/widgets/Toggle.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/HubTour.h"
#include "tests/stage/StageTest.h"

class Tour : public StageTest, public testing::WithParamInterface<std::tuple<std::string, bool>> {
  public:
    void lookAt(const std::string& what) {
        const auto& [language, isWide] = GetParam();
        game->settle();
        game->wait(0.5);
        game->snapshot("tour-" + language + (isWide ? "-wide-" : "-") + engine::replaceAll(what, "/", "-"));
    }

    // A switch is no tab: it belongs to no group.
    void visitTabs(const std::string& entrance) {
        std::vector<engine::Ref<engine::Object>> tabs;
        for (engine::Object* object : game->touchables())
            if (const auto* toggle = object->get<engine::Toggle>();
                object->get<UITabObject>() || (toggle && toggle->group != 0))
                if (object->path().find("/Hub/") == std::string::npos) tabs.emplace_back(object);
        for (size_t i = 1; i < tabs.size(); ++i) {
            if (!tabs[i] || !tabs[i]->isActiveInScene() || !game->canPress(*tabs[i])) continue;
            game->press(*tabs[i]);
            lookAt(entrance + "-" + std::to_string(i));
        }
    }

    void leaveByOwnButton(const std::string& entrance) {
        game->tap(entrance);
        game->settle();
        game->wait(0.5);
        for (const char* button : {"Back", "Close", "Cancel", "Foot/OK"}) {
            if (!game->canPress(button)) continue;
            game->press(button);
            game->settle();
            break;
        }
        ASSERT_TRUE(game->canPress(entrance)) << entrance << " has no button that leads back";
    }
};

TEST_P(Tour, EveryScreenOfTheHubIsWholeAndLeadsBack) {
    startInHub(veteran(), std::get<bool>(GetParam()) ? wide : upright, std::get<std::string>(GetParam()));
    lookAt("hub");
    for (const char* entrance : hubEntrances) {
        game->tap(entrance);
        lookAt(entrance);
        EXPECT_FALSE(game->canPress(entrance)) << entrance << " leads nowhere";
        visitTabs(entrance);
        returnByBackKey(*game, entrance);
        EXPECT_EQ(UILoading::Counter(), 0) << entrance;
        leaveByOwnButton(entrance);
    }
}

INSTANTIATE_TEST_SUITE_P(Everywhere, Tour, testing::Combine(testing::Values("en", "tw"), testing::Bool()));
