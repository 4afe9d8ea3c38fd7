/*
 * Shows a list of rewards that a coroutine builds over several frames, so that a long list doesn't
 * stall a single one. Setup stops an earlier fill and starts ShowList, which clears the old rows,
 * gathers the new ones in newRows and merges them into the scroll view at the end.
 */
#include "game/ui/cards/UIRewardRes.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/UITemplateCard.h"

void UIRewardRes::Setup(const std::string& titleKey, std::optional<std::vector<Stuff>> resultList,
                        engine::Handler<> cb, engine::Handler<> ok) {
    // An earlier fill may still be running and would mix its rows into the new list.
    EndFill();
    if (!resultList) return Close();
    closeCB = std::move(cb);
    okCB = std::move(ok);
    if (title && !titleKey.empty()) title->setText(Caption::Get(titleKey));
    if (!scrollView) return Close();

    object()->setActive(true);
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    fill = CoRoutineHub::GetInstance()->start(ShowList(std::move(*resultList)));
}

void UIRewardRes::EndFill() {
    fill.stop();
    // Until the merge takes them, the finished rows are held only in newRows, so a fill cut short
    // has to destroy them itself.
    for (const auto& row : std::exchange(newRows, {}))
        if (row) row->object()->destroy();
}

// Takes the list by value, because it must live in the coroutine across the waits.
engine::Routine<> UIRewardRes::ShowList(std::vector<Stuff> resultList) {
    co_await engine::nextFrame();
    ClearList();
    co_await engine::nextFrame();
    for (const Stuff& reward : resultList)
        if (AddRow(reward) && newRows.size() % ROWS_A_FRAME == 0) co_await engine::nextFrame();
    co_await engine::nextFrame();
    // Empties newRows in the same move, so that a later EndFill doesn't destroy rows the list now
    // holds.
    scrollView->MergeUpdate(std::exchange(newRows, {}), ScrollTarget::Start);
}

bool UIRewardRes::AddRow(const Stuff& reward) {
    BaseScrollViewObject* row = scrollView->CreateObject();
    auto* card = row ? row->object()->get<UITemplateCard>() : nullptr;
    if (!card) {
        const char* fault = row ? "Didn't attach UIStuff script. (id: " : "Create object failed (id: ";
        engine::logWarning(fault + std::to_string(reward.id) + ")");
        if (row) row->object()->destroy();
        return false;
    }
    // Counts finished rows, so a failed reward leaves no gap. The number also goes into the row's
    // id, in the order of the rewards.
    const auto counter = static_cast<int>(newRows.size());
    card->Setup(counter, reward);
    row->SetupUID(engine::compose(uidFormat, counter));
    row->object()->setActive(false);
    newRows.emplace_back(row);
    return true;
}

void UIRewardRes::Close() {
    UIViewFlow::Close();
    ClearList();
}

void UIRewardRes::OK() {
    okCB();
    object()->setActive(false);
    ClearList();
}

void UIRewardRes::ClearList() {
    if (scrollView && scrollView->GetLastObject()) scrollView->Clear();
}
