#pragma once

#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/AssetCapacity.h"

namespace engine {
class Container;
class Label;
}  // namespace engine
class BaseScrollView;
class HoldingNumber;
class ShopInfo;
class Stuff;
class UIItem;
class UIPlayLogConsumeButton;
class UIReciprocal;
class UITab;

// The shops of one category and the goods of the selected one. It stands inside the commerce panel, whose
// tabs and data it then takes, or alone above another screen.
class UIShopPanel : public UIViewFlow, public HasQuotes {
  public:
    static int maxsize_equip() { return AssetCapacity::maxsize_equip(); }
    static int maxsize_isntEquip() { return AssetCapacity::maxsize_isntEquip(); }
    static std::vector<std::string> CategoryTabs();

    // For the next listing. A shop of -1 keeps the selected one; without a tab the shop's own is shown.
    void PresetSelect(int shop, int goods, const std::string& tab);
    void RefreshUI();
    void RefreshQuotes() override { RefreshUI(); }  // a restock whose answer was lost has brought other goods
    void SortNFilterCB();
    void ClickShopCB(int id);
    void ClickGoodsCB(int id);
    void UpdateHoldingNumber(bool hasEquip, bool hasIsntEquip);
    void RefresUITable();

    void enabled() override;
    void disabled() override { listing.stop(); }

  private:
    void ShowTabsAndList();
    void Relist(engine::Routine<> routine);
    engine::Routine<> ShowAll();
    void ApplyPresetTab();
    engine::Routine<> ShowShopList();
    engine::Routine<> ShowGoodsList();
    void ShowShopHead(const ShopInfo& shop);
    void ShowBought(const std::vector<Stuff>& rewards);

    bool fetchDataByCommerce = true;
    engine::Ref<engine::Label> title, shop_time;
    engine::Ref<UIReciprocal> shop_timeHint;
    engine::Ref<BaseScrollView> shopScrollView, goodsScrollView;
    engine::Ref<UIViewAnimate> refreshAnimateWhenContentChange;
    engine::Ref<UITab> uiTab;  // its order is that of the goods too
    engine::Ref<UIItem> uiCurrency, uiCurrency2;
    engine::Ref<UIPlayLogConsumeButton> uiRefreshBtn;
    engine::Ref<engine::Object> refreshFreeHint;
    std::vector<engine::Ref<engine::Container>> uiTables;
    engine::Ref<engine::Container> table_holdingNum;
    engine::Ref<HoldingNumber> hint_equipSize, hint_isntEquipSize;

    engine::RoutineHandle listing;
    bool isFirstTime_shop = true, isFirstTime_goods = true;  // the next list starts at its top
    bool isPreSelect = false;
    int selectShopID = -1, selectGoodsID = -1;
    std::string selectTab;
    int size_equip = 0, size_isntEquip = 0;  // what the player holds

    FIELDS(UIShopPanel, UIViewFlow, fetchDataByCommerce, title, shop_time, shop_timeHint, shopScrollView,
           goodsScrollView, refreshAnimateWhenContentChange, uiTab, uiCurrency, uiCurrency2, uiRefreshBtn,
           refreshFreeHint, uiTables, table_holdingNum, hint_equipSize, hint_isntEquipSize)
    ACTIONS(RefreshUI)
};
