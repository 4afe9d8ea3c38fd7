#pragma once

#include "game/net/apidata/CashierData.h"

// What the card of a product says about it.
namespace ProductTexts {

using Product = CashierData::Product;

std::string Limit(const Product& product);
std::string Price(const Product& product);
std::string SaleTime(const Product& product);  // "" without an end

struct Obstacle {
    std::string text = {};  // "" for what can be bought
    bool isSpent = false;   // waiting or growing will not help
};
Obstacle WhyNotForSale(const Product& product);

std::string RowKey(const Product& product, bool goesLast);

}  // namespace ProductTexts
