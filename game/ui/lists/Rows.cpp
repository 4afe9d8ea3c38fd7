/*
 * Orders rows by their names and does the steps that lists and tables share: default ids, copies
 * of the template and the empty hint.
 */
#include "game/ui/lists/Rows.h"

#include <fmt/format.h>

#include "engine/base/NameOrder.h"
#include "engine/base/Number.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

int NumericNameOrder::operator()(std::string_view a, std::string_view b) const {
    // Swapping the arguments turns the ascending comparison into the descending one.
    if (!isAscending) std::swap(a, b);
    // For "10" and "9" this gives 1 - 0 = 1, so "9" comes first. Subtracting the numbers
    // themselves could overflow.
    if (const auto first = engine::parseInt(a))
        if (const auto second = engine::parseInt(b)) return (*first > *second) - (*first < *second);
    return engine::compareNames(a, b);
}

int NumericNameOrder::operator()(const engine::Object* a, const engine::Object* b) const {
    return (*this)(a->name, b->name);
}

namespace ListRows {

std::string DefaultUID(int counter) {
    return fmt::format("{:06}", counter);
}

engine::Object* Create(engine::Object* prefab, engine::Object* container) {
    engine::Object* row = engine::copyObject(prefab, container);
    row->setLocalPosition({0, 0, 0});
    row->setLocalScale({1, 1, 1});
    return row;
}

void ShowEmptyHint(engine::Label* label, int listSize, const std::string& hint) {
    if (!label) return;
    // An empty hint keeps the text that the label has.
    if (!hint.empty()) label->setText(hint);
    label->object()->setActive(listSize < 1);
}

}  // namespace ListRows
