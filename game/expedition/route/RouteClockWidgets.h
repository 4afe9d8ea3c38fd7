#pragma once

#include "game/expedition/ClockText.h"
#include "game/expedition/route/Route.h"
#include "game/ui/cards/OptionalWidgets.h"

// The clock of the map and of the quick access: unlike the hub's, it follows the benefits at once.
inline void ShowRouteClock(const Expedition& route, engine::Label* time, engine::Object* reachHint) {
    const int cap = Route::Clock::Of(route.id).cap;
    const int seconds = ClockText::Since(route.startDateTime(), cap);
    OptionalWidgets::Write(time, ClockText(seconds).Text());
    OptionalWidgets::Show(reachHint, seconds >= cap);
}
