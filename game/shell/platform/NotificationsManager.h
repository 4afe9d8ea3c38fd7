#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/scene/Component.h"

class NotificationInformation;

// Reminds the player while the game is in the background: each loss of focus schedules all notifications anew
// from their table and the player's state, and the focus coming back takes them all away.
class NotificationsManager : public engine::Component {
  public:
    inline static const std::string prefix = "NotificationsManager_";  // + group: true switches it off

    static NotificationsManager& GetInstance();
    static bool IsCanNotification(const std::string& group);

    void SetLastRecoverAPTime(engine::DateTime time) { apMaxTime = time; }
    void Setup();
    void ClearNotification();
    void ProcessNormal(const NotificationInformation& row);

    void focusLost() override { Setup(); }
    void focusGained() override { ClearNotification(); }

  private:
    void Init();
    void ProcessSpecial(NotificationInformation row, engine::DateTime time);
    std::vector<engine::DateTime> TimesOfSpecial(const NotificationInformation& row) const;

    inline static engine::Ref<NotificationsManager> _instance;
    inline static const std::string channelID = "morv_channel_id";
    inline static const std::string channelName = "morv_channel_name";
    engine::DateTime apMaxTime;  // when the action points will be full
};
