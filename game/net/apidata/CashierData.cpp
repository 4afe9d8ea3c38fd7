/*
 * Keeps the one shared catalogue and finds products and prices in it. SetProductList replaces the
 * products and rebuilds cashCategory from them, but leaves cashPriceList alone; products and
 * prices meet through productID.
 */
#include "game/net/apidata/CashierData.h"

#include <algorithm>

#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"

CashierData& CashierData::GetInstance() {
    static CashierData ins;
    return ins;
}

void CashierData::SetProductList(const Products& list) {
    // This compares pointers, not contents, so newly created products count as a new list even if
    // all their fields are equal.
    if (list == catalogue) return;
    catalogue = list;
    productUpdateTime = foundationHooks.serverTime();
    cashCategory.clear();
    // Every entry is dereferenced, so the list may hold no null. Visible categories 2, 5, 2 end up
    // as 5, 2.
    for (const std::shared_ptr<Product>& product : catalogue)
        if (product->IsVisible() && std::ranges::count(cashCategory, product->category) == 0)
            cashCategory.push_back(product->category);
    std::ranges::sort(cashCategory, std::greater());
}

std::shared_ptr<CashierData::Product> CashierData::GetProduct(int id) const {
    auto product = std::ranges::find(catalogue, id, &Product::id);
    return product == catalogue.end() ? nullptr : *product;
}

CashierData::Products CashierData::GetFreeProduct() const {
    Products free;
    std::ranges::copy_if(catalogue, std::back_inserter(free), &Product::IsFreeProduct);
    return free;
}

const CashierData::Price* CashierData::GetPriceByProductID(const std::string& productID) const {
    auto price = std::ranges::find(cashPriceList, productID, &Price::productID);
    // The pointer leads into cashPriceList and is no longer valid once that list is refilled.
    return price == cashPriceList.end() ? nullptr : &*price;
}

std::string CashierData::GetPlatformProductID(const std::string& productID) const {
    for (const Price& price : cashPriceList) {
        const std::string* inStore = price.platformProductID.get(ProjectConfig::SYMBOL);
        // A row without an id for this platform doesn't end the search; a later row with the same
        // productID can still supply one.
        if (inStore && price.productID == productID) return *inStore;
    }
    return "";
}

float CashierData::Price::GetPrice() const {
    const float* here = price.get(ProjectConfig::SYMBOL);
    return here ? *here : -1;
}
