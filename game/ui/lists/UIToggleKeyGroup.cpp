/*
 * Puts the listed toggles in one group at the start; it disables itself if the group is 0 or the
 * non-empty keys don't match the toggles in number.
 */
#include "game/ui/lists/UIToggleKeyGroup.h"

#include <algorithm>

#include "engine/base/Log.h"

void UIToggleKeyGroup::started() {
    if (group == 0) return Refuse("Group cannot be zero.");
    int toggles = 0;
    for (engine::Toggle* toggle : list) {
        if (!toggle) continue;
        toggle->group = group;
        ++toggles;
    }
    if (std::ssize(key) - std::ranges::count(key, "") != toggles) Refuse("Key and list size not match");
}

void UIToggleKeyGroup::Refuse(std::string_view warning) {
    engine::logWarning(warning);
    setEnabled(false);
}
