#pragma once

#include <vector>

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/things/GiftContents.h"

class Stuff;

// A benefit of a VIP level; its reward slots give the items of the benefit.
class VIPCurveInformation : public GiftContents {
  public:
    int type = 0;  // a VIPCurveData::TYPE
    int ordinal = 0;
    int param1 = -1;
    double param2 = -1;
    std::vector<int> param3;

    FIELDS(VIPCurveInformation, GiftContents, type, ordinal, param1, param2, param3)
};

class VIPCurveData : public MasterTable<VIPCurveData, VIPCurveInformation> {
  public:
    static constexpr auto fileName = "VIPCurve.json";

    enum class TYPE {
        BattleSpeed,
        EquipLimit,
        FriendLimit,
        ShopDailyExtraContent,
        ShopWeeklyExtraContent,
        ExtraTitle,
        LoginBonusExtraContent,
        GuildSkillSPExtraAdd,
        GuildPointExtraAdd,
        PresetPage
    };

    static Rows<VIPCurveInformation> GetDataInfos(TYPE type);
    static Row<VIPCurveInformation> GetDataInfo(TYPE type, int ordinal);
    static Rows<VIPCurveInformation> GetDataInfoByLevel(int ordinal);

    // What a player gets once for reaching the level. A title is a benefit of its own.
    static std::vector<Stuff> GetReachRewards(int ordinal);
};
