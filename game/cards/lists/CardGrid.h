#pragma once

#include <algorithm>
#include <memory>
#include <ranges>
#include <string>
#include <vector>

#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/lists/BaseScrollView.h"

class Card;
class CardInformation;

// Filtering, sorting and showing, as all recycled lists of cards do it. Without a sort bar nothing is left
// out and the order stays.
namespace CardGrid {

using Cards = std::vector<std::shared_ptr<Card>>;

bool Passes(const UISortNFilterHint* bar, const CardInformation& row, const Card* card);
// The owned cards that a list may offer: no origin cards, and only what the bar lets pass.
Cards Filtered(Cards cards, const UISortNFilterHint* bar);
void SortCards(Cards& cards, const UISortNFilterHint* bar);

// `keyOf(entry, sortType, place)` is asked once for each entry.
template <class T, class KeyOf>
void Sort(std::vector<T>& entries, const UISortNFilterHint* bar, const KeyOf& keyOf) {
    if (!bar) return;
    std::vector<std::pair<std::string, T>> keyed;
    keyed.reserve(entries.size());
    for (T& entry : entries) {
        std::string key = keyOf(entry, bar->sortType, static_cast<int>(keyed.size()));
        keyed.emplace_back(std::move(key), std::move(entry));
    }
    const bool isAscending = bar->order == SortOrder::ASCENDING;
    std::ranges::stable_sort(keyed, [&](const auto& a, const auto& b) {
        return isAscending ? a.first < b.first : b.first < a.first;
    });
    std::ranges::move(keyed | std::views::values, entries.begin());
}

// Shows the entries from the first on, or the list's hint that there are none. Ends when all cells are there.
template <class Cell, class T>
engine::Routine<> Fill(engine::Ref<BaseScrollView> list, std::vector<T> entries,
                       std::type_identity_t<std::function<void(int index, const T&, Cell*)>> fill) {
    if (!list) co_return;
    list->SetEmptyHint(static_cast<int>(entries.size()));
    if (entries.empty()) co_return list->Clear();
    list->CreateRecycle<Cell>(entries, std::move(fill));
    while (list && list->isActive() && !list->IsAsycLoadInitDone()) co_await engine::nextFrame();
}

// The cells that show an entry.
template <class Cell>
std::vector<Cell*> CellsOf(const BaseScrollView* list) {
    std::vector<Cell*> cells;
    for (BaseScrollViewObject* row : list ? list->GetObjects() : BaseScrollView::RowList())
        if (auto* cell = dynamic_cast<Cell*>(row); cell && cell->object()->isActive()) cells.push_back(cell);
    return cells;
}

// The build of a screen's list. The newest ends the one before, and hiding the screen ends both.
class Build {
  public:
    void Start(engine::Component& screen, engine::Routine<> build);
    bool IsRunning() const { return running.isRunning(); }

  private:
    engine::RoutineHandle running;
};

}  // namespace CardGrid
