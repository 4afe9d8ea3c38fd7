/*
 * Runs the arena screen for the type in displayType: it queries the campaign and its rivals, shows
 * them, and leads into a battle or the defence team. Replies to both kinds of query end in
 * GetPVPInfoCB, which takes over the campaign and starts RefreshUI. Two values link the steps:
 * hasDrawnAnew tells the next refresh that new rivals were drawn, and drawsLeft lets RefreshQuotes
 * notice a change. isUpdatingPVPInfo is set during queries and refreshes.
 */
#include "game/events/arena/ArenaScreen.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/events/EventScreens.h"
#include "game/events/arena/QuestPrepareUIForPvP.h"
#include "game/events/arena/UIPvPEnemyObject.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/teams/UITeamForNormal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

namespace {

void ShowArenaFactor(engine::Label* hint, const std::string& key, double rate) {
    // A rate of 0 hides the hint; 0.25 is written as 25.
    OptionalWidgets::Show(hint, rate > 0);
    OptionalWidgets::Write(hint, Caption::Get(key, rate * 100));
}

}  // namespace

// -- Life and the query --

void ArenaScreen::enabled() {
    UIViewFlow::enabled();
    // Without a type there is nothing to query, so the screen closes before Begin.
    if (displayType.empty()) return Close();
    OptionalWidgets::Show(rankInfo, false);
    Begin();
}

void ArenaScreen::Close() {
    isUpdatingPVPInfo = false;
    UICampaignInfo::Close();
    BattleDataCache::ClearSetting();
}

std::shared_ptr<CampaignInfo> ArenaScreen::FindCampaign() const {
    return ClientData::instance().GetPVPInfo(displayType);
}

void ArenaScreen::QueryData() {
    ServerAPI::GetPVPInfo(displayType, Querying(false));
}

void ArenaScreen::RefreshEnemyCB() {
    ServerAPI::RefreshPVPInfo(displayType, Querying(true));
}

void ArenaScreen::RefreshQuotes() {
    if (!campaignInfo) return;
    // Stores the new count and compares it with the old one, so the server is asked only after a
    // change: 3 shown and 2 left queries, 3 and 3 does not. The default -1 has to match the one in
    // ShowRefreshButtons, or equal states would look different.
    const int shown = std::exchange(drawsLeft, campaignInfo->RestDailyTimes(-1));
    if (drawsLeft != shown) QueryData();
}

ServerAPI::callback_sro ArenaScreen::Querying(bool isForNewRivals) {
    isUpdatingPVPInfo = true;
    return GetRefreshAPICB("20_pvp_GetPVPInfo_failed")
        .Finally([this] { isUpdatingPVPInfo = false; })
        .Merge([this, isForNewRivals](const ServerAPI::UserDataReply&) {
            // Set before the refresh starts, because ShowRefreshButtons reads it. It is also kept
            // if the screen is inactive and the refresh is skipped.
            hasDrawnAnew = isForNewRivals;
            if (isActive()) GetPVPInfoCB();
        });
}

void ArenaScreen::GetPVPInfoCB() {
    if (TakeCampaign()) StartRefresh();
}

// -- Showing --

engine::Routine<> ArenaScreen::RefreshUI() {
    // The overlay lives as long as this routine, across all its waits.
    const Hold overlay = UILoading::Open();
    isUpdatingPVPInfo = true;
    // The base part comes first; the lines below then read campaignInfo without testing it.
    co_await UICampaignInfo::RefreshUI();

    const Rules rules = GetRules();
    OptionalWidgets::Show(defenceBtn, !campaignInfo->isTeamDefenceEquipAttack);
    ShowArenaFactor(hint_damageRate, "20_pvp_btHint_damageRate", rules.damageRate);
    ShowArenaFactor(hint_healRate, "20_pvp_btHint_healRate", rules.healRate);
    if (enemiesScrollView) co_await ShowRivals();
    ShowRefreshButtons(rules.refreshKey);
    isUpdatingPVPInfo = false;
}

engine::Routine<> ArenaScreen::ShowRivals() {
    const auto setup = [this](int index, const BattleEnemyData& rival, BaseScrollViewObject* row, bool& res) {
        auto* rivalRow = row->object()->get<UIPvPEnemyObject>();
        if (!rivalRow) engine::logWarning("Didn't attach UIPvPEnemyObject script. (UID: " + rival.UID + ")");
        // Setup runs only if the script was found, and its own result decides whether the row
        // counts as set up.
        res = rivalRow && rivalRow->Setup(*campaignInfo, rival, {this, &ArenaScreen::ClickEnterPVPCB},
                                          {this, &ArenaScreen::ShowTargetProfile});
        // The padded index comes first, so rival 3 becomes "03_" and its UID, and sorting by
        // number keeps the order of the battle list.
        row->SetupUID(engine::compose("{0:00}_{1}", index, rival.UID));
    };
    // A copy, because a reply may replace the list while the rows are still being built. No list
    // at all is shown as an empty one.
    const auto battleList = EventScreens::CopyOf(ClientData::instance().GetBattleList(displayType));
    enemiesScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await enemiesScrollView->ShowList(battleList.value_or(std::vector<BattleEnemyData>()), setup, {},
                                         ScrollTarget::Start);
    enemiesScrollView->SetEmptyHint(enemiesScrollView->counter(), Caption::Get("20_pvp_info_empty"));
}

// New rivals are either counted by the day, or free after a wait.
void ArenaScreen::ShowRefreshButtons(const std::string& refreshKey) {
    // The answer decides which control is shown: uiRefreshBtn for a daily count, refreshThings for
    // a wait.
    const bool isCounted = campaignInfo->HasDailyLimit(false);
    if (uiRefreshBtn && isCounted)
        uiRefreshBtn->Setup({campaignInfo->id}, {this, &ArenaScreen::GetPVPInfoCB});
    OptionalWidgets::Show(uiRefreshBtn, isCounted);
    drawsLeft = campaignInfo->RestDailyTimes(-1);
    OptionalWidgets::Show(refreshFreeHint, drawsLeft >= 1);
    if (!refreshThings) return;

    refreshThings->Setup([this] { return RefreshEnemyCB_CheckCanUpdate(); },
                         [this] { return RefreshEnemyCB_CheckCanRefresh(); },
                         {this, &ArenaScreen::RefreshEnemyCB}, IsRunning(), refreshKey);
    OptionalWidgets::Show(refreshThings, !isCounted);
    // Kept by arena type, so each type has its own wait. A type seen for the first time gets an
    // entry of 0.
    int64_t& lastDraw = lastDraws[displayType];
    // The exchange uses up the flag, so the wait starts once for a draw and not again at each
    // later refresh.
    if (std::exchange(hasDrawnAnew, false)) lastDraw = engine::time().now().ticks;
    refreshThings->UpdateRefreshTime(lastDraw);
}

// -- Rivals and teams --

void ArenaScreen::ShowTargetProfile(const std::string& uid) {
    ProfilePersonal::Open(uid);
}

void ArenaScreen::ClickEnterPVPCB(const std::string& uid) {
    // Keeps a second tap from sending another request while a battle is being entered.
    if (isEnteringBattle) return;
    const auto entered = [this, uid](StageReply& reply) { EnterPVPCB(reply, uid); };
    ServerAPI::EnterPVP(
        displayType, uid,
        EntryRequest("20_pvp_EnterPVP_failed").WithoutLobbyDuties().MergeAndRead<StageReply>(entered));
}

void ArenaScreen::EnterPVPCB(const StageReply& reply, const std::string& uid) {
    const ServerMap::Reply map = reply.Map();
    // The reply may come after the screen was left, so isActive is tested before TakeStage is
    // called. The steps below use stage.quest and need TakeStage to have succeeded.
    if (!isActive() || !TakeStage(map, ServerMap::ApplyFirstQuest(map), uid)) return;
    // The type picks the variant of the screen, so "x" looks for the variant "_x".
    auto* page = EventScreens::Fetch<QuestPrepareUIForPvP>("20_pvp_prepareBattle", "_" + displayType);
    if (!page) return;

    // Callback and team type are set before Setup, so nothing of an earlier use is left on the
    // page.
    page->closeCB = nullptr;
    page->teamType = campaignInfo->type;
    if (!page->Setup(stage.quest, {this, &ArenaScreen::PrepareBattleOkCB},
                     ClientData::instance().GetPlayerInfo(uid), std::nullopt))
        return;
    if (UITeamForNormal* formation = page->OpenFormation(displayType)) FormationOpened(*formation);
}

void ArenaScreen::SetDefenceTeam() {
    // Null if no campaign has been taken yet or if the screen can't be had; the tap then does
    // nothing.
    auto* formation =
        campaignInfo ? EventScreens::Fetch<UITeamForNormal>("2_lobby_teamForFullView") : nullptr;
    if (!formation) return;
    formation->SetupWithOutQuest(false);
    UITeam::hasMemoryCard = true;
    formation->SetupBonusForMember(-1, -1);
    formation->Setup({{campaignInfo->defenceTeamType}});
    formation->SetupFriendStatus(false, campaignInfo->defenceTeamCostMax, {});
    // Comes last: Fetch returns the screen still hidden, and it should appear only once fully set
    // up.
    formation->ReOpen();
}
