#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

// When something is available: a range of dates, on some weekdays only and within some hours of the day, or a
// duration from the begin. Dates without an offset are in the device's time; remaining time is counted from
// the server's clock.
class TimePeriod {
  public:
    using DateTime = engine::DateTime;

    TimePeriod() = default;
    TimePeriod(std::string _dateBegin, std::string _dateEnd, int _duration);
    // Takes what is usable and keeps the default of the rest: hours from 1 to 23, a duration above 0.
    TimePeriod(std::string _dateBegin, std::string _dateEnd, std::vector<int> _weekdays, int _hourBegin,
               int _hourEnd, int _duration);

    DateTime GetBeginTime() const;  // the smallest date without one
    DateTime GetEndTime() const;    // the largest date without one
    bool HasEndDate() const;
    bool IsArrivedTime(DateTime now) const;
    bool IsExpiredTime(DateTime now) const;
    bool IsInTime(DateTime now, bool ignoreHourAndWeek = false) const;
    int64_t GetRestTime()
        const;  // in ticks, negative once ended; 0 without an end date, even with a duration
    static bool IsToday(DateTime target);

    std::string GetTC_HourBegin() const;
    std::string GetTC_HourEnd() const;
    std::string GetTC_Weeks() const { return ""; }
    std::string GetTC_DateBegin(const std::string& format) const;
    std::string GetTC_DateEnd(const std::string& format, int emptyType) const;

    enum RestTimeType { Remaining = 0, Expired = 1, ThisCycle = 2, NoLimit = 3 };
    std::string GetTC_RestTime(int& type) const;

    // `format` is a composite format with the date as its argument.
    static std::string GetTimeFormat(const std::string& format, DateTime dateTime);
    // "2 days 3 hours ..." in full, or the largest unit alone.
    static std::string GetTimePassed(int64_t passed, bool isShowAll);

    std::string dateBegin;
    std::string dateEnd;
    std::vector<int> weekdays;  // 0 is Sunday; empty means every day
    int hourBegin = 0;
    int hourEnd = 24;
    int durationSec = 0;  // 0 means up to dateEnd

    FIELDS(TimePeriod, void, dateBegin, dateEnd, weekdays, hourBegin, hourEnd, durationSec)

  private:
    TimePeriod CurrentCycle(DateTime now) const;
};
