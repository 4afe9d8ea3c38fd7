/*
 * Collects the player's items, filters and sorts them and fills a scroll view, either through
 * recycled cells or with a plain list. Enabling the panel runs Initialize, whose order matters:
 * the filter bar comes before the list that is shown through it. A change of filter or a used item
 * goes back through InitializeItemList and ShowList, so amounts are read afresh from ClientData.
 * Subclasses replace single steps and share itemList, chosenID and the running listing.
 */
#include "game/equipment/items/ItemPanel.h"

#include "engine/base/Text.h"
#include "game/cards/CardHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void ItemPanel::enabled() {
    UIViewFlow::enabled();
    Initialize();
}

void ItemPanel::Close() {
    // The type lasts for one opening: unless the next opener sets another, the bar falls back to
    // ITEM.
    displayType.clear();
    UIViewFlow::Close();
}

void ItemPanel::Initialize() {
    InitializeSortNFilter();
    InitializeItemList();
    RefreshOtherUI();
    ShowList();
}

bool ItemPanel::IsFragments() const {
    return displayType == DisplayTypeData::ITEM_FRAGMENT;
}

void ItemPanel::InitializeSortNFilter() {
    if (sfoHint)
        sfoHint->Initialize(displayType.empty() ? DisplayTypeData::ITEM : displayType,
                            {this, &ItemPanel::SortNFilterCB});
}

void ItemPanel::InitializeItemList() {
    itemList.clear();
    for (const Item& item : ClientData::instance().myItems) {
        const Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
        // Items without a record are dropped here, because SortItems uses the record unchecked.
        if (!info) continue;
        const bool isFragment =
            info->usage == ItemUsageType::CardSoul || info->usage == ItemUsageType::MemoryCardSoul;
        // The fragment view takes card and memory card souls whether visible or not; the plain
        // view goes by isVisible alone.
        if (IsFragments() ? isFragment : info->isVisible) itemList.push_back(item);
    }
}

void ItemPanel::RefreshOtherUI() {
    if (!title) return;
    OptionalWidgets::Show(mopUpBtnObj, IsFragments());
    title->setText(Caption::Get(IsFragments() ? "2_lobby_card_title_character" : "2_lobby_item_title"));
}

void ItemPanel::ShowList() {
    if (!scrollView) return Close();
    // An inactive panel builds nothing; enabled() fills the list when it is shown.
    if (!object()->isActiveInScene()) return;
    scrollView->DisableSupportUI();
    // The recycling path filters and sorts the items itself, so the scroll view's sort below is
    // not set for it.
    if (scrollView->IsRecycleObjectPool) return listing.Start(*this, ShowListByCycle());

    scrollView->SetSort(sfoHint ? sfoHint->RowOrder() : BaseScrollView::SortByNumericNameAscending);
    // The scroll position is kept only on a refill of a list too long to fit: 19 rows stay in
    // place, 18 start from the top.
    const bool staysInPlace = !isFirstTime && scrollView->counter() > CAN_VIEWER_ITEM_COUNT;
    listing.Start(*this,
                  scrollView->ShowList(
                      itemList, std::bind_front(&ItemPanel::SetupItem, this), [this] { EndShowListCB(); },
                      staysInPlace ? ScrollTarget::Stay : ScrollTarget::Start));
}

bool ItemPanel::Passes(const Item& item, bool showZero) const {
    // Without a filter bar the filter is an empty list and no intersection is asked for.
    return item.CanDisplay(sfoHint ? sfoHint->filterList : std::vector<std::string>(), showZero,
                           ItemData::GetDataInfo(item.id).get(), sfoHint && sfoHint->isIntersection);
}

void ItemPanel::SortItems(std::vector<Item>& items) const {
    CardGrid::Sort(items, sfoHint, [](const Item& item, const std::string& sortType, int place) {
        double value = 0;
        return ItemData::GetDataInfo(item.id)->GetSortUID(sortType, place, &item, value);
    });
}

engine::Routine<> ItemPanel::ShowListByCycle() {
    std::vector<Item> shown = itemList;
    // Items with none left can be shown only if isDisplayZero is set, and not among fragments.
    std::erase_if(shown, [this](const Item& item) { return !Passes(item, isDisplayZero && !IsFragments()); });
    SortItems(shown);
    co_await CardGrid::Fill<UITemplateCard>(scrollView, std::move(shown),
                                            [this](int index, const Item& item, UITemplateCard* row) {
                                                row->Setup(index, &item, {this, &ItemPanel::ClickItemCB});
                                                row->SetSelector(item.id == chosenID);
                                            });
    EndShowListCB();
}

void ItemPanel::SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res) {
    auto* row = bsvo->object()->get<UITemplateCard>();
    if (!row)
        engine::logWarning(engine::compose("Didn't attach UITemplateCard script. (id: {0})", dataInfo.id));
    // The checks run left to right, so a missing row is never set up. A row that its own setup
    // leaves inactive also counts as failed.
    res = row && row->Setup(index, &dataInfo, {this, &ItemPanel::ClickItemCB}) && row->object()->isActive();
    if (res) row->SetSelector(dataInfo.id == chosenID);
}

void ItemPanel::Choose(int itemID) {
    chosenID = itemID;
    // This reaches existing cells only; a row set up later compares itself with chosenID.
    for (UITemplateCard* row : CardGrid::CellsOf<UITemplateCard>(scrollView))
        row->SetSelector(row->id == chosenID);
}

void ItemPanel::SortNFilterCB() {
    // Set before ShowList, so that a newly filtered list starts from the top.
    isFirstTime = true;
    InitializeItemList();
    ShowList();
}

void ItemPanel::ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset) {
    UseItem(self, std::move(_asset));
}

void ItemPanel::UseItem(UITemplateCard* self, std::shared_ptr<Asset>) {
    // Runs after the item is used. isFirstTime is left alone, so a long list can keep its place.
    const auto used = [this] {
        InitializeItemList();
        ShowList();
    };
    // Without a lobby a tap does nothing.
    if (LobbyMode* lobby = LobbyMode::instance())
        lobby->ClickItem(self->id, {this, used}, {this, &ItemPanel::Close});
}

void ItemPanel::EnterMopup() {
    cardHooks.MopUpForCard();
}
