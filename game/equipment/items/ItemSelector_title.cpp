/*
 * Shows every title that passes the filter, owned or not, and keeps one as the choice until it is
 * submitted. A tap only moves chosenID and refreshes the detail area; SubmitItem closes the screen
 * and reports the title. Open has to come before InitializeSelector, because it fills in the
 * display type that the latter passes on. When the cells are filled, EndShowListCB applies the
 * choice again and counts what the owned titles add.
 */
#include "game/equipment/items/ItemSelector_title.h"

#include "game/cards/ScreenOfKey.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

namespace {

Rows<ItemInformation> AllTitles() {
    Rows<ItemInformation> titles = ItemData::GetAllDataInfo();
    std::erase_if(titles, [](const auto& info) { return info->usage != ItemUsageType::Title; });
    return titles;
}

}  // namespace

ItemSelector_title* ItemSelector_title::Open() {
    auto* selector = ScreenOfKey<ItemSelector_title>("2_lobby_titleSelector");
    // Close clears the type, so a screen that is opened again needs it set once more.
    if (selector && selector->displayType.empty()) selector->displayType = DisplayTypeData::ITEM_TITLE;
    return selector;
}

void ItemSelector_title::InitializeSelector(Picked selected, engine::Handler<> closed) {
    ItemSelector::InitializeSelector(displayType, std::move(selected), {}, std::move(closed));
}

void ItemSelector_title::InitializeItemList() {
    itemList.clear();
    // Zero amounts are let through, so titles still to be earned are listed too.
    for (const Row<ItemInformation>& info : AllTitles())
        if (const Item item = ClientData::instance().GetItem(info->id); Passes(item, true))
            itemList.push_back(item);
}

void ItemSelector_title::RefreshOtherUI() {
    ItemSelector::RefreshOtherUI();
    if (title_origin) title_origin->RefreshUI();
    const auto& profile = ClientData::instance().myProfile;
    // There is something to remove only while the profile wears a title.
    OptionalWidgets::Enable(removeBtn, profile && profile->titleID > 0);
}

engine::Routine<> ItemSelector_title::ShowListByCycle() {
    // InitializeItemList has already applied the filter, and the titles are passed on unsorted, in
    // the order of the item data.
    co_await CardGrid::Fill<UIItem>(scrollView, itemList, [this](int index, const Item& item, UIItem* row) {
        SetupTitle(index, item, *row);
    });
    EndShowListCB();
}

void ItemSelector_title::SetupTitle(int index, const Item& item, UIItem& row) {
    row.PreSetup(&item, index, {this, [this](UIItem* tapped) { ChooseTitle(tapped->itemID); }});
    row.SetSelected(item.id == chosenID);
    auto* button = row.object()->get<UIButton>();
    if (!button)
        return engine::logWarning(engine::compose("Didn't attach UIButton script. (id: {0})", item.id));
    // The ID must be set before it is registered; it tells the buttons of the list apart by item.
    button->buttonID = std::to_string(item.id);
    button->RegisterID();
}

void ItemSelector_title::EndShowListCB() {
    // Marks the new cells and refreshes the detail area; with -1 that shows the empty state.
    ChooseTitle(chosenID);
    ShowTotals();
    ItemSelector::EndShowListCB();
}

void ItemSelector_title::ChooseTitle(int itemID) {
    chosenID = itemID;
    for (UIItem* row : CardGrid::CellsOf<UIItem>(scrollView)) row->SetSelected(row->itemID == chosenID);
    const bool isChosen = chosenID != -1;
    const Item held = isChosen ? ClientData::instance().GetItem(chosenID) : Item();
    // A chosen title that isn't owned turns the submit button off and shows the hint instead.
    OptionalWidgets::Enable(submitBtn, held.amount >= 1);
    OptionalWidgets::Show(cannotOKHint, isChosen && held.amount < 1);
    OptionalWidgets::Show(empty_selected, !isChosen);
    // With no choice the old badge is only hidden, not set up again.
    if (title_selected && isChosen) title_selected->PreSetup(&held, 0);
    OptionalWidgets::Show(title_selected, isChosen);
}

void ItemSelector_title::ShowTotals() {
    const Rows<ItemInformation> titles = AllTitles();
    int count_own = 0;
    AbilityStatus::ForInt titleAddStatus;
    for (const Row<ItemInformation>& info : titles) {
        // A title counts once however many are held: 3 of one and 1 of another make 2.
        if (ClientData::instance().GetItemAmount(info->id) < 1) continue;
        ++count_own;
        // The values go by position: titles fill the first seven stats, and the rest stay 0.
        AbilityStatus::AddAbility(titleAddStatus, {info->hp, info->mp, info->atk, info->def, info->agi,
                                                   info->mag, info->mdef, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    }
    if (titleTotalAbility) titleTotalAbility->SetSource(engine::writeJson(titleAddStatus));
    OptionalWidgets::Show(titleTotalAbility, true);
    OptionalWidgets::Write(titleProgress_now, std::to_string(count_own));
    OptionalWidgets::Write(titleProgress_total, std::to_string(titles.size()));
}

void ItemSelector_title::SubmitItem() {
    // No choice closes with nullopt, which selectCB receives as nullptr, just as after RemoveItem.
    CloseWith(chosenID == -1 ? std::nullopt : std::optional(ClientData::instance().GetItem(chosenID)));
}
