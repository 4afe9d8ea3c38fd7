/*
 * Declares the rows that show a reward with its table of gifts. The base class owns the gifts and
 * the filling of the table, while the derived rows add their labels and hand over the gifts in
 * Setup().
 */
#pragma once

#include "engine/widgets/Sprite.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/masterdata/features/RewardRankData.h"
#include "game/masterdata/records/Stuff.h"
#include "game/social/ListFill.h"
#include "game/ui/lists/BaseUITable.h"

// A row with the gifts of a tier or of a band of ranks.
class UIRewardObject : public BaseScrollViewObject {
  public:
    static std::vector<Stuff> ListedGifts(const GiftContents& row);  // one without any is not listed

    void enabled() override;

  protected:
    // Takes over the list and replaces the earlier gifts; a row that is not active shows them when
    // it is enabled.
    void ShowGifts(std::vector<Stuff> list);

  private:
    engine::Ref<BaseUITable> rewardTable;

    // Kept after the fill, because enabled() fills the table from it again.
    std::vector<Stuff> gifts;
    ListFill fill;

    FIELDS(UIRewardObject, BaseScrollViewObject, rewardTable)
};

class UIRewardPointObject : public UIRewardObject {
  public:
    void Setup(const RewardPointInformation& pointReward, bool isReceived);

  private:
    engine::Ref<engine::Label> rank, point;
    engine::Ref<engine::Sprite> rankIcon;
    engine::Ref<engine::Object> isRecivedTag;

    FIELDS(UIRewardPointObject, UIRewardObject, rank, point, rankIcon, isRecivedTag)
};

class UIRewardRankObject : public UIRewardObject {
  public:
    void Setup(const RewardRankInformation& rankReward);

  private:
    engine::Ref<engine::Label> ranking;

    FIELDS(UIRewardRankObject, UIRewardObject, ranking)
};
