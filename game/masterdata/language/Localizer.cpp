/*
 * Looks up the caption for a key, filled with the present values of the referenced properties, and
 * writes it into the label.
 */
#include "game/masterdata/language/Localizer.h"

#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/masterdata/language/Caption.h"

void Localizer::enabled() {
    if (!content.key.empty()) Refresh();
}

void Localizer::Refresh() {
    content.target = object()->get<engine::Label>();
    if (!content.target) return;
    std::vector<engine::Value> values;
    for (const engine::Property& reference : content.propertyReferences) values.push_back(reference.read());
    const std::string text = values.empty() ? Caption::Get(content.key) : Caption::Get(content.key, values);
    // A caption may hold a line break as a backslash and an "n"; the label gets a real one.
    content.target->setText(engine::replaceAll(text, "\\n", "\n"));
}
