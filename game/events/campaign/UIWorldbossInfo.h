#pragma once

#include "game/events/campaign/UICampaignInfo.h"

// The first layer of the boss whom all players fight together: its hit points, and what its falls give.
class UIWorldbossInfo : public UICampaignInfo {
  public:
    void EnterBattle() { EnterPVE(0); }
    bool RefreshInfoCB_CheckCanUpdate() const { return IsRunning(); }
    bool RefreshInfoCB_CheckCanRefresh() const { return !isInitializing; }
    void AutoUpdate() override;

    void enabled() override;  // its host is the one on the stack

  protected:
    std::shared_ptr<CampaignInfo> FindCampaign() const override;
    engine::Routine<> RefreshUI() override;

  private:
    engine::Routine<> ShowBreakRewards();
    void ShowBoss();
    void ShowHP();
    void SetupRefreshButton();
    bool StartOpeningStory();

    std::vector<engine::Ref<engine::Object>> hpTypeTarget;  // each named by the `bossHPType` that it is for
    engine::Ref<BaseUITable> breakGiftGrid;
    engine::Ref<UITemplateCard> killerGift;
    engine::Ref<UICard> bossCard;
    engine::Ref<engine::ProgressBar> bossHP;
    engine::Ref<engine::Label> bossHP_max, bossHP_now;

    FIELDS(UIWorldbossInfo, UICampaignInfo, hpTypeTarget, breakGiftGrid, killerGift, bossCard, bossHP,
           bossHP_max, bossHP_now)
    ACTIONS(EnterBattle)
};
