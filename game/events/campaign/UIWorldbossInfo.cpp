/*
 * Extends the campaign's screen with a boss: its hit points, the gifts for its falls and the prize
 * for its kill. The inherited query leads to RefreshUI, which draws the common part first, then
 * the boss, and lifts the cover last. Between queries AutoUpdate takes the latest record from
 * ClientData and redraws only the hit points. If the area opens with an unseen story, the refresh
 * starts it before the cover goes.
 */
#include "game/events/campaign/UIWorldbossInfo.h"

#include "engine/base/Text.h"
#include "game/events/ranking/RankLayouts.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {
// How long the cover stays on after the story was started, so that the screen does not show
// through in between.
constexpr float SECONDS_UNTIL_STORY_COVERS = 1;
}

void UIWorldbossInfo::enabled() {
    // Covers the screen even when Load makes no query. If it does, UpdateCampaign restarts the
    // cover's time.
    SwitchFadeObject(true);
    Load();
}

std::shared_ptr<CampaignInfo> UIWorldbossInfo::FindCampaign() const {
    // The campaign must be in the general list as well, but the record used is the boss's own.
    return UICampaignInfo::FindCampaign() ? ClientData::instance().GetWBInfo(displayType) : nullptr;
}

void UIWorldbossInfo::AutoUpdate() {
    // This asks ClientData, not the server. If the record is gone, the last known one stays on
    // screen.
    const auto latest = campaignInfo ? FindCampaign() : nullptr;
    if (!latest) return;
    campaignInfo = latest;
    ShowHP();
}

engine::Routine<> UIWorldbossInfo::RefreshUI() {
    // The matching layout replaces `rankInfo` before ShowCampaign, so that ShowRankings fills the
    // one that is visible.
    if (UIRankInfo* variant = RankLayouts::Show(hpTypeTarget, std::to_string(campaignInfo->bossHPType)))
        rankInfo = variant;
    co_await ShowCampaign();
    if (breakGiftGrid) co_await ShowBreakRewards();
    ShowBoss();
    // Must come before the flags are cleared, since SetupRefreshButton reads
    // `isRefreshingByPlayer`.
    if (refreshThings) SetupRefreshButton();
    // Cleared before the wait for the cover, so a host waiting to open its quests is not held up
    // by it.
    isInitializing = isRefreshingByPlayer = false;

    while (!IsEnterFadeOutOfDuration()) co_await engine::nextFrame();
    if (StartOpeningStory()) co_await engine::seconds(SECONDS_UNTIL_STORY_COVERS);
    SwitchFadeObject(false);
}

// A row is labelled by its place in the list, even behind an empty slot.
engine::Routine<> UIWorldbossInfo::ShowBreakRewards() {
    // A copy that lives as long as this routine. The rows refer to it, and AutoUpdate may replace
    // `campaignInfo` while the list is being filled.
    const std::vector<int> times = campaignInfo->breakTimes;
    std::vector<Stuff> gifts;
    // One gift is asked for per entry in `times`, so a row's index also finds its number.
    if (campaignInfo->breakGift) gifts = GetGifts(*campaignInfo->breakGift, static_cast<int>(times.size()));
    const auto setup = [&times](int index, const Stuff& gift, BaseUITableObject* row, bool&) {
        auto* card = row->object()->get<UITemplateCard>();
        row->object()->setActive(card && card->Setup(index, gift));
        row->SetupUID(engine::compose("{0:000}", index));
        if (card) OptionalWidgets::Write(card->stuffInfo, std::to_string(times[index]));
    };
    breakGiftGrid->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await breakGiftGrid->ShowListWithInfo(std::move(gifts), setup);
}

void UIWorldbossInfo::ShowBoss() {
    const std::optional<Stuff> prize = GetGift(*campaignInfo, "", "_killerGift");
    if (killerGift) OptionalWidgets::Show(killerGift, prize && killerGift->Setup(0, *prize));
    // ShowCampaign has already written the campaign's name, so this is only for a campaign without
    // one.
    if (title && title->text().empty()) title->setText(Caption::Get("2a_worldboss_title"));
    if (bossCard) bossCard->Setup(0, Stuff(campaignInfo->bossID, 1));
    ShowHP();
}

void UIWorldbossInfo::ShowHP() {
    const int left = campaignInfo->bossHP, most = campaignInfo->bossHPMax;
    // Divided as floats, because 750 of 1000 would be 0 in whole numbers instead of 0.75. A
    // maximum of 0 gives an empty bar.
    if (bossHP) bossHP->setValue(most > 0 ? static_cast<float>(left) / static_cast<float>(most) : 0);
    OptionalWidgets::Write(bossHP_now, std::to_string(left));
    OptionalWidgets::Write(bossHP_max, std::to_string(most));
}

void UIWorldbossInfo::SetupRefreshButton() {
    refreshThings->Setup([this] { return RefreshInfoCB_CheckCanUpdate(); },
                         [this] { return RefreshInfoCB_CheckCanRefresh(); },
                         {this, &UIWorldbossInfo::UpdateCampaign}, IsRunning(), "2a_worldboss_refreshBossCD");
    // Only a refresh that follows a query passes the current time on to the button. One drawn from
    // stored data does not.
    if (!isRefreshingByPlayer) return;
    OptionalWidgets::Show(refreshThings, IsRunning());
    if (IsRunning()) refreshThings->UpdateRefreshTime(engine::time().now().ticks);
}

bool UIWorldbossInfo::StartOpeningStory() {
    LobbyMode* lobby = LobbyMode::instance();
    // The story needs a lobby, a running campaign and an available area.
    if (!lobby || !IsRunning() || !BattleAreaData::IsAvailableArea(campaignInfo->areaID)) return false;
    const BattleMapData::Quest first = BattleMapData::GetDataInfo_FirstQuest(campaignInfo->areaID);
    // Only an area whose first quest is pure story qualifies, and once that is passed it does not
    // start again.
    if (!first || !first->isPureStory || first->IsPassedThisQuest()) return false;
    lobby->questEntry.EnterBattleInit(first->areaID, first->questID, first->teamType());
    return true;
}
