#pragma once

#include "game/equipment/items/ItemPanel.h"

class UITimePeriod;

// The backpack's list of items. A tap shows the item large; a tap on that uses it, or tells where to get it.
class ItemPanel_subUI : public ItemPanel {
  public:
    void RefreshOtherUI() override;
    void EndShowListCB() override;
    void ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset) override;

  private:
    engine::Ref<engine::Object> nonSelectedHint;
    engine::Ref<UITemplateCard> selectItem_ui;
    engine::Ref<UITimePeriod> timeHint;

    FIELDS(ItemPanel_subUI, ItemPanel, nonSelectedHint, selectItem_ui, timeHint)
};
