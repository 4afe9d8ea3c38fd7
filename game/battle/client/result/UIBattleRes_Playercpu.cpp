/*
 * Adds ranking points to the base result screen when the settlement names a ranking type. Both
 * overrides let the base class fill and open the screen first; the points, the tier and the button
 * for another contest follow only for ranked results.
 */
#include "game/battle/client/result/UIBattleRes_Playercpu.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

namespace {

bool IsRanked(const UIBattleRes::Settle& settle) {
    return settle && !settle->ranking_type.empty();
}

}  // namespace

void UIBattleRes_Playercpu::Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                                       Action cb, bool nowExpAlreadyUpdated) {
    UIBattleRes::Initialize(titleKey, settle, memberList, cb, nowExpAlreadyUpdated);
    // A null settle has only closed the screen by now, perhaps destroying it; IsRanked is false
    // for it, so no member is touched.
    if (IsRanked(settle)) ShowPoints(*settle);
}

void UIBattleRes_Playercpu::Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                                       Action _closeCB, Action _autoNext, bool) {
    Initialize(titleKey, settle, memberList, _closeCB, false);
    if (IsRanked(settle)) OfferNext(NextBattle::Rival, _autoNext);
}

// The client state still has the points from before the battle.
void UIBattleRes_Playercpu::ShowPoints(const BattleResult& settle) {
    Write(point_add, std::to_string(settle.point));
    const Ranking* ranking = ClientData::GetRanking(settle.ranking_type, settle.ranking_id);
    // Without a stored ranking only the gain is written.
    if (!ranking) return;
    // A stored -1 counts as 0, so a gain of 20 gives 0 before and 20 after.
    const int before = std::max(ranking->point, 0);
    const int after = before + settle.point;
    Write(point_before, std::to_string(before));
    Write(point_after, std::to_string(after));

    const Row<RewardPointInformation> tier =
        RewardPointData::GetDataInfo(settle.ranking_rewardPointType, after);
    if (!tier) return;
    if (point_bar && tier->level < ranking->GetRewardPointMax()) {
        const double level = ExpCurveData::GetNowLevelRatioByExp(tier->curve, after);
        // The bar takes only the fraction: a level of 3.25 fills it to 0.25.
        point_bar->setValue(static_cast<float>(level - std::floor(level)));
    }
    Write(rank, tier->GetRankName());
    if (rankIcon) SerialDataInfo::GetSprite(rankIcon, tier->atlasName, tier->iconName, false);
}
