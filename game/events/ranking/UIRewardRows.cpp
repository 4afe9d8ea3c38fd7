/*
 * Draws the reward rows of tiers and of rank bands. Each Setup() writes its labels and passes the
 * gifts to ShowGifts(), which stores them and fills the table at once if the row is active.
 * Otherwise enabled() fills it from the stored list when the row is shown.
 */
#include "game/events/ranking/UIRewardRows.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"

namespace {

void SetupRewardTile(int index, const Stuff& gift, BaseUITableObject* row, bool&) {
    auto* card = row->object()->get<UITemplateCard>();
    // A tile without a card, or whose card refuses the gift, is hidden here; the result flag of
    // the list stays untouched.
    row->object()->setActive(card && card->Setup(index, gift));
    row->SetupUID(engine::compose("{0:000000}", index));
}

std::string BandText(const RewardRankInformation& band) {
    // A bound of 0 gives "-". Ranks 1 to 1 use the caption for a single rank, and 4 to 10 the one
    // with both numbers.
    if (band.rankStart == 0 || band.rankEnd == 0) return "-";
    if (band.rankStart == band.rankEnd) return Caption::Get("20_ranking_reward_ranking_S", band.rankStart);
    return engine::compose(Caption::Get("20_ranking_reward_ranking"), band.rankStart, band.rankEnd);
}

}  // namespace

std::vector<Stuff> UIRewardObject::ListedGifts(const GiftContents& row) {
    return GetGifts(row, ConfigIntData::GetConfig("stuffMax_rankRuleReward"));
}

void UIRewardObject::ShowGifts(std::vector<Stuff> list) {
    gifts = std::move(list);
    if (isActive()) enabled();
}

void UIRewardObject::enabled() {
    if (!rewardTable) return;
    rewardTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    fill.Start(rewardTable->ShowListWithInfo(gifts, SetupRewardTile));
}

void UIRewardPointObject::Setup(const RewardPointInformation& pointReward, bool isReceived) {
    using namespace OptionalWidgets;
    Write(rank, pointReward.GetRankName());
    // The points are the total up to the level before: tier 3 shows the total of level 2.
    Write(point, std::to_string(ExpCurveData::GetTotalExpByLevel(pointReward.level - 1, pointReward.curve)));
    if (rankIcon) SerialDataInfo::GetSprite(rankIcon, pointReward.atlasName, pointReward.iconName, false);
    Show(isRecivedTag, isReceived);
    ShowGifts(ListedGifts(pointReward));
}

void UIRewardRankObject::Setup(const RewardRankInformation& rankReward) {
    OptionalWidgets::Write(ranking, BandText(rankReward));
    // Bands take their own limit from the config; the one in ListedGifts() just decides whether a
    // band is listed.
    ShowGifts(GetGifts(rankReward, ConfigIntData::GetConfig("stuffMax_rankReward")));
}
