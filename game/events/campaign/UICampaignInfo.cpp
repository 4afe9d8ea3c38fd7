// The life of a campaign's screen, its query and its buttons.
#include "game/events/campaign/UICampaignInfo.h"

#include "engine/base/Log.h"
#include "game/events/EventScreens.h"
#include "game/events/ranking/UICampaignRankReward.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/features/TaskData.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// Seconds for both the fade out of the old music and the fade in of the new.
constexpr float CAMPAIGN_MUSIC_FADE = 0.5f;

// An ID to open directly when there is no choice to make: {7} gives 7, while {7, 9} and an empty
// list give -1.
int OnlyOneOf(const std::vector<int>& ids) {
    return ids.size() == 1 ? ids.front() : -1;
}

}  // namespace

void UICampaignInfo::enabled() {
    UIViewFlow::enabled();
    Load();
}

// The ranking panel stays hidden until ShowRankings knows whether this campaign has one. Without a
// query, the campaign is taken at once from what ClientData already holds.
void UICampaignInfo::Load() {
    OptionalWidgets::Show(rankInfo, false);
    queryWhenEnable ? UpdateCampaign() : GetCampaignInfoCB();
}

void UICampaignInfo::frame() {
    const float passed = engine::time().frameTime;
    // Counted before the check below, so the cover's time also runs on screens without automatic
    // updates.
    if (enterFadeObject && enterFadeObject->isActive()) enterFadeActiveDuration += passed;
    if (autoUpdateTime <= 0) return;
    // The counter starts at 0, so the first frame updates at once. Time past zero is dropped, and
    // the update comes on the frame after the counter runs out, so the real gap is slightly longer
    // than `autoUpdateTime`.
    if (counter > 0) {
        counter -= passed;
        return;
    }
    counter = autoUpdateTime;
    AutoUpdate();
}

void UICampaignInfo::Close() {
    // The refresh is stopped first, and as it can then no longer clear the flags or lift the
    // cover, both are done here.
    refreshing.Stop();
    isInitializing = isRefreshingByPlayer = false;
    SwitchFadeObject(false);
    UIViewFlow::Close();
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ReplayBGM();
}

void UICampaignInfo::CloseWithHost() {
    // A failure handler and TakeCampaign may both ask for this, so a screen already closed ignores
    // it. The host's Close calls this screen's own Close, so only one of the two is called here.
    if (!isActive()) return;
    if (preparation && preparation->isActive()) preparation->Close();  // it stays open over a mop-up's query
    uICampaignQuest ? uICampaignQuest->Close() : Close();
}

void UICampaignInfo::SwitchActive(bool active) {
    OptionalWidgets::ShowAll(switchActiveRoot, active);
}

void UICampaignInfo::SwitchFadeObject(bool active) {
    // Only switching on restarts the time, which IsEnterFadeOutOfDuration compares with the least
    // duration.
    if (active) enterFadeActiveDuration = 0;
    OptionalWidgets::Show(enterFadeObject, active);
}

void UICampaignInfo::PlayBGM() {
    if (!campaignInfo) return;
    // With a host, the host is the view on the stack, so it has to carry the music's name. Music
    // that is already playing is left alone, so a repeated query does not restart it.
    UIViewFlow& stacked = uICampaignQuest ? static_cast<UIViewFlow&>(*uICampaignQuest) : *this;
    stacked.music = campaignInfo->bgm.empty() ? ProjectConfig::MUSIC_CAMPAIGN : campaignInfo->bgm;
    if (MusicManager::current() != stacked.music)
        MusicManager::play(stacked.music, CAMPAIGN_MUSIC_FADE, CAMPAIGN_MUSIC_FADE);
}

// -- The query --

Request UICampaignInfo::GetRefreshAPICB(const std::string& failedKey) {
    return {this, EventScreens::Failure(failedKey, {this, &UICampaignInfo::CloseWithHost})};
}

void UICampaignInfo::UpdateCampaign() {
    // The running refresh reads `campaignInfo` without checks, so it must end before a failed
    // query can set that to null. The old campaign stays readable until the answer comes.
    refreshing.Stop();
    SwitchFadeObject(true);
    isInitializing = isRefreshingByPlayer = true;
    const auto failed = [this](int, const std::string&) {
        refreshing.Stop();
        campaignInfo = nullptr;
        isInitializing = isRefreshingByPlayer = false;
    };
    // A failure both runs `failed`, which resets the state, and closes the screen with its host
    // through GetRefreshAPICB.
    ServerAPI::GetCampaignInfo(displayType, GetRefreshAPICB("2a_worldboss_GetWorldBossInfo_failed")
                                                .WithoutOverlay()
                                                .OnFailure(failed)
                                                .Merge([this](const auto&) { GetCampaignInfoCB(); }));
}

void UICampaignInfo::GetCampaignInfoCB() {
    // The answer may come after the screen was closed. TakeCampaign has to succeed before the
    // refresh starts, since RefreshUI relies on a campaign being there.
    if (!isActive() || !TakeCampaign()) return;
    PlayBGM();
    StartRefresh();
}

std::shared_ptr<CampaignInfo> UICampaignInfo::FindCampaign() const {
    return LookUp::under(ClientData::instance().campaignInfo, displayType);
}

bool UICampaignInfo::TakeCampaign() {
    // Once this returns false the screen is already closing, so callers must simply return.
    campaignInfo = FindCampaign();
    if (campaignInfo) return true;
    CloseWithHost();
    engine::logWarning("Campaign info is null.");
    return false;
}

// -- Buttons --

void UICampaignInfo::RunCommandOfButton(const std::vector<engine::Ref<UIButton>>& buttons,
                                        const UIButton* pressed, const std::vector<int>& ids,
                                        CommandType type) {
    // Buttons and IDs are paired by place. With the IDs {31, 32}, the second button runs the
    // command with 32, and a third button does nothing.
    for (size_t i = 0; i < std::min(buttons.size(), ids.size()); ++i)
        if (buttons[i].get() == pressed) return CommandManager::Execute(CommandData(type, ids[i]));
}

void UICampaignInfo::ClickBtnShop(UIButton* btn) {
    if (campaignInfo) RunCommandOfButton(btn_shop, btn, campaignInfo->shops, CommandType::SHOP_ABOVE);
}

void UICampaignInfo::ClickBtnGacha(UIButton* btn) {
    if (campaignInfo) RunCommandOfButton(btn_gacha, btn, campaignInfo->gachas, CommandType::GACHA);
}

void UICampaignInfo::ClickBtnTask() {
    if (!campaignInfo || campaignInfo->tasks.empty()) return;
    // Several tasks give -1 in place of a single task's ID.
    CommandManager::Execute(
        CommandData(CommandType::TASK, static_cast<int>(TaskType::Limit), OnlyOneOf(campaignInfo->tasks)));
}

void UICampaignInfo::ClickBtnTaskGroup() {
    if (!campaignInfo || campaignInfo->taskGroups.empty()) return;
    CommandManager::Execute(CommandData(CommandType::TASK_GROUP, OnlyOneOf(campaignInfo->taskGroups)));
}

void UICampaignInfo::ClickActivityRankReward() {
    // The ranking is filled in by ShowRankings, so a click before the first refresh does nothing.
    if (campaignInfo && myRanking) UICampaignRankReward::Open(*myRanking, campaignInfo);
}

void UICampaignInfo::ClickCampaignRankReward_knight() {
    if (campaignInfo && knightRanking) UICampaignRankReward_knight::OpenKnight(*knightRanking, campaignInfo);
}
