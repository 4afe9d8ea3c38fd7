/*
 * Keeps one vector of numbers and shows it in a scroll list and in a table, next to a layout that
 * wraps. Filling, hiding and sorting change the page's state and then show both views anew,
 * whereas a removal takes a single row out of the list and rebuilds only the table. The test waits
 * while the list refreshes, then compares its rows with the entries.
 */
#include <numeric>

#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/lists/UIWrapContentMultiRow.h"
#include "tests/gallery/Gallery.h"

// A fading list and a table of the same entries, and a layout that wraps.
class ListsPage : public GalleryPage {
  public:
    void Fill(int count) {
        entries.resize(count);
        std::iota(entries.begin(), entries.end(), 1);
        // Remembers the largest fill so far, since rows may be kept for later use: after 50 and
        // then 10 entries, 50 row objects are still no fault.
        mostEntries = std::max(mostEntries, entries.size());
        Show(ScrollTarget::Start);
    }

    void HideFirst() {
        hidesFirst = !hidesFirst;
        Show(ScrollTarget::Stay);
    }

    void TurnOrder() {
        order.isAscending = !order.isAscending;
        Show(ScrollTarget::Stay);
    }

    void Remove() {
        if (entries.empty()) return;
        // The id is read before the entry goes. It equals the uid that Show gives the row, by
        // which the list finds it.
        const std::string id = std::to_string(entries.back());
        entries.pop_back();
        Report((list->Remove(id) ? "removed " : "no row ") + id);
        ShowTable();
    }

    void Scroll(int target) { list->Refresh(static_cast<ScrollTarget>(target), 0.5f); }

    bool IsBusy() const override { return list->refreshing; }
    std::string Fault() const override {
        const size_t rows = list->Grid->object()->childList().size() - 1;  // without the template
        if (rows > mostEntries) return "a row too many";
        // A hidden first entry is not among the sorted rows: 10 entries leave 9. The check for
        // empty keeps the unsigned difference from wrapping below 0.
        const size_t wanted = entries.size() - (hidesFirst && !entries.empty() ? 1 : 0);
        return list->GetSortObjects().size() == wanted ? "" : "the rows are not those of the entries";
    }

    void created() override {
        engine::Object* item = wrap->object()->child("Item");
        // Seventeen copies and the original make 18 items.
        for (int i = 1; i < 18; ++i) engine::copyObject(item, wrap->object());
        wrap->onInitializeItem = [](engine::Object* shown, int, int index) {
            Write(shown, std::to_string(index + 1));
        };
    }
    void started() override { Fill(10); }

  private:
    static void Write(engine::Object* row, std::string text) {
        row->getBelow<engine::Label>(true)->setText(std::move(text));
    }

    void Show(ScrollTarget target) {
        list->SetSort(order);
        const auto setup = [this](int index, int id, BaseScrollViewObject* row, bool& res) {
            row->SetupUID(std::to_string(id));
            Write(row->object(), "Lighthouse " + row->uid);
            // False keeps the entry out of the list, here the one at index 0 while hidesFirst is
            // set. The table ignores this flag and switches its row off itself.
            res = index > 0 || !hidesFirst;
        };
        // The list is filled by a coroutine, so its count of rows is reported from the callback at
        // the end and not here.
        start(list->ShowList(
            entries, setup, [this] { Report(std::to_string(list->counter()) + " rows"); }, target));
        ShowTable();
    }

    void ShowTable() {
        table->SetSort(order);
        start(table->ShowListWithInfo(entries, [this](int index, int id, BaseUITableObject* row, bool&) {
            Write(row->object(), std::to_string(id));
            if (index == 0 && hidesFirst) row->object()->setActive(false);
        }));
    }

    engine::Ref<BaseScrollView> list;
    engine::Ref<BaseUITable> table;
    engine::Ref<UIWrapContentMultiRow> wrap;
    std::vector<int> entries;
    size_t mostEntries = 0;
    NumericNameOrder order = BaseScrollView::SortByNumericNameAscending;
    bool hidesFirst = false;

    FIELDS(ListsPage, GalleryPage, list, table, wrap)
    ACTIONS(Fill, HideFirst, TurnOrder, Remove, Scroll)
};
