/*
 * Looks numbers up in a growing map, whose elements stay where they are, so returned references
 * remain valid.
 */
#include "game/ui/lists/StringExHelper.h"

#include <unordered_map>

const std::string& StringExHelper::ToStringNoGC(int num) {
    static std::unordered_map<int, std::string> m_numDict;
    const auto [entry, isNew] = m_numDict.try_emplace(num);
    if (isNew) entry->second = std::to_string(num);
    return entry->second;
}
