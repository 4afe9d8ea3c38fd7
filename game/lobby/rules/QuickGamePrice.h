#pragma once

#include <string>

#include "game/masterdata/MasterTable.h"

class DefPointInformation;

// The gems that the next quick exploration costs after `recoverTimes` uses; with -1, after those that are
// counted under `playLogKey`. Without `pointInfo` the usual row counts.
int GetCurrentQuickGameConsumeValue(Row<DefPointInformation> pointInfo, int recoverTimes,
                                    const std::string& playLogKey);
