#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/things/DefPointData.h"

// How points come back, by time and for gems.
namespace PointRules {

// Action points that are not full yet.
struct Countdown {
    double secondsToNext = 0;
    double secondsToFull = 0;

    std::string Text() const;  // to the next point, as "2:15"
};
std::optional<Countdown> CountdownOf(double points, int most, int secondsPerPoint);  // none when full

// In gems, after so many purchases today. None if the curve has no such step.
std::optional<int> PriceOf(const DefPointInformation& point, int purchases);
// Whether a purchase would not lead beyond the point's limit.
bool HasRoomForPurchase(const DefPointInformation& point);

// Of a counted action, such as a new list of rivals; `paramList` names the shop or the campaign.
bool HasFreeUse(const DefPointInformation& point, const std::vector<int>& paramList);
int DailyLimitOf(const DefPointInformation& point, const std::vector<int>& paramList);  // -1: none

}  // namespace PointRules
