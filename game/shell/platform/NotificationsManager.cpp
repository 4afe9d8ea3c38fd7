/*
 * Turns the rows of the notification table into entries in the device's schedule. Setup clears the
 * old entries, then sends plain rows straight to ProcessNormal; special rows first get their times
 * from the player's state and pass through ProcessSpecial, which writes each time into a copy of
 * the row. Both paths end in ProcessNormal, where a looping row becomes one repeating entry and
 * another row gets an entry for each day or week it covers. The time for full action points must
 * have been set through SetLastRecoverAPTime before Setup runs.
 */
#include "game/shell/platform/NotificationsManager.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NotificationData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"

using engine::DateTime;
using engine::notifications;
using engine::TimeSpan;
using engine::WallTime;

namespace {

// A row that ends in a far year would otherwise fill the device's list; the next visit schedules the rest.
constexpr int MOST_DAYS_AHEAD = 366;

// The answer is only logged: Setup neither waits for this routine nor looks at its result.
engine::Routine<> RequestPermission() {
    notifications().askForPermission();
    co_await engine::until(
        [] { return notifications().permission() != engine::NotificationPermission::RequestPending; });
    engine::logInfo("Permission result: " + engine::enumName(notifications().permission()));
}

// Weekdays use the numbering of dayOfWeek, 0 to 6; a value outside that range, such as -1, makes
// the row daily.
bool IsWeekly(const NotificationInformation& row) {
    return row.weekdays >= 0 && row.weekdays <= 6;
}

// The first moment from now on that fits the row. A negative hour means midnight if there is a
// begin date, or else the current hour. With no begin date, hour -1 and minute 30, a call at 14:45
// gives 14:30 today, which is past, so the loop moves it to 14:30 tomorrow.
WallTime FirstTime(const NotificationInformation& row, WallTime now) {
    const bool hasBegin = row.BeginDate() != DateTime::min();
    const int hour = row.hourBegin >= 0 ? row.hourBegin : hasBegin ? 0 : now.hour();
    WallTime first = (hasBegin ? row.BeginDate().onDevice() : now).date() +
                     TimeSpan::fromSeconds(hour * 3600.0 + row.minBegin * 60.0 + row.secBegin);
    while (first < now) first = first.addDays(1);
    // Adding 7 keeps the remainder from going negative: from weekday 5 to weekday 1 it is (1 - 5 +
    // 7) % 7 = 3 days ahead.
    return IsWeekly(row) ? first.addDays((row.weekdays - first.dayOfWeek() + 7) % 7) : first;
}

// With no end date, the row runs for loginIgnore days after its first time, so 0 gives a single
// entry. An end before the first time gives none.
std::vector<WallTime> SingleTimes(const NotificationInformation& row, WallTime now) {
    const WallTime first = FirstTime(row, now);
    const WallTime last =
        row.EndDate() != DateTime::min() ? row.EndDate().onDevice() : first.addDays(row.loginIgnore);
    std::vector<WallTime> times;
    // A nonzero loginIgnore also leaves out today: with 3, no end date and a first time today, the
    // daily offsets 1, 2 and 3 remain. The day limit counts days, not entries, so a weekly row
    // gets at most 53.
    for (int days = 0; days < MOST_DAYS_AHEAD && first.addDays(days) <= last; days += IsWeekly(row) ? 7 : 1)
        if (!row.loginIgnore || first.addDays(days).date() != now.date())
            times.push_back(first.addDays(days));
    return times;
}

// When the running expeditions, the permanent ones or the others, can gather no more.
std::vector<DateTime> ExpeditionEnds(bool eternal) {
    std::vector<DateTime> ends;
    for (const Expedition& expedition : player().myExpedition()) {
        if (!expedition.isStarted || expedition.startDateTime().isNone()) continue;
        const auto row = ExpeditionData::GetDataInfo(expedition.id);
        if (!row || row->isEternal != eternal) continue;
        const double cycles = eternal ? ConfigIntData::GetConfig("2_lobby_expedition_accumulatedMax")
                                      : row->GetAccumulatedMax();
        const double seconds =
            eternal ? ConfigIntData::GetConfig("2_lobby_expedition_perMinutes") * 60.0 : row->GetPerSecond();
        // The end is the start plus cycles times seconds: 10 cycles of 60 seconds end 600 seconds
        // after the start. A zero in either would put the end at the start itself, so such an
        // expedition is left out.
        if (cycles >= 1 && seconds >= 1)
            ends.push_back(expedition.startDateTime().addSeconds(cycles * seconds));
    }
    return ends;
}

// The hint counter holds the seconds that were left when it came.
std::vector<DateTime> TaskDeadline(const NotificationInformation& row) {
    // The first kind that matches picks the hint, and a row of none of these kinds uses the
    // general key.
    const char* config = row.IsTaskDailyDateEnd()        ? "z_hintKey_task_notification_daily"
                         : row.IsTaskEventDailyDateEnd() ? "z_hintKey_task_notification_event_daily"
                         : row.IsTaskEventDateEnd()      ? "z_hintKey_task_notification_event"
                                                         : "z_hintKey_task_notification";
    const std::string key = ConfigStringData::GetConfig(config);
    const int* left = ClientData::instance().myHints.get(key);
    const DateTime* cameAt = ClientData::instance().hintsCameAt.get(key);
    if (!left || *left < 0 || !cameAt) return {};
    // With 3600 seconds left on arrival and a notifySec of 600, the time is 3000 seconds after the
    // hint came. It may already be past; ProcessSpecial drops it then.
    return {cameAt->addSeconds(*left - row.notifySec)};
}

}  // namespace

NotificationsManager& NotificationsManager::GetInstance() {
    if (_instance) return *_instance;
    _instance = engine::createObject("NotificationsManager")->add<NotificationsManager>();
    _instance->Init();
    return *_instance;
}

// Runs once for each object that GetInstance makes. The channel is registered here under the same
// ID that ProcessNormal puts on each notification.
void NotificationsManager::Init() {
    object()->surviveLoads();
    notifications().setChannel({channelID, channelName, "Game notifications"});
    ClearNotification();
    CoRoutineHub::GetInstance()->start(RequestPermission());
}

bool NotificationsManager::IsCanNotification(const std::string& group) {
    return !ClientConfig::Get<bool>(prefix + group);
}

void NotificationsManager::ClearNotification() {
    notifications().cancelScheduled();
    notifications().cancelDelivered();
}

// Clearing first lets this run again and again without doubling entries.
void NotificationsManager::Setup() {
    ClearNotification();
    for (const auto& row : NotificationData::GetDataInfos()) {
        if (!IsCanNotification(row->group)) continue;
        if (!row->isSpecialCase())
            ProcessNormal(*row);
        else
            for (const DateTime time : TimesOfSpecial(*row))
                ProcessSpecial(*row, ServerUtil::OnDevicesClock(time));
    }
}

// A special row that is neither for action points nor for expeditions counts as a task row.
// IsExpeditionDone selects the permanent expeditions, IsExpeditionEvent the others.
std::vector<DateTime> NotificationsManager::TimesOfSpecial(const NotificationInformation& row) const {
    if (row.IsAPmax()) return {apMaxTime};
    if (row.IsExpeditionDone() || row.IsExpeditionEvent()) return ExpeditionEnds(row.IsExpeditionDone());
    return TaskDeadline(row);
}

// The row is taken by value because it is rewritten here; the table's own row must keep its dates.
void NotificationsManager::ProcessSpecial(NotificationInformation row, DateTime time) {
    // Without this check FirstTime would move a past time on to a later day.
    if (time <= engine::time().now()) return;
    row.SetBeginDate(time);
    row.SetEndDate(time);
    const WallTime shown = time.onDevice();
    row.SetHour(shown.hour());
    row.SetMinute(shown.minute());
    row.SetSecond(shown.second());
    ProcessNormal(row);
}

void NotificationsManager::ProcessNormal(const NotificationInformation& row) {
    const WallTime now = engine::time().now().onDevice();
    engine::Notification notification{.title = row.GetTitle(),
                                      .text = row.GetContent(),
                                      .time = {},
                                      .smallIcon = "icon_small",
                                      .largeIcon = "icon_0",
                                      .colour = {1, 0, 0, 1},
                                      .channel = channelID};
    // The repeat interval carries a looping row on, so one entry at its first time is enough
    // below.
    if (row.isLoop()) notification.repeatInterval = TimeSpan::fromDays(IsWeekly(row) ? 7 : 1);
    const char* line = row.isLoop() ? "[NotificationManager(loop)]:Title:{0}, Text:{1}, Time:{2}"
                                    : "[NotificationManager]:Title:{0}, Text:{1}, Time:{2}";
    for (const WallTime time : row.isLoop() ? std::vector{FirstTime(row, now)} : SingleTimes(row, now)) {
        notification.time = time;
        notifications().schedule(notification);
        engine::logInfo(engine::compose(line, notification.title, notification.text, DateTime::of(time)));
    }
}
