// What lists and tables do alike with their rows.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {
class Label;
class Object;
}  // namespace engine

// Compares rows by their names: as numbers if both are 32-bit integers, else as text. That is no strict order
// ("9" < "10" < "1a" < "9"), so only engine::stableMergeSort may sort with it.
struct NumericNameOrder {
    bool isAscending;

    int operator()(std::string_view a, std::string_view b) const;
    int operator()(const engine::Object* a, const engine::Object* b) const;
};

namespace ListRows {

std::string DefaultUID(int counter);
// A hidden copy of the template at the container's origin.
engine::Object* Create(engine::Object* prefab, engine::Object* container);
void ShowEmptyHint(engine::Label* label, int listSize, const std::string& hint);

template <class Row>
Row* At(const std::vector<engine::Ref<Row>>& rows, int index) {
    return index >= 0 && index < std::ssize(rows) ? rows[index].get() : nullptr;
}

template <class Row>
Row* WithUID(const std::vector<engine::Ref<Row>>& rows, std::string_view uid) {
    for (Row* row : rows)
        if (row && row->uid == uid) return row;
    return nullptr;
}

template <class Row>
void DropGone(std::vector<engine::Ref<Row>>& rows) {
    std::erase(rows, nullptr);
}

}  // namespace ListRows
