#include "game/battle/client/result/UIBattleRes_Playercpu.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/ui/effects/SetText.h"
#include "game/userdata/ClientData.h"

namespace {

bool IsRanked(const UIBattleRes::Settle& settle) {
    return settle && !settle->ranking_type.empty();
}

}  // namespace

void UIBattleRes_Playercpu::Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                                       Action cb, bool nowExpAlreadyUpdated) {
    UIBattleRes::Initialize(titleKey, settle, memberList, cb, nowExpAlreadyUpdated);
    if (IsRanked(settle)) ShowPoints(*settle);
}

void UIBattleRes_Playercpu::Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                                       Action _closeCB, Action _autoNext, bool) {
    Initialize(titleKey, settle, memberList, _closeCB, false);
    if (IsRanked(settle)) OfferNext(NextBattle::Rival, _autoNext);
}

// The client state still has the points from before the battle.
void UIBattleRes_Playercpu::ShowPoints(const BattleResult& settle) {
    SetText(point_add, settle.point);
    const Ranking* ranking = ClientData::GetRanking(settle.ranking_type, settle.ranking_id);
    if (!ranking) return;
    const int before = std::max(ranking->point, 0);
    const int after = before + settle.point;
    SetText(point_before, before);
    SetText(point_after, after);

    const Row<RewardPointInformation> tier =
        RewardPointData::GetDataInfo(settle.ranking_rewardPointType, after);
    if (!tier) return;
    if (point_bar && tier->level < ranking->GetRewardPointMax()) {
        const double level = ExpCurveData::GetNowLevelRatioByExp(tier->curve, after);
        point_bar->setValue(static_cast<float>(level - std::floor(level)));
    }
    SetText(rank, tier->GetRankName());
    if (rankIcon) SerialDataInfo::GetSprite(rankIcon, tier->atlasName, tier->iconName, false);
}
