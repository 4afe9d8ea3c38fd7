/*
 * Derives what a ranking shows from its points and ranks: tier progress, the caption for a changed
 * rank and a sortable row name.
 */
#include "game/events/ranking/RankValues.h"

#include <cmath>

#include "engine/base/Text.h"
#include "game/masterdata/config/ExpCurveData.h"

TierProgress TierProgress::Of(const Ranking& entry, const std::string& rewardPointType) {
    TierProgress progress{.tier = RewardPointData::GetDataInfo(rewardPointType, entry.point)};
    progress.hasNext = progress.tier && progress.tier->level < entry.GetRewardPointMax();
    if (!progress.hasNext) return progress;

    const double level = ExpCurveData::GetNowLevelRatioByExp(progress.tier->curve, entry.point);
    // Keeps the part after the whole level: 3.25 gives 0.25.
    progress.fraction = static_cast<float>(level - std::floor(level));
    progress.next = ExpCurveData::GetTotalExpByLevel(progress.tier->level, progress.tier->curve);
    progress.missing = progress.next - entry.point;
    return progress;
}

std::string RankValues::ChangeCaptionKey(int rank, int lastRank) {
    // An earlier rank of 0 counts as none, so a rank from 1 up is new.
    if (lastRank == 0) return rank >= 1 ? "20_ranking_hint_new" : "";
    if (lastRank < 0 || rank == lastRank) return "";
    return rank < lastRank ? "20_ranking_hint_rising" : "20_ranking_hint_declining";
}

std::string RankValues::RowName(std::optional<int> rank, const std::string& UID) {
    // Padding makes text order match rank order, 000009 before 000010, and a question mark sorts
    // after the digits.
    return rank ? engine::compose("{0:000000}_{1}", *rank, UID) : "??????_" + UID;
}
