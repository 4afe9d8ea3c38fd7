#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/screens/UIButton.h"

// One class serves templates from a bare icon to a full page, so any of its widgets may be missing.
namespace OptionalWidgets {

inline void Show(engine::Object* object, bool isShown) {
    if (object) object->setActive(isShown);
}

inline void Show(const engine::Component* widget, bool isShown) {
    if (widget) widget->object()->setActive(isShown);
}

inline void ShowAll(const std::vector<engine::Ref<engine::Object>>& objects, bool areShown) {
    for (engine::Object* object : objects) Show(object, areShown);
}

inline void Enable(UIButton* button, bool isUsable) {
    if (button) button->SetStateCustom(isUsable);
}

inline void Write(engine::Label* label, std::string text) {
    if (label) label->setText(std::move(text));
}

}  // namespace OptionalWidgets
