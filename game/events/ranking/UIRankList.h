#pragma once

#include "engine/widgets/Toggle.h"
#include "game/events/ranking/UIRankRows.h"
#include "game/social/ListFill.h"

// The leaders of a campaign, as the server lists them: players or guilds, by the class of its row.
class UIRankList : public engine::Component {
  public:
    static void Open(std::shared_ptr<CampaignInfo> campaign);

    void Initialize(std::shared_ptr<CampaignInfo> actInfo);  // nothing while a request is under way
    bool isPlayerRank() const;
    bool IsInitialize() const { return isInitializing; }
    // Lists those that the client state holds.
    void ShowLeaders(std::shared_ptr<CampaignInfo> actInfo);
    void Close() { object()->setActive(false); }

    void SwitchUnitOrMemoryCard(engine::Toggle* toggle);  // the one for the units is named "unit"
    void SwitchTeamWaveDisplay(int waveNumber, engine::Toggle* toggle);

    void disabled() override;

  private:
    void ShowWaveSwitch(const CampaignInfo& campaign);
    void SetBusy(bool isBusy);
    void RefreshUI_player();
    engine::Routine<> RefreshUI_knight();
    void ShowTeams();

    engine::Ref<engine::Object> subLoading, switchButton_Wave;
    engine::Ref<BaseScrollView> scrollView;
    std::vector<engine::Ref<engine::Toggle>> waveTogglesList;

    std::shared_ptr<CampaignInfo> campaignInfo;
    UIRankPlayerObject::View view;
    bool isInitializing = false;
    int openings = 0;  // tells the answer to an earlier opening from that to this one
    ListFill fill;

    FIELDS(UIRankList, engine::Component, subLoading, scrollView, switchButton_Wave, waveTogglesList)
    ACTIONS(Close, SwitchUnitOrMemoryCard, SwitchTeamWaveDisplay)
};
