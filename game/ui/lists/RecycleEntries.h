#pragma once

#include <any>
#include <vector>

// The entries of a recycled grid, of any one type. One without a value is an empty cell.
using RecycleEntries = std::vector<std::any>;

// Pointers and references that are none become empty cells.
template <class T>
RecycleEntries ToRecycleEntries(const std::vector<T>& list) {
    RecycleEntries entries;
    entries.reserve(list.size());
    for (const T& entry : list) {
        bool isNone = false;
        if constexpr (requires { *entry, entry == nullptr; }) isNone = entry == nullptr;
        entries.push_back(isNone ? std::any() : std::any(entry));
    }
    return entries;
}
