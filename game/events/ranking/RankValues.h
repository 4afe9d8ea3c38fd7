#pragma once

#include "game/masterdata/features/RewardPointData.h"
#include "game/masterdata/records/Ranking.h"

// Where a player's points stand among the tiers of a campaign.
struct TierProgress {
    Row<RewardPointInformation> tier;  // none in a campaign without tiers
    bool hasNext = false;
    float fraction = 0;  // of the way through this tier
    int next = 0;        // the points at which the next one begins
    int missing = 0;

    static TierProgress Of(const Ranking& entry, const std::string& rewardPointType);
};

namespace RankValues {

std::string ChangeCaptionKey(int rank, int lastRank);  // "" if there is nothing to tell
// By which the list sorts its rows; those without an entry come last.
std::string RowName(std::optional<int> rank, const std::string& UID);

}  // namespace RankValues
