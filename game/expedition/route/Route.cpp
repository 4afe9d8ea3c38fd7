/*
 * Answers questions about the route from the client state, the configuration and the player's
 * benefits. Apart from DayWatch, nothing here keeps state: the clock and the daily limit are
 * worked out anew on each call, so a changed benefit counts at the next one. DayWatch remembers
 * the time of its last check and therefore has to be the same object from call to call.
 */
#include "game/expedition/route/Route.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace Route {

namespace {

// Stores `now` before comparing, so one crossing is reported once. The first check finds min() and
// reports none.
bool HasCrossedDay(engine::DateTime& lastCheck, engine::DateTime now, const char* timeZoneKey) {
    const engine::DateTime last = std::exchange(lastCheck, now);
    return last > engine::DateTime::min() &&
           ServerUtil::isCrossDays(last, now, ConfigIntData::GetConfig(timeZoneKey));
}

}  // namespace

const Expedition* Find(int group) {
    return LookUp::firstIf(ClientData::instance().myExpedition, [group](const Expedition& record) {
        // A record that isn't started, or whose row is missing, never matches.
        const auto info = record.isStarted ? ExpeditionData::GetDataInfo(record.id) : nullptr;
        return info && info->group == group;
    });
}

const Expedition* RecordOf(int expeditionID) {
    return LookUp::first(ClientData::instance().myExpedition, &Expedition::id, expeditionID);
}

Clock Clock::Of(int expeditionID) {
    const Benefit::List benefits = ClientData::instance().GetBenefit("times", "expedition", expeditionID, -1);
    const int period = ConfigIntData::GetConfig("2_lobby_expedition_perMinutes") * 60;
    // Benefits add periods and don't lengthen them: with 10 minutes, 6 periods and a benefit of 2
    // more, the cap is 600 * 8 = 4800 seconds.
    const int periods = ConfigIntData::GetConfig("2_lobby_expedition_accumulatedMax") +
                        Benefit::CalculateValue(0, benefits).result;
    return {period, period * periods};
}

DailyLimit DailyLimit::Of(const DefPointInformation& point, int group) {
    // The default limit has a total of UNLIMITED, which Allows accepts for any number of uses.
    if (point.consume_limit == UNLIMITED) return {};
    const Benefit::List benefits = ClientData::instance().GetBenefit("times", "idlegame", group, -1);
    DailyLimit limit{.base = point.consume_limit,
                     .total = Benefit::CalculateValue(point.consume_limit, benefits).result};
    // These are plain sums of the values, for showing the sources; only `total` decides what is
    // allowed.
    for (const auto& benefit : benefits)
        (benefit->qualifications.empty() ? limit.byEvent : limit.byQualification) += benefit->value;
    return limit;
}

DayWatch::Change DayWatch::Check(engine::DateTime now) {
    // While the setting isn't 1, the second check is skipped and lastCheckTime stays as it was.
    return {.serverDay = HasCrossedDay(lastCheckServerTime, now, "_timeZone"),
            .clientDay = ConfigIntData::GetConfig("crossDay_timeZone_active") == 1 &&
                         HasCrossedDay(lastCheckTime, now, "crossDay_timeZone")};
}

}  // namespace Route
