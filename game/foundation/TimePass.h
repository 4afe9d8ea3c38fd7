#pragma once

#include <string>

// A stopwatch for development: logs how long things take.
namespace MiscUtilities {

enum class TimePassEventType { SinceBeginning = 0, SinceLastTime = 0 };

void TimePassStart();
void TimePassEvent(const std::string& eventLog, TimePassEventType type = TimePassEventType::SinceLastTime);
void TimePassEnd();

}  // namespace MiscUtilities
