#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/records/Ranking.h"
#include "game/net/apidata/RankingKnight.h"

// A player's or a guild's entry in a ranking: points, rank, and for a player the tier. Its template may leave
// out any widget.
class UIRankInfo : public engine::Component {
  public:
    // Both show it; without an entry it is blank.
    void Setup(std::optional<Ranking> rk, std::string rewardPointType);
    void Setup(std::optional<RankingKnight> rk, std::string rewardPointType);

    void enabled() override { Draw(); }

  private:
    void Present();
    void Draw();
    void ResetUI();
    void RefreshUI();
    void RefreshUI_knight();
    void ShowPoints(int now, int highest, int total);
    void ShowTier();
    void ShowRank(int now, int last);

    engine::Ref<engine::Label> point, highestPoint, totalPoint, nextPointLabel, nextPointThresoldLabel;
    engine::Ref<engine::ProgressBar> pointBar;
    engine::Ref<engine::Object> isMyHighestPointHint;
    std::vector<engine::Ref<engine::Object>> hasNextPointHint;
    engine::Ref<engine::Label> rank, highestRank;  // names of tiers
    engine::Ref<engine::Sprite> rankIcon;
    engine::Ref<engine::Label> ranking, lastRankingHint;
    bool showRankingChange = false;
    std::vector<engine::Ref<engine::Container>> widgetList;

    std::optional<Ranking> myRanking;
    std::optional<RankingKnight> knightRanking;
    std::string rewardPointType;

    FIELDS(UIRankInfo, engine::Component, point, pointBar, highestPoint, isMyHighestPointHint, totalPoint,
           nextPointLabel, nextPointThresoldLabel, hasNextPointHint, rank, rankIcon, highestRank, ranking,
           lastRankingHint, showRankingChange, widgetList)
};
