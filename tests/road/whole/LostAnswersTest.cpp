// The server has done the work, and its answer never arrives. Whatever the screen does about it, the player
// sees what the server has before anything else can be spent, and pays what the screen says.
#include "engine/base/Files.h"
#include "game/shop/goods/GoodsRules.h"
#include "tests/road/whole/TouchTest.h"
#include "tests/stage/Agreement.h"
#include "tests/stage/Fighting.h"

namespace {

enum Loss {
    Closed,  // the connection, as often as the command is sent
    Empty,
    Unreadable,
    Refused,  // when it is sent again
    Offline   // for a while: the fetch that follows is lost too
};

// The last of the touches sends the command.
struct Spending {
    // The rows below fill these fields by position, so their order matters. Thanks to the defaults
    // a row can stop early; one with a price but nothing to do before gives "" for the latter.
    const char* command;
    Loss loss;
    std::string touches;
    std::string before = {};  // touches whose answers arrive
    std::string price = {};   // the label that tells what the last touch costs in gems
};

// GoogleTest finds this by the type of its argument and uses it to describe a row in its output,
// instead of dumping the bytes.
void PrintTo(const Spending& row, std::ostream* to) {
    *to << row.command << " by " << row.touches;
}

class LostAnswers : public TouchTest, public testing::WithParamInterface<Spending> {
  public:
    // Arranges the loss and sends nothing itself. Call it right before the touch that sends the
    // command, or an earlier request of the same name would use it up.
    void lose(const std::string& command, Loss loss) {
        // The high number outlasts the client's own repeats, so the connection stays closed for
        // this command until server.clear().
        if (loss == Closed || loss == Offline)
            server.play({.at = command, .kind = Kind::Close, .times = 99, .afterWork = true});
        if (loss == Empty || loss == Unreadable)
            server.play(
                {.at = command, .kind = Kind::Reply, .text = loss == Empty ? "" : "{", .afterWork = true});
        // Two answers in a row: the first request is worked off and answered with nothing, and its
        // repeat is refused.
        if (loss == Refused) {
            server.play({.at = command, .kind = Kind::Empty, .afterWork = true});
            server.play({.at = command, .kind = Kind::Refusal, .text = "No.", .number = -1});
        }
        if (loss == Offline) server.play({.at = "GetUserData", .kind = Kind::Close, .times = 3});
    }
    // Until a finger reaches a screen again; by then the client must have caught up.
    void send(const std::string& command, const std::string& touch) {
        // Counted before the touch, since the request may already have arrived when press()
        // returns.
        const int before = server.count(command);
        press(touch);
        game->await(command, [&] { return server.count(command) > before; });
        // The condition does work too: at each look it closes a message that is open, then asks
        // whether anything outside the dialogs can be touched.
        game->await("a screen", [this] {
            closeMessage();
            return isAnyScreenInReach();
        });
        // Compared before the rest below, so that a client that catches up only later is found
        // out.
        expectWhatTheServerHas(serversPlayer());
        // Ends at the first rest after which no message is open. With one late message it rests,
        // closes it, rests again and stops.
        for (rest(); closeMessage();) rest();
    }

    // The guilds are stored beside the folder of the player files, hence two steps up. Both texts
    // are joined because a command such as LeaveKnight may change the guild as well as the player.
    // A file that can't be read throws.
    std::string stored() const {
        const std::filesystem::path player = server.playerFile(serversPlayer().uid());
        return engine::readText(player).value() +
               engine::readText(player.parent_path().parent_path() / "guilds.json").value();
    }
    // What stands in no player's file.
    void expectGuildAndOffersAsOnTheServer() {
        // Turns the client's data into text first, then fetches everything and does the same
        // again. The texts are copies, so the fetch can't alter the first pair, and a difference
        // means that the client was showing something outdated.
        const auto guildAndOffers = [] {
            const ClientData& data = ClientData::instance();
            return std::pair(engine::writeJson(data.myKnightInfo),
                             engine::writeJson(data.goodsList) +
                                 engine::writeJson(CashierData::GetInstance().productList()));
        };
        const auto [guild, offers] = guildAndOffers();
        fetchAll();
        expectSameText("guild", guild, guildAndOffers().first);
        expectSameText("offers", offers, guildAndOffers().second);
    }

  private:
    // Tells whether there was a message to close, which is what ends the loop in send().
    bool closeMessage() {
        const bool isOpen = game->canPress("MsgBox/Window/Foot/OK");
        if (isOpen) game->press("MsgBox/Window/Foot/OK");
        return isOpen;
    }
    // Buttons inside dialogs don't count, nor does NextLine, so a message or a speech alone isn't
    // taken for a screen. With nothing to touch the answer is no.
    bool isAnyScreenInReach() const {
        return std::ranges::any_of(game->touchables(), [](const engine::Object* object) {
            return object->path().find("/Dialogs/") == std::string::npos && object->name != "NextLine";
        });
    }
};

// Ways that several rows share. They are built in the order written, so one that is made of
// others, as foundGuild is of leaveGuild and found, has to stand after them.
const std::string plant = "Features/Farming > Plots/0 > 10070 > Seeds/Use",
                  sendOut = "Features/Expedition > Party/Auto > Buttons/Go",
                  growTree = "Features/Tree > Line0/1 > Detail/Window/Foot/OK > Confirm/Window/Foot/OK",
                  card = "Navigation/Character > Cells/Cell(Clone)",
                  pieces = "Features/Backpack > Tabs/Equipment",
                  shop = "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00001",
                  cashier = "Navigation/Shop > shop_ShopPanel/Tabs/Tabs/00000 > shop_Cashier/Tabs/Tabs/00000",
                  bindAccount = cashier + " > 0_002_000022/Buy > Foot/Yes > Foot/OK",
                  leaveGuild = "Navigation/Guild > Tabs/Row/00003 > Foot/Leave > Foot/Yes",
                  found = "Found > Name/Value > =Moths > Window/Foot/Yes > Foot/OK",
                  foundGuild = leaveGuild + " > " + found;

// clang-format off
const Spending spendings[] = {
    {"CashierForTavrin", Closed, cashier + " > 0_004_000024/Buy > Foot/Yes", bindAccount},
    {"CashierForNotRealMoney", Empty, cashier + " > 0_002_000022/Buy > Foot/Yes", bindAccount},
    {"BuyGoods", Refused, shop + " > 0_000001_000006 > ui/common_UIQualitySelection/Window/Foot/OK"},
    {"UseCoupon", Unreadable, "Rail/Settings > Menu/Coupon > =LANTERN > Foot/Yes"},
    {"Gacha", Offline, "Navigation/Gacha > Pulls/Ten > Foot/Yes"},

    {"RecoverPoint", Closed, "ActionPoints > Foot/OK", "", "Price/Value"},
    {"RecoverPoint", Refused, "Over/QuickExplore > Window/Foot/OK", "", "Window/Price/Cost"},
    {"RecoverPoint", Offline, shop + " > Rows/000003 > Restock > Window/Foot/OK", "", "Price/Value"},
    {"MopUpBattle", Closed, "Navigation/Quest > Categories/Row/00001 > Areas/Rows/90100 > Sheet/Enter > Rows/90100_001 > MopUp/Runs/Plus > MopUp/Button"},
    {"MopUpBattle", Refused, "Navigation/Quest > Sheet/MopUp > Cells/90100_002 > Runs/Most > Go"},
    {"EnterBattle", Empty, "Navigation/Quest > Sheet/Enter > Rows/90000_013 > Go/Battle"},

    {"FarmingPlanting", Closed, plant},
    {"FarmingSpeedUp", Unreadable, "Features/Farming > Plots/0 > 10072 > SpeedUps/Use", plant},
    {"FarmingReceive", Refused, "Features/Farming > Plots/0", plant + " > 2 h"},
    {"FarmingReceive", Offline, "Features/Farming > HarvestAll", plant + " > 2 h"},
    {"FarmingCrafting", Empty, "Features/Crafting > 10073 > 10074 > 10075 > 10076 > Table/Craft"},

    {"StartExpedition", Offline, sendOut},
    {"SettleExpedition", Closed, "Features/Expedition > 0_0000101/Collect", sendOut + " > SkipDeparture > 2 h"},
    {"SettleExpedition", Refused, "Over/Chest", "11 h"},
    {"StartExpedition", Unreadable, "IdleGame/Route > Sheet/Route > on Lakeside Walk > Sheet/Start > Foot/Yes", "1 h"},
    {"UpgradeExpeditionCollection", Closed, "Over/Collection > All > Confirm"},
    {"ReceiveTaskGift", Empty, "Over/Collection > Receive", "Over/Collection > All > Confirm"},
    {"UpgradeYggdrasill", Refused, growTree},
    {"ResetYggdrasill", Closed, "Features/Tree > Sheet/Reset > Foot/Yes > Foot/Yes", growTree},

    {"ReceiveTaskGift", Offline, "Navigation/Tasks > ReceiveAll"},
    {"RetrieveTaskGift", Closed, "Navigation/Tasks > Tabs/Row/00003 > Buttons/Retrieve > Foot/Yes", "24 h", "MsgBox/Window/Head/Message"},
    {"ReceiveGifts", Unreadable, "Rail/Gifts > Receive"},
    {"DeleteFriend", Empty, "Features/Friends > Buttons/Reject > Foot/Yes"},
    {"SendFriendsGift", Closed, "Features/Friends > social_Friends/Gifts"},
    {"GetFriendList", Closed, "Features/Friends", "Features/Friends > social_Friends/Gifts"},
    {"AddFriend", Refused, "Features/Friends > Tabs/Row/00003 > Buttons/Apply > Foot/Yes"},

    {"DonateKnight", Closed, "Navigation/Guild > Buttons/Donate > Foot/Yes", "", "MsgBox/Window/Head/Message"},
    {"ChangeKnightSkill", Empty, "Navigation/Guild > Buttons/Skills > Learn > Foot/OK", foundGuild},
    {"ChangeRecruitmentOfKnight", Closed, "Navigation/Guild > Buttons/Edit > Editing/Policy > Buttons/EditOk", foundGuild},
    {"ReplyApplyOfKnight", Refused, "Navigation/Guild > Tabs/Row/00002 > Foot/Agree > Foot/SelectAll > Foot/MultiOk", foundGuild},
    {"LeaveKnight", Unreadable, leaveGuild},
    {"CreateKnight", Offline, "Navigation/Guild > " + found, leaveGuild},
    {"SendKnightApply", Closed, "Navigation/Guild > Buttons/Apply > Foot/Yes", leaveGuild},
    {"ReplyInvitationOfKnight", Empty, "Navigation/Guild > Tabs/Row/00001 > Buttons/Apply", leaveGuild},

    {"UseItem", Closed, card + " > Growth/LevelUp > Window/Foot/OK"},
    {"LimitBreakCard", Refused, card + " > Growth/LimitBreak > Window/Foot/OK > Foot/Yes"},
    {"SetPreset", Empty, card + " > ShowEquipment > SavePreset > 0/Select"},
    {"UpdateTeam", Refused, "Navigation/Team > Buttons/Automatic > Window/Foot/OK"},
    {"UpdateTeam", Closed, "Features/Arena > Relay > Done"},
    {"UpgradeTeamTraining", Offline, "Navigation/Character > cardscreens_Character/Training > Auto > Confirm"},
    {"ChangeGuildSkill", Unreadable, "Features/GuildSkill > 0001_64001 > Learn > Foot/OK"},
    {"UseItem", Empty, pieces + " > Enlarge > Window/Foot/OK"},
    {"DoAction", Closed, pieces + " > ui/equipment_Pieces/Sell > All > equipment_Selector/OK > Foot/Yes"},
    {"DoAction", Refused, pieces + " > Details > Actions/Refine > Window/Foot/OK"},
    {"LockAssets", Offline, pieces + " > Details > Keep/Lock"},

    {"GetCasinoResult", Closed, "Others/a_99999997 > Stalls/Roulette > Spin"},
    {"ChangeProfile", Unreadable, "Profile > Facts/EditName > =Wick > Foot/Yes"},
    {"ChangeProfile", Closed, "Profile > Avatar/Edit > Birthday/Change > 17 > Choose > Foot/Done"},
};
// clang-format on

}  // namespace

// Each row runs once with its answer lost, after which client and server must agree. A row with a
// price then runs a second time with sound answers, to see that the gems taken match the label.
TEST_P(LostAnswers, CostNothing) {
    const Spending& row = GetParam();
    const Touches touches = read(row.touches);
    startInHub(regular());
    if (!row.before.empty()) {
        // These answers arrive, as no loss has been arranged yet. Going home afterwards lets the
        // row's own touches start from the hub.
        go(read(row.before));
        goHome();
    }
    // Brings guild and offers up to date, so that the comparison after the loss isn't disturbed by
    // older differences.
    fetchAll();

    // All touches but the last: for "Features/Backpack > Tabs/Equipment > Details > Keep/Lock" it
    // stops at the details, and Keep/Lock is left to send(). The stored text is taken after these
    // touches, so nothing they change passes for the work of the command.
    go({touches.begin(), touches.end() - 1});
    const std::string before = stored();
    lose(row.command, row.loss);
    send(row.command, touches.back());
    // EXPECT_TRUE keeps the two long texts out of the failure message. Without this check a touch
    // that changed nothing would pass as a loss well handled.
    EXPECT_TRUE(stored() != before) << "the server has done nothing";
    expectGuildAndOffersAsOnTheServer();
    if (row.price.empty()) return;

    // Drops what is left of the arranged losses, above all the many closings, or the second try
    // would be lost as well.
    server.clear();
    goOn(touches);
    // Both numbers are read before the touch. With 300 gems and a label of 50 the player must end
    // at 250; being charged for the lost try too would show as less.
    const int expected = gems() - number(row.price);  // without a number it is free
    send(row.command, touches.back());
    EXPECT_EQ(gems(), expected);
}

// The index makes the names unique, as several rows share a command: the three of RecoverPoint
// become RecoverPoint5, RecoverPoint6 and RecoverPoint7.
INSTANTIATE_TEST_SUITE_P(, LostAnswers, testing::ValuesIn(spendings),
                         [](const auto& row) { return row.param.command + std::to_string(row.index); });

// Borrows lose() and send() for tests without rows. GetParam() must not be called in them, since
// no parameter is set.
class LostChanges : public LostAnswers {};

TEST_F(LostChanges, AreSeenOnTheScreenThatStaysOpen) {
    startInHub(regular());
    go(read(shop + " > Rows/000003 > Restock"));  // the shop 2
    lose("RecoverPoint", Closed);
    send("RecoverPoint", "Window/Foot/OK");
    // Looks for the rows on the screen itself, where CostNothing compares just the data behind it.
    for (const auto& goods : ClientData::instance().goodsList.at("2"))
        EXPECT_NE(game->find(GoodsRules::RowKey(*goods, true)), nullptr) << goods->id;

    goHome();
    go(read(pieces + " > Details"));
    lose("LockAssets", Empty);
    send("LockAssets", "Keep/Lock");
    EXPECT_THAT(game->texts(), testing::Contains("Locked"));
}

// Like LostChanges, without rows of its own.
class LostEntries : public LostAnswers {};

// The challenge is closed, but the battle hasn't been fought.
TEST_F(LostEntries, OfArenaAndBossAreRepeatedForTheSamePass) {
    startInHub(regular());
    for (const char* way :
         {"Features/Arena > Duel > Challenge > Go/Battle", "Others/a_99999998 > Page/Fight > Go/Battle"}) {
        SCOPED_TRACE(way);
        const Touches touches = read(way);
        go({touches.begin(), touches.end() - 1});
        lose("EnterBattle", Closed);
        send("EnterBattle", touches.back());
        // Read after the lost entry, so whatever that one cost is already taken off. The same
        // number after the repeated entry and the victory shows that the repeat cost no further
        // pass.
        const double passes = serversPlayer().userdata.GetPoint("tp_playercpu");
        server.clear();
        goOn(touches);
        // A plain tap, because send() would wait for a screen and compare, while this entry is to
        // lead on into the battle.
        game->tap(touches.back());
        fightBattle(*game, BATTLE_RESULT::WIN);
        EXPECT_EQ(serversPlayer().userdata.GetPoint("tp_playercpu"), passes);
        goHome();
    }
}
