#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"
#include "game/masterdata/things/GiftContents.h"

// A tier that the points of an event reach, with its rewards.
class RewardPointInformation : public GiftContents {
  public:
    std::string type;  // the scheme, as an event names it
    int level = 0;
    int curve = 0;  // turns points into a level; that of the scheme's first row counts
    LanguageDictionary rank;
    std::string atlasName, iconName;

    std::string GetRankName() const;

    FIELDS(RewardPointInformation, GiftContents, type, level, curve, rank, atlasName, iconName)
};

class RewardPointData : public MasterTable<RewardPointData, RewardPointInformation> {
  public:
    static constexpr auto fileName = "RewardPoint.json";

    static Rows<RewardPointInformation> GetDataInfos(const std::string& type);
    // The scheme's last tier when the points reach a level that has none.
    static Row<RewardPointInformation> GetDataInfo(const std::string& type, int point);
};
