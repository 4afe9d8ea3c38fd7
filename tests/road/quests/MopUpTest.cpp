/*
 * Settles quests without a battle, from the preparation of one quest and from the page that
 * gathers many, and checks the plays and points that this costs. Both ways send MopUpBattle, whose
 * count on the test server shows how many orders went out. A test needs quests already won, given
 * by veteranWith(), and leaves each result through closeResult().
 */
#include "game/battle/client/result/UIBattleRes.h"
#include "game/lobby/LobbyMode.h"
#include "game/quests/mopup/QuestPrepareUIForMopup.h"
#include "game/quests/prepare/QuestPrepareUIForNormal.h"
#include "game/ui/screens/UILoading.h"
#include "tests/road/quests/QuestsTest.h"
#include "tests/stage/Fighting.h"

namespace {

class MopUp : public QuestsTest {
  public:
    static constexpr int gold = 10003, bramsItem = 31001;

    static int stock(int itemID) { return ClientData::instance().GetItemAmount(itemID); }

    void closeResult() {
        readResult(*game);
        game->tap("End/Close");
        rest();
    }
};

// The area allows three plays a day, and the greatest number of runs uses them up. With none left
// the preparation closes, and touching the quest again offers to buy plays instead of opening it.
TEST_F(MopUp, TheLastPlayClosesThePreparationAndMoreCanBeBought) {
    startInHub(veteranWith({{"90100", {1}}}));
    const int goldBefore = stock(gold);
    enterArea(90100);
    game->snapshot("selector_limited_area");
    tap("Rows/90100_001");
    tap("MopUp/Runs/Most");
    EXPECT_EQ(game->text("MopUp/Runs/Count"), "3");
    game->snapshot("preparation_mop_up");
    game->tap("MopUp/Button");
    closeResult();
    EXPECT_GT(stock(gold), goldBefore);
    EXPECT_FALSE(isPreparing());
    EXPECT_EQ(game->text("Sheet/Plays"), "Today 0/3");

    tap("Rows/90100_001");
    game->snapshot("restore_plays");
    EXPECT_TRUE(game->shows("0 → 3"));
    tap("Window/Foot/OK");
    EXPECT_EQ(server.count("RecoverPoint"), 1);
    EXPECT_NE(game->text("Sheet/Plays"), "Today 0/3");
}

TEST_F(MopUp, TheChosenRunsStayWhenAPointComesBack) {
    startInHub(veteranWith({{"90100", {1}}}));
    prepare(90100, 1);
    tap("MopUp/Runs/Plus");
    const int points = std::stoi(game->text("Cost/Points"));
    // The point is added behind the screen's back and a single frame follows. The cost must show
    // it, while the chosen number of runs may not fall back.
    ++ClientData::instance().myProfile->point[UserInfo::AP_KEY];
    game->step();
    EXPECT_EQ(game->text("Cost/Points"), std::to_string(points + 1));
    EXPECT_EQ(game->text("MopUp/Runs/Count"), "1");
}

TEST_F(MopUp, AStepperMayStartAtOne) {
    startInHub(veteranWith({{"90100", {1}}}));
    const auto startAtOne = [] {
        // Applies to the steppers that exist at this moment, so it is called again for the page,
        // which brings its own.
        for (auto* stepper : engine::findAll<UIChangeQuality>(true)) stepper->qualityMin = 1;
    };
    prepare(90100, 1);
    startAtOne();
    // The new minimum takes effect with the refresh. The button is then pressed without touching
    // the stepper, which must already stand at one run.
    engine::findFirst<QuestPrepareUIForNormal>()->RefreshQuotes();
    game->tap("MopUp/Button");
    closeResult();
    EXPECT_EQ(server.count("MopUpBattle"), 1);
    tap("Head/Back");

    tap("Navigation/Quest");
    tap("Sheet/MopUp");
    startAtOne();
    engine::findFirst<QuestPrepareUIForMopup>()->Rebuild();
    rest();
    tap("All");
    game->tap("Go");
    closeResult();
    EXPECT_EQ(server.count("MopUpBattle"), 2);
}

TEST_F(MopUp, AFailureIsToldAndNothingIsPaidTwice) {
    startInHub(veteranWith({{"90100", {1}}}));
    prepare(90100, 1);
    for (const Kind kind : {Kind::Refusal, Kind::Close, Kind::Reply}) {
        // A failure may have set the runs back to zero, and with zero there would be nothing to
        // send in the next round.
        if (game->text("MopUp/Runs/Count") == "0") tap("MopUp/Runs/Plus");
        // With Close the server does its work before the connection breaks; the other two fail
        // without it. So one of the three plays is spent, two are left, and the log counts 1. The
        // repeated attempts after the break must not be charged again.
        server.play({.at = "MopUpBattle",
                     .kind = kind,
                     .text = "{",
                     .number = -1,
                     .times = 9,
                     .afterWork = kind == Kind::Close});
        tap("MopUp/Button");
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_TRUE(game->answer().starts_with(caption("2_lobby_questInfo_MopUpBattle")));
        server.clear();
    }
    EXPECT_TRUE(game->shows("Plays left: 2"));
    const auto logs = serversPlayer().playLogs;
    EXPECT_EQ(std::ranges::find(logs, "area_90100", &PlayLog::key)->counter, 1);
}

TEST_F(MopUp, ThePageSettlesWhatIsTicked) {
    startInHub(veteranWith({{"90100", {1, 2}}, {"90200", {1}}}));
    tap("Navigation/Quest");
    tap("Sheet/MopUp");
    // Nothing is ticked yet, which gives one warning; a ticked quest with no runs gives another.
    // Neither may send an order.
    tap("Go");
    EXPECT_TRUE(game->shows(caption("2_lobby_mopup_warning_noSelected")));

    tap("Cells/90100_002");
    tap("Go");
    EXPECT_TRUE(game->shows(caption("2_lobby_mopup_warning_noRuns")));
    tap("Runs/Most");
    game->wait(3);
    game->snapshot("mop_up_page");
    game->tap("Go");
    game->await("the result", [] { return engine::findFirst<UIBattleRes>(); });
    // Going back while the result is shown must not disturb it, as closeResult() still has to read
    // it.
    game->pressBack();
    closeResult();
    // The quest whose plays are used up leaves the page, while the one of the other area stays.
    EXPECT_FALSE(game->find("Cells/90100_002"));
    EXPECT_TRUE(game->find("Cells/90200_001"));

    tap("Head/Back");
    // The active team is remembered statically, so it must be cleared when the page goes.
    EXPECT_EQ(UITeamForNormal::GetActiveUITeam(), nullptr);
    EXPECT_TRUE(game->canPress("Sheet/Enter"));
}

TEST_F(MopUp, TheCardModeHasItsTabsAndFindsAWantedItem) {
    startInHub(veteranWith({{"21001", {21001001, 21001002}}}));
    // With -1 no item is wanted and the tabs appear. The first holds a quest that costs points,
    // the second one that does not, so the remaining points are shown on the first alone.
    QuestSelector::ForceIntoMopUp(true, -1);
    rest();
    tap("All");
    tap("Runs/Plus");
    game->snapshot("mop_up_characters");
    EXPECT_TRUE(game->shows(BattleMapData::GetQuestName(21001, 21001001)) && game->find("Points/After"));
    tap("Tabs/Tab_1");
    EXPECT_TRUE(game->shows(BattleMapData::GetQuestName(21001, 21001002)) && !game->find("Points/After"));
    tap("Head/Back");

    QuestSelector::ForceIntoMopUp(true, bramsItem);
    rest();
    game->snapshot("mop_up_wanted_item");
    // With a wanted item the page shows the quest that brings it, without the tabs, and tells how
    // many the player has.
    EXPECT_TRUE(game->find("Cells/21001_21001001") && !game->find("Tabs/Tab_1"));
    EXPECT_TRUE(game->shows(std::to_string(stock(bramsItem))));
}

TEST_F(MopUp, LeadsBackToTheHubWhenAllScreensWereClosedForIt) {
    startInHub(veteranWith({{"21001", {21001001}}}));
    tap("Navigation/Quest");
    LobbyMode::instance()->CloseAllUI();
    QuestSelector::ForceIntoMopUp(true, bramsItem);
    rest();
    // The first step back closes the profile and the second the page. The hub has to show again
    // although the profile had hidden it and the screens before were closed.
    game->hold("Sheet/Members/1/Change", 1.5);  // the profile hides the hub
    rest();
    tap("Head/Back");
    tap("Head/Back");
    EXPECT_TRUE(game->canPress("Navigation/Quest"));
}

TEST_F(MopUp, AQuestForGiftsNeedsNoDailyLimit) {
    startInHub(veteranWith({{"90200", {1, 2}}}));
    QuestSelector::ForceIntoMopUp(true, -1);
    rest();
    // The quests of this tab must be offered and ordered without a limit of plays per day.
    tap("Tabs/Tab_2");
    tap("All");
    tap("Runs/Plus");
    game->snapshot("mop_up_gifts");
    game->tap("Go");
    closeResult();
    EXPECT_EQ(server.count("MopUpBattle"), 1);
}

TEST_F(MopUp, RowsThatAreUsedAgainOrderEachQuestOnce) {
    startInHub(veteran());
    // Thirty areas, which all show the same map's quests as their own.
    std::string areas, quests;
    ClientData::instance().myOpenArea.emplace();
    // Makes 31 areas, 91001 to 91031, and marks the quest as won in the first 30. That many rows
    // need scrolling, so the list uses its rows again for other quests.
    for (int id = 91001; id <= 91031; ++id) {
        areas += engine::compose(R"({"id": {0}, "mapName": "Many"},)", id);
        quests += engine::compose(
            R"({"areaID": {0}, "questID": 1, "mapSpeedBattleType": 1, "playLogKey": "q", "playLogLimit": 2},)",
            id);
        ClientData::instance().myOpenArea->push_back(id);
        // The last one is still to be won.
        if (id <= 91030) ClientData::instance().myQuestProgress[std::to_string(id)]["1"] = {0};
    }
    // Each entry ends in a comma, and the null after the last one keeps the array valid.
    BattleAreaData::SetDataInfo("[" + areas + "null]");
    BattleMapData::SetDataInfo("[" + quests + "null]");
    BattleMapData::markMapName = "Many";

    QuestSelector::ForceIntoMopUp(false, -1);
    std::multiset<int> ordered;
    // Takes the place of the page's own handler, so the order is collected here. A multiset keeps
    // duplicates, which the counts at the end rely on.
    engine::findFirst<QuestPrepareUIForMopup>()->mopUpCB = [&](const auto& order, const auto&) {
        for (const auto& line : order) ordered.insert(line.questInfo->areaID);
    };
    rest();
    // Ticks the quest at one end of the list and scrolls to the other. A row that is used again
    // there must not bring the tick along.
    tap("Cells/91030_001");
    for (int drags = 0; drags < 20 && !game->find("Cells/91001_001"); ++drags)
        game->drag("Areas/View", {0, 300});
    ASSERT_TRUE(game->find("Cells/91001_001"));
    EXPECT_FALSE(game->get("Cells/91001_001").get<engine::Toggle>()->value());
    tap("All");
    tap("Runs/Plus");
    tap("Go");
    // Thirty entries and thirty different areas together mean that each won quest was ordered
    // exactly once.
    EXPECT_EQ(ordered.size(), 30u);
    EXPECT_EQ(std::set(ordered.begin(), ordered.end()).size(), 30u);
}

}  // namespace
