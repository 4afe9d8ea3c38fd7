#pragma once

#include "game/equipment/items/ItemPanel.h"

// A list from which one item is picked. Its display type names its captions.
class ItemSelector : public ItemPanel {
  public:
    using Picked = engine::Handler<const Item*>;  // nullptr: none is wanted

    Picked selectCB, pressCB;

    static ItemSelector* Open();  // still hidden

    virtual void InitializeSelector(const std::string& displayType, Picked selectCB, Picked pressCB,
                                    engine::Handler<> closeCB);
    virtual void RemoveItem();

    void RefreshOtherUI() override;
    void SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res) override;
    void ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset) override;

  protected:
    void CloseWith(std::optional<Item> item);

    engine::Ref<UIButton> removeBtn;

  private:
    engine::Ref<engine::Container> uitable;
    engine::Ref<engine::Label> hintLabel;

    FIELDS(ItemSelector, ItemPanel, uitable, hintLabel, removeBtn)
    ACTIONS(RemoveItem)
};
