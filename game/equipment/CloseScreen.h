#pragma once

#include "game/ui/screens/UIViewFlow.h"

// For widgets that also serve as screens, and then have a UIViewFlow beside them to be drawn above the
// others.
inline void CloseScreen(engine::Object& screen) {
    auto* stacked = screen.get<UIViewFlow>();
    stacked ? stacked->Close() : screen.setActive(false);
}
