/*
 * Lets the commands of expedition, tree, farming and crafting fail and checks the message and that
 * nothing was taken. The table gives each command its way from the hub and its captions, and one
 * parameterised test walks it with a refusal, a lost connection and an empty success. The commands
 * that need preparation, such as a growing plant, have tests of their own. ExpeditionTest's
 * TearDown then compares the items with the server's.
 */
#include "tests/road/expedition/ExpeditionTest.h"
#include "tests/stage/Failing.h"

namespace {

// One row of the table. The captions are keys, looked up only when the message is put together.
struct FailingCommand {
    const char* command;
    std::vector<const char*> way;  // from the hub; the last button sends it
    std::string lost, refused;     // captions that the message begins with; "" for none
    // A toast vanishes by itself and has no dialog to answer, so it is awaited on the screen
    // instead.
    bool isToast = false;
};

void PrintTo(const FailingCommand& failing, std::ostream* to) {
    *to << failing.command;
}

constexpr auto SHOP = "2_lobby_shop_getList";

const FailingCommand FAILING_COMMANDS[] = {
    {"SettleExpedition", {"Over/Chest"}, "2_lobby_expedition_settleResultFailed", "", true},
    {"RecoverPoint", {"Over/QuickExplore", "Window/Foot/OK"}, "", "2_lobby_quickIdleGame_failed"},
    {"UpgradeExpeditionCollection", {"Over/Collection", "All", "Confirm"}, SHOP, ""},
    {"UpgradeYggdrasill",
     {"Features/Tree", "Line0/1", "Detail/Window/Foot/OK", "Confirm/Window/Foot/OK"},
     SHOP,
     ""},
    {"GetExpedition",
     {"Features/Expedition"},
     "2_lobby_expedition_getList",
     "2_lobby_expedition_getListFailed"},
    {"StartExpedition", {"Features/Expedition", "Buttons/Go"}, "2_lobby_expedition_start", ""},
    {"FarmingPlanting", {"Features/Farming", "Plots/0", "10070", "Seeds/Use"}, SHOP, ""},
    {"FarmingCraftingLog", {"Features/Crafting"}, "", ""},
    {"FarmingCrafting", {"Features/Crafting", "10073", "10074", "10075", "10076", "Table/Craft"}, SHOP, ""}};

struct ExpeditionFailures : ExpeditionTest, testing::WithParamInterface<FailingCommand> {
    void send(const Fault& fault) {
        server.play(fault);
        const std::vector<const char*>& way = GetParam().way;
        // All buttons but the last are given time to settle. The last is only tapped, so that a
        // toast isn't missed while waiting.
        for (size_t i = 0; i + 1 < way.size(); ++i) tap(way[i]);
        game->tap(way.back());
    }
};

}  // namespace

// Each fault finds the button working again after the one before.
TEST_P(ExpeditionFailures, EndInTheirMessageAndLeaveNothingTaken) {
    const FailingCommand& failing = GetParam();
    const std::pair<Fault, std::string> faults[] = {
        {{.at = failing.command, .kind = Kind::Refusal, .text = "No.", .number = -1}, failing.refused},
        {{.at = failing.command, .kind = Kind::Close, .times = 9}, failing.lost}};
    startInHub(veteran());
    for (const auto& [fault, key] : faults) {
        send(fault);
        // A refusal reads "No." when there is no caption, and otherwise the caption, a line break
        // and "No.". A lost connection adds the connection error directly to its caption, and trim
        // removes blanks at the ends.
        const std::string reason = fault.kind == Kind::Close ? caption("error_connect")
                                   : key.empty()             ? "No."
                                                             : "\nNo.";
        const std::string message(engine::trim((key.empty() ? "" : caption(key)) + reason));
        if (failing.isToast)
            game->await(message, [&] { return game->shows(message); });
        else
            EXPECT_EQ(game->answer(), message);
        server.clear();
        // Every way begins in the hub, so the next fault needs a return to it.
        LobbyMode::instance()->ReturnToLobby();
    }
    send({.at = failing.command, .kind = Kind::Refusal, .number = 0});  // a success that holds nothing
    game->wait(2);
    EXPECT_GT(server.count(failing.command), 0);
}

// The command serves as the test's name, so each may stand in the table only once.
INSTANTIATE_TEST_SUITE_P(, ExpeditionFailures, testing::ValuesIn(FAILING_COMMANDS),
                         [](const auto& info) { return info.param.command; });

struct GrowthFailures : ExpeditionTest {
    void tapAll(std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) tap(button);
    }
};

TEST_F(GrowthFailures, OfHurryingAndHarvestingAreToldAndCostNothing) {
    startInHub(veteran());
    // Something must be growing before it can be hurried or harvested.
    tapAll({"Features/Farming", "Plots/0", "10070", "Seeds/Use"});
    game->pressBack();
    // Prepares each attempt from the hub up to the chosen helper; the second function then only
    // sends the command.
    const auto chooseHelper = [this] { tapAll({"Features/Farming", "Plots/0", "10072"}); };
    expectFailuresAreTold(*this, "FarmingSpeedUp", chooseHelper, [this] { game->tap("SpeedUps/Use"); });
    // Lets the plant ripen, since harvesting can only fail once there is something to harvest.
    passHours(2);
    const auto open = [this] { tap("Features/Farming"); };
    for (const char* button : {"Plots/0", "HarvestAll"})
        expectFailuresAreTold(*this, "FarmingReceive", open, [=, this] { game->tap(button); });
    open();
    // After failures of both buttons the plot must still be ripe, and the helpers, never used up,
    // still number 30.
    EXPECT_TRUE(game->find("Plots/0/Ripe"));
    EXPECT_EQ(owned(10072), 30);
}

TEST_F(GrowthFailures, OfTheTreesResetAreToldAndLeaveItGrown) {
    startInHub(veteran());
    tapAll({"Features/Tree", "Line0/1", "Detail/Window/Foot/OK", "Confirm/Window/Foot/OK"});
    game->pressBack();
    // Counted after the growth has been paid for, so the comparison concerns the reset alone.
    const int gems = owned(10000);
    expectFailuresAreTold(
        *this, "ResetYggdrasill", [this] { tap("Features/Tree"); },
        [this] {
            tap("Sheet/Reset");
            // The reset asks twice, and the command goes out only after the second Yes.
            game->answer("Yes");
            game->answer("Yes");
        });
    tap("Features/Tree");
    // The one node grown above must still be there.
    EXPECT_EQ(game->text("Sheet/Learned"), "Grown: 1 of 26");
    EXPECT_EQ(owned(10000), gems);
}
