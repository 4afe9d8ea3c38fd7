#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

class CashierCard;

// Sells one product on a screen outside the cashier.
class CashierButton : public engine::Component {
  public:
    int cashierID = 0;

    // Without a card it opens the window for one product. With `autoSetActiveState` the card is hidden while
    // the product cannot be bought.
    static void DirectlyOpenCashierCard(int cashierid, CashierCard* ui, bool autoSetActiveState);
    void InitializeButton(engine::Handler<> refreshCB);

    void enabled() override { InitializeButton({}); }

  private:
    inline static engine::Handler<> refreshCB;  // of the button that was initialised last

    engine::Ref<CashierCard> ui;
    bool autoSetActiveState = false;

    FIELDS(CashierButton, Component, ui, cashierID, autoSetActiveState)
};

// Opens a cashier of just these products.
class CashierButton_list : public engine::Component {
  public:
    std::vector<int> cashierIDs;

    void OpenCashierList() const;

  private:
    FIELDS(CashierButton_list, Component, cashierIDs)
    ACTIONS(OpenCashierList)
};
