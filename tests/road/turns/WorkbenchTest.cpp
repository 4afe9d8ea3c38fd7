/*
 * Opens two debug scenes on a staged game and works them by touch: a browser of assets, sorted
 * into tabs, and a lane where pawns meet and fight. The tests reach a scene through open(), let
 * game time pass so that lists, objects and animations can follow, then look at the labels,
 * objects and animations that result. Rows are pressed through the list component that holds them,
 * so the tests need not know their names.
 */
#include <gmock/gmock.h>

#include "engine/motion/skeleton/Skeleton.h"
#include "game/debug/pawns/BattlePawn.h"
#include "game/debug/pawns/NewBattleTestMode.h"
#include "game/debug/resources/UIDebugItemList.h"
#include "game/shell/sound/MusicManager.h"
#include "tests/stage/SceneWindow.h"
#include "tests/stage/StageTest.h"

namespace {

struct Workbench : StageTest {
    void open(const std::string& scene, glm::ivec2 screen) {
        restart(screen);
        loadWorkbench(*game);
        game->openScene(scene);
    }

    // Refers to the list's own vector, not to a copy. Ask again after changing a tab instead of
    // keeping the result.
    const std::vector<engine::Ref<UIDebugItem>>& rowsOf(const std::string& list) {
        return game->get("Controls/" + list).get<UIDebugItemList>()->UIDebugItems;
    }
};

TEST_F(Workbench, EveryTabOfTheBrowserListsAndShowsSomething) {
    open("90_ResourceCheck", upright);
    const std::pair<const char*, const char*> tabs[] = {{"Models", "Models/EmberOnShow(Clone)"},
                                                        {"Weapons", "Models/Spear(Clone)"},
                                                        {"Figures", "000#00"},
                                                        {"Pictures", "Shown/Picnic(Clone)"},
                                                        {"Effects", "Models/hit(Clone)"},
                                                        {"Audio", "Clips"},
                                                        {"Places", "Backgrounds/SCENE_001(Clone)"},
                                                        {"Stories", "Shown/EventMode(Clone)"}};
    for (const auto& [tab, shown] : tabs) {
        game->tap(std::string("Tabs/") + tab);
        game->step(2);
        // at() throws on an empty list, so a tab without rows ends the test here.
        game->press(*rowsOf("Items").at(0)->object());
        game->wait(0.3);
        EXPECT_TRUE(game->find(shown)) << tab;
        game->snapshot(std::string("browser-") + tab);
    }
    EXPECT_THAT(game->warnings, testing::IsEmpty());
}

TEST_F(Workbench, TheBrowserListsAnAudioBundleOnceAndMovesItsCamera) {
    open("90_ResourceCheck", upright);
    game->step(2);
    EXPECT_EQ(game->text("Height/Value"), "0.85f");
    game->press("View/Distance");
    EXPECT_EQ(game->text("Distance/Value"), "3.50f");
    game->drag("View/Distance", {400, 0});
    // Read from the camera itself: a slider that changed nothing but its label would fail.
    EXPECT_EQ(engine::findObject("/Stage/Camera")->localPosition().z, -6);

    game->tap("Tabs/Audio");
    game->step(2);
    // Must be an ASSERT, as the next line indexes the list unchecked.
    ASSERT_EQ(rowsOf("Items").size(), 2u);
    game->press(*rowsOf("Items")[0]->object());
    game->step(2);
    game->press(*rowsOf("Clips").at(1)->object());
    game->wait(3);
    EXPECT_TRUE(MusicManager::getMusicPlayer().source().isPlaying());
}

TEST_F(Workbench, ThePawnsMeetAndAttack) {
    open("91_Pawns", wide);
    const auto animationOf = [](BattlePawn* pawn) {
        return pawn->object()->getBelow<engine::Skeleton>()->animation();
    };
    game->wait(1);
    const NewBattleTestMode& lane = *NewBattleTestMode::Instance;
    // The extra parentheses keep the macro from splitting its arguments at the comma between the
    // template's types.
    EXPECT_EQ(std::pair(animationOf(lane.Ally[0]), animationOf(lane.Enemy[0])),
              (std::pair<std::string, std::string>("walk_b", "walk_f")));
    game->wait(4);
    game->snapshot("pawns");
    EXPECT_EQ(animationOf(lane.Ally[0]), "attack_saber_b");
    EXPECT_EQ(animationOf(lane.Ally[2]), "idle_b");
    EXPECT_EQ(animationOf(lane.Enemy[0]), "attack_saber_f");
}

}  // namespace
