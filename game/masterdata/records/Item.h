#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

class ItemInformation;

// A stack of an item that the player owns.
class Item {
  public:
    int id = 0;
    int amount = 0;
    std::string endTime;  // empty: without end

    Item() = default;
    Item(int id, int amount, std::string endTime = "")
        : id(id),
          amount(amount),
          endTime(std::move(endTime)) {}

    bool IsNoEndTime() const { return endTime.empty(); }
    engine::DateTime GetEndTime() const;  // the smallest date when there is none
    bool IsEnough(int gap) const { return amount >= gap; }
    bool CanDisplay(const std::vector<std::string>& filterList, bool isDisplayZero,
                    const ItemInformation* info, bool isIntersection) const;

    FIELDS(Item, void, id, amount, endTime)
};
