#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Number.h"

// The star conditions that the player has earned, by area and quest. A quest is passed once its list is not
// empty.
using QuestProgress = engine::Dictionary<std::string, engine::Dictionary<std::string, std::vector<int>>>;

// The quests that must be passed before something opens, by area.
using PreBattle = engine::Dictionary<std::string, std::vector<int>>;

inline int areaOfKey(const std::string& key) {
    return engine::parseInt(key).value_or(-1);
}

inline bool IsPassedBattle(const QuestProgress& progress, int areaID, int questID) {
    const auto* area = progress.get(std::to_string(areaID));
    const std::vector<int>* earned = area ? area->get(std::to_string(questID)) : nullptr;
    return earned && !earned->empty();
}
