#pragma once

#include <string>

#include "game/masterdata/records/Stuff.h"
#include "game/net/apidata/GoodsInfo.h"

// What a shop says about its goods. They obey their total limit and that of their period, both.
namespace GoodsRules {

Stuff Thing(const GoodsInfo& goods);
bool HasExtras(const GoodsInfo& goods);

bool IsSoldOut(const GoodsInfo& goods);
int LargestQuantity(const GoodsInfo& goods);  // -1: no bound

// The kind of limit and what is left of it; both empty without one.
struct LimitTexts {
    std::string limit, rest;
};
LimitTexts DescribeLimit(const GoodsInfo& goods);
std::string RestTime(const GoodsInfo& goods);                           // "" without an end
std::string WhyNotForSale(const GoodsInfo& goods, bool isStorageFull);  // "" if it is

// Sorted the given way, what can be bought comes first.
std::string RowKey(const GoodsInfo& goods, bool isAscending);

// Some of the player's two stores: those that goods go into, or those that are full.
struct Stores {
    bool equip = false, isntEquip = false;

    bool Meet(Stores other) const { return (equip && other.equip) || (isntEquip && other.isntEquip); }
    void Add(Stores other) { *this = {equip || other.equip, isntEquip || other.isntEquip}; }
};
Stores StoresOf(const GoodsInfo& goods);

}  // namespace GoodsRules
