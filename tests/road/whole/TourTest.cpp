// Every stop of the hub's tour, with each of its tabs. With PICTURES it leaves one picture of each;
// STOPS=Gacha goes only to those with that in their way.
#include <set>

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

    // The last one on the screen that isn't chosen yet: inner tabs go before the outer ones, which take them
    // away. A switch is no tab: it belongs to no group.
    engine::Object* nextTab(const std::set<std::string>& visited) {
        engine::Object* next = nullptr;
        for (engine::Object* object : game->touchables()) {
            const auto* toggle = object->get<engine::Toggle>();
            if (!object->get<UITabObject>() && (!toggle || toggle->group == 0 || toggle->value())) continue;
            const std::string path = object->path();
            const bool isNew = !visited.contains(path) && path.find("/Hub/") == std::string::npos;
            if (isNew && game->canPress(*object)) next = object;
        }
        return next;
    }

    void visitTabs(const std::string& entrance) {
        std::set<std::string> visited;
        while (engine::Object* tab = nextTab(visited)) {
            visited.insert(tab->path());
            const std::string name = tab->name;
            game->press(*tab);
            lookAt(entrance + "-" + std::to_string(visited.size()) + name);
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
    startInHub(regular(), std::get<bool>(GetParam()) ? wide : upright, std::get<std::string>(GetParam()));
    lookAt("hub");
    HubTour tour(*game);
    for (const std::string stop : tourStops) {
        if (chosen && stop.find(chosen) == stop.npos) continue;
        visit(tour, stop);
        tour.goHome();
    }
}

INSTANTIATE_TEST_SUITE_P(Everywhere, Tour, testing::Combine(testing::Values("en", "tw"), testing::Bool()));
