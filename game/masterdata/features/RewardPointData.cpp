/*
 * Finds the reward tier that a number of points reaches: the scheme's curve turns points into a
 * level, and the level picks the row.
 */
#include "game/masterdata/features/RewardPointData.h"

#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/LanguageLoader.h"

std::string RewardPointInformation::GetRankName() const {
    return LanguageLoader::GetCaption(rank);
}

Rows<RewardPointInformation> RewardPointData::GetDataInfos(const std::string& type) {
    return selectRows([&](const Information& row) { return row.type == type; });
}

Row<RewardPointInformation> RewardPointData::GetDataInfo(const std::string& type, int point) {
    const Rows<Information> tiers = GetDataInfos(type);
    // Must come before front() and back(), which need at least one tier.
    if (tiers.empty()) return nullptr;
    const auto tier = std::ranges::find(tiers, ExpCurveData::GetLevelByExp(point, tiers.front()->curve),
                                        &Information::level);
    // With tiers for levels 1 to 3 and points worth level 5, the search finds nothing and the
    // third tier is returned.
    return tier == tiers.end() ? tiers.back() : *tier;
}
