#include "game/events/ranking/UIRankList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/events/EventScreens.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

void UIRankList::Open(std::shared_ptr<CampaignInfo> campaign) {
    if (auto* list = EventScreens::Fetch<UIRankList>("2_lobby_rank")) list->Initialize(std::move(campaign));
}

bool UIRankList::isPlayerRank() const {
    return scrollView->ObjectPrefab->object()->get<UIRankPlayerObject>() != nullptr;
}

void UIRankList::Initialize(std::shared_ptr<CampaignInfo> actInfo) {
    if (isInitializing || !actInfo) return;
    SetBusy(true);
    object()->setActive(true);
    if (!waveTogglesList.empty()) waveTogglesList.front()->setValue(true);
    ShowWaveSwitch(*actInfo);

    const auto ended = [this, opening = openings] {
        if (opening == openings) SetBusy(false);
    };
    const auto answered = [this, opening = openings, actInfo](const ServerAPI::UserDataReply&) {
        if (opening == openings) ShowLeaders(actInfo);
    };
    ServerAPI::GetRankingList(actInfo->type, actInfo->id, isPlayerRank(),
                              Request(this, EventScreens::Failure("20_pvp_GetPVPInfo_failed", {this, &UIRankList::Close}))
                                  .WithoutOverlay()
                                  .Finally(ended)
                                  .Merge(answered));
}

void UIRankList::disabled() {
    ++openings;
    fill.Stop();
    SetBusy(false);
    for (const BaseScrollViewObject* row : scrollView->GetObjects()) OptionalWidgets::Show(row, false);
}

void UIRankList::SetBusy(bool isBusy) {
    isInitializing = isBusy;
    OptionalWidgets::Show(subLoading, isBusy);
}

void UIRankList::ShowWaveSwitch(const CampaignInfo& campaign) {
    if (!switchButton_Wave) return;
    const auto map = BattleMapData::GetDataInfo(campaign.areaID, campaign.questIDs.empty() ? 0 : campaign.questIDs.front());
    const auto isLater = [](const MapPoint& point) { return point.wave > 0 || point.battle > 0; };
    switchButton_Wave->setActive(map && std::ranges::any_of(map->pointObject, isLater));
}

// -- The rows --

void UIRankList::ShowLeaders(std::shared_ptr<CampaignInfo> actInfo) {
    campaignInfo = std::move(actInfo);
    SetBusy(true);
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    fill.Start(isPlayerRank() ? RefreshUI_player() : RefreshUI_knight());
}

engine::Routine<> UIRankList::RefreshUI_player() {
    const auto setup = [this](int, const std::shared_ptr<PlayerData>& player, BaseScrollViewObject* row, bool& res) {
        res = player && player->profile;
        if (res) row->object()->get<UIRankPlayerObject>()->Setup(*campaignInfo, player, view);
    };
    co_await scrollView->ShowList(ClientData::instance().GetPlayerInfoByType(campaignInfo->type), setup, {},
                                  ScrollTarget::Start);
    SetBusy(false);
}

engine::Routine<> UIRankList::RefreshUI_knight() {
    const auto setup = [this](int, const std::shared_ptr<KnightInfo>& guild, BaseScrollViewObject* row, bool& res) {
        auto* guildRow = row->object()->get<UIRankKnightObject>();
        res = guildRow != nullptr;
        if (!res) return engine::logWarning("Didn't attach UIRankKnightObject script. (UID: " + guild->knightUID + ")");
        guildRow->Setup(*campaignInfo, *guild);
    };
    co_await scrollView->ShowList(ClientData::instance().GetKnightInfoByType(campaignInfo->type), setup, {},
                                  ScrollTarget::Start);
    SetBusy(false);
}

// -- Which part of the teams they show --

void UIRankList::SwitchUnitOrMemoryCard(engine::Toggle* toggle) {
    if (!toggle->value()) return;
    view.showsUnits = toggle->object()->name == "unit";
    ShowTeams();
}

void UIRankList::SwitchTeamWaveDisplay(int waveNumber, engine::Toggle* toggle) {
    if (!toggle->value()) return;
    view.wave = waveNumber;
    ShowTeams();
}

void UIRankList::ShowTeams() {
    for (const BaseScrollViewObject* row : scrollView->GetObjects())
        if (auto* player = row->object()->get<UIRankPlayerObject>(); player && row->object()->isActive())
            player->ShowTeam(view);
}
