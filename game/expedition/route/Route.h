#pragma once

#include "game/masterdata/records/Expedition.h"

class DefPointInformation;

// The rules of the route: the expedition that the party walks by itself.
namespace Route {

inline constexpr int MAIN_GROUP = 1;

// Both point into the client state, which the next merge replaces.
const Expedition* Find(int group = MAIN_GROUP);
const Expedition* RecordOf(int expeditionID);  // started or not

// By the configuration and the player's benefits; the row's own period and maximum play no part.
struct Clock {
    int period = 0;  // in seconds
    int cap = 0;

    static Clock Of(int expeditionID);
};

// How many quick explorations a day has, and where they come from.
struct DailyLimit {
    static constexpr int UNLIMITED = -1;

    int base = UNLIMITED;
    int byQualification = 0;
    int byEvent = 0;
    int total = UNLIMITED;  // the benefits' rates count here too

    static DailyLimit Of(const DefPointInformation& point, int group);
    bool Allows(int uses) const { return total == UNLIMITED || uses < total; }
};

// What the frame clock remembers of the last frame, for the whole run of the program.
struct DayWatch {
    struct Change {
        bool serverDay = false;
        bool clientDay = false;
    };

    engine::DateTime lastCheckTime = engine::DateTime::min();
    engine::DateTime lastCheckServerTime = engine::DateTime::min();

    Change Check(engine::DateTime now);
};

}  // namespace Route
