/*
 * Lists the shops of the active tab and the goods of the selected shop, and sells those goods.
 * Every listing is a routine started through Relist, so a new one replaces the one still running.
 * A full listing applies a preset tab, settles which shop is selected, then shows that shop's
 * goods; a click on a shop repeats only the last step. The selection and the first-time flags
 * carry over between listings, and ClientData supplies the shops, the shelves and the amounts
 * held.
 */
#include "game/shop/goods/UIShopPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/Panel.h"
#include "game/equipment/list/HoldingNumber.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/points/UIPlayLogConsumeButton.h"
#include "game/shop/ShopWidgets.h"
#include "game/shop/goods/GoodsPurchase.h"
#include "game/shop/goods/GoodsRules.h"
#include "game/shop/goods/UIGoods.h"
#include "game/shop/goods/UIShop.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/effects/time/UIReciprocal.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

std::shared_ptr<ShopInfo> FindShop(int id) {
    return LookUp::first(ClientData::instance().shopList, &ShopInfo::shopID, id);
}

ClientData::Shared<GoodsInfo>& ShelfOf(int shopID) {
    return ClientData::instance().goodsList[std::to_string(shopID)];
}

// As near to the middle as the ends of the list allow.
void BringIntoView(const BaseScrollView& list, const BaseScrollViewObject* row) {
    // Measures the way from the row to the centre of the visible area, in the view's own
    // coordinates. Without a row, which is the usual case when nothing was preset, the list stays
    // where it is.
    engine::ScrollView* view = list.ScrollView;
    if (!row || !view) return;
    const glm::vec2 way =
        view->panel()->view().centre() - glm::vec2(view->object()->toLocal(row->object()->position()));
    // The flags act as 0 or 1, so the list moves only along the axes it scrolls. A row near an end
    // would pull the list past its edge, which the next call corrects.
    view->moveRelative(way * glm::vec2(view->shouldMoveHorizontally(), view->shouldMoveVertically()));
    view->restrictWithinBounds();
}

void ShowShopCurrency(UIItem* widget, int itemID) {
    // The plain gem id stands for both kinds together, while the paid gem's own id does not set
    // this flag.
    if (!widget) return;
    // Gems of both kinds pay for goods.
    const bool isAnyGem = ItemData::IsGem(itemID) && !ItemData::IsPaidGem(itemID);
    widget->isCurrency = isAnyGem ? ItemData::Currency::GEM : ItemData::Currency::NO;
    if (itemID > 0)
        widget->PreSetup(itemID, [itemID](UIItem*) {
            CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, itemID, 1));
        });
    // A shop without a second currency has an id of 0 or less there, and its widget is hidden.
    OptionalWidgets::Show(widget, itemID > 0);
    if (itemID > 0) widget->UpdateUI();
}

}  // namespace

// Each type appears once, in the order in which the shop list first mentions it.
std::vector<std::string> UIShopPanel::CategoryTabs() {
    std::vector<std::string> tabs;
    for (const auto& shop : ClientData::instance().shopList)
        if (std::ranges::count(tabs, shop->type()) == 0) tabs.push_back(shop->type());
    return tabs;
}

// Only stores the wish. The flag stays up until ShowAll has run to its end, so a listing that is
// cut short by another RefreshUI hands the preset on to it.
void UIShopPanel::PresetSelect(int shop, int goods, const std::string& tab) {
    if (shop != -1) selectShopID = shop;
    selectGoodsID = goods;
    selectTab = tab;
    isPreSelect = true;
}

void UIShopPanel::enabled() {
    UIViewFlow::enabled();
    // Inside the commerce panel the data is already there. Alone, the panel has to fetch it before
    // it can build its tabs, and a failure closes it.
    if (fetchDataByCommerce) return ShowTabsAndList();
    ServerAPI::GetShopList(
        Request(this, FailureDialog::Captioned("2_lobby_shop_getList", {this, &UIShopPanel::Close}))
            .Merge([this](const ServerAPI::UserDataReply&) { ShowTabsAndList(); }));
}

void UIShopPanel::ShowTabsAndList() {
    if (uiTab) uiTab->Initialize("ShopPanel", CategoryTabs(), true, {this, &UIShopPanel::SortNFilterCB});
    RefreshUI();
}

void UIShopPanel::RefreshUI() {
    Relist(ShowAll());
}

void UIShopPanel::SortNFilterCB() {
    // Another tab or order brings other rows, so the old scroll positions mean nothing and both
    // lists start at their top.
    isFirstTime_shop = isFirstTime_goods = true;
    RefreshUI();
}

// Keeps the shop list as it stands and only tells its rows which shop is selected now; the goods
// list alone is built again.
void UIShopPanel::ClickShopCB(int id) {
    if (id == selectShopID) return;
    selectShopID = id;
    selectGoodsID = -1;
    // The player's own choice ends a pending preset. Relist below may stop the ShowAll that would
    // have cleared the flag.
    isPreSelect = false;
    isFirstTime_goods = true;
    if (refreshAnimateWhenContentChange) refreshAnimateWhenContentChange->ResetToBeginning();
    if (shopScrollView)
        for (BaseScrollViewObject* row : shopScrollView->GetObjects())
            if (auto* shop = row ? row->object()->get<UIShop>() : nullptr) shop->UpdateStatus(id);
    Relist(ShowGoodsList());
}

// -- Listing --

void UIShopPanel::Relist(engine::Routine<> routine) {
    // Two listings at once would fill the same scroll views and change the same selection. A panel
    // that is not active starts none, and enabled() lists again later.
    listing.stop();
    if (isActive()) listing = start(std::move(routine));
}

// The order matters: the tab decides which shops are listed, and listing them may change
// selectShopID, which the goods list reads. The preset flag is cleared last because both lists
// need it to find their row.
engine::Routine<> UIShopPanel::ShowAll() {
    if (isPreSelect && uiTab) ApplyPresetTab();
    if (shopScrollView) co_await ShowShopList();
    co_await ShowGoodsList();
    isPreSelect = false;
}

void UIShopPanel::ApplyPresetTab() {
    const auto shop = FindShop(selectShopID);
    // A tab that was asked for wins over the type of the preset shop. With neither, the active tab
    // stays.
    if (!selectTab.empty() || shop) uiTab->activeTab = selectTab.empty() ? shop->type() : selectTab;
    selectTab.clear();
    uiTab->RefreshTabSelection();
    if (refreshAnimateWhenContentChange) refreshAnimateWhenContentChange->ResetToBeginning();
}

engine::Routine<> UIShopPanel::ShowShopList() {
    const auto shops = LookUp::all(ClientData::instance().shopList, [this](const auto& shop) {
        return shop->IsInTime() && (!uiTab || shop->type() == uiTab->activeTab);
    });
    // The selected shop may belong to another tab or be out of time. The one with the highest
    // order then takes its place, which is also the top row: of orders 3, 8 and 5 it is 8. If
    // there is no shop, or the highest order is negative, the id becomes -1, and ShowGoodsList
    // closes the panel.
    if (!LookUp::first(shops, &ShopInfo::shopID, selectShopID)) {
        const auto first = std::ranges::max_element(shops, {}, &ShopInfo::order);
        selectShopID = first != shops.end() && (*first)->order > -1 ? (*first)->shopID : -1;
        selectGoodsID = -1;
        isFirstTime_shop = isFirstTime_goods = true;
    }

    engine::Ref<BaseScrollViewObject> preset;
    // Capturing by reference works because the routine keeps its locals while it awaits ShowList.
    // Through res the row reports whether it carries the expected widget.
    const auto fill = [&](int, const std::shared_ptr<ShopInfo>& shop, BaseScrollViewObject* row, bool& res) {
        auto* widget = row->object()->get<UIShop>();
        res = widget != nullptr;
        if (!res)
            return engine::logWarning(
                engine::compose("Didn't attach UIShop script. (shop id: {0})", shop->shopID));
        widget->Setup(shop, selectShopID, {this, &UIShopPanel::ClickShopCB});
        // Padded to six digits, so that order 12 becomes "000012"; the descending sort then puts
        // the highest order on top.
        row->SetupUID(engine::compose("{0:000000}", shop->order));
        if (isPreSelect && shop->shopID == selectShopID) preset = row;
    };
    shopScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    co_await shopScrollView->ShowList(shops, fill, {},
                                      isFirstTime_shop ? ScrollTarget::Start : ScrollTarget::Stay);
    BringIntoView(*shopScrollView, preset);
    // An empty list leaves the flag up, so the first list that has rows still starts at its top.
    if (!shops.empty()) isFirstTime_shop = false;
}

engine::Routine<> UIShopPanel::ShowGoodsList() {
    const auto shop = FindShop(selectShopID);
    // With no shop to show there is nothing for the panel to do, so it closes instead of standing
    // empty.
    if (!shop) co_return Close();
    ShowShopHead(*shop);
    if (!goodsScrollView) co_return;

    // The amounts are kept in members because UpdateHoldingNumber shows them after the list is
    // done.
    const ClientData::AssetSize held = ClientData::instance().GetAssetSize();
    size_equip = held.equip;
    size_isntEquip = held.isntEquip;
    // Says which of the two stores has no room left; each row compares it with the stores its
    // goods go into.
    const GoodsRules::Stores full{size_equip >= maxsize_equip(), size_isntEquip >= maxsize_isntEquip()};
    // Without tabs there is no order to choose, and the goods are listed ascending.
    const bool isAscending = !uiTab || uiTab->order == SortOrder::ASCENDING;
    // Goods already out of time are not listed. Those that run out while the list is open stay,
    // and their card tells the reason.
    const auto onSale =
        LookUp::all(ShelfOf(shop->shopID), [](const auto& goods) { return goods->IsInTime(); });

    // Gathers, row by row, the stores that the listed goods go into. It is complete only after
    // ShowList, so the holding numbers are updated at the end.
    GoodsRules::Stores needed;
    engine::Ref<BaseScrollViewObject> preset;
    const auto fill = [&](int, const std::shared_ptr<GoodsInfo>& goods, BaseScrollViewObject* row,
                          bool& res) {
        auto* widget = row->object()->get<UIGoods>();
        res = widget != nullptr;
        if (!res)
            return engine::logWarning(
                engine::compose("Didn't attach UIShop script. (goods id: {0})", goods->shopID));
        const GoodsRules::Stores stores = GoodsRules::StoresOf(*goods);
        needed.Add(stores);
        widget->Setup(goods, {this, &UIShopPanel::ClickGoodsCB});
        // Has to be set before UpdateStatus, which reads it for the reason. Goods that may go into
        // both stores count as blocked as soon as one of them is full.
        widget->isEquipReachMax = stores.Meet(full);
        widget->UpdateStatus();
        // The key and the sort below must get the same direction, or sold-out goods would come
        // first.
        row->SetupUID(GoodsRules::RowKey(*goods, isAscending));
        if (isPreSelect && goods->id == selectGoodsID) preset = row;
    };
    goodsScrollView->SetSort(NumericNameOrder{isAscending});
    co_await goodsScrollView->ShowList(onSale, fill, {},
                                       isFirstTime_goods ? ScrollTarget::Start : ScrollTarget::Stay);
    if (!onSale.empty()) isFirstTime_goods = false;

    co_await engine::seconds(0.2);
    goodsScrollView->Refresh(preset ? ScrollTarget::Stay : ScrollTarget::Start);
    BringIntoView(*goodsScrollView, preset);
    if (refreshAnimateWhenContentChange) refreshAnimateWhenContentChange->ResetAnimate();
    UpdateHoldingNumber(needed.equip, needed.isntEquip);
    RefresUITable();
}

// Fills what stands above the goods. It runs before the goods are listed, so the head already
// shows the new shop while the rows are still being built.
void UIShopPanel::ShowShopHead(const ShopInfo& shop) {
    OptionalWidgets::Write(title, shop.GetName());
    ShopWidgets::WriteOrHide(shop_time, shop.GetTimeHint());
    if (shop_timeHint) shop_timeHint->Setup(shop.showTimeHintType);
    ShowShopCurrency(uiCurrency, shop.currency);
    ShowShopCurrency(uiCurrency2, shop.currency2);
    if (uiRefreshBtn) {
        OptionalWidgets::Show(uiRefreshBtn, shop.HasDailyLimit());
        // Only a shop with a periodic limit offers a restock. Its button gets the shop's id and
        // lists everything again through RefreshUI.
        if (shop.HasDailyLimit()) uiRefreshBtn->Setup({shop.shopID}, {this, &UIShopPanel::RefreshUI});
        OptionalWidgets::Show(refreshFreeHint, shop.RestDailyTimes() > 0);
    }
    RefresUITable();
}

// Shows the held amount only for stores that the listed goods go into. The layout comes last,
// after both numbers have been shown or hidden.
void UIShopPanel::UpdateHoldingNumber(bool hasEquip, bool hasIsntEquip) {
    OptionalWidgets::Show(hint_equipSize, hasEquip);
    OptionalWidgets::Show(hint_isntEquipSize, hasIsntEquip);
    if (hint_equipSize && hasEquip) hint_equipSize->Setup(HoldingNumber::Type::equipment, size_equip);
    if (hint_isntEquipSize && hasIsntEquip)
        hint_isntEquipSize->Setup(HoldingNumber::Type::isntEquipment, size_isntEquip);
    if (table_holdingNum) table_holdingNum->layOut();
}

void UIShopPanel::RefresUITable() {
    // Laid out both after the head is filled and at the end of the goods list. Empty entries are
    // skipped.
    for (engine::Container* table : uiTables)
        if (table) table->layOut();
}

// -- Buying --

void UIShopPanel::ClickGoodsCB(int id) {
    // Remembered for the selection only. Without a preset the next listing does not scroll to it.
    selectGoodsID = id;
    // When a failure leaves the screen unable to go on, a panel inside the commerce panel lists
    // again, while one that stands alone closes.
    GoodsPurchase::Offer(this, LookUp::first(ShelfOf(selectShopID), &GoodsInfo::id, id),
                         {this, &UIShopPanel::ShowBought},
                         {this, fetchDataByCommerce ? &UIShopPanel::RefreshUI : &UIShopPanel::Close});
}

void UIShopPanel::ShowBought(const std::vector<Stuff>& rewards) {
    if (LobbyMode* lobby = LobbyMode::instance())
        lobby->rewards.RevealAndShowRewards(GoodsPurchase::RESULT_TITLE, rewards);
    // The purchase can change limits, sold-out rows and the room in the stores, so everything is
    // listed again. The scroll flags are left alone here.
    RefreshUI();
}
