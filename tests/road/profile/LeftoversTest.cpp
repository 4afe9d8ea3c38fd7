// What one visit to the profile must not leave to the next.
#include "game/equipment/detail/UIEquipmentInfo.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/shell/CommandData.h"
#include "tests/road/profile/ProfileTest.h"

namespace {

class Leftovers : public ProfileTest {};

// The refining dialog is still open when everything is closed at once, without its own way out.
// Opening another card must show neither that dialog nor anything that keeps the growth buttons
// from being pressed.
TEST_F(Leftovers, AWindowOfTheProfileClosesWithIt) {
    startInHub(veteran());
    open(SAFFI);
    tap("ShowSkills");
    tap("RaiseSkills");
    ASSERT_TRUE(game->find("Refining/Dialog"));
    LobbyMode::instance()->CloseAllUI();
    open(BRAM);
    EXPECT_FALSE(game->find("Refining/Dialog"));
    EXPECT_TRUE(game->canPress("Growth/LevelUp"));
}

// The first opening brings a callback and the command brings none. Going back the second time must
// leave the counter at 1; a callback kept from the first visit would make it 2.
TEST_F(Leftovers, ACommandDoesNotReturnToTheOpenerBefore) {
    startInHub(veteran());
    int returns = 0;
    cardHooks.OpenProfile(false, own(SAFFI)->assetID, {}, [&] { ++returns; });
    rest();
    game->pressBack();
    CommandManager::Execute(CommandData(CommandType::CARD_PROFILE, SAFFI));
    rest();
    ASSERT_TRUE(profile());
    game->pressBack();
    EXPECT_FALSE(profile());
    EXPECT_EQ(returns, 1);
}

TEST_F(Leftovers, ASlotOutlastsALostRefine) {
    startInHub(veteran());
    open(SAFFI);
    tap("ShowEquipment");
    tap("Gear/Rows/001");
    game->press(*game->get("equipment_Selector/List").getBelow<UIEquipmentInfo>()->object());
    rest();
    tap("001/Actions/Refine");
    // The unreadable reply makes the refine fail after the request has gone out. The slot must
    // then offer refining again.
    server.play({.at = "DoAction", .kind = Kind::Reply, .text = "{"});
    game->tap("Window/Foot/OK");
    game->answer();
    rest();
    EXPECT_TRUE(game->canPress("001/Actions/Refine"));
}

}  // namespace
