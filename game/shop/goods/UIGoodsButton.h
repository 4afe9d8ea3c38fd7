#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/HasQuotes.h"

class GoodsInfo;
class Stuff;
class UIGoods;

// Sells one shop's goods on a screen outside the shop.
class UIGoodsButton : public engine::Component, public HasQuotes {
  public:
    void InitializeButton();
    void ClickGoodsCB(int id);
    void RefreshQuotes() override { InitializeButton(); }

    void enabled() override { InitializeButton(); }

  private:
    void ShowBought(const std::vector<Stuff>& rewards);

    engine::Ref<UIGoods> ui;
    int shopID = 0, goodsID = 0;
    bool autoSetActiveState = false;  // what is sold out is hidden
    std::shared_ptr<GoodsInfo> goodsData;

    FIELDS(UIGoodsButton, Component, ui, shopID, goodsID, autoSetActiveState)
};
