#pragma once

#include "game/ui/screens/UIViewFlow.h"

class CashierPanel;
class UIShopPanel;
class UITab;

// Cashier and shops under one tab bar. It fetches the data of both, and shows one of them above itself.
class UICommercePanel : public UIViewFlow {
  public:
    // For the next display. `type` is "shop" or "cashier"; ids of -1 choose nothing.
    void PresetSelect(const std::string& type, int shop, int goods, int previewCashierID);
    void Clear();  // forgets that

    void Setup();
    void SortNFilterCB();
    void Close() override;

    void enabled() override;

  private:
    std::string PresetTab() const;
    engine::Routine<> HandleDisplay();
    void ShowCashier();
    void ShowShop(const std::string& tab);

    engine::Ref<UITab> uiTab;
    engine::Ref<CashierPanel> cashierPanel;
    engine::Ref<UIShopPanel> shopPanel;
    int selectShopID = -1, selectGoodsID = -1, previewCashierID = -1;
    std::string selectType;
    bool isFirstTime =
        true;  // false from a close to the next display: a plain "shop" then keeps the last tab
    engine::RoutineHandle display;

    FIELDS(UICommercePanel, UIViewFlow, uiTab)
};
