/*
 * Plays quest entries from the hub against a server whose next answers the test scripts, then
 * checks which requests went out, which callbacks ran and which screen the player ends on.
 * Callbacks append words to one shared string, so a single comparison shows both what ran and in
 * what order. The battle cache is static and outlives an entry, so several tests dirty it or read
 * it to see what an entry leaves behind. A fault has to be queued before the step that sends its
 * request.
 */
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/rules/WayBack.h"
#include "game/masterdata/cards/TagData.h"
#include "game/net/ServerAPI.h"
#include "tests/road/lobby/HubTest.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/Fighting.h"

class EnteringQuests : public HubTest {
  public:
    static constexpr int MAIN_STORY = 90000, PURE_STORY = 4;

    void enter(int quest) {
        // The two callbacks leave different words: "reported " once the quest's end has been
        // reported, "not entered " when the entry fails. Tests that expect an empty string thereby
        // show that neither ran.
        lobby().questEntry.EnterBattleInit(
            MAIN_STORY, quest, "normal", [this] { heard += "reported "; }, {},
            [this] { heard += "not entered "; });
        // This comes after the call, so it overrides whatever the flag held by then. Without it a
        // quest entered for the second time counts as passed, and its story plays even when the
        // setting says to skip.
        BattleDataCache::alreadyPassedBattleBeforEnter = false;  // as if for the first time
    }
    void startWithStories(bool arePlayed) {
        startInHub();
        ClientConfig::Set("system_playEventWhenMainStory", arePlayed);
        server.clear();
    }

    std::string heard;
};

TEST_F(EnteringQuests, APureStoryIsPlayedAndThenReported) {
    startWithStories(true);
    enter(PURE_STORY);
    // The second entry arrives while the first is under way and has no effect: the last line still
    // counts one EnterBattle.
    enter(PURE_STORY);
    // This replaces the callback given to enter, which is why the test ends with "told " and not
    // "reported ".
    lobby().questEntry.SetCallbackNoParam([this] { heard += "told "; });
    game->await("the story", [&] { return !StoryPlaying::isOver(*game); });
    EXPECT_EQ(server.count("ExitBattle"), 0);
    // The report is sent when the story ends, so the refusal can still be queued here. It strikes
    // once; after its dialog is answered the callback runs after all.
    server.play({.at = "ExitBattle", .kind = Kind::Refusal, .text = "Busy", .number = -1});
    StoryPlaying::skip(*game);
    EXPECT_THAT(game->answer(), testing::StartsWith(caption("2_lobby_quest_exitBattle")));
    game->await("the report", [&] { return !heard.empty(); });
    lobby().CloseAllUI();
    expectFreeHub();
    EXPECT_EQ(std::tuple(heard, server.count("EnterBattle")), std::tuple("told ", 1));
}

TEST_F(EnteringQuests, ASkippedStoryLeadsOnUnlessThePlayerHasStopped) {
    startWithStories(false);
    // With this set, a skipped story stops after its report and does not enter the next quest.
    // Stopping uses the flag up, so it reads false afterwards.
    BattleDataCache::noMoreAutoNext = true;
    enter(PURE_STORY);
    game->settle();
    EXPECT_EQ(std::tuple(server.count("EnterBattle"), server.count("ExitBattle")), std::tuple(1, 1));
    EXPECT_FALSE(BattleDataCache::noMoreAutoNext);

    // Bypassing enter leaves out its reset of the passed flag. The quest has been passed by now,
    // so its story plays although the setting is still off.
    lobby().questEntry.EnterBattleInit(MAIN_STORY, PURE_STORY, "normal");  // once more
    game->await("the story", [&] { return !StoryPlaying::isOver(*game); });

    startWithStories(false);
    enter(PURE_STORY);
    game->awaitScene("4_battle");
    // Nothing stops the chain this time: skipped quest 4 leads straight to the battle of quest 5.
    EXPECT_EQ(BattleDataCache::questID, PURE_STORY + 1);
}

TEST_F(EnteringQuests, AStorysResultCountsUpToTheNewLevel) {
    startWithStories(false);
    BattleDataCache::noMoreAutoNext = true;
    server.play({.at = "ExitBattle", .kind = Kind::Reply, .text = R"({"updateList": ["userdata"],
        "finalRewards": {"experience_player": 500, "loots": [{"id": 10003, "amount": 1}]}})"});
    enter(PURE_STORY);
    game->await("the result", [&] { return game->find("Continue"); });
    readResult(*game);
    // The level counts up over time, so the label is read after three seconds and not at once.
    game->wait(3);
    EXPECT_GT(std::stoi(game->text("Experience/Level")), 1);
}

TEST_F(EnteringQuests, NothingThatAnEarlierBattleLeftCounts) {
    using Cache = BattleDataCache;
    startWithStories(false);
    const std::pair<const char*, std::function<void()>> leftovers[] = {
        {"a fight in team training",
         [] {
             Cache::Start({.areaID = 90150, .questID = 1, .isLobbyMode = true});
             Cache::restPoint.resize(1);
             Cache::battleReplayLog->randomSeed = 7;
         }},
        {"a memory whose way back a tutorial took", [] { Cache::lastBattleMode = BATTLE_MODE::MEMORY; }}};
    for (const auto& [what, leave] : leftovers) {
        SCOPED_TRACE(what);
        leave();
        // This is set again in each round because the entry before used it up.
        Cache::noMoreAutoNext = true;
        enter(PURE_STORY);
        // No frame passes between enter and these checks, so the leftovers must be gone by the
        // time the call returns.
        EXPECT_TRUE(!Cache::isLobbyMode && Cache::restPoint.empty());
        EXPECT_EQ(Cache::battleReplayLog->randomSeed, 0);
        game->settle();
        EXPECT_EQ(WayBack::Find().to, WayBack::To::MainStory);
    }
}

TEST_F(EnteringQuests, AnEntryThatFailsLeavesTheHubFree) {
    startWithStories(false);
    // The faults with 99 repeats outlast any retry the client makes; the two refusals strike once.
    // The last one lets the entry through and refuses the report instead, yet the quest still
    // counts as not entered.
    for (const Fault& fault :
         {Fault{.at = "EnterBattle", .kind = Kind::Refusal, .number = -7},
          Fault{.at = "EnterBattle", .kind = Kind::Status, .number = 500, .times = 99},
          Fault{.at = "EnterBattle", .kind = Kind::Close, .times = 99},
          Fault{.at = "ExitBattle", .kind = Kind::Refusal, .text = "No", .number = -20}}) {
        server.order({.clear = true, .faults = {fault}});
        enter(PURE_STORY);
        EXPECT_NE(game->answer(), "");
        expectFreeHub();
        // The exchange empties the string for the next round while comparing it, and leaves it
        // empty for the gate check below.
        EXPECT_EQ(std::tuple(std::exchange(heard, ""), BattleDataCache::areaID),
                  std::tuple("not entered ", -1));
    }

    server.clear();
    // A coupon request still under way makes the entry fail at once: the callback has run before
    // the next line, with no frame in between.
    ServerAPI::UseCoupon("takes the gate", {});
    enter(PURE_STORY);
    EXPECT_EQ(std::tuple(heard, BattleDataCache::isEnteringBattle), std::tuple("not entered ", false));
    expectFreeHub();
}

TEST_F(EnteringQuests, TooFewPointsAreOffered) {
    startInHub();
    server.play({.at = "EnterBattle", .kind = Kind::Refusal, .text = "Too few", .number = -20});
    enter(6);
    game->awaitButton("MsgBox/Window/Foot/Yes");
    // The area is already reset while the question is open, so answering "Yes" goes to the
    // recovery screen with no half-entered battle in the cache.
    EXPECT_EQ(BattleDataCache::areaID, -1);
    EXPECT_THAT(game->answer("Yes"), testing::EndsWith("Too few\n" + caption("2_lobby_recoverPoint_askAP")));
    EXPECT_TRUE(isShown("2_lobby_recoverPoint"));
}

TEST_F(EnteringQuests, AForcedQuestThatIsRefusedLetsTheLobbyOpen) {
    // Queued before the hub starts, because with no quest passed the lobby enters the first one by
    // itself on opening.
    server.play({.at = "EnterBattle", .kind = Kind::Refusal, .text = "Not now", .number = -1});
    startInHub({.passedQuest = 0, .tutorialsDone = false});
    game->answer();
    expectFreeHub();
    game->snapshot("hub-first");
    EXPECT_TRUE(game->canPress("MainQuest"));
}

TEST_F(EnteringQuests, TheFirstProfileComesAfterTheThirdQuestAndLeadsIntoTheStory) {
    startInHub({.passedQuest = 3, .tutorialsDone = false, .name = ""});
    game->snapshot("first-profile");
    game->tap("PlayerName/Field");
    game->type("x");
    // Running the triggers again while the form is open must not put a second one on top. One
    // "Done" that succeeds has to remove it, as the check for PlayerName shows.
    lobby().MustTriggerAfterEveryGetUserData();
    server.play({.at = "ChangeProfileFirst", .kind = Kind::Refusal, .text = "Again", .number = -1});
    game->tap("Done");
    EXPECT_EQ(game->answer(), "Again");

    game->tap("Done");
    game->await("the story", [&] { return !StoryPlaying::isOver(*game); });
    game->step(2);
    EXPECT_THAT(serversPlayer().userdata.name, testing::EndsWith("x"));
    EXPECT_FALSE(game->find("PlayerName"));
    EXPECT_EQ(UILoading::Counter(), 0);
}

TEST_F(EnteringQuests, AStoryThatEndsWithItsLobbyIsNotReported) {
    startWithStories(true);
    enter(PURE_STORY);
    game->await("the story", [&] { return !StoryPlaying::isOver(*game); });
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
    game->reachStartButton();
    EXPECT_EQ(std::tuple(heard, server.count("ExitBattle")), std::tuple("", 0));
}

TEST_F(EnteringQuests, AStoryWithAWarningCallsBackOnceOnEveryPath) {
    startInHub();
    const std::vector<int> tags = TagData::GetTagIDByUsage(TagUsage::Story);
    const auto ask = [&] {
        lobby().stories.TriggerEvent("main_04", "", [&] { heard += "x"; }, false, -1, -1, tags);
    };
    ask();
    // The string is traced through the paths: "x" after the refused warning, "xx" once the doubled
    // request is down to one story, "xxx" when that story has been skipped.
    game->answer("No");
    ask();
    ask();
    game->answer("Yes");
    EXPECT_EQ(heard, "xx");
    StoryPlaying::skip(*game);
    game->step(2);
    EXPECT_EQ(heard, "xxx");
}

TEST_F(EnteringQuests, ABattleIsPaidOnceAndLeadsBackToTheScreenThatItBeganOn) {
    startInHub({.passedQuest = 13});
    server.clear();
    // The map is opened first because it is the screen that the battle must lead back to.
    game->tap("Route");
    game->settle();
    enter(13);
    enter(13);
    fightBattle(*game, BATTLE_RESULT::LOSE);
    game->settle();
    EXPECT_EQ(server.count("EnterBattle"), 1);
    EXPECT_TRUE(isShown("2_lobby_QuestMapPanel"));

    lobby().ReturnToLobby();
    lobby().MustTriggerAfterEveryGetUserData();
    EXPECT_THAT(lobby().GetActiveUIs(), testing::IsEmpty());
    game->wait(1);
    game->snapshot("hub-after-battle");
    // This battle begins on the bare hub, so the map of the earlier one must not come back; area
    // 90700 leads to the quest screen.
    lobby().questEntry.EnterBattleInit(90700, 1, "normal");
    fightBattle(*game, BATTLE_RESULT::LOSE);
    game->settle();
    EXPECT_TRUE(isShown("2_lobby_quest"));
}
