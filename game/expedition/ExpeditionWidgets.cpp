/*
 * Fills item lists for the expedition screens and marks the chosen cards in them. The two Show
 * functions are routines that end at once without a list, and otherwise wait for ShowList() to set
 * up the rows. MarkChosen() later updates the marks on rows that already exist, so a new choice
 * needs no refill.
 */
#include "game/expedition/ExpeditionWidgets.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

namespace ExpeditionWidgets {

engine::Routine<> ShowPredictedRewards(engine::Ref<BaseScrollView> list, int expeditionID) {
    if (!list) co_return;
    const auto setup = [](int index, int id, BaseScrollViewObject* row, bool& res) {
        auto* card = row->object()->get<UITemplateCard>();
        if (!card) engine::logWarning(engine::compose("Didn't attach UIStuff script. (id: {0})", id));
        // The amount is 1 for each id, as the data names just which things may come. The padded
        // index as name keeps their order under the numeric sort.
        res = card && card->Setup(index, Stuff(id, 1), {}, engine::compose("{0:0000}", index));
    };
    list->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await list->ShowList(ClientData::instance().GetExpeditionReward(expeditionID), setup, {},
                            ScrollTarget::Start);
}

engine::Routine<> ShowItems(engine::Ref<BaseScrollView> list, ItemUsageType usage,
                            UITemplateCard::Callback clickCB, IsChosen isChosen) {
    if (!list) co_return;
    // A copy, so that filtering and sorting leave the player's own items as they are.
    std::vector<Item> items = ClientData::instance().myItems;
    std::erase_if(items, [usage](const Item& item) {
        // Items that are used up are dropped before the lookup, and an id without master data is
        // dropped as well.
        const auto info = item.amount > 0 ? ItemData::GetDataInfo(item.id) : nullptr;
        return !info || !info->HasUsage(usage);
    });
    std::ranges::sort(items, std::greater(), &Item::id);
    // Captures both callbacks by value, so the setup doesn't depend on the variables of the
    // caller.
    const auto setup = [clickCB, isChosen](int index, const Item& item, BaseScrollViewObject* row,
                                           bool& res) {
        auto* card = row->object()->get<UITemplateCard>();
        if (!card)
            engine::logWarning(engine::compose("Didn't attach UITemplateCard script. (id: {0})", item.id));
        res = card && card->Setup(index, &item, clickCB, std::to_string(item.id));
        if (res) card->SetSelector(isChosen(item.id));
    };
    co_await list->ShowList(std::move(items), setup, {}, ScrollTarget::Start);
}

void MarkChosen(const BaseScrollView* list, const IsChosen& isChosen) {
    if (!list) return;
    for (const auto& row : list->GetObjects())
        if (auto* card = row ? row->object()->get<UITemplateCard>() : nullptr)
            card->SetSelector(isChosen(card->id));
}

FailureDialog GrowthFailure(UIViewFlow* closes) {
    return {.lost = "2_lobby_shop_getList",
            .ok = closes ? engine::Handler<>(closes, &UIViewFlow::Close) : nullptr};
}

}  // namespace ExpeditionWidgets
