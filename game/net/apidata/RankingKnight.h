#pragma once

#include <string>

#include "engine/base/Fields.h"

// A guild's place in a ranking.
class RankingKnight {
  public:
    std::string knightUID;
    std::string type;
    int id = 0;  // of the campaign or season
    int point = 0, highestPoint = 0, totalPoint = 0;
    int rank = 0, lastRank = 0, highestRank = 0;

    FIELDS(RankingKnight, void, knightUID, type, id, point, highestPoint, totalPoint, rank, lastRank,
           highestRank)
};
