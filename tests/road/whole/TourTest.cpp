// Every stop of the hub's tour, with each of its tabs. With PICTURES it leaves one picture of each;
// STOPS=Gacha goes only to those with that in their way.
#include "engine/widgets/Toggle.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/HubTour.h"
#include "tests/stage/StageTest.h"

namespace {

std::string pictureName(std::string stop) {
    for (const char* sign : {" > ", "/", " "}) stop = engine::replaceAll(stop, sign, "-");
    return stop;
}

}  // namespace

class Tour : public StageTest, public testing::WithParamInterface<std::tuple<std::string, bool>> {
  public:
    void lookAt(const std::string& what) {
        const auto& [language, isWide] = GetParam();
        game->settle();
        game->wait(0.5);
        game->snapshot("tour-" + language + (isWide ? "-wide-" : "-") + pictureName(what));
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

    void visit(HubTour& tour, const std::string& stop) {
        SCOPED_TRACE(stop);
        tour.goBefore(stop);
        tour.enter();
        lookAt(stop);
        EXPECT_FALSE(tour.isBefore()) << "leads nowhere";
        game->pressBack();
        game->settle();
        ASSERT_TRUE(tour.isBefore()) << "the back key doesn't lead one back";

        tour.enter();
        visitTabs(stop);
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_TRUE(tour.leaveByOwnButton() && tour.isBefore()) << "no button leads one back";
    }
};

TEST_P(Tour, EveryScreenOfTheHubIsWholeAndLeadsBack) {
    const char* chosen = std::getenv("STOPS");
    startInHub(veteran(), std::get<bool>(GetParam()) ? wide : upright, std::get<std::string>(GetParam()));
    lookAt("hub");
    HubTour tour(*game);
    for (const std::string stop : tourStops) {
        if (chosen && stop.find(chosen) == stop.npos) continue;
        visit(tour, stop);
        tour.goHome();
    }
}

INSTANTIATE_TEST_SUITE_P(Everywhere, Tour, testing::Combine(testing::Values("en", "tw"), testing::Bool()));
