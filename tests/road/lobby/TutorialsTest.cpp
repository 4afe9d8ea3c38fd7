/*
 * Plays the tutorials from a chosen point of progress and checks which one is due, what it lets
 * the player do and what survives a lost or late answer. A test orders a head start, walks from
 * the title to the lobby and then lets TutorialPlaying tap whatever the tutorial waits for. Flags
 * record what has been done, so listing some in the head start leaves the wanted tutorial as the
 * next one. Restarting with an empty head start continues with the same player, which is how the
 * tests see what was really stored.
 */
#include <gmock/gmock.h>

#include "game/battle/core/BattleDataCache.h"
#include "game/lobby/LobbyMode.h"
#include "game/ui/screens/UIButton.h"
#include "tests/road/lobby/TutorialPlaying.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/StageTest.h"

namespace {

struct TutorialsTest : StageTest {
    // The hub does not come to rest under a tutorial.
    void startInTutorial(server::HeadStart player, glm::ivec2 screen = upright,
                         const std::string& language = "") {
        // The player is passed by value, so the caller's head start stays as it was. The order
        // must reach the server before the restart, because the login reads it.
        player.tutorialsDone = false;
        server.order({.headStart = player});
        restart(screen, language);
        game->startAtTitle();
        game->walkToLobby();
    }

    // Through whatever stories and rewards lie before it.
    void reachBattle(int quest) {
        // The condition also acts: each time it is polled it presses whichever of these buttons
        // can be pressed, until the battle scene is there. The quest number is checked afterwards,
        // so arriving in the wrong battle fails too.
        game->await("quest " + std::to_string(quest), [&] {
            for (const char* button : {"Choices/List/Rows/000000", "StoryBox/Window/Foot/Yes", "NextLine",
                                       "Continue", "End/Close"})
                if (game->canPress(button)) game->press(button);
            return Visit::scene() == "4_battle";
        });
        EXPECT_EQ(BattleDataCache::questID, quest);
    }

    void win() { fightBattle(*game, BATTLE_RESULT::WIN); }

    static bool hasFlag(const std::string& flag) { return ClientData::instance().HasFlag(flag); }
};

}  // namespace

TEST_F(TutorialsTest, ANewPlayerIsLedFromTheFirstQuestIntoTheSixth) {
    restart();
    game->startAtTitle();
    game->walkToLobby();
    reachBattle(1);
    game->awaitButton("Speech/Tap");
    // Playing stops at this sentence for the picture; play then picks up the tutorial that is
    // already running and finishes it.
    TutorialPlaying::playUntil(*game, [&] { return game->shows("keep it from"); });
    game->snapshot("tutorial-bars");
    TutorialPlaying::play(*game, "Tutorial_1_battle");
    win();
    reachBattle(2);
    win();
    reachBattle(3);
    game->awaitButton("Speech/Tap");
    TutorialPlaying::playUntil(*game, [] { return !TutorialPlaying::awaited().empty(); });
    game->snapshot("tutorial-ultimate");
    TutorialPlaying::play(*game, "Tutorial_2_battle");
    win();

    // This confirms the first profile, which comes up after quest 3. Quest 4 is a story without a
    // fight, so the next battle is that of quest 5.
    game->tap("Done");
    reachBattle(5);
    win();
    StoryPlaying::readUntil(*game, [] { return TutorialPlaying::name() == "Tutorial_3"; });
    TutorialPlaying::playUntil(*game, [] { return TutorialPlaying::awaited() == "StartQuest"; });
    game->wait(1);
    game->snapshot("tutorial-start-quest");
    TutorialPlaying::play(*game, "Tutorial_3");
    reachBattle(6);
}

TEST_F(TutorialsTest, TheWelcomeIsHeardOnceAndOnlyTheNextStageButtonLeadsOn) {
    startInTutorial({.passedQuest = 5});
    game->awaitButton("Speech/Tap");
    EXPECT_EQ(TutorialPlaying::name(), "Tutorial_3");
    game->wait(4);
    game->snapshot("tutorial-speech");
    TutorialPlaying::playUntil(*game, [] { return TutorialPlaying::awaited() == "MainQuest"; });
    game->wait(1);
    // A tap beside the awaited button opens nothing and brings the hint to follow the pointer.
    game->tap("Gifts");
    EXPECT_FALSE(game->find("ReceiveAll"));
    EXPECT_TRUE(game->shows(caption("tutorial_followPointer")));
    game->snapshot("tutorial-pointer");
    // These three ways do open although the tutorial waits for another button. It ends when the
    // player leaves and waits for the same button again when the player comes back.
    for (const char* button : {"Ways/Team", "Navigation/Team", "Navigation/Character"}) {
        game->tap(button);
        game->awaitButton("Head/Back");
        EXPECT_FALSE(TutorialSystem::InTutorial());
        game->tap("Head/Back");
        game->await("the way on", [] { return TutorialPlaying::awaited() == "MainQuest"; });
    }

    // The empty head start keeps the progress, so Tutorial_3 is still due, but its opening speech
    // has been heard and goes straight to the button.
    startInTutorial({}, wide, "tw");
    game->await("the way on", [] { return TutorialPlaying::awaited() == "MainQuest"; });
    EXPECT_FALSE(game->find("Speech")) << "it has been said";
    game->wait(1.5);
    game->snapshot("tutorial-wide");
    TutorialPlaying::play(*game, "Tutorial_3");
    reachBattle(6);
    win();
    game->awaitButton("Speech/Tap");
    game->wait(2);
    EXPECT_EQ(game->text("Box/Text"), "繼續上路吧，Lumi！");
    game->snapshot("tutorial-speech-wide");
}

TEST_F(TutorialsTest, WhoReturnsWhileTheHubFadesInMeetsWhatIsDue) {
    startInTutorial({.passedQuest = 5});
    TutorialPlaying::play(*game, "Tutorial_3");
    reachBattle(6);
    fightToResult(*game, BATTLE_RESULT::LOSE);
    readResult(*game);
    game->tap("Advice/Level");
    game->awaitScene("2_Lobby");
    game->await("the way back", [&] { return game->find("Head/Back"); });
    // The blocker shows that the hub is still fading in. Going back at this moment must not lose
    // the tutorial, which is looked for next.
    EXPECT_TRUE(LobbyMode::instance()->blocker.IsShown());
    game->pressBack();
    game->await("the tutorial", [] { return TutorialPlaying::name() == "Tutorial_3"; });
}

TEST_F(TutorialsTest, TheLastOneOutlastsARefusedFlagAndBringsTheDailyPopUps) {
    startInTutorial(
        {.passedQuest = 13, .flags = {"first_gacha", "TutorialCardLevelUp", "TutorialIdleGameCollection"}});
    game->awaitButton("Speech/Tap");
    // One refusal hits the flag that the tutorial sets. The tutorial still reaches its end, the
    // flag is there afterwards and the daily pop-ups follow.
    server.play({.at = "SetFlag", .kind = Kind::Refusal, .number = -1});
    TutorialPlaying::play(*game, "Tutorial_9");
    EXPECT_TRUE(hasFlag("TutorialEnd"));
    game->awaitButton("Foot/Cancel");
    EXPECT_FALSE(TutorialSystem::InTutorial());
}

struct MissingTutorials : TutorialsTest, testing::WithParamInterface<const char*> {};
// Each value names a bundle to drop. Without it the tutorials cannot run, and they must then count
// as finished so that the player is not held up.
INSTANTIATE_TEST_SUITE_P(OrTheirStories, MissingTutorials, testing::Values("tutorialforce", "event_en"));

TEST_P(MissingTutorials, HoldNothingBack) {
    startInTutorial({.passedQuest = 13});
    dropBundle(GetParam());
    game->awaitButton("Foot/Cancel");  // of the day's first pop-up
    EXPECT_TRUE(hasFlag("TutorialEnd"));
    EXPECT_FALSE(TutorialSystem::InTutorial());
}

TEST_F(TutorialsTest, AFlagWaitsForTheAnswerHoweverLateAndIsNotSetWithoutOne) {
    startInTutorial({.passedQuest = 12});
    TutorialPlaying::playUntil(*game, [] { return TutorialPlaying::awaited() == "IdleGameReceive"; });
    // With no answer to the request, the tutorial has to stay where it is and keep the navigation
    // shut, even after six seconds.
    server.play({.at = "SettleExpedition", .kind = Kind::Silence});
    game->press(*TutorialAnchor::FindWidget("IdleGameReceive"));
    game->await("the request", [&] { return server.count("SettleExpedition") > 0; });
    game->wait(6);
    EXPECT_EQ(TutorialPlaying::name(), "Tutorial_8_1");
    EXPECT_FALSE(game->canPress("Navigation/Quest"));
    server.clear();
    TutorialPlaying::play(*game, "Tutorial_8_2");
    // The tutorial has moved on, but the request was not answered, so the step must not be marked
    // as done.
    EXPECT_FALSE(hasFlag("TutorialSettleExpedition"));

    startInTutorial({});
    server.play({.at = "SettleExpedition", .kind = Kind::Status, .number = 502});
    TutorialPlaying::playUntil(*game, [] { return Visit::scene() != "2_Lobby"; });
    // The server's own record is read here, since that is what the next login would go by.
    EXPECT_THAT(serversPlayer().flags, testing::Not(testing::Contains("TutorialSettleExpedition")));
}

TEST_F(TutorialsTest, ASlowFlagEndsNoTutorial) {
    startInTutorial({.passedQuest = 13, .flags = {"first_gacha", "TutorialCardFed"}});
    // The delay is 60,000 milliseconds. After 30 seconds the answer is still out and the tutorial
    // must hold; clearing the script then lets the flag arrive within the same tutorial.
    server.play({.at = "SetFlag", .kind = Kind::Delay, .number = 60'000});
    TutorialPlaying::playUntil(*game, [&] { return server.count("SetFlag") > 0; });
    game->wait(30);
    server.clear();
    game->await("the flag", [] { return hasFlag("TutorialCardLevelUp"); });
    EXPECT_EQ(TutorialPlaying::name(), "Tutorial_cardLevelUp");
}

TEST_F(TutorialsTest, AFlagThatIsNeverAnsweredFreesThePlayer) {
    startInTutorial({.passedQuest = 13, .flags = {"first_gacha", "TutorialCardFed"}});
    server.play({.at = "SetFlag", .kind = Kind::Silence});
    TutorialPlaying::playUntil(*game, [&] { return server.count("SetFlag") > 0; });
    // Unlike the slow answer above, this one does not come at all. After 90 seconds the tutorial
    // must have let go.
    game->wait(90);
    EXPECT_NE(TutorialPlaying::name(), "Tutorial_cardLevelUp");
}

TEST_F(TutorialsTest, TheFirstDrawIsMadeOnceWhateverIsLost) {
    startInTutorial({.passedQuest = 9});
    // In the first round the request is lost before the server draws, in the second the draw is
    // made and its answer is lost. The flag follows the draw and not the answer: false, then true.
    for (const bool isWorked : {false, true}) {
        TutorialPlaying::playUntil(*game, [] { return TutorialPlaying::awaited() == "DialogYes"; });
        server.play({.at = "Gacha", .afterWork = isWorked});
        TutorialPlaying::playUntil(*game, [] { return !TutorialSystem::InTutorial(); });
        EXPECT_EQ(hasFlag("TutorialGacha"), isWorked);
        startInTutorial({});
    }
    TutorialPlaying::play(*game, "Tutorial_5_gacha");
    EXPECT_TRUE(hasFlag("first_gacha"));
    // One request for each round makes 2. The final run completes the tutorial without a third, so
    // the player is not charged for another draw.
    EXPECT_EQ(server.count("Gacha"), 2);
}

TEST_F(TutorialsTest, AQuickExplorationWhoseAnswerIsLostIsNotPaidAgain) {
    startInTutorial({.passedQuest = 12, .flags = {"TutorialSettleExpedition"}});
    server.play({.at = "RecoverPoint", .afterWork = true});
    TutorialPlaying::play(*game, "Tutorial_8_2");
    // The server did the work though its answer was lost. After the restart the following tutorial
    // is due, so the exploration is not asked for a second time.
    startInTutorial({});
    game->await("the next tutorial", [] { return TutorialPlaying::name() == "Tutorial_8_3"; });
}

TEST_F(TutorialsTest, WhoCantPayTheFerryIsNotSentBackToIt) {
    startInTutorial({.passedQuest = 9});
    TutorialPlaying::playUntil(*game, [] { return TutorialPlaying::awaited() == "GachaDraw"; });
    game->awaitButton("One");
    // Disabling the button by hand puts the player where the draw cannot be paid. Leaving must
    // then bring the next tutorial instead of the same one again.
    game->get("One").get<UIButton>()->setUsable(false);
    game->wait(1.5);
    game->tap("Head/Back");
    game->await("the next tutorial", [] { return TutorialPlaying::name() == "Tutorial_5_goStage"; });
}

TEST_F(TutorialsTest, AStorysResultIsReadBeforeTheNextTutorial) {
    startInHub({.passedQuest = 13,
                .tutorialsDone = false,
                .flags = {"first_gacha", "TutorialGacha", "TutorialCardLevelUp", "TutorialIdleGameCollection",
                          "TutorialSystemWarningndTachie", "TutorialEnd"}});
    LobbyMode::instance()->questEntry.EnterBattleInit(90000, 14, "normal");
    win();
    StoryPlaying::readToEnd(*game);
    // Three pieces of news are read one by one. The tutorial has to wait through them and through
    // the closing page, which the two seconds below confirm.
    for (int news = 0; news < 3; ++news) game->tap("Continue");
    game->awaitButton("End/Close");
    game->wait(2);
    EXPECT_FALSE(TutorialSystem::InTutorial());
    game->press("End/Close");
    game->await("the tutorial", [] { return TutorialPlaying::name() == "Tutorial_rune"; });
}

TEST_F(TutorialsTest, TheLanternsTutorialEndsWithALearnedSkill) {
    startInTutorial({.flags = {"first_gacha", "TutorialCardLevelUp", "TutorialIdleGameCollection",
                               "TutorialEnd", "TutorialSystemWarningndTachie", "TutorialMission",
                               "TutorialCrafting", "UnlockedSkills", "UnlockedErrands", "UnlockedKitchen"}});
    TutorialPlaying::play(*game, "Tutorial_rune");
    // The list must hold this one skill and nothing else, so learning it twice or learning another
    // would fail.
    EXPECT_THAT(ClientData::instance().myProfile->guildSkills, testing::ElementsAre(64000));
    game->wait(1);
    EXPECT_FALSE(TutorialSystem::InTutorial());
}
