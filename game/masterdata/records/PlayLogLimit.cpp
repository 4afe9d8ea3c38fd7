/*
 * Compares a use count, given or the player's own, with the limit to tell how many uses remain.
 */
#include "game/masterdata/records/PlayLogLimit.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"

bool PlayLogLimit::HasDailyLimit(bool checkLimit) const {
    return !playLogKey.empty() && (!checkLimit || playLogLimit > 0);
}

bool PlayLogLimit::CanUse(int logCount) const {
    // The limit is tested first because RestDailyTimes answers -1 for unlimited, which would fail
    // the comparison.
    return !HasDailyLimit(true) || RestDailyTimes(logCount) > 0;
}

int PlayLogLimit::RestDailyTimes(int logCount) const {
    if (!HasDailyLimit(true)) return -1;
    int used = logCount < 0 ? player().GetPlayLogCount(playLogKey) : logCount;
    return std::max(0, GetPlayLogLimit() - used);
}

PlayLogLimit::Info PlayLogLimit::GetPlayLogLimitInfo(int max, const PlayLogLimit* limitData) {
    if (!limitData) return {};
    int free = limitData->playLogLimit;
    // With max 5, free 3 and one use logged, this gives 2, 3 and 2.
    return {std::max(0, free - player().GetPlayLogCount(limitData->playLogKey)), free, max - free};
}
