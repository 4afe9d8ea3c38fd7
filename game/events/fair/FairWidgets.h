#pragma once

#include <vector>

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"

// What the fair's screens and their parts do alike to their widgets.
namespace FairWidgets {

// Hiding and showing plays an object's sound or entrance anew.
inline void Restart(engine::Object* object) {
    OptionalWidgets::Show(object, false);
    OptionalWidgets::Show(object, true);
}

inline void ShowPrize(UITemplateCard* card, const Stuff& prize) {
    if (!card) return;
    card->object()->setActive(false);
    card->Setup(0, prize);
    card->object()->setActive(true);
}

template <class Icon>
void ShowFirst(const std::vector<engine::Ref<Icon>>& icons, int count) {
    for (int i = 0; i < std::ssize(icons); ++i) OptionalWidgets::Show(icons[i].get(), i < count);
}

inline void ShowOnly(const std::vector<engine::Ref<engine::Object>>& pictures, int index) {
    for (int i = 0; i < std::ssize(pictures); ++i) OptionalWidgets::Show(pictures[i].get(), i == index);
}

}  // namespace FairWidgets
