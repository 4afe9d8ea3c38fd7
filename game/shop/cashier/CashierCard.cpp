// How a product's card looks.
#include "game/shop/cashier/CashierCard.h"

#include "engine/widgets/Sprite.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/shop/ShopWidgets.h"
#include "game/shop/cashier/CashierContent.h"
#include "game/shop/cashier/CashierPanel.h"
#include "game/shop/cashier/ProductTexts.h"
#include "game/ui/cards/UIStuff.h"

// Without a format key the hint is written as it is; with one it becomes the argument of that
// caption.
void CashierExtraUI::SetHint(const std::string& hint) {
    OptionalWidgets::Write(hintLabel, hintFormatKey.empty() ? hint : Caption::Get(hintFormatKey, hint));
}

void CashierCard::Setup(Product offered, engine::Handler<> refresh, engine::Handler<Product> watchDetail,
                        bool isShown) {
    // The fields are stored before the card is activated, because enabled() calls RefreshUI, which
    // reads them. They are stored for a hidden card too.
    product = std::move(offered);
    refreshCB = std::move(refresh);
    watchDetailCB = std::move(watchDetail);
    if (!isShown) return Close();
    isActive() ? RefreshUI() : object()->setActive(true);
}

void CashierCard::Offer(int productID, engine::Handler<> boughtCB) {
    const Product offered = CashierData::GetInstance().GetProduct(productID);
    if (!offered) return;
    // The product is looked up again by its id, so the redraw shows its current state. If it is
    // gone, RefreshUI closes the card; boughtCB runs in either case.
    const auto refresh = [this, productID, boughtCB] {
        product = CashierData::GetInstance().GetProduct(productID);
        RefreshUI();
        boughtCB();
    };
    Setup(offered, {this, refresh}, CashierPanel::ShowDetailAlone);
}

void CashierCard::Close() {
    ShopWidgets::CloseOrHide(*object());
}

void CashierCard::RefreshUI() {
    if (!product) return Close();
    OptionalWidgets::Write(prod_name, product->GetName());
    OptionalWidgets::Write(prod_info, product->GetInfo());
    ShowIcon();
    ShopWidgets::WriteOrHide(prod_limit, ProductTexts::Limit(*product));
    ShopWidgets::WriteOrHide(prod_time, ProductTexts::SaleTime(*product));

    // The price is either items or text. A price of 3 items hides prod_price and shows
    // prod_priceStuff; an amount of 0, or no item price, does the reverse.
    const bool costsItems = product->price && product->price->amount > 0;
    OptionalWidgets::Write(prod_price, ProductTexts::Price(*product));
    OptionalWidgets::Show(prod_price, !costsItems);
    if (prod_priceStuff && costsItems)
        prod_priceStuff->Setup(Stuff(product->price->id, product->price->amount));
    OptionalWidgets::Show(prod_priceStuff, costsItems);

    // Only a card with both widgets asks for the reason; others go on with a default obstacle.
    const bool tellsWhy = prod_cannotPurchase && prod_cannotPurchase_label;
    const auto obstacle = tellsWhy ? ProductTexts::WhyNotForSale(*product) : ProductTexts::Obstacle();
    OptionalWidgets::Show(prod_cannotPurchase, !obstacle.text.empty());
    OptionalWidgets::Write(prod_cannotPurchase_label, obstacle.text);

    if (prod_detail) prod_detail->Setup(product, {});
    ShowBadges();
    for (engine::Container* table : uiTableList)
        if (table) table->layOutLater();
    // Only a row of a list needs a key. With withoutChangeUIDPrefix a spent product gets the same
    // key as an unspent one, so the sorting does not move it.
    if (BaseScrollView) SetupUID(ProductTexts::RowKey(*product, obstacle.isSpent && !withoutChangeUIDPrefix));
}

void CashierCard::ShowIcon() {
    // Just one of the two sprites is loaded. The other is hidden below, and if the loading fails
    // both are.
    engine::Sprite* used = product->isItemStyle ? prod_icon_itemStyle : prod_icon;
    const bool isLoaded =
        used && SerialDataInfo::GetSprite(used, product->atlasName, product->iconName, false);
    OptionalWidgets::Show(prod_icon, isLoaded && !product->isItemStyle);
    OptionalWidgets::Show(prod_icon_itemStyle, isLoaded && product->isItemStyle);
}

void CashierCard::ShowBadges() {
    OptionalWidgets::Show(freeHint, product->IsFreeProduct());
    // Shown for exactly one entry; none or two hide it.
    OptionalWidgets::Show(preCashierHint, product->preCashier.size() == 1);
    for (const auto& [tag, badge] : extraUIs) {
        const double* number = product->extraTag.get(tag);
        // A badge without CashierExtraUI is still shown, only without a number.
        if (auto* hint = badge && number ? badge->get<CashierExtraUI>() : nullptr)
            hint->SetHint(engine::plainText(*number));
        // What counts is whether the product has the tag, not its value: a tag with the number 0
        // still shows its badge.
        OptionalWidgets::Show(badge, number != nullptr);
    }
}
