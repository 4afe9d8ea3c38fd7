#pragma once

#include "game/masterdata/records/UserInfo.h"

// The tree of abilities whose learned nodes count for all cards.
namespace Yggdrasill {

bool HasYggdrasillCanLearn(const UserInfo& profile);

// Worked out once for a profile, and again with `calculate`.
const AbilityStatus::ForInt& GetYggdrasillAbility(const UserInfo& profile, bool calculate = false);

}  // namespace Yggdrasill
