#pragma once

#include "game/events/ranking/UIRankList.h"
#include "game/events/ranking/UIRewardLists.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/lists/ToggleType.h"
#include "game/ui/screens/UIViewFlow.h"

// The player's rank in a campaign, above three pages: what ranks give, what points give, and who leads.
class UICampaignRankReward : public UIViewFlow {
  public:
    static void Open(const Ranking& ranking, std::shared_ptr<CampaignInfo> campaign);

    void Initialize(const Ranking& ranking, std::shared_ptr<CampaignInfo> campaign);
    virtual void ClickToggleCB(engine::Toggle* toggle);  // its object carries the ToggleType
    virtual void OpenRankList();

    void enabled() override;
    void Close() override;

  protected:
    void Present(std::shared_ptr<CampaignInfo> campaign);
    virtual void RefreshUI();
    UIRankInfo* ShowLayout();

    engine::Ref<UIRewardRankList> list_rankReward;
    std::shared_ptr<CampaignInfo> campaignInfo;

  private:
    void Refresh();
    void ShowPointPage();
    void ShowSpecialItem();
    void SelectFirstTab();

    RankLayouts::List uiByType;
    std::vector<engine::Ref<UIItem>> spItem;  // one for each of the layouts
    engine::Ref<UIRewardPointList> list_pointReward;
    engine::Ref<UIRankList> list_rank;
    std::vector<engine::Ref<ToggleType>> toggleOrder, toggleBtn;  // the pages and their tabs

    std::optional<Ranking> ranking;
    bool isToggleListRank = false;

    FIELDS(UICampaignRankReward, UIViewFlow, uiByType, list_pointReward, list_rankReward, list_rank,
           toggleOrder, toggleBtn, spItem)
    ACTIONS(ClickToggleCB)
};

// The same for the player's guild, which has no tiers.
class UICampaignRankReward_knight : public UICampaignRankReward {
  public:
    static void OpenKnight(const RankingKnight& knightRanking, std::shared_ptr<CampaignInfo> campaign);

    void Initialize(const RankingKnight& knightRanking, std::shared_ptr<CampaignInfo> campaign);

  private:
    void RefreshUI() override;

    std::optional<RankingKnight> knightRanking;

    FIELDS(UICampaignRankReward_knight, UICampaignRankReward)
};
