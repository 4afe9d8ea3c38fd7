/*
 * Finds VIP benefits by type, by level or by both, where the ordinal is the level. The rewards for
 * reaching a level are the items of that level's rows, joined into one list.
 */
#include "game/masterdata/config/VIPCurveData.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/things/GetGifts.h"

Rows<VIPCurveInformation> VIPCurveData::GetDataInfos(TYPE type) {
    // Rows store the type as the enum's number, so a new TYPE in the middle would shift the ones
    // behind it; EquipLimit, for one, is 1.
    return selectRows([&](const VIPCurveInformation& row) { return row.type == static_cast<int>(type); });
}

Row<VIPCurveInformation> VIPCurveData::GetDataInfo(TYPE type, int ordinal) {
    Row<VIPCurveInformation> row = firstRow([&](const VIPCurveInformation& row) {
        return row.type == static_cast<int>(type) && row.ordinal == ordinal;
    });
    if (!row)
        engine::logWarning(engine::compose("Missing CurveData Information. type:{0}, ordinal:{1}",
                                           static_cast<int>(type), ordinal));
    return row;
}

Rows<VIPCurveInformation> VIPCurveData::GetDataInfoByLevel(int ordinal) {
    return selectRows([&](const VIPCurveInformation& row) { return row.ordinal == ordinal; });
}

std::vector<Stuff> VIPCurveData::GetReachRewards(int ordinal) {
    // The size handed to GetGifts for each row comes from ConfigIntData, so that table has to be
    // loaded before this one is asked.
    const int vipRewardSize = ConfigIntData::GetConfig("stuffMax_vipReachReward");
    std::vector<Stuff> rewards;
    for (const auto& row : GetDataInfoByLevel(ordinal))
        if (row->type != static_cast<int>(TYPE::ExtraTitle))
            std::ranges::move(GetGifts(*row, vipRewardSize), std::back_inserter(rewards));
    return rewards;
}
