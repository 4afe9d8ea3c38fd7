#pragma once

#include "game/events/campaign/MapSelector.h"
#include "game/events/campaign/UICampaignInfo.h"

// A campaign with quests, in two layers: its information, and the list of its quests.
class UICampaignQuest : public UIViewFlow {
  public:
    // These three before it is shown.
    void SetupCampaign(const std::string& key);
    void SetEnableCB(engine::Handler<> cb) { enableCB = std::move(cb); }
    // It will go on to its quests once the campaign is known; from 0 on, at that quest.
    void PresetMap(int questID, Hold overlay = {});

    void EnterMapMode();
    void BackActivityMode();

    void created() override;
    void enabled() override;
    void disabled() override { isOnFirstLayer = true; }
    void Close() override;

  private:
    engine::Routine<> PVEToMap(Hold overlay);
    engine::Routine<> OpenMapWhenKnown();
    void OpenMap();
    void SelectQuest(int areaID, int questID, const MapSelector::Choice& fallback);

    engine::Ref<UICampaignInfo> campaignUI;
    engine::Ref<MapSelector> questUI;
    bool isOpenQuestOnStart = false;  // both layers show at once
    std::vector<engine::Ref<UICampaignInfo>> allCampaign;

    engine::Handler<> enableCB;
    bool isOnFirstLayer = true;

    FIELDS(UICampaignQuest, UIViewFlow, campaignUI, questUI, isOpenQuestOnStart, allCampaign)
    ACTIONS(EnterMapMode, BackActivityMode)
};
