#pragma once

#include <string>

#include "engine/base/Date.h"

// Gathered time as the route and the errands show it. It is never below 0.
struct ClockText {
    int hours, minutes, seconds;

    explicit ClockText(int totalSeconds);
    std::string Text() const;  // "1:02:05"

    // The whole seconds from `start` to the server's time, at most `cap`.
    static int Since(engine::DateTime start, int cap);
};
