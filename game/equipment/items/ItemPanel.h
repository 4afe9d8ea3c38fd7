#pragma once

#include "game/cards/lists/CardGrid.h"
#include "game/masterdata/records/Item.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UIViewFlow.h"

// The player's items, and the base of every list of items. Its subclasses differ in what they list, what a
// row shows and what a tap does.
class ItemPanel : public UIViewFlow {
  public:
    static constexpr int CAN_VIEWER_ITEM_COUNT = 18;  // rows that fit without scrolling

    virtual void Initialize();  // the next four, in their order
    virtual void InitializeSortNFilter();
    virtual void InitializeItemList();
    virtual void RefreshOtherUI();
    virtual void ShowList();

    virtual engine::Routine<> ShowListByCycle();
    virtual void SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res);
    virtual void EndShowListCB() { isFirstTime = false; }
    virtual void SortNFilterCB();
    virtual void ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset> _asset);

    void EnterMopup();
    void Close() override;
    void enabled() override;

  protected:
    bool Passes(const Item& item, bool showZero) const;  // the bar's filter
    void SortItems(std::vector<Item>& items) const;
    void Choose(int itemID);  // marks its row, whichever that is or will be; -1 for none
    void UseItem(UITemplateCard* self, std::shared_ptr<Asset>);

    engine::Ref<engine::Label> title;
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UISortNFilterHint> sfoHint;
    bool isDisplayZero = false;
    std::vector<Item> itemList;
    int chosenID = -1;
    CardGrid::Build listing;

  private:
    bool IsFragments() const;

    engine::Ref<engine::Object> mopUpBtnObj;
    bool isFirstTime = true;

    FIELDS(ItemPanel, UIViewFlow, title, scrollView, sfoHint, isDisplayZero, mopUpBtnObj)
    ACTIONS(EnterMopup)
};
