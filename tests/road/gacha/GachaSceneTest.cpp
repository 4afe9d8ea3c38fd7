/*
 * Drives the pier where gachas are drawn, from entering it out of the hub to going back. Most
 * tests open one gacha, pull, skip the opening and the reveals, and close the result. They then
 * call expectPierAtRest(), which checks that server, client and screen agree again. A player
 * starts with 1500 gems and the usual gift of 8500 makes 10000, so the gems left tell what a draw
 * cost. The later tests let requests fail or come late and end with the tutorials.
 */
#include <gmock/gmock.h>

#include "game/foundation/ProjectConfig.h"
#include "game/gacha/rates/UIGachaInfoRows.h"
#include "game/gacha/scene/GachaMode.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/net/ServerAPI.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/road/lobby/TutorialPlaying.h"
#include "tests/stage/StageTest.h"

namespace {

using namespace Drawing;
using testing::HasSubstr;

class GachaScene : public StageTest {
  public:
    static constexpr int gems = 10000;

    void startAtPier(int gachaID) {
        startInHub({.things = {{gems, 8500}}});
        open(gachaID);
    }
    // Goes through a command, so the pier can be opened on any gacha and also while it is already
    // open. The wait lets the strip come to rest before a banner is looked up.
    void open(int gachaID) {
        CommandManager::Execute(CommandData(CommandType::GACHA, gachaID));
        game->awaitButton("Links/History");
        game->wait(0.5);
    }
    // Needs the pier to be open, since the instance is null in the hub.
    static int selected() { return GachaMode::ins->Selected()->id; }
    int bannerInView() const {
        // The banner in view is the active row standing at x = 0. The first ten characters of its
        // name are cut, so "02_000010_000007" gives 7. While the strip moves, no row may fit and
        // the answer is 0.
        for (engine::Object* row : game->get("Strip/View/Rows").children())
            if (row->isActive() && std::abs(row->position().x) < 0.01) return std::stoi(row->name.substr(10));
        return 0;
    }
    int serversGems() const {
        const server::Player player = serversPlayer();
        // The player must have an entry for gems on the server, because the found place is read at
        // once.
        return std::ranges::find(player.item, gems, &Item::id)->amount;
    }
    // Waits first, because the amounts and the banner are true only once the pier has settled. The
    // gems are compared on the server and on the screen, the cards between client and server.
    void expectPierAtRest(int gemsLeft) {
        game->awaitButton("Links/History");
        game->settle();
        EXPECT_EQ(serversGems(), gemsLeft);
        EXPECT_TRUE(game->shows("Free gems: " + std::to_string(gemsLeft)));
        EXPECT_EQ(ClientData::instance().myCards.size(), serversPlayer().card.size());
        EXPECT_EQ(bannerInView(), selected());
    }
};

TEST_F(GachaScene, ThePlayerPagesThroughTheGachasLooksAroundAndLeaves) {
    startInHub(veteran());
    game->tap("Navigation/Gacha");
    game->await("the pier", [&] { return game->canPress("Links/Featured"); });
    EXPECT_TRUE(UIViewFlow::isAnyOpen());  // what the first touch opens stands above it
    game->settle();
    EXPECT_TRUE(game->find("tickets.svg"));
    // The order of the strip, which is not the order of the ids: 4 stands before 3.
    for (const int id : {1, 2, 4, 3, 5, 7}) {
        if (id != 1) game->tap("Info/Next");
        game->wait(0.8);
        // The choice and the picture are compared together, so a strip that moves without changing
        // the choice is noticed, and so is the reverse.
        EXPECT_EQ(std::pair(selected(), bannerInView()), std::pair(id, id));
        game->snapshot("gacha-" + std::to_string(id));
    }
    // Changed in the client's list alone. The pull must then end in a notice about the platform.
    LookUp::first(ClientData::instance().gachaList, &GachaInfo::id, 7)->cashierID = 2;  // paid with money
    game->press("Pulls/Ten");
    EXPECT_EQ(game->answer(), caption("2_cashier_invalid_platform"));
    game->drag("02_000010_000007", {340, 0});
    game->wait(1);
    EXPECT_NE(selected(), 7);
    EXPECT_EQ(bannerInView(), selected());

    GachaMode::ins->SelectGacha(2);
    game->tap("Links/Rates");
    game->wait(0.7);
    game->snapshot("gacha-rates");
    EXPECT_TRUE(game->shows("44%") && game->shows("80%"));
    game->pressBack();
    game->tap("Links/Exchange");
    game->await("the booth", [&] { return game->shows("Festival Booth"); });
    game->settle();
    game->wait(0.5);
    game->snapshot("gacha-exchange");
    game->pressBack();
    game->tap("Pier/Head/Back");
    // The instance is gone only when the pier has been taken down, which comes before the hub can
    // be used.
    game->await("the hub", [] { return !GachaMode::ins; });
    game->awaitButton("Navigation/Gacha");
}

TEST_F(GachaScene, TheWebPageOpensOnTheFileServerAndLeadsBack) {
    startAtPier(1);
    game->tap("Links/Page");
    game->wait(0.5);
    EXPECT_THAT(LobbyMode::instance()->webView->webView->webViewObject->address(),
                HasSubstr("//127.0.0.1:12330/pages/help.html"));
    game->pressBack();
    expectPierAtRest(10000);
}

TEST_F(GachaScene, ThePierStepsAsideForAFeaturedCardAndOneOfTheRates) {
    startAtPier(1);
    const auto lookAtProfile = [&](const std::string& picture) {
        game->settle();
        game->wait(1);
        game->snapshot(picture);
        // The pier's links must be out of the way while a profile is open, and the step back
        // brings them again.
        EXPECT_FALSE(game->find("Links/History"));
        game->pressBack();
        game->wait(1);
    };
    game->tap("Links/Featured");
    lookAtProfile("gacha-featured");
    expectPierAtRest(10000);

    game->tap("Links/Rates");
    game->wait(0.7);
    // Takes the first card in the list of rates, whichever it is, and presses the button inside
    // its row.
    game->press(*engine::findFirst<UIGachaInfoObject>()->object()->getBelow<engine::Button>()->object());
    lookAtProfile("gacha-rate-profile");
    // The profile was opened from the rates, so one step back leads to the rates and a second one
    // to the pier.
    EXPECT_TRUE(game->shows("18%"));
    game->pressBack();
    expectPierAtRest(10000);
    EXPECT_EQ(GachaMode::ShownCardCG(), 0);
}

TEST_F(GachaScene, ABannerOffersGoodsAndPacks) {
    startInHub(veteran());
    open(2);
    game->tap("Goods/Goods");
    game->tap("ui/common_UIQualitySelection/Window/Foot/OK");
    // Goods come in the same reward window as a draw, so the same skipping leads through it.
    skipTo(*game, resultButton);
    game->tap(resultButton);
    game->settle();
    EXPECT_EQ(server.count("BuyGoods"), 1);
    EXPECT_EQ(game->text("Campaign/Amount"), "x440");

    game->tap("Packs");
    game->awaitButton("0_002_000022/Buy");
    game->wait(0.5);
    game->snapshot("gacha-packs");
    game->pressBack();
    game->awaitButton("Links/History");
}

TEST_F(GachaScene, WhatIsSpentInTheMarketAboveShowsAtThePier) {
    // No gift this time, so the player has the 1500 gems of the start, exactly the price of ten.
    startInHub({.things = {{gems, 0}}});
    open(2);
    ASSERT_TRUE(game->canPress("Pulls/Ten"));
    game->tap("Purse/Cashier");
    game->tap("shop_ShopPanel/Tabs/Tabs/00001");
    game->tap("0_000001_000002");
    game->tap("ui/common_UIQualitySelection/Window/Foot/OK");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    game->settle();
    game->pressBack();
    game->wait(1.1);
    // The purchase took 60 and 1440 are left, so ten can no longer be paid. The pier was open
    // below the market all the while and has to notice.
    expectPierAtRest(1440);
    EXPECT_FALSE(game->canPress("Pulls/Ten"));
}

TEST_F(GachaScene, TenAreDrawnRevealedListedAndRemembered) {
    startAtPier(2);
    pull(*game, "Ten");
    game->awaitButton("Front/Skip");
    game->wait(3.9);
    game->snapshot("gacha-opening");
    game->awaitButton("Picture/Tap");
    game->wait(1.5);
    game->snapshot("gacha-reveal");
    skipTo(*game, resultButton);
    game->snapshot("gacha-result");
    game->tap(resultButton);
    // A second window with the same button follows the result, so the button is tapped once for
    // the cards and once for the bonus.
    game->await("the bonus", [&] { return game->shows(caption("2_lobby_resultTitle_gachaBonus")); });
    game->tap(resultButton);
    // Ten draws cost 1500 of the 10000.
    expectPierAtRest(8500);
    EXPECT_TRUE(game->shows("20 to go"));
    EXPECT_EQ(game->text("Campaign/Amount"), "x100");

    game->tap("Links/History");
    game->settle();
    game->wait(0.5);
    game->snapshot("gacha-history");
    EXPECT_TRUE(game->find("000/10") && game->find("000/Extras/Label"));
}

TEST_F(GachaScene, ARollIsDrawnAnewUntilItIsKeptAndPaidOnce) {
    startAtPier(4);
    pull(*game, "Ten");
    skipTo(*game, "Foot/DrawAnew");
    game->snapshot("gacha-retry");
    game->pressBack();
    game->wait(0.5);  // the key leaves neither the list nor the pier below it
    for (int again = 0; again < 2; ++again) {
        game->tap("Foot/DrawAnew");
        game->awaitButton("Front/Skip");
        game->tap("Front/Skip");
        // Three steps are enough if the reveals are passed over as well; without the lasting skip
        // they would still be running.
        game->step(3);
        EXPECT_TRUE(game->find("Foot/DrawAnew"));  // the skip lasts
        EXPECT_EQ(serversGems(), 10000);
    }
    // This gacha disappears once a roll is kept. The message about it is expected, and has to be
    // allowed before the tap that brings it about.
    allow("Cannot find gacha info [4]");
    game->tap("Foot/Keep");
    expectPierAtRest(9000);
    // The first roll, two drawn anew and the keeping make four requests, and 1000 gems are paid
    // once at the end.
    EXPECT_EQ(server.count("Gacha"), 4);
    EXPECT_EQ(selected(), 1);
}

struct GachaOrders : GachaScene, testing::WithParamInterface<std::vector<int>> {};

// Draws from several gachas in one visit, so whatever a result leaves behind would disturb the
// next one.
TEST_P(GachaOrders, EachResultShowsWhateverWasDrawnBefore) {
    constexpr int maidenVoyage = 4, oneSeat = 5;
    startAtPier(GetParam().front());
    allow("Cannot find gacha info [4]");
    for (const int id : GetParam()) {
        GachaMode::ins->SelectGacha(id);
        pull(*game, id == oneSeat ? "One" : "Ten");
        // The roll of gacha 4 ends with a decision, the others with the reward window.
        const std::string answer = id == maidenVoyage ? "Foot/Keep" : resultButton;
        skipTo(*game, answer);
        game->tap(answer);
        game->wait(0.7);
        // Not every draw brings a bonus, so the button is tried after a pause and not awaited.
        if (game->canPress(resultButton)) game->tap(resultButton);  // the bonus
        game->awaitButton("Links/History");
        game->settle();
    }
}

// Gacha 4 comes second in each row, so it is met after four different gachas and followed by four.
INSTANTIATE_TEST_SUITE_P(, GachaOrders,
                         testing::ValuesIn(std::vector<std::vector<int>>{
                             {1, 4, 2, 5}, {2, 4, 1, 1}, {5, 4, 7, 1}, {7, 4, 5, 2}}));

TEST_F(GachaScene, ASeriesMovesOnToItsNextStepAndEndsWithANotice) {
    startInHub({.things = {{gems, 8500}}});
    CommandManager::Execute(R"({"type": 3, "param1": 7})");
    game->awaitButton("Links/History");
    game->wait(0.5);
    pull(*game, "Ten");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    // The first step costs 750, and the choice moves from 7 to 8 by itself.
    expectPierAtRest(9250);
    EXPECT_EQ(selected(), 8);

    allow("Cannot find gacha info [8]");
    pull(*game, "Ten");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    game->await("the notice", [&] { return game->shows(caption("gacha_seriesDone")); });
    game->answer();
    // The second step costs 1500: 9250 - 1500 = 7750. The notice has to be answered first, as it
    // stands above the pier.
    expectPierAtRest(7750);
}

TEST_F(GachaScene, AUsedUpGachaGoesToTheEndOfTheStripAndStaysInView) {
    startAtPier(5);
    pull(*game, "One");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    expectPierAtRest(9950);
    // Unlike a gacha that disappears, this one stays selected and in the strip, but can't be drawn
    // again.
    EXPECT_TRUE(selected() == 5 && game->find("01_000015_000005") && !game->canPress("Pulls/One"));
}

TEST_F(GachaScene, AFailedDrawLocksNothingAndALostAnswerCostsOnce) {
    startAtPier(2);
    server.play({.at = "Gacha", .kind = Kind::Refusal, .text = "Fog", .number = -1});
    pull(*game, "One");
    EXPECT_EQ(game->answer(), caption("3_gacha_goGachaFailed") + "\nFog");

    game->tap("Pulls/One");
    // The question of the pull is replaced by another message, so the answer that follows must
    // neither draw nor leave the pier locked.
    ServerAPI::ShowSystemMessage("Something else", {});  // takes the place of the question
    game->answer();
    // The server draws and charges first and then sends an empty answer. The cards must still be
    // shown, and 150 gems paid once: 10000 - 150 = 9850.
    server.play({.at = "Gacha", .kind = Kind::Empty, .afterWork = true});
    pull(*game, "One");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    expectPierAtRest(9850);

    // Closes the connection often enough that trying again does not help, and the pier is given up
    // for the hub.
    server.play({.at = "Gacha", .kind = Kind::Close, .times = 99});
    pull(*game, "One");
    EXPECT_THAT(game->answer(), HasSubstr(caption("3_gacha_goGacha")));
    game->await("the hub", [] { return !GachaMode::ins; });
}

TEST_F(GachaScene, AHistoryThatFailsLeavesThePierAsItWas) {
    startAtPier(2);
    // A broken reply first, then a refusal with its own text; after either one the pier must work
    // as before.
    server.play({.at = "QueryLog", .kind = Kind::Reply, .text = "{"});
    game->tap("Links/History");
    EXPECT_EQ(game->answer(), engine::trim(caption("error_resultEmpty")));
    expectPierAtRest(10000);

    server.play({.at = "QueryLog", .kind = Kind::Refusal, .text = "Fog", .number = -1});
    game->tap("Links/History");
    game->await("the notice", [&] { return game->shows("Fog"); });
    game->pressBack();
    expectPierAtRest(10000);
}

TEST_F(GachaScene, ARollThatCannotBeKeptCostsNothingAndUnlocksThePier) {
    startAtPier(4);
    pull(*game, "Ten");
    skipTo(*game, "Foot/Keep");
    // Laid in after the roll was drawn, so that it strikes the keeping and not the first request.
    server.play({.at = "Gacha", .kind = Kind::Refusal, .text = "Fog", .number = -1});
    game->tap("Foot/Keep");
    game->answer();
    expectPierAtRest(10000);

    // The reply can be parsed but holds no result, which has to count as a failure too.
    server.play({.at = "Gacha", .kind = Kind::Reply, .text = "null"});
    pull(*game, "Ten");
    EXPECT_EQ(game->answer(), caption("3_gacha_goGacha") + caption("error_resultEmpty"));
}

TEST_F(GachaScene, WithoutTheListTheHubComesBackAndTheNextTryWorks) {
    startInHub();
    server.play({.at = "GetGachaList", .kind = Kind::Refusal, .text = "Fog", .number = -1});
    game->tap("Navigation/Gacha");
    EXPECT_EQ(game->answer(), caption("3_gacha_getListFailed") + "\nFog");
    game->wait(3);
    EXPECT_FALSE(GachaMode::IsOpen());
    // The hub's character must be visible again, since the pier was given up before it opened.
    EXPECT_TRUE(CharacterCardCG::GetActive()->isActive());
    enterPier(*game);

    UIViewFlow::CloseAllUI();
    game->awaitButton("Navigation/Gacha");
    open(3);
    EXPECT_EQ(std::pair(selected(), bannerInView()), std::pair(3, 3));
    game->tap("One/Shortage");
    game->await("the store", [&] { return game->shows("Harbour Store"); });
}

TEST_F(GachaScene, TheBackKeyDoesNothingUntilThePierHasOpened) {
    startInHub({.things = {{gems, 8500}}});
    // The list is held back, so the back key is pressed at a pier that is on its way but not open
    // yet.
    server.play({.at = "GetGachaList", .kind = Kind::Delay, .number = 60'000});
    game->tap("Navigation/Gacha");
    game->step(60);
    server.clear();
    while (!GachaMode::IsOpen()) game->pressBack();
    pull(*game, "One");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    // The single draw here is free, so all 10000 gems remain.
    expectPierAtRest(10000);
}

TEST_F(GachaScene, ATutorialThatADrawMakesDueWaitsForTheHub) {
    startAtPier(2);
    // Taking the flag away makes the kitchen's tutorial due. It belongs to the hub, so it must
    // stay silent at the pier and begin after the way back.
    std::erase(ClientData::instance().flags, ProjectConfig::TUTORIAL_FLAG_CRAFTING);
    pull(*game, "One");
    skipTo(*game, resultButton);
    game->tap(resultButton);
    game->awaitButton("Links/History");
    EXPECT_EQ(TutorialPlaying::name(), "");
    game->tap("Pier/Head/Back");
    game->await("the tutorial", [] { return TutorialPlaying::name() == "Tutorial_crafting"; });
}

TEST_F(GachaScene, TheTutorialLeadsThroughTheFreeDraw) {
    server.order({.headStart = server::HeadStart{.passedQuest = 9, .tutorialsDone = false, .level = 5}});
    restart();
    game->startAtTitle();
    game->walkToLobby();
    game->await("the tutorial", [] { return TutorialPlaying::name() == "Tutorial_5_gacha"; });
    TutorialPlaying::playUntil(*game, [&] { return game->canPress("Pulls/One"); });
    game->snapshot("gacha-tutorial");
    // The condition also acts: it presses on through the lines of the reveal each time it is
    // asked. It ends when the draw is noted and the pier is closed, as either alone would come too
    // early.
    TutorialPlaying::playUntil(*game, [&] {
        if (game->canPress("NextLine")) game->press("NextLine");
        return ClientData::instance().HasFlag("first_gacha") && !GachaMode::IsOpen();
    });
    EXPECT_THAT(serversPlayer().flags, testing::IsSupersetOf({"TutorialGacha", "first_gacha"}));
    // One draw was made and the 1500 gems of the start are untouched, so it was the free one.
    EXPECT_EQ(std::pair(server.count("Gacha"), serversGems()), std::pair(1, 1500));
}

}  // namespace
