#pragma once

#include "game/masterdata/records/UserInfo.h"
#include "game/userdata/AbilityType.h"

// Levels in single stats that count for all cards. They are raised layer by layer: the next layer opens when
// every stat has filled this one.
namespace TeamTraining {

int GetLayerInterval();  // the levels of a layer
bool IsActive(AbilityType type);
int GetAbilityLevel(const UserInfo& profile, AbilityType type);
int GetTeamTrainingLayer(const UserInfo& profile);
inline int GetLevelInLayer(int level, int layer, int interval) {
    return level - layer * interval;
}
int CalcualteConsumeNeed(int level);  // for the step to the next one
bool CanEnhanceTeamTraining(const UserInfo& profile);

// Worked out once for a profile, and again with `calculate`.
const AbilityStatus::ForInt& GetTeamTrainingAbility(const UserInfo& profile, bool calculate = false);

}  // namespace TeamTraining
