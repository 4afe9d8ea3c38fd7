/*
 * Builds the texts of a product's card: what is left of its limit, its price, its sale time, the
 * obstacle to buying it and the key that sorts its row. Each is worked out afresh from the
 * product, and nothing is kept between calls. The obstacle takes the most work: WhyNotForSale
 * tries the reasons in a fixed order and leaves the wording of the longer ones to the helpers
 * above it.
 */
#include "game/shop/cashier/ProductTexts.h"

#include "engine/base/Text.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/masterdata/quests/AreaNames.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace ProductTexts {
namespace {

// Call this only when isQualificationHeld() is true: the product's qualification and the player's
// record of it are both dereferenced without a check.
std::string HeldUntil(const Product& product) {
    const Qualify* held =
        LookUp::first(ClientData::instance().myQualifies, &Qualify::id, *product.ProductsHasQualify());
    return held->IsNoEndTime() ? Caption::Get("ui_passed_year")
                               : engine::compose(Caption::Get("ui_time_dateEnd_y"), held->GetEndTime());
}

// One name per line. An id that CashierData cannot resolve is left out, so the result can be
// empty.
std::string MissingEarlierProducts(const Product& product) {
    std::vector<std::string> names;
    for (const int id : product.missingEarlierProducts())
        if (const auto earlier = CashierData::GetInstance().GetProduct(id))
            names.push_back(earlier->GetName());
    return engine::join(names, "\n");
}

// Only the first unmet condition is told, in the order battle, level too high, level too low,
// earlier products.
std::string UnmetCondition(const Product& product) {
    if (const auto battle = product.firstBattleNotPassed()) {
        const auto [area, quest] = *battle;
        return Caption::Get("2_cashier_ui_precheck_battle",
                            areaName(area).value_or("") + ": " + questName(area, quest).value_or(""));
    }
    if (product.isPlayerAboveLevel())
        return Caption::Get("2_cashier_ui_precheck_accountDown", product.accountLevel_down);
    if (product.isPlayerBelowLevel())
        return Caption::Get("2_cashier_ui_precheck_accountUp", product.accountLevel_up);
    const std::string names = MissingEarlierProducts(product);
    return names.empty() ? "" : Caption::Get("2_cashier_ui_precheck_preCashier", names);
}

}  // namespace

// A periodic limit takes precedence over the total one, and a total of -1 means unlimited. With
// limit 5 and billingTimes 2 the text is composed from 3 and 5.
std::string Limit(const Product& product) {
    if (product.HasDailyLimit(true))
        return Caption::Get("2_cashier_ui_playLogLimit", product.RestDailyTimes());
    if (product.limit == -1) return Caption::Get("2_cashier_ui_unlimit");
    return engine::compose(Caption::Get("2_cashier_ui_limit"), product.limit - product.billingTimes,
                           product.limit);
}

std::string Price(const Product& product) {
    // Only a price that is present and 0 reads as free; a product without a price object goes on
    // to the formatted text.
    if (product.price && product.price->amount == 0) return Caption::Get("3_gacha_free");
    return engine::compose(Caption::Get("2_cashier_ui_prcie_format"), product.GetCurreny(),
                           product.GetPrice());
}

std::string SaleTime(const Product& product) {
    return product.dateEnd.empty() ? "" : TimeLeft(product.time());
}

// The order decides which reason wins: not yet on sale, already held, sold out, then an unmet
// condition. Only the two middle ones are spent. The last return also covers a product that can be
// bought, since its text is then empty.
Obstacle WhyNotForSale(const Product& product) {
    const std::string prefix = product.ProductsHasQualify() ? "2_cashier_ui_qualify_" : "2_cashier_ui_";
    if (!product.time().IsArrivedTime(foundationHooks.serverTime()))
        return {Caption::Get(prefix + "time_preview_arrived", product.time().GetTC_DateBegin(""))};
    if (product.isQualificationHeld())
        return {Caption::Get(prefix + "already_had", HeldUntil(product)), true};
    if (!product.hasPurchasesLeft()) return {Caption::Get(prefix + "sold_out"), true};
    return {UnmetCondition(product)};
}

// The flag leads, so in ascending order it outweighs order and id. Order 7 and id 42 give
// "0_007_000042", or "1_007_000042" when the product goes last.
std::string RowKey(const Product& product, bool goesLast) {
    return engine::compose("{0}_{1:000}_{2:000000}", goesLast ? 1 : 0, product.order, product.id);
}

}  // namespace ProductTexts
