/*
 * Works out gacha values that have a fallback or come from another table. Each empty animation
 * name is replaced on its own, and the price is looked up by cashierID at each call.
 */
#include "game/net/apidata/GachaInfo.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/CashierData.h"

std::string GachaInfo::gachaAnimBundle() const {
    return animBundle.empty() ? ProjectConfig::CARD_ANIMATE_BUNDLE : animBundle;
}

std::string GachaInfo::gachaAnimAsset() const {
    return animAsset.empty() ? ProjectConfig::CARD_ANIMATE_ASSET : animAsset;
}

std::string GachaInfo::GetCurreny() const {
    return Caption::Get("2_cashier_currency@");
}

float GachaInfo::GetPrice() const {
    std::shared_ptr<CashierData::Product> product = CashierData::GetInstance().GetProduct(cashierID);
    // UNKNOWN_PRICE covers a cashierID without a product.
    return product ? product->GetPrice() : CashierData::UNKNOWN_PRICE;
}
