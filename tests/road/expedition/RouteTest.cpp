/*
 * Follows the expedition routes from the hub: what they gather with time, how it is collected, how
 * another route is started, and what quick exploration, the collection and the tree add. Time is
 * moved with passHours(), and requests are counted on the test server, so a test can tell a second
 * tap from a second request. Amounts are read before an action and compared after it, which makes
 * the order of those lines matter. The last two tests run the tutorials that lead to these
 * screens.
 */
#include "engine/motion/skeleton/Skeleton.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/expedition/route/IdleGame.h"
#include "game/teams/rules/OwnedCards.h"
#include "tests/road/expedition/ExpeditionTest.h"
#include "tests/road/lobby/TutorialPlaying.h"

namespace {

struct RouteTest : ExpeditionTest {
    // Works the status out anew from the client's cards at each call, so two calls around a change
    // show its effect. The fraction is cut off, which lets the tests compare whole numbers.
    static int hpOfFirstUnit() {
        return static_cast<int>(
            OwnedCards::FullStatus(LookUp::first(ClientData::instance().myCards, &Card::id, 21002)).hp);
    }
};

}  // namespace

TEST_F(RouteTest, TheRouteGathersToItsCapAndIsCollectedOnce) {
    startInHub(veteran());
    tap("Over/Chest");
    EXPECT_EQ(game->answer(), caption("2_lobby_expedition_settleResultEmpty"));

    passHours(11.5);
    game->wait(1.1);
    EXPECT_THAT(game->text("Chest/Clock"), testing::StartsWith("11:30:"));
    EXPECT_TRUE(game->find("Chest/Finds"));
    game->snapshot("route-hub");

    const int gold = owned(10003);
    server.clear();
    auto* chest = game->get("Over/Chest").getAbove<IdleGame>();
    // Calls the chest directly, twice in a row, so that the second call comes before the finds of
    // the first have been taken. One request must be all that reaches the server.
    chest->ReceivedGift();
    chest->ReceivedGift();
    takeFinds();
    EXPECT_EQ(server.count("SettleExpedition"), 1);
    // 11.5 hours are 690 minutes, which hold 69 periods of ten minutes at 40 gold each.
    EXPECT_EQ(owned(10003), gold + 69 * 40);
    EXPECT_FALSE(game->find("Chest/Finds"));
}

TEST_F(RouteTest, AFullRouteRestsAndAsksTheServerOnlyOnceAPeriod) {
    startInHub({.things = {{50002, 1440}}});
    game->wait(2);
    // Requests made while the hub was opening are forgotten here; the five seconds that follow
    // must bring no new one.
    server.clear();
    game->wait(5);
    EXPECT_EQ(server.count("GetUserData"), 0);

    auto& records = ClientData::instance().myExpedition;
    // The start is changed in the client's own record, without a word to the server, so the
    // display has to follow from the client's data alone.
    std::ranges::find(records, 1, &Expedition::id)->startTime = "2026/12/8 12:00+08:00";
    game->wait(1.1);
    EXPECT_EQ(game->text("Chest/Clock"), "12:20:00");
    EXPECT_THAT(game->text("Over/Name"), testing::StartsWith("Resting"));
    EXPECT_EQ(game->get("IdleGame/Team/1").get<MyUnitSprite>()->GetBattleFigure()->animation(), "idle_f");
    game->snapshot("route-full");
}

TEST_F(RouteTest, AnotherRouteIsAskedAboutAlsoWhenACommandNamesIt) {
    startInHub(veteran());
    passHours(1);
    run(R"({"type": 14, "param1": 2})");
    EXPECT_EQ(game->text("Sheet/State"), caption("2_lobby_idleGame_isNotCurrent"));
    EXPECT_FALSE(game->find("Sheet/QuickExplore"));
    // One refusal is laid in for the first start. Route 1 must stay the current one after it, and
    // the second tap then goes through.
    server.play({.at = "StartExpedition", .kind = Kind::Refusal, .text = "No.", .number = -1});
    tap("Sheet/Start");
    game->answer("Yes");
    game->await("the toast",
                [&] { return game->shows(caption("2_lobby_expedition_startFailed") + "\nNo."); });
    EXPECT_EQ(Route::Find()->id, 1);
    tap("Sheet/Start");
    EXPECT_EQ(game->answer("Yes"), caption("2_lobby_idleGame_warning_content"));
    // The change of route hands over what route 1 gathered in its hour, and these finds have to be
    // taken before the sheet can be read again.
    takeFinds();
    EXPECT_EQ(Route::Find()->id, 2);
    EXPECT_EQ(game->text("Sheet/State"), caption("2_lobby_idleGame_isCurrent"));

    tap("Sheet/Collection");
    tap("Chooser/Next");
    game->pressBack();
    game->wait(1);
    EXPECT_EQ(game->text("Areas/Value"), "The Far Isles") << "the map follows the collection";
    game->snapshot("route-map");
    tap("Sheet/Quests");
    EXPECT_EQ(game->text("QuickAccess/State"), caption("2_lobby_idleGame_isCurrent"));
    game->snapshot("route-quick-access");
    tap("Sheet/Route");
    EXPECT_EQ(game->text("Sheet/Name"), "Lakeside Walk");
}

TEST_F(RouteTest, TheQuestMapCollectsExploresAndOpensTheCollection) {
    startInHub(veteran());
    passHours(1);
    run(R"({"type": 14, "param1": 1})");
    tap("Sheet/Quests");
    const int gold = owned(10003);
    game->tap("QuickAccess/Collect");
    takeFinds();
    // One hour holds six periods of ten minutes, so 6 * 40 = 240 gold.
    EXPECT_EQ(owned(10003), gold + 6 * 40);

    tap("QuickAccess/QuickExplore");
    game->tap("Window/Foot/OK");
    takeFinds();
    // A quick exploration reaches the server under the name RecoverPoint, and one confirmation
    // must send one request.
    EXPECT_EQ(server.count("RecoverPoint"), 1);

    tap("QuickAccess/Pieces");
    EXPECT_TRUE(game->shows("Orchard Round"));
    game->snapshot("collection");
    game->pressBack();
    game->wait(1);
    EXPECT_TRUE(game->find("QuickAccess/Collect"));
}

TEST_F(RouteTest, QuickExplorationsGrowDearerAndPassesAddToThem) {
    startInHub({.level = 30, .things = {{50002, 60}, {10083, 1}}});
    const int gems = owned(10000);
    for (const char* left : {"8 of 8 left today", "7 of 8 left today"}) {
        tap("Over/QuickExplore");
        EXPECT_EQ(game->text("Window/Left"), left);
        game->snapshot("route-quick");
        game->tap("Window/Foot/OK");
        takeFinds();
    }
    // The 20 gems are the price of both explorations together.
    EXPECT_EQ(owned(10000), gems - 20);

    tap("Over/QuickExplore");
    tap("Window/Passes");
    // The benefits are taken away while the passes lie above the window. Two explorations are used
    // by now, so the count must go from 8 - 2 = 6 to 5 - 2 = 3 once the window is in front again.
    ClientData::instance().benefit.clear();
    game->pressBack();
    game->wait(0.5);
    EXPECT_EQ(game->text("Window/Left"), "3 of 5 left today") << "a purchase there counts at once";
}

TEST_F(RouteTest, CollectionAndTreeStrengthenEveryCard) {
    startInHub({.things = {{10055, 13}, {10056, 2}, {10057, 2}, {10011, 9}}});
    // Taken before anything is raised, so that the gains of the collection and of the tree are
    // both measured from the same base.
    const int hp = hpOfFirstUnit();
    run(R"({"type": 15})");
    // A step is planned and taken back, then the chooser moves to a page without this row. All
    // must plan for the rows in view and leave 10057 untouched.
    tap("Abilities/3/Normal/Step");
    tap("Reset");
    tap("Chooser/Next");
    tap("Chooser/Next");
    EXPECT_FALSE(game->find("Abilities/3"));
    tap("All");
    tap("Confirm");
    EXPECT_EQ(hpOfFirstUnit(), hp + 150);
    EXPECT_EQ(owned(10057), 2) << "the hidden row planned nothing";
    EXPECT_FALSE(isUsable("All"));
    game->pressBack();

    tap("Features/Tree");
    EXPECT_FALSE(isUsable("Sheet/Reset"));
    tap("Line2/6");
    tap("Detail/Window/Foot/OK");
    EXPECT_EQ(game->text("Confirm/Window/Price/Need"), "9");
    tap("Confirm/Window/Foot/OK");
    // Asking for 6 also grows 3 and 1, and the 9 shown before is the price of the three together.
    // The order of the list is checked too.
    EXPECT_THAT(serversPlayer().userdata.yggdrasillLearnedIDs, testing::ElementsAre(6, 3, 1));
    // 150 from the collection and 300 from the tree. The reset below gives back the tree's 300 and
    // must leave the collection's 150.
    EXPECT_EQ(hpOfFirstUnit(), hp + 450);
    game->snapshot("tree-grown");
    tap("Sheet/Reset");
    // The reset puts up two messages in turn. The first is answered here so that the next line can
    // read the second.
    game->answer("Yes");
    EXPECT_EQ(game->answer("Yes"), caption("2_lobby_yggdrasill_confirmReset"));
    game->settle();
    EXPECT_EQ(hpOfFirstUnit(), hp + 150);
    EXPECT_EQ(game->text("Sheet/Learned"), "Grown: 0 of 26");
}

TEST_F(RouteTest, TheCuratorsRewardIsReceivedInTheCollection) {
    startInHub({.things = {{10055, 2}}});
    tap("Over/Collection");
    tap("All");
    tap("Confirm");
    startInHub();  // a login brings no progress of tasks
    tap("Over/Collection");
    // Read after the second login and just before receiving, so the difference is the reward
    // alone.
    const int gems = owned(10000);
    game->tap("Receive");
    closeRewardList();
    EXPECT_EQ(owned(10000), gems + 10);
}

TEST_F(RouteTest, TutorialsTeachCollectingAndQuickExploration) {
    // The head start leaves the tutorials undone, which lets them begin by themselves once the
    // lobby is reached.
    server.order({.headStart = server::HeadStart{.passedQuest = 12, .tutorialsDone = false, .level = 30}});
    restart();
    game->startAtTitle();
    game->walkToLobby();
    game->await("the tutorial", [] { return TutorialPlaying::name() == "Tutorial_8_1"; });
    game->wait(0.2);
    EXPECT_EQ(game->text("Chest/Clock"), "2:00:00");
    for (const char* tutorial : {"Tutorial_8_1", "Tutorial_8_2"}) {
        TutorialPlaying::play(*game, tutorial);
        takeFinds();
    }
    // The third tutorial is awaited but not played, so what it is going to spend is still in hand.
    game->await("the way on", [] { return TutorialPlaying::name() == "Tutorial_8_3"; });
    EXPECT_EQ(owned(10055), 24) << "what the collection's tutorial spends";
}

TEST_F(RouteTest, TutorialsLeadToCollectionErrandsAndKitchen) {
    // Pairs each tutorial with the flag that marks it as done. The map is walked in the order of
    // its keys, so crafting comes first, not the collection.
    const std::map<std::string, std::string> flagOf = {
        {"Tutorial_idleGameCollection", "TutorialIdleGameCollection"},
        {"Tutorial_mission", "TutorialMission"},
        {"Tutorial_crafting", "TutorialCrafting"}};
    startInHub({.things = {{10055, 2}}});
    for (const auto& [tutorial, flag] : flagOf) {
        // Without its flag the tutorial is due again. The lobby must be back in front before the
        // trigger is called, or the tutorial would have no hub to start from.
        std::erase(ClientData::instance().flags, flag);
        LobbyMode::instance()->ReturnToLobby();
        LobbyMode::instance()->MustTriggerAfterEveryGetUserData();
        TutorialPlaying::play(*game, tutorial);
        game->settle();
    }
    // The collection's tutorial makes a real purchase, paid from the two 10055 given at the start,
    // and the server must have recorded it.
    EXPECT_EQ(serversPlayer().userdata.expeditionCollectionLevel.at("1").hp, 1);
}
