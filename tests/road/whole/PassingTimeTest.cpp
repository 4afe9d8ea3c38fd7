// Time passes while a screen is open. What the player then does there costs and brings what it says.
#include "engine/base/Files.h"
#include "game/expedition/route/Route.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "server/game/Clock.h"
#include "tests/road/whole/TouchTest.h"

namespace {

// A row of time to let pass. What matters is how the two numbers compare: where minutes exceeds
// minutesOfPasses, the passes run out while the screen is open.
struct Span {
    const char* name;
    int minutes;
    int minutesOfPasses;  // that are left at its begin
};

void PrintTo(const Span& row, std::ostream* to) {
    *to << row.name;
}

constexpr int month = 30 * 24 * 60;
// Only the last row has passes that end on the way: they have 35 minutes left and 40 go by. In the
// other rows a month outlasts even the day.
constexpr Span spans[] = {{"HalfAnHour", 30, month},
                          {"TwoHours", 120, month},
                          {"ADay", 24 * 60, month},
                          {"TheEndOfThePasses", 40, 35}};

class PassingTime : public TouchTest, public testing::WithParamInterface<Span> {
  public:
    // The oil is nearly spent, and the party has walked for almost half a day.
    void arrange() {
        // The change is made on the server's side: take its player, alter the copy, write it to
        // the player's file, then let the client fetch. All plans share one account, so this runs
        // before each of them to undo what the last one spent.
        server::Player player = serversPlayer();
        const auto minutesAway = [&](int minutes) {
            return server::dateText(server.now() + engine::TimeSpan::fromMinutes(minutes));
        };
        player.userdata.point[UserInfo::AP_KEY] = 7;
        // Set along with the amount, so that the 7 points count from now and not from an earlier
        // date.
        player.userdata.point_lastupdate[UserInfo::AP_KEY] = server.now();
        player.userdata.point["tp_playercpu"] = 1;
        player.userdata.attribute["totalCashier"] = 0;  // a VIP level would bring what the passes do
        // The whole list is replaced, which also drops what earlier plans have logged.
        player.playLogs = {
            {"gacha_1_free", 0, 0, 1}, {"shop_2_refresh", 0, 0, 2}, {"recover_sp_quickidlegame_1", 0, 0, 2}};
        for (Qualify& pass : player.qualify) pass.endTime = minutesAway(GetParam().minutesOfPasses);
        // 700 minutes are 11 hours and 40 minutes. A walk that hasn't started keeps its date.
        for (Expedition& walk : player.myExpedition)
            if (walk.isStarted) walk.startTime = minutesAway(-700);
        // The file has to be written before the fetch, or the client would go on with the old
        // numbers.
        engine::writeFile(server.playerFile(player.uid()), engine::writeJson(player));
        fetchAll();
    }
};

using Number = std::function<int(const PassingTime&)>;

// The two Numbers are asked at different times: promised right before the touch that sends the
// command, left after the reply has come to rest.
struct Plan {
    const char* command;
    const char* screen;  // the way there
    const char* choice;  // and on, to the touch that sends the command
    Number promised;     // what the screen says that will be left
    Number left;         // and what the server then has
};

// Gives a function and reads nothing yet: the plans are built before any game runs, so the label
// can only be looked up during the test.
Number said(const char* label) {
    return [label](const PassingTime& test) { return test.number(label); };
}
// Counts from the client's gems, while the plans compare the result with the server's.
Number gemsLess(const char* price) {
    return [price](const PassingTime& test) { return test.gems() - test.number(price); };
}
Number points(const char* key) {
    return [key](const PassingTime& test) {
        return static_cast<int>(test.serversPlayer().userdata.GetPoint(key));
    };
}
Number items(int id) {
    return [id](const PassingTime& test) {
        // The player needs a name here, since a search in a temporary's list would give no usable
        // iterator. The item must be in the list, for the result is used without a look at the
        // end.
        const server::Player player = test.serversPlayer();
        return std::ranges::find(player.item, id, &Item::id)->amount;
    };
}

// These stand above the plans, which copy them: within a file such objects are built from top to
// bottom.
const Number oil = points(UserInfo::AP_KEY), arenaPasses = points("tp_playercpu"), gems = items(10000),
             gold = items(10003);

// With 30 points, a cost of 10 for each run and 2 runs, 30 - 10 * 2 = 10 are promised.
int oilAfterSweeps(const PassingTime& test) {
    return test.number("Cost/Points") - test.number("Lines/Cost") * test.number("MopUp/Runs/Count");
}

int goldAfterTheWalk(const PassingTime& test) {
    const std::vector<std::string> clock = engine::split(test.game->text("Over/Chest/Clock"), ":");
    // One round for every full ten minutes: a clock of "11:40" gives (11 * 60 + 40) / 10 = 70
    // rounds, and "11:49" still 70. Anything after a second colon is left out.
    const int rounds = (std::stoi(clock[0]) * 60 + std::stoi(clock[1])) / 10;
    return gold(test) + rounds * ExpeditionData::GetDataInfo(Route::Find()->id)->GetGifts().front().amount;
}

// clang-format off
const Plan plans[] = {
    {"MopUpBattle", "Navigation/Quest > Sheet/Enter > Rows/90000_013", "MopUp/Runs/Most > MopUp/Button", oilAfterSweeps, oil},
    {"MopUpBattle", "Navigation/Quest > Sheet/MopUp", "Cells/90100_002 > Runs/Plus > Go", said("Points/After"), oil},
    {"RecoverPoint", "ActionPoints", "Foot/OK", said("Points/Value"), oil},
    {"RecoverPoint", "Features/Arena > Duel > Passes", "Foot/OK", said("Points/Value"), arenaPasses},
    {"RecoverPoint", "Over/QuickExplore", "Window/Foot/OK", said("Price/Change"), gems},
    {"RecoverPoint", "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00001 > Rows/000003 > Restock", "Window/Foot/OK", gemsLess("Price/Value"), gems},
    {"Gacha", "Navigation/Gacha", "Pulls/One > Foot/Yes", gemsLess("Pulls/One/Price"), gems},
    {"SettleExpedition", "", "Over/Chest", goldAfterTheWalk, gold},
};
// clang-format on

}  // namespace

TEST_P(PassingTime, LeavesWhatScreensPromise) {
    server::HeadStart player = regular();
    player.level = 60;  // the last one: a new level would bring more oil
    startInHub(player);
    for (const Plan& plan : plans) {
        SCOPED_TRACE(plan.screen);
        goHome();
        arrange();
        // The screen is opened before the time passes, so it has to catch up by itself. An empty
        // way means the hub.
        go(read(plan.screen));
        game->skip(engine::TimeSpan::fromMinutes(GetParam().minutes));
        game->wait(2);
        rest();

        const Touches choice = read(plan.choice);
        const int before = server.count(plan.command);
        int promised = 0;
        // The second try is only for a first one that sent nothing, as when the new day took the
        // player to the title. Once the command is counted, the loop ends, so nothing is paid for
        // twice.
        for (int tries = 0; tries < 2 && server.count(plan.command) == before; ++tries) {
            if (!game->canPress(choice.front())) {  // a new day has led to the title
                goHome();
                go(read(plan.screen));
            }
            // All but the last touch, since these can still change the promise: "MopUp/Runs/Most"
            // comes before it is read, "MopUp/Button" after. A choice of one touch leaves nothing
            // to do here.
            go({choice.begin(), choice.end() - 1});
            promised = plan.promised(*this);
            press(choice.back());
            rest();
        }
        // Exactly one more: neither a touch without effect nor a command sent twice will pass.
        EXPECT_EQ(server.count(plan.command), before + 1);
        EXPECT_EQ(plan.left(*this), promised);
    }
}

// With the empty first argument the tests have no prefix, and the name of the row ends theirs.
// Such names must be unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, PassingTime, testing::ValuesIn(spans),
                         [](const auto& row) { return std::string(row.param.name); });
