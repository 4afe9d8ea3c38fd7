#pragma once

#include "game/masterdata/language/LangMaintainData.h"

// What the player's settings on this device mean, apart from any screen.
namespace SystemSettings {

inline bool cachePowerSaving = false;  // the mode in force: the setting as the title last found it

void CachePowerSavingSetting();
void ApplyQualityLevel();

// In the order of their table.
Rows<LangMaintainInformation> OfferedLanguages();

}  // namespace SystemSettings
