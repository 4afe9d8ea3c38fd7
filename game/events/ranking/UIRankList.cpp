/*
 * Requests the leaders of a campaign and lists them as players or guilds. Initialize marks the
 * list busy and sends the request; its answer leads to ShowLeaders, which fills the rows from
 * ClientData. Closing the list advances openings, so that a late answer is dropped. The toggles
 * change the shared view, which player rows take on when they are set up and which ShowTeams
 * passes to the active ones.
 */
#include "game/events/ranking/UIRankList.h"

#include <algorithm>
#include <limits>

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
    // The class of the row prefab decides what is requested and how it is drawn.
    return scrollView->ObjectPrefab->object()->get<UIRankPlayerObject>() != nullptr;
}

void UIRankList::Initialize(std::shared_ptr<CampaignInfo> actInfo) {
    if (isInitializing || !actInfo) return;
    SetBusy(true);
    object()->setActive(true);
    if (!waveTogglesList.empty()) waveTogglesList.front()->setValue(true);
    ShowWaveSwitch(*actInfo);

    // An answer may come after the list was closed and opened again. Sent with openings at 0, it
    // finds 1 after the closing, and must not end the wait of the newer request.
    const auto ended = [this, opening = openings] {
        if (opening == openings) SetBusy(false);
    };
    const auto answered = [this, opening = openings, actInfo](const ServerAPI::UserDataReply&) {
        if (opening == openings) ShowLeaders(actInfo);
    };
    ServerAPI::GetRankingList(
        actInfo->type, actInfo->id, isPlayerRank(),
        Request(this, EventScreens::Failure("20_pvp_GetPVPInfo_failed", {this, &UIRankList::Close}))
            .WithoutOverlay()
            .Finally(ended)
            .Merge(answered));
}

void UIRankList::disabled() {
    ++openings;
    fill.Stop();
    // A stopped fill does not reach its own SetBusy(false), and a list left busy would refuse the
    // next Initialize.
    SetBusy(false);
    scrollView->Clear();
}

void UIRankList::SetBusy(bool isBusy) {
    isInitializing = isBusy;
    OptionalWidgets::Show(subLoading, isBusy);
}

void UIRankList::ShowWaveSwitch(const CampaignInfo& campaign) {
    if (!switchButton_Wave) return;
    const auto map = BattleMapData::GetDataInfo(campaign.areaID,
                                                campaign.questIDs.empty() ? 0 : campaign.questIDs.front());
    const auto isLater = [](const MapPoint& point) {  // foes come in waves, too
        return point.id == MapPoint::playersSlot && (point.wave > 0 || point.battle > 0);
    };
    // The switch shows only if the players' slot recurs in a later wave or battle; without a map
    // it is hidden.
    switchButton_Wave->setActive(map && std::ranges::any_of(map->pointObject, isLater));
}

// -- The rows --

void UIRankList::ShowLeaders(std::shared_ptr<CampaignInfo> actInfo) {
    // Set first, since both ways of filling the rows read it.
    campaignInfo = std::move(actInfo);
    isPlayerRank() ? RefreshUI_player() : fill.Start(RefreshUI_knight());
}

// A player's row is heavy, so there are only as many as the view shows.
void UIRankList::RefreshUI_player() {
    using Leader = std::pair<int, std::shared_ptr<PlayerData>>;
    std::vector<Leader> leaders;
    for (const auto& player : ClientData::instance().GetPlayerInfoByType(campaignInfo->type)) {
        if (!player || !player->profile) continue;
        const Ranking* entry = ClientData::GetRanking(campaignInfo->type, campaignInfo->id, &player->ranking);
        // Without an entry the rank is the largest int, which puts the player last.
        leaders.emplace_back(entry ? entry->rank : std::numeric_limits<int>::max(), player);
    }
    // Stable, so that equal ranks keep the order of ClientData.
    std::ranges::stable_sort(leaders, {}, &Leader::first);
    scrollView->CreateRecycle<UIRankPlayerObject>(leaders,
                                                  [this](int, const Leader& leader, UIRankPlayerObject* row) {
                                                      // Reads the view at the time the row is filled, so
                                                      // rows scrolled in later follow the toggles too.
                                                      row->Setup(*campaignInfo, leader.second, view);
                                                  });
}

engine::Routine<> UIRankList::RefreshUI_knight() {
    // ShowLeaders can be called without Initialize, so the fill marks the wait itself.
    SetBusy(true);
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto setup = [this](int, const std::shared_ptr<KnightInfo>& guild, BaseScrollViewObject* row,
                              bool& res) {
        auto* guildRow = row->object()->get<UIRankKnightObject>();
        res = guildRow != nullptr;
        if (!res)
            return engine::logWarning("Didn't attach UIRankKnightObject script. (UID: " + guild->knightUID +
                                      ")");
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
    // Guild rows are skipped, and an inactive player row gets the view at its next Setup.
    for (const BaseScrollViewObject* row : scrollView->GetObjects())
        if (auto* player = row->object()->get<UIRankPlayerObject>(); player && row->object()->isActive())
            player->ShowTeam(view);
}
