/*
 * Follows battles past their end: the result in BattleDataCache, the report to the server, the
 * result screens, and then the lobby or the next battle. Tests end a battle by fighting it out or
 * at once by TriggerBattleEndWin, and tell the server which command to refuse, cut off or answer
 * with nothing. The count of posts and the player's experience then show whether a report was
 * repeated and whether it was paid once.
 */
#include "engine/base/Files.h"
#include "engine/scene/Object.h"
#include "game/battle/client/result/UIBattleRes.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "tests/road/battle/BattleTest.h"
#include "tests/stage/LaneCheck.h"

namespace {

class Settlement : public BattleTest {
  protected:
    void SetUp() override {
        server::HeadStart player = veteran();
        player.passedElsewhere["90300"] = {0};  // the boss's story would meet one who comes back from it
        startInHub(player);
    }

    // As the screens of the arena and the boss do.
    void enterContest(const std::string& type) {
        ClientData& client = ClientData::instance();
        const bool isArena = type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3;
        // This update has to come first: the rival and the campaign read below are taken from the
        // client data.
        ServerAPI::ProcessUpdateUserData(
            ask([&](auto cb) { (isArena ? ServerAPI::GetPVPInfo : ServerAPI::GetCampaignInfo)(type, cb); }),
            false, {});
        const std::string rival = isArena ? client.GetBattleList(type)->front().UID : "";
        // The reply names the area and the quest and brings the map, and all three go into the
        // start of the battle.
        const auto overwrite = ServerAPI::ReadReply<APIData::OverwriteMapResult>(ask([&](auto cb) {
            if (isArena) return ServerAPI::EnterPVP(type, rival, cb);
            ServerAPI::EnterPVE(type, client.campaignInfo.at(type)->id, 1, false, cb);
        }));
        LobbyMode::instance()->questEntry.EnterBattleInit({.areaID = overwrite->areaID,
                                                           .questID = overwrite->questID,
                                                           .type = type,
                                                           .enemyUID = rival,
                                                           .overwriteRes = overwrite});
        follow(awaitBattle(*game));
    }

    // Turns a call with a callback into a plain return value by letting the game run until the
    // answer is there.
    ServerResponseObject ask(const std::function<void(ServerAPI::callback_sro)>& send) {
        std::optional<ServerResponseObject> answer;
        send([&](const ServerResponseObject& response) { answer = response; });
        game->await("an answer", [&] { return answer.has_value(); });
        return *answer;
    }

    // Each record lowers the count, so it ends at 0 only if there are exactly as many as expected:
    // with 2 expected, one record leaves 1 and three leave -1.
    void expectRecordsToPass(int count) {
        for (const auto& file : std::filesystem::directory_iterator(server.recordFolder())) {
            const auto record = std::make_shared<BattleLog>();
            engine::readJson(engine::readText(file).value_or(""), *record);
            EXPECT_TRUE(CheckLaneRecord(record, *game).IsVerified()) << record->type;
            --count;
        }
        EXPECT_EQ(count, 0);
    }

    // Ends with the tap on Next. The caller then waits for the next battle or, after the last
    // quest, for the lobby.
    void winAndGoOn() {
        fightToResult(*game, Result::WIN);
        readResult(*game);
        game->tap("Onward/Next");
    }
};

TEST_F(Settlement, ADefeatIsReportedWithEachUnitsOwnRest) {
    // A single card, set to level 1 in the next step, is too weak to win.
    formTeam({21003});
    (*std::ranges::find(ClientData::instance().myCards, 21003, &Card::id))->SetLevel(1);
    enter(trials, 1);
    fightToResult(*game);
    EXPECT_EQ(BattleDataCache::result, Result::LOSE);
    EXPECT_TRUE(BattleDataCache::starType.empty());
    const auto& rest = BattleDataCache::restPoint;
    // One ally and eleven enemies, including those of waves that were not reached. The ally comes
    // first.
    ASSERT_EQ(rest.size(), 12u);
    EXPECT_EQ(rest[0].hp, 0);
    EXPECT_GT(rest[2].hp, 0);
    EXPECT_EQ(std::pair(rest[9].hp, rest[9].wave), std::pair(0, 0)) << "its wave was never reached";

    readResult(*game);
    game->wait(1.5);
    EXPECT_FALSE(game->shows("Victory"));
    game->snapshot("defeat");
    game->tap("End/Lobby");
    expectLobby();
    expectRecordsToPass(1);
}

// The battle is won while the pause menu is open, and the retreat comes after it. The victory must
// stand and be reported once.
TEST_F(Settlement, TheFirstEndCounts) {
    enter(trials, 1);
    game->tap("Pause");
    battle->TriggerBattleEndWin();
    game->tap("Retreat");
    game->answer("Yes");
    readResult(*game);
    EXPECT_EQ(BattleDataCache::result, Result::WIN);
    EXPECT_EQ(server.count("ExitBattle"), 1);
}

TEST_F(Settlement, TheNextQuestStartsByItselfWithItsOwnSeed) {
    ClientConfig::Set("battle_autoNextQuest", true);
    enter(trials, 1);
    const int firstSeed = BattleDataCache::randomSeed;
    fightToResult(*game, Result::WIN);
    // Nothing is tapped on the result screens: the countdown leads to the next quest.
    game->await("the last countdown", [&] { return game->find("End/Countdown"); });
    game->wait(0.5);
    game->snapshot("countdown");
    awaitNextBattle();
    EXPECT_EQ(BattleDataCache::questID, 2);
    EXPECT_NE(BattleDataCache::randomSeed, firstSeed);
    // A replay starts from the seed in this log, so it must be the one that the new battle uses.
    EXPECT_EQ(BattleDataCache::battleReplayLog->randomSeed, BattleDataCache::randomSeed);

    winAndGoOn();
    awaitNextBattle();
    EXPECT_FALSE(game->find("Unit10000")) << "the third quest has no heroine";
    // No further quest follows the third, so Next leads to the lobby.
    winAndGoOn();
    expectLobby();
}

// In a series of two, the second battle starts without a tap. After it the counter is used up, so
// Next is no longer offered.
TEST_F(Settlement, ASeriesEndsWithItsCounter) {
    enterSeries(*game, 2);
    follow(awaitBattle(*game));

    fightToResult(*game, Result::WIN);
    awaitNextBattle();
    EXPECT_EQ(BattleDataCache::questID, 2);
    fightToResult(*game, Result::WIN);
    readResult(*game);
    EXPECT_FALSE(game->find("Onward/Next"));
    game->wait(0.5);
    game->snapshot("series");
    game->tap("End/Close");
    expectLobby();
    EXPECT_EQ(BattleDataCache::autoContinuousCounter, 0);
}

// The parameter is the type of the battle, one for the arena and one for the boss.
class Contest : public Settlement, public testing::WithParamInterface<const char*> {};

TEST_P(Contest, TheNextOneStartsFromTheResult) {
    enterContest(GetParam());
    game->wait(5);
    fightToResult(*game, Result::WIN);
    readResult(*game);
    game->wait(0.5);
    game->snapshot(GetParam());
    game->tap("Onward/Next");
    awaitNextBattle();
    EXPECT_EQ(BattleDataCache::type(), GetParam());
    // One entry for each of the two battles: Next must enter anew and not reuse the first entry.
    EXPECT_EQ(server.count("EnterBattle"), 2);
}

TEST_P(Contest, ALoopGoesOnByItself) {
    ClientConfig::Set("battle_loopMode", true);
    enterContest(GetParam());
    fightToResult(*game, Result::WIN);
    awaitNextBattle();
    EXPECT_EQ(BattleDataCache::type(), GetParam());
}

INSTANTIATE_TEST_SUITE_P(RivalAndBoss, Contest, testing::Values("playercpu", "worldboss"));

// The server does its work and then closes the connection, so the reward is booked while the
// client knows nothing of it. Reporting again must not pay a second time.
TEST_F(Settlement, ALostAnswerPaysOnce) {
    const int experienceBefore = experience();
    enter(trials, 1);
    server.play({.at = "ExitBattle", .kind = Kind::Close, .times = 99, .afterWork = true});
    battle->TriggerBattleEndWin();
    game->awaitButton("MsgBox/Window/Foot/OK");
    // Cleared before the dialog is answered, since the answer sends the report again and this time
    // it has to get through.
    server.clear();
    EXPECT_EQ(game->answer(), caption("2_lobby_quest_exitBattle") + caption("error_connect"));
    readResult(*game);
    game->tap("End/Close");
    expectLobby();
    EXPECT_EQ(experience(), experienceBefore + 60);
}

// Each bad answer opens the dialog, and closing it sends the next report. The next bad answer must
// therefore be laid out before the dialog is closed.
TEST_F(Settlement, AnEmptyOrUnreadableAnswerAsksToReportAgain) {
    enter(trials, 1);
    server.play({.at = "ExitBattle", .kind = Kind::Reply, .text = ""});
    battle->TriggerBattleEndWin();
    for (const char* next : {"null", "{"}) {
        game->awaitButton("MsgBox/Window/Foot/OK");
        server.play({.at = "ExitBattle", .kind = Kind::Reply, .text = next});
        EXPECT_EQ(game->answer(), caption("2_lobby_quest_exitBattle") + caption("error_resultEmpty"));
    }
    game->answer();
    readResult(*game);
    // The empty answer, "null" and "{" make three reports, and the undisturbed one is the fourth.
    EXPECT_EQ(server.count("ExitBattle"), 4);
}

TEST_F(Settlement, AFailedFetchBeforeTheNextQuestIsToldAboveTheBlackMask) {
    enter(trials, 1);
    // Next fetches the user data before it enters. When that is refused, the way leads to the
    // title and not to the lobby.
    server.play({.at = "GetUserData", .kind = Kind::Refusal, .text = "Not so.", .number = -20});
    winAndGoOn();
    EXPECT_THAT(game->answer(), testing::HasSubstr("Not so."));
    game->awaitScene("0_Title");
    EXPECT_EQ(engine::time().timeScale(), 1);
}

TEST_F(Settlement, TheArenasShowWhatIsSimulated) {
    ClientConfig::Set("battle_autoMode", true);
    for (const char* type : {"playercpu", "player3v3"}) {
        SCOPED_TRACE(type);
        enterContest(type);
        while (!player->HasEnded()) {
            finishWave();
            expectShownAsSimulated();
        }
        readResult(*game);
        game->tap("End/Close");
        expectLobby();
    }
    // One record for each arena, both confirmed by fighting them again.
    expectRecordsToPass(2);
}

TEST_F(Settlement, ALostContestShowsItsPoints) {
    enterContest("playercpu");
    fightToResult(*game, Result::LOSE);
    readResult(*game);
    game->wait(0.5);
    game->snapshot("playercpu-lost");
    game->tap("End/Close");
    expectLobby();
}

TEST_F(Settlement, ARefusedReportLeadsToTheLobby) {
    // Refusals with -20 and -2 are final after one post, and only -20 is told in a dialog. With -1
    // the report is repeated until six posts are made.
    for (const auto& [code, posts] : {std::pair(-20, 1), std::pair(-2, 1), std::pair(-1, 6)}) {
        enter(trials, 1);
        // Also sets the counts back, so that each round counts its own posts.
        server.clear();
        server.play(
            {.at = "ExitBattle", .kind = Kind::Refusal, .text = "Not so.", .number = code, .times = 99});
        battle->TriggerBattleEndWin();
        if (code == -20) EXPECT_EQ(game->answer(), caption("2_lobby_quest_exitBattle") + "\nNot so.");
        expectLobby();
        EXPECT_EQ(server.count("ExitBattle"), posts) << code;
    }
}

// The command that fails after a tap on Next, and the contest whose result screen leads to it.
struct FailingStep {
    const char* command;
    const char* contest;  // none: a quest
};

class FailedStep : public Settlement, public testing::WithParamInterface<FailingStep> {
  protected:
    void expectDialogThenLobby(Kind kind) {
        SCOPED_TRACE(engine::enumName(kind));
        const auto [command, contest] = GetParam();
        contest ? enterContest(contest) : enter(trials, 1);
        fightToResult(*game, Result::WIN);
        readResult(*game);
        // Laid out only after the result is read, so the first battle is entered and reported
        // undisturbed.
        server.play({.at = command,
                     .kind = kind,
                     .text = kind == Kind::Error ? "500" : "",
                     .number = -20,
                     .times = 99});
        game->tap("Onward/Next");
        game->awaitButton("MsgBox/Window/Foot/OK");
        // The fault must be gone before the dialog is closed, or it could also hit what the lobby
        // asks for.
        server.clear();
        EXPECT_NE(game->answer(), "");
        expectLobby();
        game->skip(engine::TimeSpan::fromMinutes(10));
    }
};

TEST_P(FailedStep, EndsInADialogAndThenInTheLobby) {
    // All three in one game, so after each failure the lobby must be fit for another battle.
    for (const Kind kind : {Kind::Refusal, Kind::Close, Kind::Error}) expectDialogThenLobby(kind);
}

TEST_P(FailedStep, SoDoesAnEmptyAnswer) {
    expectDialogThenLobby(Kind::Reply);
}

// The command serves as the name of the case. This works because no command is listed twice, as
// names must be unique within a suite.
INSTANTIATE_TEST_SUITE_P(OfTheNextBattle, FailedStep,
                         testing::Values(FailingStep{"EnterBattle", nullptr},
                                         FailingStep{"GetPVPInfo", "playercpu"},
                                         FailingStep{"EnterPVP", "playercpu"},
                                         FailingStep{"GetCampaignInfo", "worldboss"},
                                         FailingStep{"EnterPVE", "worldboss"}),
                         [](const auto& info) { return info.param.command; });

}  // namespace
