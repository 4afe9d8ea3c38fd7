/*
 * Turns a list of item ids into the consumables the player holds, and draws them as one quick card
 * plus an optional scroll list. When enabled it reads the configured ids first and then refreshes.
 * Later item events and used items lead back to Refresh, which rebuilds canUseItemList from
 * nothing. A tap is passed to the lobby with a callback that stores the item's id, so that the
 * refresh after it puts this item in front.
 */
#include "game/lobby/points/QuickUseItemController.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"

void QuickUseItemController::enabled() {
    EventNote::RegisterEvent(EventNote::EventName::UpdateItem,
                             {this, &QuickUseItemController::UpdateItemCallback});
    ReadConfiguredList();
    Refresh();
}

void QuickUseItemController::disabled() {
    EventNote::RemoveEvent(EventNote::EventName::UpdateItem,
                           {this, &QuickUseItemController::UpdateItemCallback});
}

void QuickUseItemController::ReadConfiguredList() {
    // The brackets may be left out in the configuration: "5,7" becomes "[5,7]". An empty text
    // leaves the ids set on the component in place.
    std::string text =
        itemIDListConfigStringKey.empty() ? "" : ConfigStringData::GetConfig(itemIDListConfigStringKey);
    if (text.empty()) return;
    if (!text.starts_with('[')) text = "[" + text;
    if (!text.ends_with(']')) text += "]";
    // Parsed into a local list first, so that a text that can't be read doesn't harm itemIDList.
    std::vector<int> ids;
    if (engine::readJson(text, ids).hasValue()) itemIDList = std::move(ids);
}

void QuickUseItemController::Refresh() {
    canUseItemList.clear();
    for (const int id : itemIDList) {
        const Item item = ClientData::instance().GetItem(id);
        // An id is dropped when the player has none of it, when it has no row, or when it isn't a
        // consumable. The rest keep the order of itemIDList.
        const auto row = item.amount > 0 ? ItemData::GetDataInfo(id) : nullptr;
        if (row && row->usage == ItemUsageType::Consumables) canUseItemList.push_back(item);
    }
    OptionalWidgets::Show(root, !canUseItemList.empty());
    // PreferredItem takes the front of the list, so it must not be reached with an empty one.
    if (canUseItemList.empty()) return;
    // The index -1 marks the quick card, which gets an empty text where the cards of the list get
    // their number.
    if (lastUsedItemCard) SetupItem(*lastUsedItemCard, -1, PreferredItem());
    if (itemScrollView) ShowAllItems();
    OptionalWidgets::Show(openListButton, canUseItemList.size() > 1);
}

const Item& QuickUseItemController::PreferredItem() const {
    const int lastUsed = ClientConfig::Get<int>(GetKey(lastUsedItemClientConfigKey));
    // An item that was used up is no longer in the list, so the first one takes its place.
    const auto found = std::ranges::find(canUseItemList, lastUsed, &Item::id);
    return found == canUseItemList.end() ? canUseItemList.front() : *found;
}

void QuickUseItemController::ShowAllItems() {
    const auto fill = [this](int index, const Item& item, BaseScrollViewObject* row, bool& res) {
        auto* card = row->object()->get<UITemplateCard>();
        res = card;
        if (!card)
            return engine::logWarning(
                engine::compose("Didn't attach UITemplateCard script. (id: {0})", item.id));
        SetupItem(*card, index, item);
    };
    itemScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(itemScrollView->ShowList(canUseItemList, fill));
}

void QuickUseItemController::SetupItem(UITemplateCard& card, int index, const Item& item) {
    card.Setup(index, &item, {this, &QuickUseItemController::ClickItemCB},
               index < 0 ? "" : std::to_string(index));
}

void QuickUseItemController::ClickItemCB(UITemplateCard* card, std::shared_ptr<Asset>) {
    // The id is copied at the tap, so the callback doesn't depend on what the card shows later.
    const auto remember = [this, id = card->id] {
        const std::string key = GetKey(lastUsedItemClientConfigKey);
        if (!key.empty()) ClientConfig::Set(key, id);
        Refresh();
    };
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ClickItem(card->id, {this, remember});
}
