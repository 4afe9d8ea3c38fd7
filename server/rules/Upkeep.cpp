/*
 * Brings a player up to date before a command: benefits first, then the work of a new day if one
 * has begun, then the route and the expeditions. The time of the last visit in the profile decides
 * whether the day is new.
 */
#include "server/rules/Upkeep.h"

#include "server/rules/Benefits.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Gifts.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Points.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

// More exact, every command would change the profile.
constexpr double minutesBetweenVisits = 10;

void beginDay(Call& call, engine::DateTime lastVisit) {
    forgetEndedPeriods(call.player(), lastVisit, call.now);
    sendDailyGiftsOfPasses(call, lastVisit);
    // The restart has to come before the login is counted, or it would wipe that count.
    restartTasks(call, lastVisit);
    refillDailyPoints(call.player());
    dropExpiredGifts(call);
    countForTasks(call, {.condition = "login"});
}

}  // namespace

void keepUp(Call& call) {
    updateBenefits(call);
    UserInfo& profile = call.player().userdata;
    // Kept as a copy, because the profile's time may be overwritten before beginDay needs the old
    // one.
    const engine::DateTime lastVisit = profile.updatedAt;
    const bool isNewDay = !isSamePeriod(lastVisit, call.now, EndTimeType::NextDay);
    // A new day is noted even 7 minutes after the last visit; otherwise the next command would
    // begin the same day again.
    if (isNewDay || (call.now - lastVisit).totalMinutes() >= minutesBetweenVisits)
        profile.updatedAt = call.now;
    if (isNewDay) beginDay(call, lastVisit);
    keepOnRoute(call);
    advanceExpeditions(call);
}

}  // namespace server
