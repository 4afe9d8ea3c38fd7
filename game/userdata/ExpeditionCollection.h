#pragma once

#include <vector>

#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/userdata/AbilityType.h"

// Levels in single stats that are bought with the finds of each expedition and count for all cards.
namespace ExpeditionCollection {

Rows<CurveAbilityInformation> GetCurve(int expeditionID);  // what each level gives
int GetMaxLevel(int expeditionID);
std::vector<AbilityType> GetAbilityTypeListByExpedition(const ExpeditionInformation& expedition);
int GetAbilityLevel(const UserInfo& profile, int expeditionID, AbilityType type);
int GetTotalExpeditionCollectionLevel(const UserInfo& profile);
bool CanEnhanceExpeditionCollection(const UserInfo& profile);

// Worked out once for a profile, and again with `calculate`.
const AbilityStatus::ForInt& GetExpeditionCollectionAbility(const UserInfo& profile, bool calculate = false);

}  // namespace ExpeditionCollection
