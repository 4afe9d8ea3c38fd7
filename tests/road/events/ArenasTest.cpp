/*
 * Plays the duel arena and the relay through their screens and compares what is shown with the
 * client's data and the server's own records. A test starts in the hub, opens a door, and then
 * either plays a match or has the server answer a command with a fault before the button that
 * sends it is pressed. A match goes from Challenge through Go/Battle to the result and back to the
 * list of rivals, which has to be awaited before points and ranks are read. Client data and
 * BattleDataCache are shared by all steps of a test, so the order of steps matters.
 */
#include "game/battle/core/BattleDataCache.h"
#include "game/userdata/LookUp.h"
#include "tests/road/events/EventsTest.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/road/story/StoryPlaying.h"

class Arenas : public EventsTest {
  public:
    // Reads the server's record of the player, not the client's copy, so a pass that only the
    // screen counts down would be noticed.
    int serversPasses(const std::string& key) {
        return static_cast<int>(serversPlayer().userdata.GetPoint(key));
    }

    // The second press is a plain tap that doesn't settle, because a battle follows; the caller
    // goes on with awaitBattle.
    void challenge() {
        open("Challenge");
        game->tap("Go/Battle");
    }
    // The button is awaited first, since the list returns only after the result has been left;
    // settling before that could end too early.
    void awaitRivals() {
        game->awaitButton("Challenge");
        game->settle();
    }
};

// The parameter chooses the screen: true is wide, false is upright.
class ArenaScreens : public Arenas, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Wide, ArenaScreens, testing::Bool());

TEST_P(ArenaScreens, LeadersAndTheRelayAreReachedAndLeft) {
    const glm::ivec2 screen = GetParam() ? wide : upright;
    // Keeps the snapshots of both shapes apart, for example "relay" and "relay-wide".
    const std::string shape = GetParam() ? "-wide" : "";
    const auto visit = [&](const std::string& button, const std::string& name) {
        open(button);
        game->snapshot(name + shape);
    };
    startInHub(regular(), screen);
    openArena("Duel");
    EXPECT_EQ(game->text("Damage"), "Damage reduced to 45%");
    open("Doors/Rewards");
    open("Tabs/Leaders");
    game->drag("LeaderPage/List/View", {0, 500});
    game->snapshot("leaders-end" + shape);
    visit("Kinds/memory", "leaders-memories");
    open("Tabs/Bands");
    visit("Tabs/Leaders", "leaders-again");
    // The row is named after the player whom the client's own duel ranking lists first, so this
    // fails if the change of kinds and tabs left other rows behind.
    EXPECT_TRUE(game->canPress(
        "000001_" + ClientData::instance().GetPlayerInfoByType("playercpu").front()->profile->UID));
    back();
    back();

    visit("Relay", "team-check");
    visit("Done", "relay");
    visit("Doors/GuildRewards", "guild-bands");
    visit("Tabs/Leaders", "guild-leaders");
    // Three presses of back have to uncover the hub; a screen opened twice on the way would still
    // cover it.
    for (int screens = 0; screens < 3; ++screens) back();
    expectHub();
}

// The order is the point here: the help's flag is still unset when the arena has opened, and the
// button that closes the help is awaited only after the story has been read to its end.
TEST_F(Arenas, TheFirstVisitBringsTheStoryAndThenTheHelp) {
    startInHub(veteran());
    openArena("Duel");
    EXPECT_FALSE(ClientData::instance().HasFlag("ArenaHelp"));
    StoryPlaying::readToEnd(*game);
    game->awaitButton("Foot/Cancel");
    game->settle();
    EXPECT_TRUE(ClientData::instance().HasFlag("FirstArenaEventEnd"));
}

// The formation is opened before the story is read, so the help has its cue while another screen
// lies over the arena. It must hold back until that screen is left.
TEST_F(Arenas, TheHelpWaitsUntilTheFormationIsLeft) {
    startInHub(veteran());
    openArena("Duel");
    game->tap("Doors/Defence");
    StoryPlaying::readToEnd(*game);
    game->settle();
    EXPECT_FALSE(ClientData::instance().HasFlag("ArenaHelp"));
    back();
    game->awaitButton("Foot/Cancel");
}

TEST_F(Arenas, ADefenceThatTheServerDoesNotTakeCanBeLeft) {
    startInHub(regular());
    openArena("Duel");
    // Removes the defence from the client's copy only, so the formation opens without a stored
    // team.
    std::erase_if(ClientData::instance().myTeams,
                  [](const auto& team) { return team->GetTeamType() == "playercpudefence"; });
    open("Doors/Defence");
    server.play({.at = "UpdateTeam", .kind = Kind::Refusal, .text = "No.", .number = -1});
    open("Buttons/Automatic");
    game->tap("Window/Foot/OK");
    game->answer();
    // A single press has to lead back to the arena although the team was refused.
    back();
    EXPECT_TRUE(game->canPress("Doors/Defence"));
}

TEST_F(Arenas, AMatchIsWonAndTheNextOneLost) {
    startInHub(regular());
    openArena("Duel");
    const int passes = serversPasses("tp_playercpu");
    // Their teams may have changed since the list was drawn.
    for (const auto& [uid, player] : ClientData::instance().playerProfile) player->cards.clear();
    challenge();
    awaitBattle(*game);
    // Looked up while this match runs, because enemyUID holds one opponent at a time and another
    // match follows.
    const auto rival = ClientData::instance().GetPlayerInfo(BattleDataCache::enemyUID);
    fightToResult(*game, BATTLE_RESULT::WIN);
    const auto isRivalsOwn = [&](const BattleDataCache::PointData& unit) {
        return LookUp::first(rival->cards, &Card::assetID, unit.assetID) != nullptr;
    };
    // At least three units on the field must have the asset of a card that the rival owns now; an
    // enemy team built from the old list would not get there.
    EXPECT_GE(std::ranges::count_if(BattleDataCache::restPoint, isRivalsOwn), 3);
    readResult(*game);
    game->tap("Onward/Next");
    // Both conditions are needed: the second EnterBattle shows that the next match was requested,
    // and the missing button that the old result is gone, so fightBattle can't mistake it for the
    // new one.
    game->await("the next match",
                [this] { return server.count("EnterBattle") == 2 && !game->find("Onward/Next"); });
    fightBattle(*game, BATTLE_RESULT::LOSE);
    awaitRivals();

    EXPECT_EQ(game->text("OwnRank/Points"), "15");
    EXPECT_EQ(game->text("OwnRank/Rank"), std::to_string(ClientData::GetRanking("playercpu", 3)->rank));
    EXPECT_GT(ClientData::GetRanking("playercpu", 3)->lastRank, 0);
    EXPECT_GT(serversPlayer().userdata.GetAttribute("pvpHighestRank"), 0);
    // Each of the two matches costs one pass, the lost one too: from 10 passes, 8 must remain on
    // the server and on the screen.
    EXPECT_EQ(serversPasses("tp_playercpu"), passes - 2);
    EXPECT_EQ(game->text("Passes/Now"), std::to_string(passes - 2));
}

// Rivals may be asked for only after the teams have been accepted, so GetPVPInfo stays at 0 both
// on opening the team check and after a refused UpdateTeam.
TEST_F(Arenas, TheRelayBeginsWithATeamForEachGroup) {
    startInHub(regular());
    openArena("Relay");
    EXPECT_EQ(server.count("GetPVPInfo"), 0);

    server.play({.at = "UpdateTeam", .kind = Kind::Refusal, .text = "No.", .number = -1});
    game->tap("Done");
    game->answer();
    EXPECT_EQ(server.count("GetPVPInfo"), 0);
    // The refusal has led back to the doors, so the way in is taken a second time, now without a
    // fault.
    open("Relay");
    open("Done");

    open("Doors/Rewards");
    open("Tabs/Leaders");
    open("Groups/2");
    game->snapshot("relay-leaders");
    back();
    // The groups go round: from the first, Next leads to 2, then 3, then 1 again.
    for (const char* group : {"BATTLE 2", "BATTLE 3", "BATTLE 1"}) {
        open("Group/Next");
        EXPECT_EQ(game->text("Group"), group);
    }
    open("Challenge");
    game->snapshot("relay-preparation");
    open("Sheet/Number/Next");  // a team without anybody
    game->tap("Go/Battle");
    game->snapshot("relay-empty-group");
    EXPECT_TRUE(game->shows(caption("2_lobby_knight_pvp_invalidTeammate")));
    open("Sheet/Number/Last");
    game->tap("Go/Battle");
    fightBattle(*game, BATTLE_RESULT::WIN);
    awaitRivals();
    EXPECT_EQ(game->text("OwnRank/Points"), "30");
}

TEST_F(Arenas, NewRivalsComeAfterAWaitOrByTheDay) {
    startInHub(regular());
    openArena("Duel");
    open("Refresh");
    back();
    back();
    Drawing::enterPier(*game);
    open("Pier/Head/Back");
    openArena("Duel");
    game->tap("Refresh");
    // Leaving the arena and visiting another screen doesn't shorten the wait. The client turns the
    // second request down by itself, which is why the count stays at 1.
    EXPECT_EQ(game->answer(), caption("20_pvp_refreshEnemyCDing"));
    EXPECT_EQ(server.count("RefreshPVPInfo"), 1);
    back();

    open("Relay");
    open("Done");
    const int gems = ClientData::instance().GetAmount(10000);
    // Two draws are free: the mark must be there before each, be gone after the second, and the
    // gems must not have moved.
    for (int draw = 0; draw < 2; ++draw) {
        EXPECT_TRUE(game->find("Draw/Free"));
        open("Draw");
        open("Foot/OK");
    }
    EXPECT_FALSE(game->find("Draw/Free"));
    EXPECT_EQ(ClientData::instance().GetAmount(10000), gems);
}

TEST_F(Arenas, ADrawWhoseAnswerIsLostShowsTheNewRivals) {
    // Turns the whole list into text, so that two moments can be compared as strings.
    const auto rivals = [] { return engine::writeJson(ClientData::instance().battleList["player3v3"]); };
    startInHub(regular());
    openArena("Relay");
    open("Done");
    const std::string before = rivals();
    open("Draw");
    // The last argument lets the server do its work before the connection closes, so new rivals
    // exist there although the client got no answer.
    fail("RecoverPoint", Kind::Close, "Foot/OK", true);
    open("Foot/Cancel");
    const std::string shown = rivals();
    EXPECT_NE(shown, before);
    back();
    open("Relay");
    // Entering again must bring the same list; otherwise the client had shown rivals that the
    // server doesn't know.
    EXPECT_EQ(rivals(), shown);
}

TEST_F(Arenas, FailuresGetTheirDialogAndCostNoPass) {
    startInHub(regular());
    const int passes = serversPasses("tp_playercpu");
    open("Features/Arena");
    // The rounds follow one another without a return to the hub, so each failure must leave the
    // buttons usable for the next kind.
    for (const Kind kind : failures) {
        fail("GetPVPInfo", kind, "Duel");
        open("Duel");
        fail("EnterPVP", kind, "Challenge");
        open("Doors/Rewards");
        fail("GetRankingList", kind, "Tabs/Leaders");
        back();
        fail("RefreshPVPInfo", kind, "Refresh");
    }
    EXPECT_EQ(serversPasses("tp_playercpu"), passes);
}

TEST_F(Arenas, TheRelayWantsAGuildAndACardForEachGroup) {
    server::HeadStart loner = regular();
    loner.hasCompany = false;
    startInHub(loner);
    open("Features/Arena");
    game->tap("Relay");
    EXPECT_THAT(game->answer(), testing::HasSubstr("guild"));

    ClientData& data = ClientData::instance();
    // Gives the client a guild locally, so that the next attempt gets past the question just
    // answered and meets the lack of cards.
    data.myProfile->knightUID = "k1";
    std::erase_if(data.myCards, [](const auto& card) { return card->id > 21002 && card->id < 22000; });
    const std::vector<std::string> stored = data.GetTeam("player3v3", 0)->member;
    open("Relay");
    open("Done");
    EXPECT_TRUE(game->canPress("Duel"));
    EXPECT_EQ(data.GetTeam("player3v3", 0)->member, stored);
    // A line-up that can't fill each group is neither sent nor written over the stored team.
    EXPECT_EQ(server.count("UpdateTeam"), 0);
}

TEST_F(Arenas, AnEntryThatWasRefusedKeepsItsRival) {
    startInHub(regular());
    openArena("Duel");
    open("Challenge");
    // Noted before the entry is sent; the second press must meet this same rival and not a newly
    // chosen one.
    const std::string rival = BattleDataCache::enemyUID;
    fail("EnterBattle", Kind::Refusal, "Go/Battle");
    game->tap("Go/Battle");
    awaitBattle(*game);
    EXPECT_EQ(BattleDataCache::enemyUID, rival);
}

// Only the flags are taken from the regular player. The arena then opens directly on its rivals,
// with no Duel door to press first.
TEST_F(Arenas, ABeginnerHasNoChoice) {
    startInHub({.flags = regular().flags});
    open("Features/Arena");
    EXPECT_TRUE(game->canPress("Challenge"));
}
