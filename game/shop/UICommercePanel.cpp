/*
 * Once enabled, the panel fetches the commerce data and then builds its tab bar. Setup and each
 * change of tab lead to SortNFilterCB, which restarts a single display routine; this opens the
 * cashier and shop panels if they are missing and shows the one that the active tab asks for. A
 * choice stored by PresetSelect steers the tab and the panel for the next display, and is
 * forgotten a frame after it was used.
 */
#include "game/shop/UICommercePanel.h"

#include "game/lobby/LobbyMode.h"
#include "game/shop/cashier/CashierPanel.h"
#include "game/shop/goods/UIShopPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

const std::string CASHIER_TAB = "cashier_0";

// A search for the part matches both the preset type "cashier" and the tab key "cashier_0".
bool MeansCashier(const std::string& typeOrTab) {
    return typeOrTab.find("cashier") != std::string::npos;
}

}  // namespace

void UICommercePanel::PresetSelect(const std::string& type, int shop, int goods, int product) {
    selectType = type;
    selectShopID = shop;
    selectGoodsID = goods;
    previewCashierID = product;
}

void UICommercePanel::Clear() {
    PresetSelect("", -1, -1, -1);
}

void UICommercePanel::enabled() {
    UIViewFlow::enabled();
    ServerAPI::GetCommerceData(
        Request(this, FailureDialog::Captioned("2_lobby_shop_getList", {this, &UICommercePanel::Close}))
            .Merge([this](const ServerAPI::UserDataReply&) { Setup(); }));
}

void UICommercePanel::Setup() {
    if (uiTab) {
        UITab::Keys tabs = UIShopPanel::CategoryTabs();
        tabs.insert(tabs.begin(), CASHIER_TAB);
        uiTab->Initialize("CommercePanel", tabs, true, {this, &UICommercePanel::SortNFilterCB});
        // An empty answer means no wish, and the tab bar keeps the tab it has.
        if (const std::string tab = PresetTab(); !tab.empty()) uiTab->activeTab = tab;
        uiTab->RefreshTabSelection();
    }
    SortNFilterCB();
}

std::string UICommercePanel::PresetTab() const {
    if (MeansCashier(selectType)) return CASHIER_TAB;
    // A "shop" with id -1 gives "" after a Close, so the last tab stays. On a first display it
    // goes on to the lookup, and to "tab_1" if no shop has that id.
    if (selectType.empty() || (!isFirstTime && selectShopID < 0)) return "";
    const auto shop = LookUp::first(ClientData::instance().shopList, &ShopInfo::shopID, selectShopID);
    return shop ? shop->type() : "tab_1";
}

void UICommercePanel::SortNFilterCB() {
    // The old routine is stopped first, so that two of them never switch the panels at the same
    // time.
    display.stop();
    if (isActive()) display = start(HandleDisplay());
}

engine::Routine<> UICommercePanel::HandleDisplay() {
    // What a second finger opened on the list that goes would stay above the next one.
    const Hold blocking = UILoading::Open();
    if (isFirstTime) co_await engine::nextFrame();
    LobbyMode* lobby = LobbyMode::instance();
    if (lobby && !cashierPanel) cashierPanel = lobby->OpenUIByConfig<CashierPanel>("2_lobby_cashier");
    if (lobby && !shopPanel) shopPanel = lobby->OpenUIByConfig<UIShopPanel>("2_lobby_shop");
    // Close has already cleared the preset and isFirstTime, and co_return skips the lines below
    // that would set the flag again.
    if (!cashierPanel || !shopPanel) co_return Close();

    const std::string tab = uiTab ? uiTab->activeTab : CASHIER_TAB;
    MeansCashier(tab) ? ShowCashier() : ShowShop(tab);
    co_await engine::nextFrame();
    // If another tab change stops the routine during the frame before this, the preset survives
    // and serves the next run.
    Clear();
    isFirstTime = true;
}

void UICommercePanel::ShowCashier() {
    if (shopPanel->isActive()) shopPanel->Close();
    // Set before the panel is activated, since its listing reads the id. A -1 is not passed on, so
    // it cannot wipe a request already made there.
    if (previewCashierID >= 0) cashierPanel->previewCashierID = previewCashierID;
    cashierPanel->object()->setActive(true);
}

void UICommercePanel::ShowShop(const std::string& tab) {
    cashierPanel->Close();
    shopPanel->PresetSelect(selectShopID, selectGoodsID, tab);
    // A panel that is already active is refreshed directly, since activating it would change
    // nothing.
    shopPanel->isActive() ? shopPanel->RefreshUI() : shopPanel->object()->setActive(true);
}

void UICommercePanel::Close() {
    OptionalWidgets::Show(cashierPanel, false);
    OptionalWidgets::Show(shopPanel, false);
    UIViewFlow::Close();
    Clear();
    isFirstTime = false;
}
