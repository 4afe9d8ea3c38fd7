/*
 * Plays the garden and the kitchen as a player would, tapping named objects and then comparing the
 * screen with what the player owns. Cooking goes through two helpers: add() raises an amount on
 * the table, and cook() crafts, reads the verdict window and closes it. One test harvests and
 * cooks by hand, the other follows a recipe.
 */
#include "tests/road/expedition/ExpeditionTest.h"

namespace {

struct GardenTest : ExpeditionTest {
    // The verdict.
    std::string cook() {
        game->tap("Table/Craft");
        EXPECT_FALSE(game->canPress("Table/Clear")) << "it is cooking";
        // The back key is pressed while it cooks, and the result window must come all the same.
        game->pressBack();
        game->awaitButton("ui/expedition_CraftResult/Window/Foot/OK");
        game->wait(0.6);
        const std::string verdict = game->find("Window/Successful") ? "successful"
                                    : game->find("Window/Almost")   ? "almost"
                                                                    : "failed";
        game->snapshot("kitchen-" + verdict);
        tap("ui/expedition_CraftResult/Window/Foot/OK");
        return verdict;
    }

    void add(const char* slot, int more) {
        while (more-- > 0) tap(std::string("Table/") + slot + "/Stepper/Plus");
    }
};

}  // namespace

TEST_F(GardenTest, CropsRipenAndGoIntoTheKitchen) {
    startInHub({.things = {{10072, 1}, {10074, 9}, {10075, 9}, {10076, 9}}});
    tap("Features/Farming");
    tap("10070");
    // Use needs a plot as well as a seed, so it stays shut until the loop taps the first plot.
    EXPECT_FALSE(isUsable("Seeds/Use"));
    for (const char* plot : {"Plots/0", "Plots/3"}) {
        tap(plot);
        tap("Seeds/Use");
    }
    EXPECT_FALSE(isUsable("HarvestAll"));
    tap("10072");
    tap("SpeedUps/Use");
    game->snapshot("garden");
    passHours(0.6);
    game->step(2);
    EXPECT_TRUE(game->find("Plots/0/Ripe") && game->find("Plots/3/Ripe"));

    tap("Plots/0");
    closeRewardList();
    game->pressBack();
    tap("Features/Farming");
    tap("HarvestAll");
    closeRewardList();
    EXPECT_FALSE(isUsable("HarvestAll"));
    // Both harvests count here: plot 0 taken by itself, then plot 3 through HarvestAll.
    EXPECT_EQ(owned(10073), 6);

    tap("Kitchen");
    for (const char* resource : {"10073", "10074", "10075", "10076"}) tap(resource);
    EXPECT_EQ(cook(), "almost");
    add("2", 4);
    EXPECT_EQ(cook(), "failed");
    add("1", 2);
    add("2", 1);
    EXPECT_EQ(cook(), "successful");
    EXPECT_EQ(owned(10040), 1);
    // The newest attempt comes first: row 0 is the third cooking, row 2 the first.
    EXPECT_TRUE(game->find("Log/View/Rows/0/Successful") && game->find("Log/View/Rows/2/Almost"));
}

TEST_F(GardenTest, ARecipeMakesAsManyAsTheResourcesAllow) {
    startInHub({.things = {{10080, 1}, {10073, 7}, {10074, 10}, {10075, 5}, {10076, 9}}});
    EXPECT_EQ(ClientData::instance().myHints["crafting"], 1);
    tap("Features/Crafting");
    tap("ByRecipe");
    EXPECT_EQ(game->text("Recipes/View/Rows/1/Name"), "???????????");
    tap("Recipes/View/Rows/1");
    EXPECT_FALSE(isUsable("Table/Craft"));
    tap("Recipes/View/Rows/0");
    add("Product", 1);
    // Two products use up 6 of 10073, so 3 each; a third would need 9 and there are 7. The one
    // left over is too few for another, which closes Craft further down.
    EXPECT_FALSE(isUsable("Product/Stepper/Plus"));
    EXPECT_EQ(cook(), "successful");
    game->snapshot("kitchen-recipes");
    EXPECT_EQ(owned(10040), 2);
    EXPECT_EQ(ClientData::instance().farmingCraftingLogs->front().resourceList.front().amount, 6);
    EXPECT_EQ(game->text("Product/Card/Count"), "1");
    EXPECT_FALSE(isUsable("Table/Craft"));
    tap("Freely");
    EXPECT_EQ(game->text("Resources/View/Rows/10073/Amount"), "x1");

    game->pressBack();
    LobbyMode::instance()->ReleaseUI("ui/expedition", "2_lobby_crafting");
    tap("Features/Crafting");
    EXPECT_TRUE(game->find("Log/View/Rows/0")) << "a log that is there is drawn at the opening";
}
