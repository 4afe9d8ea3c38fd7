#pragma once

#include "game/equipment/EquipmentInterfaces.h"
#include "game/equipment/items/ItemSelector.h"

class DataSource;
class UIItem;

// All titles, those that the player has and those to come, and what the first add to every card. One is
// chosen, then submitted.
class ItemSelector_title : public ItemSelector {
  public:
    static ItemSelector_title* Open();  // still hidden

    void InitializeSelector(Picked selectCB, engine::Handler<> closeCB);
    using ItemSelector::InitializeSelector;
    virtual void SubmitItem();

    void InitializeItemList() override;
    void RefreshOtherUI() override;
    engine::Routine<> ShowListByCycle() override;
    void EndShowListCB() override;

  private:
    void SetupTitle(int index, const Item& item, UIItem& row);
    void ChooseTitle(int itemID);
    void ShowTotals();

    engine::Ref<UIButton> submitBtn;
    engine::Ref<engine::Object> cannotOKHint, empty_selected;
    engine::Ref<TitleBadge> title_origin;
    engine::Ref<UIItem> title_selected;
    engine::Ref<engine::Label> titleProgress_now, titleProgress_total;
    engine::Ref<DataSource> titleTotalAbility;

    FIELDS(ItemSelector_title, ItemSelector, submitBtn, cannotOKHint, title_origin, empty_selected,
           title_selected, titleProgress_now, titleProgress_total, titleTotalAbility)
    ACTIONS(SubmitItem)
};
