/*
 * Writes one ranking entry into the widgets of a template. Each Setup stores its kind of entry and
 * clears the other, so Draw finds at most one and picks the matching refresh, or the blank state.
 * Drawing happens at once on an active object, and otherwise through enabled when Present
 * activates it.
 */
#include "game/events/ranking/UIRankInfo.h"

#include "game/events/ranking/RankValues.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIRankInfo::Setup(std::optional<Ranking> rk, std::string type) {
    myRanking = std::move(rk);
    knightRanking.reset();
    rewardPointType = std::move(type);
    Present();
}

void UIRankInfo::Setup(std::optional<RankingKnight> rk, std::string type) {
    knightRanking = std::move(rk);
    myRanking.reset();
    rewardPointType = std::move(type);
    Present();
}

void UIRankInfo::Present() {
    isActive() ? Draw() : object()->setActive(true);
}

void UIRankInfo::Draw() {
    if (myRanking)
        RefreshUI();
    else if (knightRanking)
        RefreshUI_knight();
    else
        ResetUI();
    MiscUtilities::UpdateWidget(widgetList);
}

void UIRankInfo::ResetUI() {
    using namespace OptionalWidgets;
    // Zero points also hide the hint for a personal best.
    ShowPoints(0, 0, 0);
    for (engine::Label* label : {rank.get(), highestRank.get(), ranking.get()}) Write(label, "-");
    Write(lastRankingHint, "");
    Show(rankIcon, false);
    Show(pointBar, false);
    ShowAll(hasNextPointHint, false);
}

void UIRankInfo::RefreshUI() {
    ShowPoints(myRanking->point, myRanking->highestPoint, myRanking->totalPoint);
    ShowTier();
    ShowRank(myRanking->rank, myRanking->lastRank);
}

void UIRankInfo::RefreshUI_knight() {
    // ShowTier is not called for a guild: it reads myRanking, which Setup has emptied.
    ShowPoints(knightRanking->point, knightRanking->highestPoint, knightRanking->totalPoint);
    ShowRank(knightRanking->rank, knightRanking->lastRank);
}

void UIRankInfo::ShowPoints(int now, int highest, int total) {
    using namespace OptionalWidgets;
    Write(point, std::to_string(now));
    Write(highestPoint, std::to_string(highest));
    Write(totalPoint, std::to_string(total));
    // A score of 120 with a best of 120 shows the hint; 0 with a best of 0 does not.
    Show(isMyHighestPointHint, now >= 1 && now >= highest);
}

void UIRankInfo::ShowTier() {
    using namespace OptionalWidgets;
    const TierProgress progress = TierProgress::Of(*myRanking, rewardPointType);
    const auto& tier = progress.tier;
    Write(rank, tier ? tier->GetRankName() : "");
    // The icon appears only if there is a tier and GetSprite reports success.
    if (rankIcon)
        Show(rankIcon, tier && SerialDataInfo::GetSprite(rankIcon, tier->atlasName, tier->iconName, false));
    if (const auto best = RewardPointData::GetDataInfo(rewardPointType, myRanking->highestPoint))
        Write(highestRank, best->GetRankName());

    Show(pointBar, progress.hasNext);
    ShowAll(hasNextPointHint, progress.hasNext);
    // Without a next tier the fraction, next and missing are still 0 and mean nothing.
    if (!progress.hasNext) return;
    if (pointBar) pointBar->setValue(progress.fraction);
    Write(nextPointLabel, std::to_string(progress.next));
    Write(nextPointThresoldLabel, std::to_string(progress.missing));
}

void UIRankInfo::ShowRank(int now, int last) {
    // Ranks count from 1, so 0 or less is shown as unknown.
    OptionalWidgets::Write(ranking, now >= 1 ? std::to_string(now) : "?");
    if (!showRankingChange) return;
    const std::string key = RankValues::ChangeCaptionKey(now, last);
    // An empty key means that there is no change to tell, and is not looked up.
    OptionalWidgets::Write(lastRankingHint, key.empty() ? "" : Caption::Get(key));
}
