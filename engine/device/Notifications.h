#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/EnumNames.h"

namespace engine {

struct NotificationChannel {
    std::string id, name, description;
};

struct Notification {
    std::string title, text;
    WallTime time;                             // of the device
    std::optional<TimeSpan> repeatInterval{};  // none: once
    std::string smallIcon{}, largeIcon{};
    glm::vec4 colour{1};
    std::string channel{};
};

enum class NotificationPermission { NotRequested, RequestPending, Allowed, Denied };
ENUM_NAMES(NotificationPermission, NotRequested, RequestPending, Allowed, Denied)

// Messages that the device shows at set times. On Linux they are two lists and lines in the log.
class Notifications {
  public:
    void setChannel(NotificationChannel channel) { ownChannel = std::move(channel); }
    const NotificationChannel& channel() const { return ownChannel; }

    void askForPermission();  // pending until the next frame
    NotificationPermission permission() const { return ownPermission; }
    bool playerAllows = true;  // the answer that the stand-in gives

    void schedule(Notification notification) { waiting.push_back(std::move(notification)); }
    void cancelScheduled() { waiting.clear(); }
    void cancelDelivered() { shown.clear(); }
    const std::vector<Notification>& scheduled() const { return waiting; }
    const std::vector<Notification>& delivered() const { return shown; }

    void update();  // once a frame

  private:
    bool deliver(Notification& notification, WallTime now);  // true if that was its last time

    NotificationChannel ownChannel;
    NotificationPermission ownPermission = NotificationPermission::NotRequested;
    std::vector<Notification> waiting, shown;
};

// Those of the current runtime.
Notifications& notifications();

}  // namespace engine
