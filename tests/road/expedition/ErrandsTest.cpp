/*
 * Sends teams on errands, lets hours pass, collects or recalls them, and checks the buttons, the
 * messages and the client's Route records. Entries named 0_ belong to the overview and those named
 * 1_ to the list, followed by a seven-digit id. Stories can break in after setting out, collecting
 * or recalling, and have to be read before the next button can be pressed.
 */
#include "engine/widgets/Toggle.h"
#include "game/cards/selector/CardSelector.h"
#include "game/cards/tiles/UICard.h"
#include "game/expedition/errands/UIExpeditionMission.h"
#include "game/expedition/route/Route.h"
#include "game/foundation/ClientConfig.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/road/expedition/ExpeditionTest.h"
#include "tests/road/story/StoryPlaying.h"

namespace {

struct ErrandsTest : ExpeditionTest {
    // Wherever the list stands.
    void select(int id) {
        // Calls the entry's handler directly, so it needn't be scrolled into view. The name is
        // completed for three-digit ids only: 103 gives 1_0000103.
        game->get("1_0000" + std::to_string(id)).get<UIExpeditionMission>()->OnClk();
        game->wait(0.3);
    }

    // The lobby's duties bring it after a storyteller's first finds.
    void hearGossip() {
        // The pause comes first because the gossip starts a little later; asked at once, isOver
        // would already be true and the reading would end before it began.
        game->wait(2);
        StoryPlaying::readUntil(*game, [&] { return StoryPlaying::isOver(*game); });
    }

    void setOut() {
        game->tap("Buttons/Go");
        StoryPlaying::readToEnd(*game);
        tap("SkipDeparture");
    }
};

}  // namespace

TEST_F(ErrandsTest, ATeamSetsOutIsCollectedFromAndComesHome) {
    startInHub(veteran());
    tap("Features/Expedition");
    EXPECT_TRUE(game->find("Detail/1_0000101"));
    HasQuotes::RefreshShown();  // as after a lost answer
    game->wait(0.5);
    EXPECT_TRUE(UIViewFlow::isAnyOpen());  // the empty overview below stays in its place
    tap("1_0000103");
    tap("Party/Auto");
    game->snapshot("errands-team");
    game->tap("Buttons/Go");
    StoryPlaying::readToEnd(*game);
    game->wait(2);
    game->snapshot("errands-departure");
    game->wait(2.5);
    // The departure has ended by itself after 4.5 seconds, without being skipped.
    EXPECT_FALSE(game->find("SkipDeparture"));
    EXPECT_EQ(Route::RecordOf(103)->assetIDs.size(), 3u);
    // A team that has just left has found nothing yet; the button becomes usable only after the
    // hour that passes below.
    EXPECT_FALSE(isUsable("Buttons/Collect"));
    game->snapshot("errands-away");
    passHours(1);
    game->await("news of the first finds", [&] { return isUsable("Buttons/Collect"); });
    game->pressBack();
    game->wait(1);
    game->pressBack();

    passHours(1);
    const int milk = owned(10077);
    tap("Features/Expedition");
    game->snapshot("errands-overview");
    game->tap("0_0000103/Collect");
    StoryPlaying::readToEnd(*game);
    takeFinds();
    // Two hours away have brought two of this item.
    EXPECT_EQ(owned(10077), milk + 2);
    hearGossip();

    EXPECT_FALSE(isUsable("1_0000103/Collect"));
    game->snapshot("errands-overview-nothing");
    tap("1_0000103/Recall");
    // Two dialogs follow each other: the question, which warns that the time was too short, and
    // after Yes the news that nothing was found.
    EXPECT_EQ(game->answer("Yes"), caption("2_lobby_expedition_settleResultAsk_tooShort"));
    EXPECT_EQ(game->answer(), caption("2_lobby_expedition_settleResultEmpty"));
    EXPECT_FALSE(Route::RecordOf(103)->isStarted);
    game->awaitButton("Buttons/Go");
}

TEST_F(ErrandsTest, ARecallTellsTheStoryOfItsCardAndWhatWasSeenCanBeSkipped) {
    startInHub(veteran());
    // The command opens the list for errand 104 only, which is why 101 must be missing from it.
    run(R"({"type": 14, "param1": 104, "strParam1": "isntEternal"})");
    EXPECT_EQ(game->text("Filter"), "Errands for Nerine");
    EXPECT_FALSE(game->find("1_0000101"));
    tap("1_0000104");
    tap("Detail/Skip");
    // Read while the screen is still open, so the choice must be stored at the tap and not on
    // leaving.
    EXPECT_TRUE(ClientConfig::Get<bool>("expedition_skipEvent")) << "however the player leaves";
    game->snapshot("errands-fixed");
    game->tap("Buttons/Go");
    StoryPlaying::readToEnd(*game);
    game->wait(1);
    game->pressBack();
    game->wait(0.5);
    EXPECT_FALSE(game->find("SkipDeparture"));
    ASSERT_TRUE(game->find("Buttons/Recall")) << "the back key ends the departure, not the screen below it";

    passHours(1);
    // Only the first recall is refused. The errand must survive that, for it is recalled again
    // below.
    server.play({.at = "SettleExpedition", .kind = Kind::Refusal, .text = "No.", .number = -1});
    tap("Buttons/Recall");
    game->answer("Yes");
    game->settle();
    EXPECT_EQ(game->answer(), caption("2_lobby_expedition_settleResult") + "\nNo.");
    tap("Features/Expedition");
    tap("0_0000104");
    EXPECT_TRUE(game->find("Detail/0_0000104")) << "in the list, the one that was tapped in the overview";
    // The toggle takes its value from the stored choice when the list is built anew.
    EXPECT_TRUE(game->get("Detail/Skip").get<engine::Toggle>()->value());
    tap("Buttons/Recall");
    game->answer("Yes");
    StoryPlaying::readUntil(*game, [&] { return game->shows("Upwards, but it counts."); });
    StoryPlaying::readToEnd(*game);
    takeFinds();
    hearGossip();

    tap("Buttons/Go");
    // The story was seen and skipping is on, so setting out goes straight to the waiting errand,
    // with neither a story nor a departure.
    EXPECT_TRUE(StoryPlaying::isOver(*game) && !game->find("SkipDeparture"));
    EXPECT_TRUE(game->find("Buttons/Recall"));
    // Turned off in the list; the overview has a toggle of its own that must follow.
    tap("Detail/Skip");
    game->pressBack();
    game->wait(0.5);
    EXPECT_FALSE(game->get("Skip").get<engine::Toggle>()->value()) << "in the overview";
}

TEST_F(ErrandsTest, ObstaclesAreNamedAndAFourthErrandSendsNothing) {
    startInHub(veteran());
    tap("Features/Expedition");
    select(106);
    EXPECT_EQ(game->text("Obstacle"), caption("2_lobby_expedition_cannotExpedtionHint"));
    EXPECT_FALSE(game->find("Buttons/Go"));

    // Errand 104 needs no Party/Auto because its team is fixed. With 105 and 101 it makes three
    // teams away, the most that are allowed.
    select(104);
    setOut();
    for (const int id : {105, 101}) {
        select(id);
        tap("Party/Auto");
        setOut();
    }
    select(103);
    tap("Party/Auto");
    // Resets the server's counts, so that the 0 below speaks of the fourth errand alone.
    server.clear();
    tap("Buttons/Go");
    game->snapshot("errands-refused");
    EXPECT_THAT(game->answer(), testing::HasSubstr(caption("2_lobby_expedition_cannotGo_processingMax")));
    EXPECT_EQ(server.count("StartExpedition"), 0);
}

TEST_F(ErrandsTest, APickedCardStaysInTheTeam) {
    startInHub(veteran());
    tap("Features/Expedition");
    tap("Team/1/Change");
    // The selector's tiles are searched by card id, since their order isn't known here.
    for (UICard* tile : engine::findFirst<CardSelector>()->object()->getAllBelow<UICard>())
        if (tile->id == 21002) game->press(*tile->object());
    setOut();
    // The team leaves with the picked card alone: no other may be added or put in its place.
    EXPECT_EQ(Route::RecordOf(101)->assetIDs.size(), 1u);
}
