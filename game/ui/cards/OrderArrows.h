/*
 * Shows the arrow that matches the sort order and hides the other; NONE hides both, and either may
 * be null.
 */
#pragma once

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/SortOptions.h"

inline void ShowOrderArrows(const engine::Component* ascending, const engine::Component* descending,
                            SortOrder order) {
    OptionalWidgets::Show(ascending, order == SortOrder::ASCENDING);
    OptionalWidgets::Show(descending, order == SortOrder::DESCENDING);
}
