#pragma once

#include "engine/widgets/Container.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIViewFlow.h"

// What shop and cashier do alike with widgets that a template may leave out.
namespace ShopWidgets {

// A label without a text makes room.
inline void WriteOrHide(engine::Label* label, const std::string& text) {
    OptionalWidgets::Write(label, text);
    OptionalWidgets::Show(label, !text.empty());
}

// Cards and details are parts of a screen in one template, and a screen of the stack in another.
inline void CloseOrHide(engine::Object& object) {
    auto* screen = object.get<UIViewFlow>();
    screen&& object.isActive() ? screen->Close() : object.setActive(false);
}

}  // namespace ShopWidgets
