#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/EventNote.h"
#include "game/masterdata/records/Item.h"

class Asset;
class BaseScrollView;
class UITemplateCard;

// Offers those consumables of a list that the player has, the one used last in front.
class QuickUseItemController : public engine::Component {
  public:
    void Refresh();

    void enabled() override;
    void disabled() override;

  private:
    void ReadConfiguredList();
    const Item& PreferredItem() const;
    void ShowAllItems();
    void SetupItem(UITemplateCard& card, int index, const Item& item);
    void ClickItemCB(UITemplateCard* card, std::shared_ptr<Asset>);
    void UpdateItemCallback(const EventNote::IEventData*) { Refresh(); }

    engine::Ref<engine::Object> root;  // hidden while there is nothing to use
    engine::Ref<UITemplateCard> lastUsedItemCard;
    engine::Ref<engine::Object> openListButton;
    std::vector<int> itemIDList;
    std::string itemIDListConfigStringKey;  // a configured list replaces the one above
    ClientConfigKey::ForNumber::Key lastUsedItemClientConfigKey = ClientConfigKey::ForNumber::Key::none;
    engine::Ref<BaseScrollView> itemScrollView;
    std::vector<Item> canUseItemList;

    FIELDS(QuickUseItemController, Component, root, lastUsedItemCard, openListButton, itemIDList,
           itemIDListConfigStringKey, lastUsedItemClientConfigKey, itemScrollView)
    ACTIONS(Refresh)
};
