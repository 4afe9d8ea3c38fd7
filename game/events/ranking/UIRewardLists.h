#pragma once

#include "game/events/ranking/UIRewardRows.h"

// A page of rewards. It fills itself whenever it is shown.
class UIRewardList : public engine::Component {
  public:
    void Close() { object()->setActive(false); }

    void enabled() override { Refill(); }

  protected:
    void Refill();
    virtual engine::Routine<> RefreshUI() { co_return; }

    engine::Ref<BaseScrollView> scrollView;

  private:
    ListFill fill;

    FIELDS(UIRewardList, engine::Component, scrollView)
    ACTIONS(Close)
};

// The tiers of a campaign's points; those that were received come last.
class UIRewardPointList : public UIRewardList {
  public:
    using Tiers = Rows<RewardPointInformation>;

    static void Open(const std::string& type, std::vector<int> levelLog);
    static void Open(Tiers tiers, std::vector<int> levelLog);

    void Initialize(Tiers tiers, std::vector<int> levelLog);

  private:
    engine::Routine<> RefreshUI() override;

    Tiers rewardList;
    std::vector<int> levelLog;

    FIELDS(UIRewardPointList, UIRewardList)
};

// What each band of final ranks gets.
class UIRewardRankList : public UIRewardList {
  public:
    using Bands = Rows<RewardRankInformation>;

    static void Open(const std::string& type);
    static void Open(Bands bands);

    void Initialize(Bands bands);

  private:
    engine::Routine<> RefreshUI() override;

    Bands rewardList;

    FIELDS(UIRewardRankList, UIRewardList)
};
