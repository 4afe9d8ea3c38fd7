#pragma once

#include "game/masterdata/MasterTable.h"

enum class KnightFlagType { main = 1, background = 2 };
ENUM_NAMES(KnightFlagType, main, background)

// An emblem or a background of guild flags. Each type has ids of its own.
class KnightFlagInformation {
  public:
    int id = 0;
    KnightFlagType type = {};
    std::string bundleName, atlasName, iconName;

    FIELDS(KnightFlagInformation, void, id, type, bundleName, atlasName, iconName)
};

class KnightFlagData : public MasterTable<KnightFlagData, KnightFlagInformation> {
  public:
    static constexpr auto fileName = "KnightFlag.json";

    static Row<KnightFlagInformation> GetDataInfo(int id, KnightFlagType type);
    static Rows<KnightFlagInformation> GetDataInfos(KnightFlagType type);
};
