/*
 * Keeps the server's time as the moment of the last sync plus the real seconds that have passed
 * since, and asks for a new sync when there was none or it is too old. SetServerTime sets both
 * values of that pair, and serverTime reads them. On top of this clock, IsStoppedByDayChange
 * compares the times of successive commands to notice that a new day has begun in the game's time
 * zone.
 */
#include "game/net/ServerUtil.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/Response.h"

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr double secondsUntilStale = 1800;

}  // namespace

// Tools read replies and apply rules without a runtime; they go by the device's time.
DateTime ServerUtil::serverTime() {
    if (!engine::Runtime::isRunning()) return DateTime::now();
    State& clock = state();
    // Before the first sync, the device's time stands in.
    if (clock._serverTime.isNone()) clock._serverTime = engine::time().now();
    // With a sync at 100 seconds of real time and a call at 160, 60 seconds are added to the
    // synced moment.
    if (IsClockRunning())
        return clock._serverTime.addSeconds(engine::time().realTime() - *clock.lastSyncTimeSinceStartup);
    SyncServerTime();
    return clock._serverTime;
}

bool ServerUtil::IsClockRunning() {
    const std::optional<double>& last = state().lastSyncTimeSinceStartup;
    // False without a sync. An age of exactly 1800 seconds still counts as running.
    return last && engine::time().realTime() - *last <= secondsUntilStale;
}

void ServerUtil::SetServerTime(int64_t timeTicks) {
    if (!engine::Runtime::isRunning()) return;
    constexpr int64_t millisecond = TimeSpan::SECOND / 1000;
    // `timeTicks` are milliseconds since the Unix epoch. The limit is divided rather than the
    // input multiplied, so the check itself can't overflow; a value beyond it leaves the clock as
    // it was.
    if (timeTicks > (DateTime::LARGEST - DateTime::UNIX_START) / millisecond) return;
    state()._serverTime = DateTime{DateTime::UNIX_START + timeTicks * millisecond};
    // Must be stored together with the moment above, because serverTime counts the elapsed seconds
    // from here.
    state().lastSyncTimeSinceStartup = engine::time().realTime();
    engine::logInfo(engine::compose("Sync server time success, now time is {0}", state()._serverTime));
}

DateTime ServerUtil::OnDevicesClock(DateTime moment) {
    // Keeps the distance to the moment: if the server's clock shows 11:55 and the device's 11:50,
    // a moment at 12:00 becomes 11:55.
    return engine::time().now() + (moment - serverTime());
}

void ServerUtil::SyncServerTime() {
    // Before the configuration has come there is nobody to ask.
    if (SystemConfig::instance().global().contains("game_server_address"))
        ServerAPI::GetServerTime(&GetServerTimeCB);
}

void ServerUtil::GetServerTimeCB(const std::string& json) {
    APIData::Response setsTheClock;
    engine::readJson(json, setsTheClock);
}

void ServerUtil::UpdateLastUpdateTime() {
    state()._lastUpdateTime = serverTime();
}

bool ServerUtil::isCrossDays(DateTime d1, DateTime d2, int timeZone) {
    // A time that was not set yet is no earlier day, so the first command has nothing to cross.
    if (d1 <= DateTime::min() || d2 <= DateTime::min()) return false;
    // Calendar dates count, not hours: 23:59 to 00:01 crosses, 00:01 to 23:59 of the same day does
    // not. A step backwards gives false.
    return d1.inZone(timeZone).date() < d2.inZone(timeZone).date();
}

bool ServerUtil::CanActiveCrossDayProcess(std::string_view functionName) {
    if (!netHooks.lobby.IsInLobby() || netHooks.lobby.InTutorial()) return false;
    if (engine::toLowerAscii(functionName).find("cashier") != std::string::npos) return false;
    const std::string flag = ConfigStringData::GetConfig("2_lobby_crossDay_TutorialFlag");
    // Without a configured flag, no progress in the tutorial is asked for.
    return flag.empty() || netHooks.account.HasFlag(flag);
}

// A midnight counts for one command only, even if that one may not be stopped.
bool ServerUtil::IsStoppedByDayChange(std::string_view functionName) {
    // Has to be copied before the next line overwrites it.
    const DateTime before = state()._lastUpdateTime;
    UpdateLastUpdateTime();
    return CanActiveCrossDayProcess(functionName) &&
           isCrossDays(before, state()._lastUpdateTime, ConfigIntData::GetConfig("_timeZone"));
}
