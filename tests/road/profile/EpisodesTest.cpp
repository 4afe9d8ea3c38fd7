// Watching, unlocking and fighting a card's episodes.
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/teams/TeamHooks.h"
#include "tests/road/profile/ProfileTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"

namespace {

using testing::HasSubstr;

class Episodes : public ProfileTest {
  protected:
    // Leaves the test on the card's episode list, with the bond raised by a gift so that the
    // episodes can be watched.
    void befriendBram() {
        startInHub(veteran());
        openGifts(BRAM);
        give(PIE, true);
        tap("ShowEpisodes");
    }
    void watch(const std::string& button) {
        game->tap(button);
        StoryPlaying::readToEnd(*game);
        rest();
    }
    // The reward window lies above the offer of the next episode, so it has to be closed before
    // that offer can be used.
    void takeReward() {
        game->await("the reward", [&] { return game->shows(caption("2_lobby_character_story_watched")); });
        tap("Window/Foot/OK");
    }
};

TEST_F(Episodes, EachRewardsOnceAndOffersTheNext) {
    befriendBram();
    const int gems = amount(GEMS);
    // A row's name joins its place, padded to three digits, and the episode's ID: place 1 and ID 1
    // give "001_1", place 2 and ID 11 give "002_11".
    watch("Rows/001_1");
    game->snapshot("episode-reward");
    takeReward();
    EXPECT_EQ(amount(GEMS), gems + 30);
    game->snapshot("next-episode");
    // Accepting the offer starts the next episode, so watch can take the dialog's button in place
    // of a row.
    watch("Offer/Dialog/Window/Foot/OK");
    takeReward();
    tap("Offer/Dialog/Window/Foot/Cancel");
    EXPECT_TRUE(IsPassedBattle(serversPlayer().myQuestProgress, 11, 0));

    watch("Rows/001_1");
    EXPECT_TRUE(game->find("Offer/Dialog"));
    // Two first viewings pay 30 gems each. Watching the first again offers the next one but adds
    // nothing, so the sum stays at 60.
    EXPECT_EQ(amount(GEMS), gems + 60);
}

TEST_F(Episodes, TheRewardWaitsForALateReportThatDisturbsNoBattleAndNoOtherEpisodeStartsMeanwhile) {
    befriendBram();
    server.play({.at = "ExitBattle", .kind = Kind::Silence});
    game->tap("Rows/001_1");
    StoryPlaying::readToEnd(*game);
    // The first episode's report is still unanswered, so this tap must start nothing: no story
    // plays and EnterBattle is still counted once.
    game->tap("Rows/002_11");
    game->wait(2);
    EXPECT_TRUE(StoryPlaying::isOver(*game));
    EXPECT_EQ(server.count("EnterBattle"), 1);
    // A battle is put into the cache while the report is out. The late answer must leave its area
    // and enemy alone, as the last checks confirm.
    BattleDataCache::Start({.areaID = 90400, .questID = 1, .enemyUID = "rival"});
    server.clear();
    // The silence may end in an error dialog or directly in the reward; both are accepted, and a
    // dialog is answered first.
    game->await("an end", [&] {
        return game->find("MsgBox/Window") || game->shows(caption("2_lobby_character_story_watched"));
    });
    if (game->find("MsgBox/Window")) game->answer();
    takeReward();
    EXPECT_EQ(std::tuple(BattleDataCache::areaID, BattleDataCache::enemyUID), std::tuple(90400, "rival"));
    EXPECT_EQ(BattleDataCache::lastAreaID, -1);
}

TEST_F(Episodes, ARefusedReportGivesNothingAndAnUnreadableOneIsSentAgain) {
    befriendBram();
    const int gems = amount(GEMS);
    // The entry and the report are refused in turn. Neither may give gems or offer the next
    // episode.
    for (const char* command : {"EnterBattle", "ExitBattle"}) {
        server.play({.at = command, .kind = Kind::Refusal, .text = "Not today", .number = -5});
        game->tap("Rows/001_1");
        EXPECT_THAT(game->answer(), HasSubstr("Not today"));
        StoryPlaying::readToEnd(*game);
        rest();
        EXPECT_FALSE(game->find("Offer/Dialog"));
        EXPECT_EQ(amount(GEMS), gems);
    }
    // The server has done its work, but the reply cannot be parsed. The report is sent again, and
    // the gain must be 30 and not 60.
    server.play({.at = "ExitBattle", .kind = Kind::Reply, .text = "{", .afterWork = true});
    game->tap("Rows/001_1");
    EXPECT_THAT(game->answer(), HasSubstr(caption("error_resultEmpty")));
    StoryPlaying::readToEnd(*game);
    takeReward();
    EXPECT_EQ(amount(GEMS), gems + 30);
}

TEST_F(Episodes, AMemoryIsUnlockedWithTheItemsThatItsPriceNames) {
    startInHub(veteran());
    // The price is set before the page opens: 5 of item 1 and 1 of item 10040, which is why one
    // pie fewer remains.
    RefineData::SetDataInfo(R"([{"type": 6, "id_require1": 1, "amount_require1": 5,
                                 "id_require2": 10040, "amount_require2": 1}])");
    open(PICNIC);
    const int pies = amount(PIE);
    tap("Rows/001_31");
    game->snapshot("unlock");
    tap("Window/Foot/OK");
    EXPECT_EQ(amount(PIE), pies - 1);
    watch("Rows/001_31");
    takeReward();
    EXPECT_FALSE(game->find("Offer/Dialog"));

    // The level is now raised out of reach while the price stays. The tap must name level 99 and
    // not ask for payment, because the unlocking is remembered.
    CharEventData::SetDataInfo(R"([{"id": 31, "cardID": 22001, "order": 1, "level": 99,
                                    "cardAttributeKey": "memoryStory", "refineType_unlock": 6}])");
    open(PICNIC);
    tap("Rows/001_31");
    EXPECT_THAT(game->answer(), HasSubstr("99")) << "it isn't paid for again";
}

TEST_F(Episodes, ABattleLeadsBackToTheSamePage) {
    befriendBram();
    const auto prepare = [&] {
        // The fourth row lies below the visible part of the list, so it is dragged into view
        // before the tap.
        game->drag("Episodes/View", {0, 400});
        rest();
        tap("Rows/004_21001001");
    };
    prepare();
    EXPECT_FALSE(profile());
    game->pressBack();
    rest();
    ASSERT_TRUE(game->find("Front/Bond"));

    prepare();
    game->tap("Go/Battle");
    fightBattle(*game, BATTLE_RESULT::WIN);
    rest();
    // This has to be an assertion that stops the test, since the next line follows the profile
    // pointer, which is null while the page is closed.
    ASSERT_TRUE(game->find("Front/Bond"));
    EXPECT_EQ(profile()->card->id, BRAM);
    EXPECT_TRUE(game->find("Head/Next"));
}

TEST_F(Episodes, TheLibraryTellsThemWithoutReportOrBattle) {
    befriendBram();
    game->pressBack();
    cardHooks.OpenLibraryProfile(false, BRAM, {}, false);
    tap("ShowBond");
    watch("Rows/001_1");
    game->drag("Episodes/View", {0, 400});
    rest();
    // This row leads to a battle on the card's own page; opened from the library it is read to its
    // end like a story, and the server hears of neither.
    watch("Rows/004_21001001");
    game->awaitButton("ShowStats");
    EXPECT_EQ(server.count("EnterBattle"), 0);
}

TEST_F(Episodes, GossipOpensAsTheCardBringsItHome) {
    startInHub(veteran());
    CharGossipData::SetDataInfo(R"([{"cardID": 21001, "counter": 1, "eventName": "gossip_bram"},
                                    {"cardID": 21001, "counter": 3, "eventName": "gossip_bram"},
                                    {"cardID": 21001, "counter": 5, "eventName": "gossip_bram"}])");
    // The counter is 3, so the entries for 1 and 3 are open and the one for 5 is not. Counting
    // from zero, row 001 plays and row 002 does nothing.
    own(BRAM)->attribute["gossip"] = 3;
    open(BRAM);
    tap("Right/Gossip");
    game->snapshot("gossip-heard");
    tap("Window/List/View/Rows/002");
    EXPECT_TRUE(StoryPlaying::isOver(*game));
    game->tap("Window/List/View/Rows/001");
    StoryPlaying::readToEnd(*game);
    rest();
    EXPECT_TRUE(game->canPress("Window/List/View/Rows/001"));
}

TEST_F(Episodes, NoneStartsWhileABattleIsPrepared) {
    startInHub(veteran());
    // The profile is opened as the team screen does during preparation. The episodes are still
    // listed, but their rows cannot be pressed.
    teamHooks.OpenProfile({.assetID = own(BRAM)->assetID, .assetList = {}, .isPreparingBattle = true});
    tap("ShowBond");
    game->snapshot("episodes-unavailable");
    EXPECT_FALSE(game->canPress("Rows/001_1"));
}

}  // namespace
