/*
 * Checks that event screens go away completely when something other than the back key ends them: a
 * call to close everything, or a query that fails. Afterwards the hub must be bare, and neither a
 * changed team nor an active preparation may linger.
 */
#include "game/lobby/LobbyMode.h"
#include "game/teams/UITeamForNormal.h"
#include "tests/road/events/EventsTest.h"

using EventsClosing = EventsTest;

TEST_F(EventsClosing, TheTeamCheckGoesWithAllOtherScreensThoughAGroupIsEmpty) {
    startInHub(regular());
    const ClientData& data = ClientData::instance();
    const std::vector<std::string> stored = data.GetTeam("player3v3", 0)->member;
    openArena("Relay");
    // Shortens the client's team while the check is open; closing must bring back the members
    // noted above.
    data.GetTeam("player3v3", 0)->member.resize(4);
    open("Done");
    EXPECT_TRUE(game->canPress("Done"));

    LobbyMode::instance()->CloseAllUI();
    game->settle();
    expectHub();
    EXPECT_EQ(data.GetTeam("player3v3", 0)->member, stored);
}

TEST_F(EventsClosing, AFailedQueryAfterAMopUpTakesThePreparationAway) {
    startInHub(regular());
    open(festival);
    open("Page/Enter");
    open("Rows/90200_001");
    game->tap("Go/Battle");
    fightBattle(*game);
    open("Rows/90200_001");

    // Set only after the row is open, so the query that follows the mop-up meets it, not an
    // earlier one.
    server.play({.at = "GetCampaignInfo", .kind = Kind::Refusal, .text = "No.", .number = -1});
    open("MopUp/Runs/Plus");
    game->tap("MopUp/Button");
    game->answer("Yes");
    readResult(*game);
    open("End/Close");
    game->answer();
    game->settle();
    expectHub();
    EXPECT_FALSE(UITeamForNormal::GetActiveUITeam());
    // No screen may still count as being opened.
    EXPECT_EQ(UIViewFlow::openingIndex(), -1);
}

TEST_F(EventsClosing, ALostListOfQuestsLeadsBackToTheHub) {
    startInHub(regular());
    open(festival);
    fail("GetAreaListAndProgress", Kind::Close, "Page/Enter");
    expectHub();
    open(festival);
    open("Page/Enter");
    EXPECT_TRUE(game->canPress("Rows/90200_001"));
}
