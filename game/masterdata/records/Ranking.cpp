/*
 * Finds a ranking's reward point ceiling, preferring the setting for its type and id over that for
 * the type alone.
 */
#include "game/masterdata/records/Ranking.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"

int Ranking::GetRewardPointMax() const {
    int ofThis = ConfigIntData::GetConfig(engine::compose("rewardPointMax_{0}_{1}", type, id), -1);
    return ofThis != -1 ? ofThis : ConfigIntData::GetConfig("rewardPointMax_" + type, -1);
}
