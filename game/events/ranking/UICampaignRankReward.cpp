/*
 * Shows one campaign's ranking and rewards on a screen of tabs. Initialize keeps the entry and
 * hands the campaign to Present, which draws at once or activates the screen, so that enabled
 * draws. Refresh fills the pages through the virtual RefreshUI and opens the rank list only while
 * its page is selected. The guild's screen shares this path, with its own entry and its own
 * RefreshUI.
 */
#include "game/events/ranking/UICampaignRankReward.h"

#include "game/events/EventScreens.h"
#include "game/ui/cards/OptionalWidgets.h"

void UICampaignRankReward::Open(const Ranking& ranking, std::shared_ptr<CampaignInfo> campaign) {
    if (auto* screen = EventScreens::Fetch<UICampaignRankReward>("ui_activityRankReward"))
        screen->Initialize(ranking, std::move(campaign));
}

void UICampaignRankReward::Initialize(const Ranking& entry, std::shared_ptr<CampaignInfo> campaign) {
    // Stored before Present, which may draw it right away.
    ranking = entry;
    Present(std::move(campaign));
}

void UICampaignRankReward::Present(std::shared_ptr<CampaignInfo> campaign) {
    if (!campaign) return;
    // Compared before campaignInfo is replaced; the same campaign keeps the tab that was open.
    const bool forceResetFirst = campaignInfo && campaignInfo->id != campaign->id;
    campaignInfo = std::move(campaign);
    if (forceResetFirst) SelectFirstTab();
    isActive() ? Refresh() : object()->setActive(true);
}

void UICampaignRankReward::enabled() {
    UIViewFlow::enabled();
    // Before the first Present there is no campaign, and RefreshUI relies on one.
    if (campaignInfo) Refresh();
}

void UICampaignRankReward::Close() {
    SelectFirstTab();
    UIViewFlow::Close();
}

// -- Showing --

void UICampaignRankReward::Refresh() {
    RefreshUI();
    if (isToggleListRank) OpenRankList();
}

void UICampaignRankReward::RefreshUI() {
    if (list_pointReward) ShowPointPage();
    if (list_rankReward)
        list_rankReward->Initialize(RewardRankData::GetDataInfos(campaignInfo->rewardRankType));
    // Must come before ShowSpecialItem, which looks at which layout is active.
    if (UIRankInfo* widget = ShowLayout()) widget->Setup(ranking, campaignInfo->rewardPointType);
    ShowSpecialItem();
}

UIRankInfo* UICampaignRankReward::ShowLayout() {
    return RankLayouts::Show(uiByType, RankLayouts::NameOf(*campaignInfo));
}

void UICampaignRankReward::ShowPointPage() {
    const std::string& type = campaignInfo->rewardPointType;
    if (type.empty())
        list_pointReward->Close();
    else
        list_pointReward->Initialize(RewardPointData::GetDataInfos(type), ranking->levelLog);

    // A tab belongs to the page with the same index; without point rewards that tab is hidden.
    const auto* page = list_pointReward->object()->get<ToggleType>();
    for (const ToggleType* tab : toggleBtn)
        if (page && tab && tab->index == page->index) OptionalWidgets::Show(tab, !type.empty());
}

void UICampaignRankReward::ShowSpecialItem() {
    for (size_t i = 0; i < spItem.size(); ++i) {
        // Item i goes with layout i, and appears only if that layout is the active one.
        const bool isShown = i < uiByType.size() && uiByType[i]->isActive() && !campaignInfo->items.empty();
        if (spItem[i])
            OptionalWidgets::Show(spItem[i], isShown && spItem[i]->PreSetup(campaignInfo->items.front()));
    }
}

// -- Tabs --

void UICampaignRankReward::SelectFirstTab() {
    for (const ToggleType* tab : toggleBtn)
        if (auto* toggle = ToggleType::GetUI<engine::Toggle>(tab)) toggle->setValue(tab->index == 0);
}

void UICampaignRankReward::ClickToggleCB(engine::Toggle* toggle) {
    const auto* type = toggle->object()->get<ToggleType>();
    // A toggle that goes off is ignored; the one that goes on chooses the page.
    if (!type || !toggle->value()) return;
    for (const ToggleType* page : toggleOrder) {
        if (!page) continue;  // the template names one that is missing
        OptionalWidgets::Show(page, page->index == type->index);
        // Remembered for Refresh, which opens the list again if its page is the selected one.
        if (page->index == type->index) isToggleListRank = ToggleType::GetUI<UIRankList>(page) != nullptr;
    }
    if (isToggleListRank) OpenRankList();
}

void UICampaignRankReward::OpenRankList() {
    // The list ignores this call while its request is still under way.
    if (list_rank) list_rank->Initialize(campaignInfo);
}

// -- A guild's --

void UICampaignRankReward_knight::OpenKnight(const RankingKnight& knightRanking,
                                             std::shared_ptr<CampaignInfo> campaign) {
    if (auto* screen = EventScreens::Fetch<UICampaignRankReward_knight>("ui_campaignRankReward_knight"))
        screen->Initialize(knightRanking, std::move(campaign));
}

void UICampaignRankReward_knight::Initialize(const RankingKnight& entry,
                                             std::shared_ptr<CampaignInfo> campaign) {
    knightRanking = entry;
    Present(std::move(campaign));
}

// Leaves out ShowPointPage, which reads the player's ranking that this class's Initialize does not
// set.
void UICampaignRankReward_knight::RefreshUI() {
    if (list_rankReward)
        list_rankReward->Initialize(RewardRankData::GetDataInfos(campaignInfo->knight_rewardRankType));
    if (UIRankInfo* widget = ShowLayout()) widget->Setup(knightRanking, "");
}
