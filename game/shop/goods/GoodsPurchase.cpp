/*
 * Sells goods in two steps: a dialog asks for the quantity, and its answer sends the purchase to
 * the server. The delivered things go to the caller's handler, so each screen shows them and
 * refreshes itself in its own way.
 */
#include "game/shop/goods/GoodsPurchase.h"

#include "game/lobby/LobbyMode.h"
#include "game/net/apidata/UserDataResponse.h"
#include "game/shop/goods/GoodsRules.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/screens/Request.h"

void GoodsPurchase::Offer(engine::Component* screen, std::shared_ptr<GoodsInfo> goods,
                          engine::Handler<const std::vector<Stuff>&> bought, engine::Handler<> leave) {
    LobbyMode* lobby = LobbyMode::instance();
    auto* dialog = lobby ? lobby->OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection") : nullptr;
    if (!dialog || !goods) return;

    // Captured by value, because Offer has returned by the time the dialog answers; the shared
    // pointer keeps the goods alive until then.
    const auto buy = [=](int quantity) {
        ServerAPI::BuyGoods(goods->shopID, goods->id, quantity,
                            Request(screen, FailureDialog::Captioned("2_lobby_shop_buyGoods", leave))
                                .Merge([bought](const ServerAPI::UserDataReply& reply) {
                                    // A reply without a reward list still reaches the handler, as
                                    // an empty list, so the screen gets to refresh.
                                    bought(reply->rewardList.value_or(std::vector<Stuff>()));
                                }));
    };
    // A priceID of 0 or less means that the goods are free, and the dialog gets no price.
    const auto price = goods->priceID > 0 ? std::optional(Stuff(goods->priceID, goods->price)) : std::nullopt;
    dialog->Setup(GoodsRules::Thing(*goods), price, GoodsRules::LargestQuantity(*goods),
                  "2_lobby_shop_qualitySelectionMsg", goods->GetInfo(), {screen, buy});
}
