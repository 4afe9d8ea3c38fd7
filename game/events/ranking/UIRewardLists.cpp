/*
 * Fills the two reward pages, one for point tiers and one for bands of ranks. The static Open()
 * fetches the page, hands it the rows and then activates it. Initialize() stores the rows and
 * calls Refill(), which does nothing on a hidden page; there enabled() starts the fill once the
 * page is shown. RefreshUI() then sets up one row per reward and leaves out those without gifts.
 */
#include "game/events/ranking/UIRewardLists.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/events/EventScreens.h"

namespace {

constexpr auto REWARD_LIST_KEY = "2_lobby_rankreward";

// None if the reward has no gifts, or after a warning that ends in `missing`.
template <class RewardRow>
RewardRow* RowForReward(const BaseScrollViewObject& row, const GiftContents& reward,
                        const std::string& missing) {
    // Tested before the component is looked up, so a reward without gifts is left out without a
    // warning.
    if (UIRewardObject::ListedGifts(reward).empty()) return nullptr;
    auto* found = row.object()->get<RewardRow>();
    if (!found) engine::logWarning("Didn't attach " + missing);
    return found;
}

}  // namespace

void UIRewardList::Refill() {
    // A hidden page keeps its new rows and is filled by enabled() instead.
    if (!scrollView || !isActive()) return;
    // Rows are ordered by the names that the setup functions give them, so a change of those names
    // changes the order on the page.
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    fill.Start(RefreshUI());
}

// -- Tiers --

void UIRewardPointList::Open(const std::string& type, std::vector<int> levelLog) {
    Open(RewardPointData::GetDataInfos(type), std::move(levelLog));
}

void UIRewardPointList::Open(Tiers tiers, std::vector<int> levelLog) {
    auto* list = EventScreens::Fetch<UIRewardPointList>(REWARD_LIST_KEY);
    if (!list) return;
    // The data goes in before the page is activated, so that the fill on showing already finds the
    // new tiers and log.
    list->Initialize(std::move(tiers), std::move(levelLog));
    list->object()->setActive(true);
}

void UIRewardPointList::Initialize(Tiers tiers, std::vector<int> log) {
    rewardList = std::move(tiers);
    levelLog = std::move(log);
    Refill();
}

engine::Routine<> UIRewardPointList::RefreshUI() {
    const auto setup = [this](int, const Row<RewardPointInformation>& tier, BaseScrollViewObject* row,
                              bool& res) {
        auto* tierRow = RowForReward<UIRewardPointObject>(
            *row, *tier, engine::compose("UIRewardPointObject script. ({0})", tier->level));
        // A false result tells the list that this tier has no row; the rest of the setup would
        // need the missing component.
        res = tierRow != nullptr;
        if (!res) return;
        // The log holds tier levels; a level that is in it twice still counts as received once.
        const bool isReceived = std::ranges::count(levelLog, tier->level) > 0;
        tierRow->Setup(*tier, isReceived);
        // The leading digit puts received tiers behind the others: tier 12 is "0_00012" while open
        // and "1_00012" once received.
        row->SetupUID(engine::compose("{0:0}_{1:00000}", isReceived ? 1 : 0, tier->level));
    };
    co_await scrollView->ShowList(rewardList, setup, {}, ScrollTarget::Start);
}

// -- Bands --

void UIRewardRankList::Open(const std::string& type) {
    Open(RewardRankData::GetDataInfos(type));
}

void UIRewardRankList::Open(Bands bands) {
    auto* list = EventScreens::Fetch<UIRewardRankList>(REWARD_LIST_KEY);
    if (!list) return;
    list->Initialize(std::move(bands));
    list->object()->setActive(true);
}

void UIRewardRankList::Initialize(Bands bands) {
    rewardList = std::move(bands);
    Refill();
}

engine::Routine<> UIRewardRankList::RefreshUI() {
    const auto setup = [](int index, const Row<RewardRankInformation>& band, BaseScrollViewObject* row,
                          bool& res) {
        auto* bandRow = RowForReward<UIRewardRankObject>(
            *row, *band,
            engine::compose("UIRewardRankObject script. ({0}~{1})", band->rankStart, band->rankEnd));
        res = bandRow != nullptr;
        if (!res) return;
        bandRow->Setup(*band);
        // Bands keep the order of the data, since the padded index is the name: index 7 gives
        // "000007".
        row->SetupUID(engine::compose("{0:000000}", index));
    };
    co_await scrollView->ShowList(rewardList, setup, {}, ScrollTarget::Start);
}
