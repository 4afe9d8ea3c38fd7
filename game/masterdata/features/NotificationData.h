#pragma once

#include "engine/base/Date.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

// A notification that the device shows while the game is closed. Those of the special groups follow from the
// player's state: their manager sets moment and texts in a copy of the row.
class NotificationInformation {
  public:
    LanguageDictionary title;
    std::string overwriteTitle;
    LanguageDictionary content;
    std::string overwriteContent;
    std::string key, group;
    std::string dateBegin, dateEnd;
    int weekdays = -1;   // one day, 0 being Sunday; any other value: every day
    int hourBegin = -1;  // -1 without a begin date: the hour of scheduling
    int minBegin = 0, secBegin = 0;
    int notifySec = 0;  // before a task's deadline
    bool loginIgnore = false;

    // The smallest date without a readable one.
    engine::DateTime BeginDate() const;
    engine::DateTime EndDate() const;
    void SetBeginDate(engine::DateTime bd);
    void SetEndDate(engine::DateTime ed);
    void SetHour(int hour) { hourBegin = hour; }
    void SetMinute(int min) { minBegin = min; }
    void SetSecond(int sec) { secBegin = sec; }

    std::string GetTitle() const;
    std::string GetContent() const;
    bool isLoop() const { return EndDate() == engine::DateTime::min() && !loginIgnore; }

    bool isSpecialCase() const;
    bool IsAPmax() const { return group == "apMax"; }
    bool IsExpeditionDone() const { return group == "expeditionDone"; }
    bool IsExpeditionEvent() const { return group == "expeditionEvent"; }
    bool IsTaskDateEnd() const { return group == "taskDateEnd"; }
    bool IsTaskEventDateEnd() const { return group == "taskEventDateEnd"; }
    bool IsTaskDailyDateEnd() const { return group == "taskDailyDateEnd"; }
    bool IsTaskEventDailyDateEnd() const { return group == "taskEventDailyDateEnd"; }

    FIELDS(NotificationInformation, void, title, overwriteTitle, content, overwriteContent, key, group,
           dateBegin, dateEnd, weekdays, hourBegin, minBegin, secBegin, notifySec, loginIgnore)
};

class NotificationData : public MasterTable<NotificationData, NotificationInformation> {
  public:
    static constexpr auto fileName = "Notification.json";

    static const Rows<NotificationInformation>& GetDataInfos() { return GetTable(); }
};
