#pragma once

#include <optional>
#include <string>

// The names of a battle area and of one of its quests, as texts and lock reasons mention them; none without a
// row.
std::optional<std::string> areaName(int areaID);
std::optional<std::string> questName(int areaID, int questID);
