/*
 * Reads an item stack's end time and decides whether a list shows the stack.
 */
#include "game/masterdata/records/Item.h"

#include "game/masterdata/things/ItemData.h"

engine::DateTime Item::GetEndTime() const {
    return engine::parseDate(endTime).value_or(engine::DateTime::min());
}

bool Item::CanDisplay(const std::vector<std::string>& filterList, bool isDisplayZero,
                      const ItemInformation* info, bool isIntersection) const {
    // Without a master row nothing is shown; an amount below 1 needs isDisplayZero. Only then does
    // the row apply the filters.
    if (!info || (!isDisplayZero && amount < 1)) return false;
    return info->CanDisplay(filterList, this, isIntersection);
}
