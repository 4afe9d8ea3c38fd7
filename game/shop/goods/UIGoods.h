#pragma once

#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Container;
class Label;
}  // namespace engine
class GoodsInfo;
class UIStuff;
class UITemplateCard;

// Goods on their shelf: the thing, its price, its limit and time, and why it cannot be bought.
class UIGoods : public BaseScrollViewObject {
  public:
    static constexpr float REFREAH_INTERVAL_SEC = 60;

    bool isEquipReachMax = false;  // there is no room for it

    void Setup(std::shared_ptr<GoodsInfo> goods, engine::Handler<int> cb);
    void UpdateStatus();
    void SelectGoods();
    void LongPress() {}

    void frame() override;

  private:
    engine::Ref<UIStuff> priceStuff;
    engine::Ref<engine::Container> table;
    engine::Ref<engine::Object> limitGO, multiGoodsHint, cannotBuy, vipHint, freeHint;
    engine::Ref<engine::Object> freeLabel;  // in place of a price
    engine::Ref<engine::Label> limitLabel, restLimit, restTime, cannotBuyHint;
    engine::Ref<UITemplateCard> goodsStuff;

    std::shared_ptr<GoodsInfo> goods;
    engine::Handler<int> clkCB;
    float timer = 0;

    FIELDS(UIGoods, BaseScrollViewObject, priceStuff, table, limitGO, limitLabel, restLimit, goodsStuff,
           multiGoodsHint, restTime, cannotBuy, cannotBuyHint, vipHint, freeHint, freeLabel)
    ACTIONS(SelectGoods, LongPress)
};
