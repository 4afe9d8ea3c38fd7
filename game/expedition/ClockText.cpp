/*
 * Splits seconds into a clock: 7384 becomes 2, 3 and 4, shown as "2:03:04". Hours run on past 24.
 */
#include "game/expedition/ClockText.h"

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "game/net/ServerUtil.h"

ClockText::ClockText(int totalSeconds) {
    const int total = std::max(0, totalSeconds);
    hours = total / 3600;
    minutes = total / 60 % 60;
    seconds = total % 60;
}

std::string ClockText::Text() const {
    return engine::compose("{0:0}:{1:00}:{2:00}", hours, minutes, seconds);
}

int ClockText::Since(engine::DateTime start, int cap) {
    const double elapsed = (ServerUtil::serverTime() - start).totalSeconds();
    // Capped before the conversion to int, so a huge span can't overflow it; a start in the future
    // gives 0.
    return elapsed >= cap ? cap : engine::toInt(std::max(0.0, elapsed));
}
