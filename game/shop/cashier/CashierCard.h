#pragma once

#include "engine/base/Dictionary.h"
#include "game/cards/CardHooks.h"
#include "game/net/apidata/CashierData.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Container;
class Label;
class Sprite;
}  // namespace engine
class CashierContent;
class UIStuff;

// A badge of a product's card, with the number that the product gives it.
class CashierExtraUI : public engine::Component {
  public:
    void SetHint(const std::string& hint);

  private:
    engine::Ref<engine::Label> hintLabel;
    std::string hintFormatKey;

    FIELDS(CashierExtraUI, Component, hintLabel, hintFormatKey)
};

// One product of the cashier and the button that buys it: a row of the list, a window of its own, or a part
// of another screen.
class CashierCard : public BaseScrollViewObject, public ProductOffer {
  public:
    using Product = std::shared_ptr<CashierData::Product>;

    // `refreshCB` runs after each attempt to buy.
    void Setup(Product product, engine::Handler<> refreshCB, engine::Handler<Product> watchDetailCB,
               bool isActive = true);
    void Offer(int productID, engine::Handler<> boughtCB) override;

    void RefreshUI();
    void Purchase();  // CashierCardPurchase.cpp
    void WatchDetail() { watchDetailCB(product); }
    void Close();

    void enabled() override { RefreshUI(); }

  private:
    struct Order;

    void ShowIcon();
    void ShowBadges();
    void Confirm(const Order& order);
    void Buy(const Order& order);

    engine::Ref<engine::Label> prod_name, prod_info, prod_limit, prod_price, prod_time,
        prod_cannotPurchase_label;
    engine::Ref<engine::Sprite> prod_icon, prod_icon_itemStyle;
    engine::Ref<UIStuff> prod_priceStuff;
    engine::Ref<engine::Object> prod_cannotPurchase, freeHint, preCashierHint;
    engine::Ref<CashierContent> prod_detail;  // never in a card that stands in a detail itself
    std::vector<engine::Ref<engine::Container>> uiTableList;
    bool purchasNeedDoubleCheck = true;
    bool withoutChangeUIDPrefix = false;                                    // spent, it keeps its place
    engine::Dictionary<std::string, engine::Ref<engine::Object>> extraUIs;  // badges by their tags

    Product product;
    engine::Handler<> refreshCB;
    engine::Handler<Product> watchDetailCB;

    FIELDS(CashierCard, BaseScrollViewObject, prod_name, prod_info, prod_icon, prod_icon_itemStyle,
           prod_limit, prod_price, prod_priceStuff, prod_time, prod_cannotPurchase, prod_cannotPurchase_label,
           prod_detail, freeHint, preCashierHint, uiTableList, purchasNeedDoubleCheck, withoutChangeUIDPrefix,
           extraUIs)
    ACTIONS(RefreshUI, Purchase, WatchDetail, Close)
};
