#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "game/foundation/EndTimeType.h"

// So many uses of a thing in a day, week or month, counted by the server under a key. Quests, shops, goods
// and draws have one.
class PlayLogLimit {
  public:
    EndTimeType playLogType = EndTimeType::None;  // when the count starts again
    std::string playLogKey;                       // empty: no limit
    int playLogLimit = 0;                         // 0 and below: no limit

    virtual ~PlayLogLimit() = default;

    virtual int GetPlayLogLimit() const { return playLogLimit; }
    // A count of -1 is the player's present one.
    virtual bool CanUse(int logCount = -1) const;
    bool HasDailyLimit(bool checkLimit = false) const;
    int RestDailyTimes(int logCount = -1) const;  // -1: without limit

    // How `max` uses a day divide into free ones and others. All 0 without a limit.
    struct Info {
        int todaysFreeCount = 0;
        int playLogLimit = 0;
        int currentAdditional = 0;
    };
    static Info GetPlayLogLimitInfo(int max, const PlayLogLimit* limitData);

    FIELDS(PlayLogLimit, void, playLogType, playLogKey, playLogLimit)
};
