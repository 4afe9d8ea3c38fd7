/*
 * Logs the time between successive events of one measurement, whose start and latest event are
 * kept in two shared variables. TimePassStart has to come first, or events are refused with a
 * warning.
 */
#include "game/foundation/TimePass.h"

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

using engine::DateTime;

namespace MiscUtilities {

namespace {

// The largest date stands for "no time recorded".
constexpr DateTime NOT_SET = DateTime::max();
DateTime _timepass_start = NOT_SET;
DateTime _timepass_last = NOT_SET;

}  // namespace

void TimePassStart() {
    _timepass_start = DateTime::now();
    engine::logWarning(engine::compose("[TimePass] Start at: {0}", _timepass_start));
}

// Both types measure from the event before.
void TimePassEvent(const std::string& eventLog, TimePassEventType) {
    if (_timepass_start == NOT_SET) {
        engine::logWarning("[TimePass] Must Start First.");
        return;
    }
    const DateTime now = DateTime::now();
    // The first event counts from the start, later ones from their predecessor: events 2 s and 5 s
    // after the start log 2000 and 3000 ms.
    const engine::TimeSpan span = now - (_timepass_last == NOT_SET ? _timepass_start : _timepass_last);
    _timepass_last = now;
    engine::logWarning(engine::compose("[TimePass] {0}: {1}(ms)", eventLog, span.totalSeconds() * 1000));
}

void TimePassEnd() {
    engine::logWarning(engine::compose("[TimePass] End at: {0}", DateTime::now()));
    // Must come before the clearing below, which would make this last event be refused.
    TimePassEvent("End");
    _timepass_start = NOT_SET;
    _timepass_last = NOT_SET;
}

}  // namespace MiscUtilities
