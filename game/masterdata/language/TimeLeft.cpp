/*
 * Words the time that a period has left; both public functions build on restTime, which also
 * reports the period's kind.
 */
#include "game/masterdata/language/TimeLeft.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/language/Caption.h"

namespace {

constexpr int DAYS_OF_YEAR = 365;

std::string restTime(const TimePeriod& time, int& kind) {
    const std::string rest = time.GetTC_RestTime(kind);
    // An end 400 days away gives an empty text, one 365 days away is still shown.
    const bool isFarAway = kind == TimePeriod::Remaining &&
                           (time.GetEndTime() - foundationHooks.serverTime()).days() > DAYS_OF_YEAR;
    return kind == TimePeriod::NoLimit || isFarAway ? "" : rest;
}

}  // namespace

std::string RestTime(const TimePeriod& time) {
    int kind = 0;
    return restTime(time, kind);
}

std::string TimeLeft(const TimePeriod& time) {
    int kind = 0;
    const std::string rest = restTime(time, kind);
    // An empty text must stay empty, and an expired one stands without the caption around it.
    return rest.empty() || kind == TimePeriod::Expired ? rest : Caption::Get("ui_passed_title", rest);
}
