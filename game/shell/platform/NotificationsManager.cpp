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
#include "game/userdata/ClientData.h"

using engine::DateTime;
using engine::notifications;

namespace {

// A row that ends in a far year would otherwise fill the device's list; the next visit schedules the rest.
constexpr int MOST_DAYS_AHEAD = 366;

engine::Routine<> RequestPermission() {
    notifications().askForPermission();
    co_await engine::until(
        [] { return notifications().permission() != engine::NotificationPermission::RequestPending; });
    engine::logInfo("Permission result: " + engine::enumName(notifications().permission()));
}

bool IsWeekly(const NotificationInformation& row) {
    return row.weekdays >= 0 && row.weekdays <= 6;
}

DateTime FirstTime(const NotificationInformation& row, DateTime now) {
    const bool hasBegin = row.BeginDate() != DateTime::min();
    const int hour = row.hourBegin >= 0 ? row.hourBegin : hasBegin ? 0 : now.hour();
    DateTime first = (hasBegin ? row.BeginDate() : now).date();
    first = first.addSeconds(hour * 3600.0 + row.minBegin * 60.0 + row.secBegin);
    while (first < now) first = first.addDays(1);
    return IsWeekly(row) ? first.addDays((row.weekdays - first.dayOfWeek() + 7) % 7) : first;
}

std::vector<DateTime> SingleTimes(const NotificationInformation& row, DateTime now) {
    const DateTime first = FirstTime(row, now);
    const DateTime last = row.EndDate() != DateTime::min() ? row.EndDate() : first.addDays(row.loginIgnore);
    std::vector<DateTime> times;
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
        if (cycles >= 1 && seconds >= 1)
            ends.push_back(expedition.startDateTime().addSeconds(cycles * seconds));
    }
    return ends;
}

// The hint counter holds the seconds that are left.
std::vector<DateTime> TaskDeadline(const NotificationInformation& row) {
    const char* config = row.IsTaskDailyDateEnd()        ? "z_hintKey_task_notification_daily"
                         : row.IsTaskEventDailyDateEnd() ? "z_hintKey_task_notification_event_daily"
                         : row.IsTaskEventDateEnd()      ? "z_hintKey_task_notification_event"
                                                         : "z_hintKey_task_notification";
    const int* left = ClientData::instance().myHints.get(ConfigStringData::GetConfig(config));
    if (!left || *left < 0) return {};
    return {engine::time().now().addSeconds(std::max(0, *left - row.notifySec))};
}

}  // namespace

NotificationsManager& NotificationsManager::GetInstance() {
    if (_instance) return *_instance;
    _instance = engine::createObject("NotificationsManager")->add<NotificationsManager>();
    _instance->Init();
    return *_instance;
}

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

void NotificationsManager::Setup() {
    ClearNotification();
    for (const auto& row : NotificationData::GetDataInfos()) {
        if (!IsCanNotification(row->group)) continue;
        if (!row->isSpecialCase())
            ProcessNormal(*row);
        else
            for (const DateTime time : TimesOfSpecial(*row)) ProcessSpecial(*row, time);
    }
}

std::vector<DateTime> NotificationsManager::TimesOfSpecial(const NotificationInformation& row) const {
    if (row.IsAPmax()) return {apMaxTime};
    if (row.IsExpeditionDone() || row.IsExpeditionEvent()) return ExpeditionEnds(row.IsExpeditionDone());
    return TaskDeadline(row);
}

void NotificationsManager::ProcessSpecial(NotificationInformation row, DateTime time) {
    if (time <= engine::time().now()) return;
    row.SetBeginDate(time);
    row.SetEndDate(time);
    row.SetHour(time.hour());
    row.SetMinute(time.minute());
    row.SetSecond(time.second());
    ProcessNormal(row);
}

void NotificationsManager::ProcessNormal(const NotificationInformation& row) {
    const DateTime now = engine::time().now();
    engine::Notification notification{.title = row.GetTitle(),
                                      .text = row.GetContent(),
                                      .time = {},
                                      .smallIcon = "icon_small",
                                      .largeIcon = "icon_0",
                                      .colour = {1, 0, 0, 1},
                                      .channel = channelID};
    if (row.isLoop()) notification.repeatInterval = engine::TimeSpan::fromDays(IsWeekly(row) ? 7 : 1);
    const char* line = row.isLoop() ? "[NotificationManager(loop)]:Title:{0}, Text:{1}, Time:{2}"
                                    : "[NotificationManager]:Title:{0}, Text:{1}, Time:{2}";
    for (const DateTime time : row.isLoop() ? std::vector{FirstTime(row, now)} : SingleTimes(row, now)) {
        notification.time = time;
        notifications().schedule(notification);
        engine::logInfo(engine::compose(line, notification.title, notification.text, time));
    }
}
