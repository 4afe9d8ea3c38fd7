/*
 * Looks up one piece of goods by shop and id, shows it on a card and sells it on a click. After a
 * purchase it fetches the shop list and looks the goods up again, so the card shows the new
 * limits.
 */
#include "game/shop/goods/UIGoodsButton.h"

#include "game/lobby/LobbyMode.h"
#include "game/shop/goods/GoodsPurchase.h"
#include "game/shop/goods/GoodsRules.h"
#include "game/shop/goods/UIGoods.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void UIGoodsButton::InitializeButton() {
    const auto* shelf = ClientData::instance().goodsList.get(std::to_string(shopID));
    // Without the shop's shelf the card stays as it is; a later enabled() or RefreshQuotes() tries
    // again.
    if (!ui || !shelf) return;
    goodsData = LookUp::first(*shelf, &GoodsInfo::id, goodsID);
    if (!goodsData) return;
    // Goods without a total limit (-1) stay visible even when their period is used up, and the
    // card then tells the reason.
    const bool isGone = autoSetActiveState && goodsData->limit != -1 && GoodsRules::IsSoldOut(*goodsData);
    if (autoSetActiveState) ui->object()->setActive(!isGone);
    if (isGone) return;
    ui->Setup(goodsData, {this, &UIGoodsButton::ClickGoodsCB});
    ui->UpdateStatus();
}

void UIGoodsButton::ClickGoodsCB(int) {
    GoodsPurchase::Offer(this, goodsData, {this, &UIGoodsButton::ShowBought});
}

void UIGoodsButton::ShowBought(const std::vector<Stuff>& rewards) {
    if (LobbyMode* lobby = LobbyMode::instance())
        lobby->rewards.ShowRewards(GoodsPurchase::RESULT_TITLE, rewards);
    ServerAPI::GetShopList(Request(this, FailureDialog::Captioned("2_lobby_shop_getList"))
                               .Merge([this](const ServerAPI::UserDataReply&) { InitializeButton(); }));
}
