/*
 * Checks a right against the server's clock through a TimePeriod; at the exact end it no longer
 * holds.
 */
#include "game/masterdata/records/Qualify.h"

#include "game/foundation/FoundationHooks.h"

TimePeriod Qualify::GetTime() const {
    return TimePeriod("", endTime, 0);
}

engine::DateTime Qualify::GetEndTime() const {
    return GetTime().GetEndTime();
}

bool Qualify::HasQualify() const {
    return GetEndTime() > foundationHooks.serverTime();
}
