/*
 * Lists the cashier's products by category, or only the products whose ids it was given, and shows
 * the platform's coins. Enabling leads to Refresh, which fetches the data if needed, builds the
 * tabs and relists; a change of tab or a purchase goes through RefreshCB to Relist, which replaces
 * the running ShowList routine. A product to preview decides the tab and the page, and is
 * remembered for later refreshes until the tab changes. Closing takes effect only when the user
 * data has been fetched again.
 */
#include "game/shop/cashier/CashierPanel.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shop/cashier/CashierCard.h"
#include "game/shop/cashier/CashierContent.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/ListFrame.h"
#include "game/ui/lists/UICenterOn.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/LookUp.h"

namespace {

// Without a row the pager stays where it is, as far as there are pages.
void TurnPager(const BaseScrollView& view, const BaseScrollViewObject* row, bool startsAnew) {
    auto* pager = view.object()->get<UICenterOn>();
    if (!pager) return;
    const std::vector<engine::Object*> pages = view.GetSortObjects();
    // With the pager at index 4 and 3 rows left, the page becomes 2, the last one.
    int page = startsAnew ? 0 : std::min(pager->activeIndex, view.counter() - 1);
    // The page is the row's place among the view's sorted objects, which can differ from the order
    // of the product list.
    if (row) page = static_cast<int>(std::ranges::find(pages, row->object()) - pages.begin());
    pager->SetTotal(view.counter());
    // AutoMove takes a distance: from page 1 to page 4 it is 3.
    pager->AutoMove(page - pager->activeIndex);
    pager->UpdateLastNextBtn();
}

}  // namespace

void CashierPanel::OpenSpecifyCashier(const std::vector<int>& ids) {
    LobbyMode* lobby = LobbyMode::instance();
    if (ids.empty() || !lobby) return;
    auto* panel = lobby->OpenUIByConfig<CashierPanel>("2_lobby_cashierForSpecify");
    if (!panel) return engine::logWarning("Cannot find this panel by config: 2_lobby_cashierForSpecify");
    // The ids must be there before the panel is activated, because enabled() starts the listing
    // that filters by them.
    panel->cashierIDs = ids;
    panel->object()->setActive(true);
}

void CashierPanel::ShowCashierDetail(CashierContent* viewer, const Product& product,
                                     engine::Handler<> updateCB) {
    LobbyMode* lobby = LobbyMode::instance();
    // A viewer from the caller comes first, then the lobby's own; if there is neither, the player
    // gets a message.
    if (!viewer && lobby) viewer = lobby->OpenUIByConfig<CashierContent>("2_lobby_cashierProdView");
    if (!viewer) return ServerAPI::ShowSystemMessage(Caption::Get("uipop_prefabDoesntExsist"), {});
    viewer->Setup(product, std::move(updateCB));
}

void CashierPanel::enabled() {
    UIViewFlow::enabled();
    // If the answer to an earlier Close is still on its way, it finds false and leaves the panel
    // open.
    isClosing = false;
    // Without a single view there is nowhere to list products, so the panel closes at once.
    const bool hasView =
        std::ranges::any_of(scrollViewList, [](const auto& entry) { return entry.second != nullptr; });
    hasView ? Refresh() : Close();
}

void CashierPanel::Refresh() {
    UpdatePoint();
    const auto show = [this] {
        RefreshUITab();
        Relist();
    };
    if (fetchDataByCommerce) return show();
    // The handler owns the overlay, so the loading screen stays for as long as the handler exists.
    ServerAPI::GetUserData({"Cashier"}, true, true, {this, [show, overlay = UILoading::Open()] { show(); }});
}

void CashierPanel::RefreshCB() {
    // Only the request is dropped. lastPreviewCashierID stays, so the list comes back to the same
    // product after a purchase.
    previewCashierID = -1;
    UpdatePoint();
    Relist();
}

void CashierPanel::SortNFilterCB() {
    isSwitchedTab = true;
    // Without this, ChooseCategory would find the old preview again and pull the bar back to its
    // category.
    lastPreviewCashierID = -1;
    RefreshCB();
}

void CashierPanel::WatchDetail(Product product) {
    ShowCashierDetail(productViewer, product, {this, &CashierPanel::RefreshCB});
}

void CashierPanel::Close() {
    if (isActive()) PopUI(this);
    isClosing = true;
    const auto end = [this, overlay = UILoading::Open()] {
        // After two calls of Close, only the first answer does the work; the second finds false
        // too.
        if (!std::exchange(isClosing, false)) return;  // it was shown again meanwhile
        previewCashierID = -1;
        object()->setActive(false);
        // The handler is taken out before it runs, so it runs once, and a new closeCB that it may
        // set is not lost.
        std::exchange(closeCB, {})();
    };
    ServerAPI::GetUserData({"UserData", "LoginBonus", "Item", "Qualify", "Card", "Asset", "Flag", "PlayLog",
                            "Benefit", "Cashier"},
                           false, true, {this, end});
}

// -- The platform's coins --

void CashierPanel::UpdatePoint() {
    // A dash stands in until the platform has answered; the number is then read from GetCoins, not
    // from the text passed to the handler.
    OptionalWidgets::Write(PlatformPointLabel, "-");
    PlatformSDKManager::UpdateUserCoins(
        {this, [this](const std::string&) {
             OptionalWidgets::Write(PlatformPointLabel, std::to_string(PlatformSDKManager::GetCoins()));
         }});
    OptionalWidgets::Show(PlatformPointObject, PlatformSDKManager::CanDisplayCoinData());
}

void CashierPanel::OpenPayment() {
    PlatformSDKManager::OpenDepositPage({this, [this](const std::string&) { UpdatePoint(); }});
}

// -- Listing --

// The bar builds its rows anew only when the categories have changed.
void CashierPanel::RefreshUITab() {
    if (!uiTab) return;
    UITab::Keys tabs;
    // The tab keys are the category numbers as text, which ChooseCategory turns back into numbers.
    for (const int category : CashierData::GetInstance().cashCategory)
        tabs.push_back(std::to_string(category));
    uiTab->Initialize("Cashier", tabs, true, {this, &CashierPanel::SortNFilterCB});
}

int CashierPanel::GetCategoryViewID(int categoryID) {
    // The config is read at the first call and kept. If it maps only "3" to 1, category 3 gets
    // view 1, and category 9, or -1 for all, gets the default.
    if (!_categoryScrollView)
        engine::readJson(ConfigStringData::GetConfig("2_lobby_CashierCategoryView"),
                         _categoryScrollView.emplace());
    const int* view = _categoryScrollView->get(std::to_string(categoryID));
    return view ? *view : CashierData::DEFAULT_CATEGORY;
}

CashierData::Products CashierPanel::CollectProducts() const {
    return LookUp::all(CashierData::GetInstance().productList(), [this](const Product& product) {
        // A given list of ids replaces the test for visibility, so its products are listed even
        // where IsVisible() says no.
        return cashierIDs.empty() ? product->IsVisible() : std::ranges::count(cashierIDs, product->id) > 0;
    });
}

// -1 for all.
int CashierPanel::ChooseCategory(const CashierData::Product* preview) {
    // Without a tab bar the preview's category alone narrows the list.
    if (!uiTab) return preview ? preview->category : -1;
    if (preview) uiTab->activeTab = std::to_string(preview->category);
    uiTab->RefreshTabSelection();
    // A tab whose key is not a number counts as all categories.
    return engine::parseInt(uiTab->activeTab).value_or(-1);
}

void CashierPanel::Relist() {
    // A list still being filled is given up, so its rows cannot mix with those of the new one.
    listing.stop();
    if (isActive()) listing = start(ShowList());
}

engine::Routine<> CashierPanel::ShowList() {
    if (refreshAnimateWhenContentChange) refreshAnimateWhenContentChange->ResetToBeginning();
    const Hold overlay = UILoading::Open();
    displayProductList = CollectProducts();
    if (previewCashierID != -1) lastPreviewCashierID = previewCashierID;
    // Searched among the collected products only, so a hidden product, or one outside the given
    // ids, yields no preview and does not move the tab. It has to come before the filter by
    // category, which depends on it.
    const Product preview =
        LookUp::first(displayProductList, &CashierData::Product::id, lastPreviewCashierID);
    const int category = ChooseCategory(preview.get());

    const auto* listed = scrollViewList.get(GetCategoryViewID(category));
    const engine::Ref<BaseScrollView> view = listed ? *listed : nullptr;
    // Having no view for the category always closes the panel; having no products does so only if
    // the config asks for it. The list is tested before the category filter, so one empty category
    // does not close the cashier.
    if (!view ||
        (displayProductList.empty() && ConfigIntData::GetConfig("2_cashier_force_close_action") >= 1)) {
        UIPopUpNoReply::Quick(Caption::Get("2_cashier_force_close"));
        co_return Close();
    }
    // Views are compared, not ids, so a view entered under two ids is not hidden again by its
    // second entry.
    for (const auto& [id, other] : scrollViewList) {
        OptionalWidgets::Show(other, other == view);
        if (other) ListFrame::ShowAround(*other->object(), other == view);
    }
    if (category >= 0)
        std::erase_if(displayProductList,
                      [category](const Product& product) { return product->category != category; });

    engine::Ref<BaseScrollViewObject> previewRow;
    // The references stay valid because the routine waits for ShowList below, which keeps its
    // locals alive while rows are filled.
    const auto fill = [&](int, const Product& product, BaseScrollViewObject* row, bool& res) {
        auto* card = row->object()->get<CashierCard>();
        res = card != nullptr;
        if (!res)
            return engine::logWarning(
                engine::compose("Get CashierCard failed (product id: {0})", product->id));
        card->Setup(product, {this, &CashierPanel::RefreshCB}, {this, &CashierPanel::WatchDetail});
        if (product == preview) previewRow = row;
    };
    view->SetSort(BaseScrollView::SortByNumericNameAscending);
    // A first display or a new tab starts at the top; a refresh, such as after a purchase, keeps
    // the position.
    const bool startsAnew = isFirstTime || isSwitchedTab;
    co_await view->ShowList(displayProductList, fill, {},
                            startsAnew ? ScrollTarget::Start : ScrollTarget::Stay);

    // Only now are the rows in place and previewRow known, so the pager can count and find them.
    TurnPager(*view, previewRow, startsAnew);
    if (refreshAnimateWhenContentChange) refreshAnimateWhenContentChange->ResetAnimate();
    // Reset only at the end: a run that is stopped midway leaves the flags set, and the next one
    // still starts at the top.
    isFirstTime = isSwitchedTab = false;
}
