#include "engine/assets/TreeText.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/social/tasks/TaskCommand.h"
#include "game/social/tasks/UITask.h"
#include "game/social/tasks/UITaskGroupViewer.h"
#include "game/social/tasks/UITaskPanel.h"
#include "tests/road/events/EventsTest.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/road/social/Socialising.h"
#include "tests/stage/Fighting.h"

using testing::ElementsAre;

class Tasks : public Socialising {
  public:
    enum Tab { DAILY, WEEKLY, JOURNEY, MISSED };
    // The two are read by different calls in the tests below: gold with GetItemAmount, gems with
    // GetAmount.
    static constexpr int GEM = 10000, GOLD = 10003;

    // Sets the count to the amount the table asks for, so the goal is met exactly. Each id must be
    // in the loaded task table, because its row is dereferenced unchecked. The client's own data
    // is untouched: call this before the screen that fetches the list is opened, or fetch
    // afterwards as AViewerFollowsTheProgress does.
    void reachGoals(const std::vector<int>& ids) {
        changeOnServer([&](server::Player& player) {
            for (const int id : ids) {
                // Erasing first keeps a single entry for an id. Otherwise an older entry with a
                // lower count could be found before the new one.
                std::erase_if(player.taskList,
                              [id](const TaskProgress& progress) { return progress.id == id; });
                player.taskList.push_back(
                    {.id = id, .count = TaskData::GetDataInfo(id)->amount, .countLog = {}, .updatedAt = {}});
            }
        });
    }
    // Through the reveals and the list of what was received.
    void takeRewards() {
        // The number of reveals depends on the rewards, so they are skipped until the OK button is
        // there. The title is checked before the tap, to be sure that this OK belongs to the list
        // of rewards.
        Drawing::skipTo(*game, "Foot/OK");
        EXPECT_TRUE(game->shows(caption("2_lobby_task_rewardTitle")));
        tap("Foot/OK");
    }
    // Reads the client's data, so it is true once the server's answer has been taken in. The task
    // must already have a progress entry.
    static bool isReceived(int id) { return data().GetTaskProgress(id)->received; }
    // Needs the lobby's navigation within reach, which is why the loops below return to the lobby
    // after each call. The row is found by the task's displayed name, so the name must be in the
    // language of the loaded tables.
    void go(Tab tab, const std::string& task) {
        tap("Navigation/Tasks");
        tapTab(tab);
        tap(row("List", task) + "/Buttons/Go");
    }
    void goHome() {
        // Screens lie at different depths, so back is pressed until the tasks button can be
        // pressed, and not at all if it already can. The limit of three keeps a screen that
        // ignores the key from looping forever; the check after it then reports the failure.
        for (int press = 0; press < 3 && !game->canPress("Navigation/Tasks"); ++press) back();
        EXPECT_TRUE(game->canPress("Navigation/Tasks"));
    }
    void openTrack() { tap("Shortcuts/Track"); }
};

TEST_F(Tasks, RewardsAreReceivedOneByOneAndAllAtOnce) {
    startInHub(veteran());
    // The won battle must come before the task list is opened. Tasks 101 and 151, which are
    // checked below, get nothing from reachGoals, so their progress has to come from the player's
    // earlier data or from this fight.
    LobbyMode::instance()->questEntry.EnterBattleInit(90000, 1, "normal");
    fightBattle(*game, BATTLE_RESULT::WIN);
    game->settle();
    reachGoals({102, 103});
    tap("Navigation/Tasks");
    const int gold = data().GetItemAmount(GOLD);
    const std::string button = row("List", "Daily Round") + "/Buttons/Receive";
    engine::Button& receive = *game->get(button).get<engine::Button>();
    // Two clicks with no frame between them, as from a double tap. The button has to send one
    // request, and the gold must rise by 2000 once, not by 4000. The button is fetched beforehand
    // because a received task moves to the end of the list.
    for (int tap = 0; tap < 2; ++tap) receive.clicked();
    takeRewards();
    EXPECT_EQ(server.count("ReceiveTaskGift"), 1);
    EXPECT_EQ(data().GetItemAmount(GOLD), gold + 2000);
    EXPECT_EQ(column("List").back(), "Daily Round");
    game->snapshot("tasks");

    // Covers what is still open after the single claim, across groups: two tasks of the hundreds
    // and 151.
    game->tap("ReceiveAll");
    takeRewards();
    EXPECT_TRUE(isReceived(101) && isReceived(103) && isReceived(151));
    EXPECT_EQ(shown("Group/Count"), "30");

    tapTab(JOURNEY);
    game->snapshot("tasks-journey");
    game->tap(row("List", "First Spark") + "/Buttons/Receive");
    takeRewards();
    tap("ShowHistory");
    // ElementsAre demands exactly one row, so the Daily Round received above must stay out of this
    // history.
    EXPECT_THAT(column("History/Window/List"), ElementsAre("First Spark"));
    game->snapshot("tasks-history");
    back();

    tapTab(WEEKLY);
    // Where, unlike Go, opens a list to choose from, here with three places.
    tap(row("List", "Old Paths") + "/Buttons/Where");
    EXPECT_EQ(rows("Places/Window/List").size(), 3u);
    game->snapshot("tasks-places");
}

TEST_F(Tasks, AMissedTaskIsBoughtBackTheNextDay) {
    startInHub();
    // A day passes between two logins. The second login makes the client fetch a new day, on which
    // yesterday's unfinished tasks count as missed. It also switches to the "tw" texts, hence the
    // Chinese task name below.
    game->skip(engine::TimeSpan::fromDays(1));
    startInHub({}, upright, "tw");
    tap("Navigation/Tasks");
    tapTab(MISSED);
    EXPECT_EQ(rows("List").size(), 4u);
    EXPECT_FALSE(game->find("ReceiveAll"));
    game->snapshot("tasks-missed");

    const int gems = data().GetAmount(GEM);
    // The fault strikes after the work: the server carries out the purchase but its answer is
    // empty. The client must still show the rewards, take off the 20 gems named in the question
    // and drop the row, going from four to three.
    server.play({.at = "RetrieveTaskGift", .kind = Kind::Empty, .afterWork = true});
    tap(row("List", "每日巡邏") + "/Buttons/Retrieve");
    EXPECT_THAT(game->answer("Yes"), testing::HasSubstr("20"));
    takeRewards();
    EXPECT_EQ(data().GetAmount(GEM), gems - 20);
    EXPECT_EQ(rows("List").size(), 3u);
}

TEST_F(Tasks, BothSidesOfATrackAreClaimed) {
    startInHub();
    reachGoals({501, 502, 503});
    openTrack();
    game->snapshot("track");
    ASSERT_EQ(shown("Title"), "Firefly Festival");
    EXPECT_TRUE(game->find("Side/Lock"));

    // The gate drops this one.
    ServerAPI::UseCoupon("LANTERN", {});
    // Clicked while the coupon's call is still on its way, so nothing may come of it and no
    // rewards are awaited. After settle the same button is pressed again, and that press brings
    // them.
    game->get("ReceiveAll").get<engine::Button>()->clicked();
    game->settle();
    game->tap("ReceiveAll");
    takeRewards();
    // All three goals are reached, yet 503 stays behind because its side is still locked until the
    // offer is bought.
    EXPECT_TRUE(isReceived(501) && isReceived(502) && !isReceived(503));

    // A guest binds the account first, and logs in anew.
    tap("Offer/Buy");
    game->answer("Yes");
    game->answer();
    game->walkToLobby();
    game->settle();
    openTrack();
    tap("Offer/Buy");
    game->answer("Yes");
    readResult(*game);
    tap("End/Close");
    // Buying removes the offer and the lock together; after that the same ReceiveAll reaches 503,
    // which it had left out before.
    EXPECT_FALSE(game->find("Offer") || game->find("Side/Lock"));
    game->tap("ReceiveAll");
    takeRewards();
    EXPECT_TRUE(isReceived(503));
    game->snapshot("track-claimed");

    // The track screen holds more than one track; choosing another category changes the title in
    // place.
    tap("Categories/Row/00000");
    EXPECT_EQ(shown("Title"), "First Voyage");
    game->snapshot("track-voyage");
}

TEST_F(Tasks, WhoeverHoldsOneOfTwoPassesReceivesItsReward) {
    startInHub();
    reachGoals({502, 503});
    // Gives the two tasks of one group different passes. The player holds 50001, which belongs to
    // the second in order, so looking at the first task alone would find nothing to receive. This
    // comes after reachGoals, which has by then taken its amounts from the earlier rows.
    TaskData::SetDataInfo(R"([{"id": 503, "groupID": 1, "order": 1, "amount": 10, "qualification": 50003},
                              {"id": 502, "groupID": 1, "order": 2, "amount": 10, "qualification": 50001}])");
    // Put into the client's data directly, without a purchase, so it must happen before the track
    // is opened and reads it.
    ClientData::instance().myQualifies.emplace_back(50001, "");
    openTrack();
    tap("Receive");
    takeRewards();
    EXPECT_TRUE(isReceived(502) && !isReceived(503));
}

TEST_F(Tasks, GoHasACommandForEveryCondition) {
    using enum CommandType;
    startInHub(veteran());
    // Each row is a task id and the command expected for it: type, two numbers and a text. For
    // example, 203 leads to quest 90000 with 1 as second number, while 102 opens the quests with
    // no particular one, shown by -1 and -1.
    const std::tuple<int, CommandType, int, int, const char*> cases[] = {
        {102, QUEST, -1, -1, ""},
        {203, QUEST, 90000, 1, ""},
        {208, PVP, -1, -1, "playercpu"},
        {204, SHOP, -1, -1, ""},
        {401, GACHA, -1, -1, ""},
        {319, GACHA, -1, -1, ""},
        {205, FARMING, -1, -1, ""},
        {403, CHARACTER_CARD, -1, -1, ""},
        {402, CHARACTER_CARD, -1, -1, ""},
        {316, CHARACTER_CARD, -1, -1, ""},
        {202, BACKPACK_EQUIP, -1, -1, ""},
        {320, BACKPACK_EQUIP, -1, -1, ""},
        {321, BACKPACK_EQUIP, -1, -1, ""},
        {206, EXPEDITION, 1, -1, "quickBattle"},
        {207, EXPEDITION, -1, -1, "isntEternal"},
        {311, GUILD_SKILL, -1, -1, ""},
        {312, TEAM_TRAINING, -1, -1, ""},
        {313, YGGDRASILL, -1, -1, ""},
        {314, EXPEDITION_COLLECTION, -1, -1, ""},
        {317, SPEED_ACCESS, 10052, 1, ""},
        {318, CRAFTING, -1, -1, ""}};
    for (const auto& [id, type, param1, param2, text] : cases) {
        // A task without a command gives an empty optional. Comparing a default command instead
        // lets the check fail with the task's id, where dereferencing the empty optional would be
        // undefined.
        const CommandData command = TaskCommand::Go(*TaskData::GetDataInfo(id)).value_or(CommandData());
        EXPECT_EQ(std::tie(command.type, command.param1, command.param2, command.strParam1),
                  std::tie(type, param1, param2, text))
            << id;
    }
    // 101 is the counterexample: its condition has no screen to go to, so there must be no command
    // at all.
    EXPECT_FALSE(TaskCommand::Go(*TaskData::GetDataInfo(101)));
    EXPECT_EQ(TaskCommand::Go(*TaskData::GetDataInfo(315))->type, CARD_PROFILE);
    for (const int id : {209, 501})
        EXPECT_EQ(TaskCommand::Go(*TaskData::GetDataInfo(id))->type, CAMPAIGN_UI) << id;
    // Places turns stage ids into commands, too. Here 90400 gives the same text that Go gives for
    // task 208.
    EXPECT_EQ(TaskCommand::Places({90400}, {}).at(0).strParam1, "playercpu");
}

TEST_F(Tasks, GoOpensTheScreenOfItsCommand) {
    startInHub();
    const std::tuple<Tab, const char*, const char*> cases[] = {
        {WEEKLY, "Old Paths", "2_lobby_quest"},
        {WEEKLY, "Spit and Polish", "2_lobby_backpack"},
        {WEEKLY, "Market Day", "2_lobby_CommercePanel"},
        {DAILY, "A Little Wiser", "2_lobby_character"},
        {JOURNEY, "Side by Side", "2_lobby_charaProfile"},
        {JOURNEY, "Morning Drill", "2_lobby_teamTraining"},
        {JOURNEY, "A Trick of the Light", "2_lobby_GuildSkillPanel"},
        {JOURNEY, "Something Shiny", "2_lobby_speedAccess"}};
    // Each round starts from the lobby, so ReturnToLobby closes whatever was opened. It does so in
    // one call; the next test goes home by the back key instead.
    for (const auto& [tab, task, screenKey] : cases) {
        go(tab, task);
        const engine::Object* screen = LobbyMode::instance()->GetUIByConfig(screenKey);
        EXPECT_TRUE(screen && screen->isActive()) << task;
        LobbyMode::instance()->ReturnToLobby();
        game->settle();
    }
    // Stands outside the table because it is recognised by a button that has to appear, not by a
    // screen key.
    tap("Navigation/Tasks");
    tapTab(JOURNEY);
    game->tap(row("List", "A New Face") + "/Buttons/Go");
    game->awaitButton("Pulls/One");
}

TEST_F(Tasks, GoLeadsToErrandsAndContestsAndTheBackKeyHome) {
    startInHub(EventsTest::regular());
    changeOnServer([](server::Player& player) {  // what a veteran owns has finished some
        // With the counts at zero the tasks are unfinished again, so their rows have the Go button
        // that go() presses. This has to happen before the list is first opened.
        for (TaskProgress& progress : player.taskList) progress.count = 0;
    });
    const std::tuple<Tab, const char*, const char*> cases[] = {
        {WEEKLY, "Green Fingers", "2_lobby_farming"},
        {WEEKLY, "There and Back", "2_lobby_QuestMapPanel"},
        {WEEKLY, "Errands", "2_lobby_expeditionOverview"},
        {JOURNEY, "Taking Root", "2_lobby_yggdrasill"},
        {JOURNEY, "Souvenirs", "2_lobby_expeditionCollection"},
        {JOURNEY, "Side by Side", "2_lobby_charaProfile"},
        {JOURNEY, "From the Kitchen", "2_lobby_crafting"}};
    for (const auto& [tab, task, screenKey] : cases) {
        SCOPED_TRACE(task);
        go(tab, task);
        const engine::Object* screen = LobbyMode::instance()->GetUIByConfig(screenKey);
        EXPECT_TRUE(screen && screen->isActive());
        goHome();
    }
    // These two are recognised by what they show, a button and an opponent's name, and again the
    // back key must lead home.
    go(WEEKLY, "Friendly Match");
    game->awaitButton("Doors/Defence");
    goHome();
    go(WEEKLY, "All Together");
    EXPECT_TRUE(game->shows("Sparring with the Whale"));
    goHome();
}

TEST_F(Tasks, EveryFailureIsTold) {
    startInHub();
    // Used in two roles: as the step that should fail in the first check, and as the preparation
    // in the last one, where receiving should fail. GetTaskList is checked twice because the task
    // screen and the track each fetch it.
    const auto open = [this] { tap("Navigation/Tasks"); };
    expectFailuresAreTold(*this, "GetTaskList", [] {}, open);
    expectFailuresAreTold(*this, "GetTaskList", [] {}, [this] { openTrack(); });
    expectFailuresAreTold(*this, "ReceiveTaskGift", open, [this] { tap("Buttons/Receive"); });
}

TEST_F(Tasks, ARefusedListStaysOpenBelowAnotherScreen) {
    startInHub();
    tap("Navigation/Tasks");
    LobbyMode& lobby = *LobbyMode::instance();
    server.play({.at = "GetTaskList", .kind = Kind::Refusal, .number = ServerAPI::BACK_LOBBY});
    // OnFocus makes the open panel fetch its list again. The shop is opened straight after it,
    // with no settling between, so the refusal arrives while the task panel is covered. After the
    // message and one step back, the task panel must be the one that takes presses.
    lobby.GetUIByConfig("2_lobby_task")->get<UITaskPanel>()->OnFocus();
    lobby.OpenUIByConfig("2_lobby_CommercePanel", true);
    answer();
    back();
    EXPECT_TRUE(game->canPress("Tabs/Row/00000") && lobby.GetUIByConfig("2_lobby_task")->isActive());
}

TEST_F(Tasks, AScreenWithoutTabsOpensAgainWithItsOnlyList) {
    startInHub(veteran());
    // The template's own tabs are replaced by null, so the panel must cope without them and take
    // its list from selectTab.
    engine::Object& screen = *game->show(engine::makeTemplate(
        R"({"use": "ui/tasks/Tasks", "UITaskPanel": {"uiTab": null, "selectTab": "Weekly"}})", "test"));
    // The second round uses the same object, so Close must leave it alive and in a state from
    // which setActive can open it again. "All Together" is a weekly task and proves that the
    // chosen list was filled both times.
    for (int opening = 0; opening < 2; ++opening) {
        screen.setActive(true);
        game->settle();
        EXPECT_TRUE(game->shows("All Together"));
        screen.get<UITaskPanel>()->Close();
    }
}

TEST_F(Tasks, AViewerFollowsTheProgress) {
    startInHub();
    auto* viewer = game->openTemplate("ui/tasks/TaskViewer")->get<UITaskGroupViewer>();
    // Init comes before the goal is reached, so the viewer starts with the old progress. It is not
    // called again: the count of 10 must come from the fetch of "Task" alone.
    viewer->Init(TaskData::GetTaskDataInfos(std::vector{151, 152}), [](int) {});
    game->settle();
    reachGoals({151});
    ServerAPI::GetUserData({"Task"}, false, false, {});
    game->settle();
    EXPECT_EQ(shown("Count"), "10");
    // 152 is in the viewer as well but not finished here; the check is that the finished 151 is
    // received without the rest of the task screen.
    viewer->ReceiveAllTask();
    game->settle();
    EXPECT_TRUE(isReceived(151));
}
