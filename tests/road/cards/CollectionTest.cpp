// From the hub's character button to all that lies behind it.
#include "game/cards/lists/UICardPanel.h"
#include "game/lobby/hints/Locker.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/StageTest.h"

namespace {

class Collection : public StageTest, public testing::WithParamInterface<const char*> {
  protected:
    void visit(const std::string& button, const std::string& picture) {
        game->tap(button);
        game->settle();
        game->wait(0.6);
        game->snapshot(picture + "-" + GetParam());
    }
};

TEST_P(Collection, EveryListIsReachedByTouches) {
    startInHub(veteran(), upright, GetParam());
    visit("Navigation/Character", "characters");
    EXPECT_GE(UICardPanel::Instance->cardList.size(), 7u);
    EXPECT_EQ(game->get("Guide/Bubble/Body").get<engine::Widget>()->alpha(), 1);
    visit("ShowMemories", "memories");
    EXPECT_EQ(UICardPanel::Instance->cardList.size(), 2u);

    visit("People", "people");
    EXPECT_TRUE(game->find("People/3/Badge/Dot")) << "Saffi is new";
    EXPECT_FALSE(game->find("People/3/Lock"));
    game->tap("People/9/Lock");
    game->step(3);
    EXPECT_TRUE(game->shows(game->get("People/9/Lock").get<Locker>()->hintStr));
    EXPECT_FALSE(game->find("People/1/Lock"));
    game->pressBack();

    visit("Library", "library-cards");
    for (const char* view : {"Rewards", "Memories", "Finds"}) visit(std::string("Cards/") + view, std::string("library-") + view);
    for (const char* section : {"Monsters", "Achievements", "Equipment"})
        visit(std::string("Sections/") + section, std::string("library-") + section);
    game->pressBack();
    visit("Training", "training");
    game->pressBack();
    game->step(2);
    game->pressBack();
    game->awaitButton("Navigation/Character");
    EXPECT_EQ(UILoading::Counter(), 0);
}

INSTANTIATE_TEST_SUITE_P(Languages, Collection, testing::Values("en", "tw"));

}  // namespace
