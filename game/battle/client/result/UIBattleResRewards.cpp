/*
 * Fills the reward part of the result screen as a routine that can pause between frames and that
 * Fill starts and stops. ShowStuffList prefers the scroll view, whose rows are reused where
 * possible, and otherwise rebuilds the grid from its prefab; without either it shows nothing. Both
 * ways write rows through ShowReward and set the same sort by numeric name.
 */
#include "game/battle/client/result/UIBattleRes.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Grid.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"

namespace {

constexpr int REWARD_ROWS_PER_FRAME = 30;

void ShowReward(UITemplateCard& row, int index, const BattleReward& reward) {
    // The index is also passed as text padded to four digits, so 7 becomes 0007.
    row.Setup(index, reward, {}, fmt::format("{:04}", index));
    OptionalWidgets::Write(row.sfoAbilityNameLabel, reward.hint);
}

}  // namespace

engine::Routine<> UIBattleRes::ShowStuffList(Settle settle) {
    if (itemScrollView) {
        co_await FillScrollView(settle->GetRewardStuffs());
    } else if (itemGrid && itemPrefab) {
        co_await FillGrid(settle->GetRewardStuffs());
    }
}

// Taken by value, so the list lives in the routine's own frame across its pauses.
engine::Routine<> UIBattleRes::FillScrollView(std::vector<BattleReward> rewards) {
    itemScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    itemScrollView->SetEmptyHint(static_cast<int>(rewards.size()));
    std::vector<std::string> surplus;
    const int reused = ReuseRows(rewards, surplus);
    co_await engine::nextFrame();

    BaseScrollView::RowList added;
    // Starts after the rewards that found an old row. With 70 rewards and 10 reused, indexes 10 to
    // 69 are created with pauses after 29 and 59, which spreads the cost over frames.
    for (int index = reused; index < std::ssize(rewards); index++) {
        if (BaseScrollViewObject* row = CreateRow(index, rewards[index])) added.emplace_back(row);
        if ((index + 1) % REWARD_ROWS_PER_FRAME == 0) co_await engine::nextFrame();
    }
    itemScrollView->RemoveList(surplus);
    co_await engine::nextFrame();
    itemScrollView->MergeUpdate(added, ScrollTarget::Start);
}

// Tells how many of the rewards found a row.
int UIBattleRes::ReuseRows(const std::vector<BattleReward>& rewards, std::vector<std::string>& surplus) {
    int index = 0;
    for (BaseScrollViewObject* row : itemScrollView->GetObjects()) {
        auto* card = row->object()->get<UITemplateCard>();
        if (!card) engine::logWarning("Didn't attach UITemplateCard.");
        // index moves only when a row is used, so five usable rows and three rewards return 3 and
        // leave two surplus, and a row without a card uses up no reward.
        if (!card || index >= std::ssize(rewards)) {
            surplus.push_back(row->GetUID());
            continue;
        }
        ShowReward(*card, index, rewards[index]);
        index++;
    }
    return index;
}

BaseScrollViewObject* UIBattleRes::CreateRow(int index, const BattleReward& reward) {
    BaseScrollViewObject* row = itemScrollView->CreateObject();
    if (!row) {
        engine::logWarning(fmt::format("Create object failed (id: {})", reward.id));
        return nullptr;
    }
    auto* card = row->object()->get<UITemplateCard>();
    if (!card) {
        engine::logWarning(fmt::format("Didn't attach UITemplateCard script. (id: {})", reward.id));
        return nullptr;
    }
    ShowReward(*card, index, reward);
    row->object()->setActive(true);
    return row;
}

engine::Routine<> UIBattleRes::FillGrid(std::vector<BattleReward> rewards) {
    // exchange empties stuffList before the old rows are destroyed, so the new rows go into a
    // fresh list.
    for (UITemplateCard* row : std::exchange(stuffList, {}))
        if (row) row->object()->destroy();
    itemGrid->order = BaseScrollView::SortByNumericNameAscending;

    // There is no pause inside this loop, so stopping the routine cannot leave rows that stuffList
    // does not know.
    for (int index = 0; index < std::ssize(rewards); index++) {
        engine::Object* row = ListRows::Create(itemPrefab, itemGrid->object());
        auto* card = row->get<UITemplateCard>();
        if (!card) {
            engine::logWarning("Didn't attach UITemplateCard.");
            row->destroy();
            continue;
        }
        ShowReward(*card, index, rewards[index]);
        row->setActive(true);
        stuffList.emplace_back(card);
    }
    co_await engine::nextFrame();
    itemGrid->layOut();
}
