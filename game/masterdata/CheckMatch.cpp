/*
 * Groups filter texts by key into lists of distinct numbers, then compares an entry's value under
 * each key with its list, either until one contradicts or until one matches.
 */
#include "game/masterdata/CheckMatch.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

bool CheckMatch(const FilterMatchList& matchList, const FilterValue& GetCheckValue, bool isIntersection) {
    for (const auto& [key, chosen] : matchList) {
        int value = GetCheckValue(key, chosen);
        bool lists = std::ranges::find(chosen, value) != chosen.end();
        // An entry has one value per key, so any other chosen number rules it out when all must
        // fit: with value 3, the list {3} passes and {3, 4} fails.
        bool listsOthers = std::ranges::any_of(chosen, [&](int other) { return other != value; });
        if (isIntersection && listsOthers) return false;
        if (!isIntersection && lists) return true;
    }
    // No key has decided: when all must fit nothing spoke against the entry, otherwise nothing
    // matched it.
    return isIntersection;
}

bool passesFilters(const std::vector<std::string>& filterList, const FilterValue& GetCheckValue,
                   bool isIntersection) {
    FilterMatchList matchList;
    for (size_t i = 0; i < filterList.size(); i++) {
        std::vector<std::string> parts = engine::split(filterList[i], "_");
        // "RARE_3" gives the key "RARE" and the value 3; parts after the second are ignored.
        std::optional<int> value = parts.size() > 1 ? engine::parseInt(parts[1]) : std::nullopt;
        if (!value) {
            engine::logWarning(
                engine::compose("Cannot parse filter key into int (idx:{0}, content:{1})", i, filterList[i]));
            continue;
        }
        std::vector<int>& chosen = matchList[parts[0]];
        if (std::ranges::find(chosen, *value) == chosen.end()) chosen.push_back(*value);
    }
    // The empty case is settled here because CheckMatch would answer false for it when any match
    // is enough.
    return matchList.empty() || CheckMatch(matchList, GetCheckValue, isIntersection);
}
