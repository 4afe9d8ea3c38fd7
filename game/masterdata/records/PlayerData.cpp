/*
 * Tells from the recorded dates when a support card was last used and whether it is still resting.
 */
#include "game/masterdata/records/PlayerData.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/config/ConfigIntData.h"

bool PlayerData::IsCDing(SupportTime timing) const {
    const engine::DateTime* lastUse = lastupdate.get(engine::enumName(timing));
    if (!lastUse) return false;
    int restSeconds = ConfigIntData::GetConfig("5_" + engine::enumName(timing) + "_supportCDsec", -1);
    // A setting of -1, also the default, means resting without end once used; 600 seconds from
    // 12:00 last until 12:10.
    return restSeconds == -1 || foundationHooks.serverTime() < lastUse->addSeconds(restSeconds);
}

int64_t PlayerData::GetLastUseTime(SupportTime timing) const {
    const engine::DateTime* lastUse = lastupdate.get(engine::enumName(timing));
    return lastUse ? lastUse->ticks : 0;
}
