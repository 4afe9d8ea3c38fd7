/*
 * Keeps scheduled notifications until they are due and then moves them to the shown list and the
 * log. update first settles a pending permission, so that the answer already counts for what is
 * due in the same call.
 */
#include "engine/device/Notifications.h"

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

static const StageWork updating(Stage::Input, [] { notifications().update(); });

Notifications& notifications() {
    return Runtime::current().part<Notifications>();
}

void Notifications::askForPermission() {
    // Once answered, the permission isn't asked for again.
    if (ownPermission == NotificationPermission::NotRequested)
        ownPermission = NotificationPermission::RequestPending;
}

void Notifications::update() {
    if (ownPermission == NotificationPermission::RequestPending)
        ownPermission = playerAllows ? NotificationPermission::Allowed : NotificationPermission::Denied;
    if (waiting.empty()) return;
    const WallTime now = time().now().onDevice();
    for (auto next = waiting.begin(); next != waiting.end();)
        next = next->time <= now && deliver(*next, now) ? waiting.erase(next) : next + 1;
}

bool Notifications::deliver(Notification& notification, WallTime now) {
    // A denied notification still uses up its time: it is dropped or moved on, just unseen.
    if (ownPermission != NotificationPermission::Denied) {
        shown.push_back(notification);
        logInfo("Notification: " + notification.title + ": " + notification.text);
    }
    const int64_t interval = notification.repeatInterval.value_or(TimeSpan()).ticks;
    if (interval <= 0) return true;
    // Skips the rounds that were missed: due at 100 with an interval of 30, at 170 it makes 3
    // rounds and is next due at 190.
    const int64_t rounds = (now - notification.time).ticks / interval + 1;
    notification.time = notification.time + TimeSpan{rounds * interval};
    return false;
}

}  // namespace engine
