/*
 * Keeps the times of a frame and moves them in `advance`, once with the time scale and once
 * without. Real time and the date come from the device until they are set; then `advance` moves
 * them too, by the full length of the frame.
 */
#include "engine/scene/Clock.h"

#include <algorithm>
#include <ctime>

namespace engine {

namespace {

// Unlike the steady clock this one counts the time that the device slept.
double secondsSinceBoot() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// Taken while the program's globals are set up, so real time counts from about the launch.
const double start = secondsSinceBoot();

}  // namespace

void Clock::setTimeScale(float newScale) {
    scale = std::max(newScale, 0.0f);
}

double Clock::realTime() const {
    return setTime ? *setTime : secondsSinceBoot() - start;
}
void Clock::setRealTime(double seconds) {
    setTime = seconds;
}

DateTime Clock::now() const {
    return setDate ? *setDate : DateTime::now();
}
void Clock::setNow(DateTime date) {
    setDate = date;
}

void Clock::advance(double seconds, double longest) {
    // The limit applies after scaling: with a `longest` of 0.1, a frame of 0.08 s at scale 2 moves
    // game time by 0.1 and unscaled time by 0.08.
    double scaled = std::min(seconds * scale, longest);
    gameTime += scaled;
    frameTime = static_cast<float>(scaled);
    unscaledTime += std::min(seconds, longest);
    // Not limited, unlike the sum above, so after a long frame the two differ.
    unscaledFrameTime = static_cast<float>(seconds);
    ++frameNumber;
    if (setTime) *setTime += seconds;
    if (setDate) setDate = setDate->addSeconds(seconds);
}

}  // namespace engine
