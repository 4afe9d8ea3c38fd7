/*
 * Fills the card of one piece of goods and keeps its changing part current. Setup writes what
 * stays fixed for the goods, while UpdateStatus writes the remaining time and the reason against
 * buying, and runs again every minute from frame(). Setup does not call UpdateStatus, so whoever
 * fills the card sets isEquipReachMax and calls it afterwards.
 */
#include "game/shop/goods/UIGoods.h"

#include "engine/scene/Clock.h"
#include "game/shop/ShopWidgets.h"
#include "game/shop/goods/GoodsRules.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/cards/UITemplateCard.h"

void UIGoods::Setup(std::shared_ptr<GoodsInfo> offered, engine::Handler<int> cb) {
    goods = std::move(offered);
    clkCB = std::move(cb);
    const bool hasPrice = goods->priceID > 0;
    OptionalWidgets::Show(priceStuff, hasPrice);
    OptionalWidgets::Show(freeLabel, !hasPrice);
    if (priceStuff && hasPrice) priceStuff->Setup(Stuff(goods->priceID, goods->price));
    // A click on the thing itself takes the same path as the card's own action, whatever arguments
    // it brings.
    if (goodsStuff)
        goodsStuff->Setup(0, GoodsRules::Thing(*goods), {this, [this](auto&&...) { SelectGoods(); }});

    const GoodsRules::LimitTexts texts = GoodsRules::DescribeLimit(*goods);
    OptionalWidgets::Show(limitGO, !texts.limit.empty());
    OptionalWidgets::Write(limitLabel, texts.limit);
    OptionalWidgets::Write(restLimit, texts.rest);
    OptionalWidgets::Show(multiGoodsHint, GoodsRules::HasExtras(*goods));
    OptionalWidgets::Show(vipHint, !goods->vipLevel.empty());
    OptionalWidgets::Show(freeHint, goods->IsFreeGood());
    if (table) table->layOutLater();
}

void UIGoods::UpdateStatus() {
    // frame() runs whether or not Setup has been called, so the goods can still be missing here.
    if (!goods) return;
    const std::string reason = GoodsRules::WhyNotForSale(*goods, isEquipReachMax);
    ShopWidgets::WriteOrHide(restTime, GoodsRules::RestTime(*goods));
    OptionalWidgets::Show(cannotBuy, !reason.empty());
    OptionalWidgets::Write(cannotBuyHint, reason);
    // Showing or hiding a text changes the room it takes, so the table is laid out again.
    if (table) table->layOutLater();
}

void UIGoods::SelectGoods() {
    if (goods) clkCB(goods->id);
}

void UIGoods::frame() {
    // Adds up frame times until 60 seconds have passed, then starts over from 0.
    timer += engine::time().frameTime;
    if (timer < REFREAH_INTERVAL_SEC) return;
    timer = 0;
    UpdateStatus();
}
