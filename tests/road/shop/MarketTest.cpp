/*
 * Buys goods in the shop and packs in the cashier, and checks that the server's player, the
 * client's copy and the screen agree afterwards. The fixture's helpers open a place by command,
 * choose a tab, confirm a purchase and click through its result; the tests chain them and put
 * faults on the server in between. A guest has to bind an account before a pack can be bought,
 * which leads through the title back to the hub, so the cashier must be opened again after it.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "game/lobby/LobbyHooks.h"
#include "game/lobby/banners/UIBannerPanel.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/net/apidata/CashierData.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/stage/Failing.h"

namespace {

using testing::HasSubstr;

class Market : public StageTest {
  public:
    static constexpr int gems = 10000, gold = 10003, tickets = 10012;

    // Settles twice: what begins only during the wait is seen through by the second settle.
    void rest() {
        game->settle();
        game->wait(0.6);
        game->settle();
    }
    void command(CommandType type, int param1 = -1, int param2 = -1) {
        CommandManager::Execute(CommandData(type, param1, param2));
        rest();
    }
    // Runs over a copy of the buttons, since a press may open or close screens and so change the
    // list itself. Empty entries and buttons of hidden screens are passed over.
    void choose(const std::string& tab) {
        for (UIButton* button : std::vector(UIButton::eventButtons))
            if (button && button->isActive() && button->buttonID == tab) game->press(*button->object());
        rest();
    }
    // Presses whatever step of the reveal can be pressed until the last button is in reach, so it
    // serves results with a reveal and results without one.
    void closeResult(const std::string& button) {
        game->await("the result", [&] {
            for (const char* tap : {"Step/Tap", "Picture/Tap", "Continue"})
                if (game->canPress(tap)) game->press(tap);
            return game->canPress(button);
        });
        game->tap(button);
        rest();
    }
    // Confirms the quantity the window offers and does not wait for the reply: the caller goes on
    // with answer() or closeResult(), depending on what the server was told to do.
    void buyGoods(const std::string& row) {
        game->tap(row);
        game->tap("ui/common_UIQualitySelection/Window/Foot/OK");
    }
    // Must be called as a guest with the cashier open. The tap on a price brings the warning,
    // "Yes" starts the binding, and the second answer closes the message after it. It ends in the
    // hub, not in the cashier.
    void bindAccount(const std::string& buyButton) {
        game->tap(buyButton);
        EXPECT_EQ(game->answer("Yes"), caption("0_SDKFailedWarning_Cashier_IsGuest"));
        game->await("the binding", [] { return !PlatformSDKManager::IsGuest(); });
        game->answer();
        game->awaitScene("0_Title");  // a bound account logs in anew
        // Cleared before the walk, so that the count below covers this login alone: it must not
        // fetch the icons a second time.
        server.clear();
        game->walkToLobby();
        EXPECT_EQ(server.count("android/icons"), 0);
        rest();
    }
    // Reads the amount from the server's player, where a missing item counts as 0, and checks on
    // each call that the client holds the same. So it can be called only when the client has taken
    // in the last reply.
    int held(int id) const {
        const server::Player player = serversPlayer();
        const auto item = std::ranges::find(player.item, id, &Item::id);
        const int amount = item == player.item.end() ? 0 : item->amount;
        EXPECT_EQ(ClientData::instance().GetItemAmount(id), amount) << id;
        return amount;
    }

    // A purchase in the shop ends at this button, one in the cashier at End/Close.
    const std::string rewardsOK = "ui/common_UIRewardRes/Window/Foot/OK";
};

TEST_F(Market, GoodsAreBoughtAndTheirBadgesGo) {
    startInHub({.things = {{gold, 9000}}});
    const int goldBefore = held(gold);
    game->tap("Navigation/Shop");
    rest();
    // The tab and a good of the list it replaces are pressed together.
    game->pressBoth(game->get("shop_ShopPanel/Tabs/Tabs/00001"), game->get("0_001_000021"));
    rest();
    EXPECT_FALSE(game->find("ui/shop_PackDetail"));  // nothing opens on a list that goes
    game->snapshot("shop");
    EXPECT_TRUE(game->find("000004/Badge/Dot") && game->find("000003/Badge/Dot"));

    buyGoods("0_000001_000001");
    game->awaitButton("Step/Tap");
    game->wait(1.2);
    game->snapshot("shop-reveal");
    game->pressBack();  // skips the reveal, and leaves the shop below it open
    closeResult(rewardsOK);
    // The row's name now starts with 1 instead of 0, so a sold-out good has to be looked up under
    // its new name.
    EXPECT_EQ(game->text("1_000001_000001/Closed"), caption("2_lobby_shop_soldOut_daily"));
    EXPECT_FALSE(game->find("000004/Badge/Dot"));

    // The refusal's own text must follow the caption on a new line.
    server.play({.at = "BuyGoods", .kind = Kind::Refusal, .text = "Closed for lunch", .number = -1});
    buyGoods("0_000001_000006");
    EXPECT_EQ(game->answer(), caption("2_lobby_shop_buyGoodsFailed") + "\nClosed for lunch");
    // The server does its work and then sends an empty reply, so the purchase counts and the game
    // must still come to the result.
    server.play({.at = "BuyGoods", .kind = Kind::Empty, .afterWork = true});
    const int ticketsBefore = held(tickets);
    buyGoods("0_000001_000006");
    closeResult(rewardsOK);
    // goldBefore was read before all the purchases, so the difference of 5000 also shows that the
    // refused attempt cost nothing.
    EXPECT_EQ(std::pair(held(gold), held(tickets)), std::pair(goldBefore - 5000, ticketsBefore + 1));
    EXPECT_TRUE(game->shows(std::to_string(goldBefore - 5000)));

    game->tap("Shops/Rows/000003");
    rest();
    // This badge outlasted the purchase above and goes only now that its shop has been visited.
    EXPECT_FALSE(game->find("000003/Badge/Dot"));
    game->snapshot("shop-stalls");
    game->tap("Restock");
    game->wait(0.4);
    game->tap("Window/Foot/OK");
    rest();
    // The free restock is used up by the one just confirmed.
    EXPECT_FALSE(game->find("Restock/Free"));
    choose("tab_2");
    game->snapshot("shop-exchange");
    EXPECT_THAT(game->text("000002/Countdown"), HasSubstr("4 d "));
    game->pressBack();
    game->awaitButton("Navigation/Shop");
    EXPECT_TRUE(CharacterCardCG::GetActive()->isActive());
}

TEST_F(Market, AGuestBindsTheAccountAndBuysPacksForGemsAndForMoney) {
    startInHub(veteran());
    command(CommandType::CASHIER);
    game->snapshot("cashier-packs");
    const int gemsBefore = held(gems);
    // Only the binding comes of this tap: no gems are spent, as the check against gemsBefore shows
    // later.
    bindAccount("0_002_000022/Buy");
    command(CommandType::CASHIER);

    server.play({.at = "CashierPreCheck", .kind = Kind::Refusal, .text = "Not now", .number = -1});
    game->tap("0_002_000022/Buy");
    EXPECT_EQ(game->answer(), caption("99_purhcase_precheckFailed") + "\nNot now");
    server.play({.at = "CashierForNotRealMoney", .kind = Kind::Empty, .afterWork = true});
    game->tap("0_002_000022/Buy");
    game->answer("Yes");
    closeResult("End/Close");
    EXPECT_EQ(held(gems), gemsBefore - 200);
    // The bought pack is closed under its new name, and its neighbour is still on sale.
    EXPECT_TRUE(game->find("1_002_000022/Closed") && !game->find("0_003_000023/Closed"));

    game->tap("0_004_000024");
    rest();
    game->snapshot("cashier-detail");
    lobbyHooks.gacha.GetGachaPrefab = [](const Stuff&) { return nullptr; };  // the result comes at once
    game->tap("Card/Buy");
    game->answer("Yes");
    game->awaitButton("End/Close");
    // The result must lie in front of the pack's detail, which was open when the pack was bought.
    EXPECT_TRUE(game->get("ui/battle_x_btSettle_onlyReward").get<UIViewFlow>()->isInFront());
    closeResult("End/Close");
    EXPECT_EQ(held(10001), 500);
    EXPECT_EQ(game->text("0_004_000024/Notes/Limit"), "2 of 3 left");

    game->tap("Wallet/GemHistory");
    rest();
    game->snapshot("cashier-gems");
    // The two entries are the purchases above: 200 gems paid for the first pack, 500 received with
    // the second.
    EXPECT_TRUE(game->shows("-200") && game->shows("+500"));
    game->pressBack();
    game->tap("Wallet/GemHistory");
    rest();
    // The history was opened twice but asked for once, so the second time it comes from what the
    // client kept.
    EXPECT_EQ(server.count("QueryLog"), 1);
}

TEST_F(Market, CommandsLandWhereTheySayAlsoTheSecondTime) {
    startInHub(veteran());
    // The second round finds screens that were opened and closed before, and has to land in the
    // same places.
    for (int time = 0; time < 2; ++time) {
        command(CommandType::SHOP, 1, 42);
        EXPECT_TRUE(game->canPress("0_000001_000042"));
        game->pressBack();
        command(CommandType::CASHIER, 13);
        EXPECT_TRUE(game->find("1_003_000013/Closed") && !game->find("Arrows/Next"));  // held, so the last
        game->snapshot("cashier-passes");
        choose("2");
        EXPECT_TRUE(game->canPress("0_002_000022/Buy"));
        game->pressBack();

        command(CommandType::SHOP_ABOVE, 3);
        EXPECT_TRUE(game->canPress("0_000003_000001"));
        game->pressBack();
        for (const auto& [type, id, name] : {std::tuple{CommandType::CASHIER_BUTTON, 22, "Apprentice's Pack"},
                                             {CommandType::EXPRESS_CASHIER, 2, "Pouch of Gems"}}) {
            command(type, id);
            EXPECT_TRUE(game->shows(name));
            game->snapshot("cashier-one-pack");
            game->pressBack();
        }
        // For an id without a product nothing may open, so the hub's own button stays in reach.
        command(CommandType::EXPRESS_CASHIER, 999);
        EXPECT_TRUE(game->canPress("Navigation/Shop"));
    }
}

TEST_F(Market, TheHubsBannersOfferTheirPacks) {
    startInHub(veteran(), wide, "tw");
    auto* carousel = engine::findFirst<UIBannerPanel>();
    for (const auto& [page, product] : {std::pair{3, 22}, {4, 2}}) {
        // The carousel turns by itself; the limit of 30 seconds keeps a carousel that stands still
        // from holding up the test forever.
        for (int second = 0; second < 30 && carousel->GetActiveIndex() < page; ++second) game->wait(1);
        game->wait(1.5);
        game->tap(fmt::format("View/Rows/{:03}", page));
        rest();
        EXPECT_TRUE(game->shows(CashierData::GetInstance().GetProduct(product)->GetName()));
        game->snapshot("cashier-banner-wide");
        game->pressBack();
    }
}

TEST_F(Market, EveryFailureOfAShopIsTold) {
    startInHub(veteran());
    // The third argument brings the game to the place, the fourth sends the request that is to
    // fail. Here opening the shop is itself the request, so there is nothing to prepare.
    expectFailuresAreTold(*this, "GetShopList", [] {}, [this] { command(CommandType::SHOP_ABOVE, 1); });
    expectFailuresAreTold(
        *this, "BuyGoods", [this] { command(CommandType::SHOP, 1); },
        [this] { buyGoods("0_000001_000006"); });
}

TEST_F(Market, EveryFailureOfTheCashierIsTold) {
    startInHub(veteran());
    const auto open = [this] { command(CommandType::CASHIER); };
    open();
    // Bound once beforehand, as a guest's tap would end at the warning and never reach the
    // purchase.
    bindAccount("0_004_000024/Buy");
    expectFailuresAreTold(*this, "CashierForTavrin", open, [this] {
        game->tap("0_004_000024/Buy");
        game->answer("Yes");
    });
    expectFailuresAreTold(*this, "QueryLog", open, [this] { game->tap("Wallet/GemHistory"); });
}

TEST_F(Market, AMarketThatCannotBeFetchedClosesAndOpensTheNextTime) {
    startInHub();
    // Closed so many times that trying again does not help either.
    server.play({.at = "GetCommerceData", .kind = Kind::Close, .times = 99});
    game->tap("Navigation/Shop");
    EXPECT_EQ(game->answer(), caption("2_lobby_shop_getList") + caption("error_connect"));
    server.clear();
    // The failed fetch must not be remembered: with the server well again, the same shop opens.
    command(CommandType::SHOP, 2);
    game->awaitButton("Restock");
}

}  // namespace
