/*
 * Keeps one shared start time and a list of points, and logs how long each step took.
 */
#include "game/debug/tools/TestTimeSpan.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"

namespace {

std::string stopwatchTag(const std::string& msg) {
    return msg.empty() ? "TestTimeSpan" : msg;
}

}  // namespace

void TestTimeSpan::SetStart(const std::string& msg) {
    // A new start drops the earlier points.
    info = {engine::time().now(), {}};
    engine::logWarning(engine::compose("Start at {1:M/y HH:mm:ss} [{0}]", stopwatchTag(msg), info->start));
}

void TestTimeSpan::SetPoint(const std::string& msg) {
    if (!info) return engine::logError("Plz set start first.");
    // Taken before the new point is added, or it would measure against itself; the first point
    // counts from the start.
    const engine::DateTime before = info->points.empty() ? info->start : info->points.back();
    const engine::DateTime now = info->points.emplace_back(engine::time().now());
    // Whole milliseconds: 1.2345 seconds gives 1234.
    const int64_t milliseconds = (now - before).ticks / (engine::TimeSpan::SECOND / 1000);
    engine::logWarning(engine::compose("Point at {1:M/y HH:mm:ss}, last to this passed: {2}(ms) [{0}]",
                                       stopwatchTag(msg), now, milliseconds));
}
