#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/things/GiftContents.h"

// The rewards for finishing between two places of a ranking.
class RewardRankInformation : public GiftContents {
  public:
    std::string type;  // the scheme, as an event names it
    int rankStart = 0, rankEnd = 0;

    FIELDS(RewardRankInformation, GiftContents, type, rankStart, rankEnd)
};

class RewardRankData : public MasterTable<RewardRankData, RewardRankInformation> {
  public:
    static constexpr auto fileName = "RewardRank.json";

    static Rows<RewardRankInformation> GetDataInfos(const std::string& type) {
        return selectRows([&](const Information& row) { return row.type == type; });
    }
};
