#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

// A player's place in a ranking.
class Ranking {
  public:
    std::string type;
    int id = 0;  // of the campaign or season
    int point = 0;
    int highestPoint = 0;
    int totalPoint = 0;
    int knightSumPoint = 0;
    int rank = 0;
    int lastRank = 0;
    int highestRank = 0;
    std::vector<int> levelLog;  // levels of point rewards already received
    std::string team_type;      // the formation that the entry was made with
    int team_id = 0;

    int GetRewardPointMax() const;  // -1: none

    FIELDS(Ranking, void, type, id, point, highestPoint, totalPoint, knightSumPoint, rank, lastRank,
           highestRank, levelLog, team_type, team_id)
};
