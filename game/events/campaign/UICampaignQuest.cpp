/*
 * Joins a campaign's information and its list of quests into one screen and moves between the two.
 * `created` wires the layers to this host, and `enabled` shows the first layer, whose load fills
 * the `campaignInfo` that the list needs. Hence the routines wait for it before OpenMap. A chosen
 * quest goes back through the first layer's EnterPVE.
 */
#include "game/events/campaign/UICampaignQuest.h"

#include <algorithm>

void UICampaignQuest::SetupCampaign(const std::string& key) {
    // `campaignUI` gets the key here only by being in this list.
    for (UICampaignInfo* view : allCampaign)
        if (view) view->Setup(key);
}

void UICampaignQuest::PresetMap(int questID, Hold overlay) {
    // Put off until `enabled`, since the wait needs a loading first layer. A negative quest ID
    // selects nothing, and the overlay is held until the routine ends.
    SetEnableCB([this, questID, overlay] {
        if (questID >= 0) questUI->PresetSelect(-1, questID);
        start(PVEToMap(overlay));
    });
}

// -- Life --

void UICampaignQuest::created() {
    // Both layers are off until `enabled`, so neither loads before its links to the host are set.
    campaignUI->object()->setActive(false);
    questUI->object()->setActive(false);
    campaignUI->uICampaignQuest = this;
    campaignUI->moppedUpCB = {questUI.get(), &MapSelector::RefreshQuestList};
    questUI->leaveCB = {this, &UICampaignQuest::Close};
}

void UICampaignQuest::enabled() {
    UIViewFlow::enabled();
    // Taken out before use, so that it runs for one showing only.
    const engine::Handler<> preset = std::exchange(enableCB, nullptr);
    campaignUI->SwitchActive(isOnFirstLayer);
    // This starts the first layer's load, which can close the host at once; hence the check that
    // follows.
    campaignUI->object()->setActive(true);
    if (!isActive()) return;  // there is no such campaign
    preset();
    if (isOpenQuestOnStart) start(OpenMapWhenKnown());
}

void UICampaignQuest::Close() {
    campaignUI->Close();
    questUI->Close();
    UIViewFlow::Close();
}

// -- Layers --

engine::Routine<> UICampaignQuest::PVEToMap([[maybe_unused]] Hold overlay) {
    // Waits at least one frame, then until the query and its refresh are over. A failed query also
    // ends the wait, and EnterMapMode then does nothing.
    do co_await engine::nextFrame();
    while (campaignUI->GetIsRefreshingByPlayer());
    EnterMapMode();
}

engine::Routine<> UICampaignQuest::OpenMapWhenKnown() {
    while (!campaignUI->campaignInfo) co_await engine::nextFrame();
    // Unlike EnterMapMode, this leaves the first layer visible.
    OpenMap();
}

void UICampaignQuest::EnterMapMode() {
    if (!campaignUI->campaignInfo) return;
    isOnFirstLayer = false;
    campaignUI->SwitchActive(false);
    OpenMap();
}

void UICampaignQuest::BackActivityMode() {
    isOnFirstLayer = true;
    questUI->Close();
    campaignUI->SwitchActive(true);
    // Battles may have changed the campaign in the meantime, so it is queried again.
    campaignUI->UpdateCampaign();
}

void UICampaignQuest::OpenMap() {
    // Reads `campaignInfo` unchecked, so callers make sure of it first.
    questUI->Setup(campaignUI->campaignInfo->areaID, {this, &UICampaignQuest::SelectQuest});
}

void UICampaignQuest::SelectQuest(int areaID, int questID, const MapSelector::Choice& fallback) {
    const auto& campaign = campaignUI->campaignInfo;
    // With the campaign's quests {101, 102}, choosing 102 enters through the campaign, while 205
    // goes to the map's own handler.
    if (campaign && std::ranges::count(campaign->questIDs, questID) > 0) return campaignUI->EnterPVE(questID);
    fallback(areaID, questID);
}
