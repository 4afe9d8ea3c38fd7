#pragma once

#include <string>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

// One class serves templates from a bare icon to a full page, so any of its widgets may be missing.
namespace OptionalWidgets {

inline void Show(engine::Object* object, bool isShown) {
    if (object) object->setActive(isShown);
}

inline void Show(const engine::Component* widget, bool isShown) {
    if (widget) widget->object()->setActive(isShown);
}

inline void Write(engine::Label* label, std::string text) {
    if (label) label->setText(std::move(text));
}

}  // namespace OptionalWidgets
