// The look-ups of the client state. Each answers with a pointer that is none where there is no such entry:
// the shared one of a shared record, a plain one into the collection for any other.
#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <vector>

#include "engine/base/Dictionary.h"

namespace LookUp {

template <class T>
const T* pointerTo(const T& record) {
    return &record;
}
template <class T>
std::shared_ptr<T> pointerTo(const std::shared_ptr<T>& record) {
    return record;
}

template <class T, class Condition>
auto firstIf(const std::vector<T>& list, Condition matches) {
    auto found = std::ranges::find_if(list, matches);
    return found == list.end() ? nullptr : pointerTo(*found);
}

// The first record whose field has that value.
template <class T, class Field, class Value>
auto first(const std::vector<T>& list, Field field, const Value& value) {
    return firstIf(list, [&](const T& record) { return std::invoke(field, record) == value; });
}

template <class T>
auto under(const engine::Dictionary<std::string, T>& map, const std::string& key) {
    const T* found = map.get(key);
    return found ? pointerTo(*found) : nullptr;
}

template <class T, class Condition>
std::vector<T> all(const std::vector<T>& list, Condition matches) {
    std::vector<T> found;
    std::ranges::copy_if(list, std::back_inserter(found), matches);
    return found;
}

}  // namespace LookUp
