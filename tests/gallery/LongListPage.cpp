/*
 * Shows plain numbers in a list that reuses its cells, and titled groups of different sizes in a
 * grid. Both are filled at the start; afterwards the actions change or move the list alone.
 */
#include <numeric>

#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/DictItem.h"
#include "tests/gallery/Gallery.h"

// A recycled list with arrows and both bars, and a grid with titled groups.
class LongListPage : public GalleryPage {
  public:
    void Fill(int count) {
        // A reused cell still carries its former number, so the callback writes the label each
        // time.
        list->CreateRecycle<BaseScrollViewObject>(
            Numbers(1, count), [](int, int number, BaseScrollViewObject* row) {
                row->object()->getBelow<engine::Label>(true)->setText(std::to_string(number));
            });
    }
    void Jump(int index) { list->RecycleGrid->MoveToIndex(index); }
    void Reset() { list->RecycleGrid->ResetToBegin(); }
    void Clear() { list->Clear(); }

    bool IsBusy() const override { return !list->IsAsycLoadInitDone(); }
    // The limit does not depend on the number of entries: even with 500 of them, 21 cells must do.
    std::string Fault() const override { return list->GetSortObjects().size() > 21 ? "a cell too many" : ""; }

    void started() override {
        Fill(500);
        const auto group = [](std::string title, int first, int count) {
            return TitledGroup{std::move(title), ToRecycleEntries(Numbers(first, count))};
        };
        // The groups join without a gap: 1 to 7, 8 to 11, none, 12 to 34 and 35 to 50. The empty
        // one tests a title without cells.
        const std::vector isles{group("Harbour Isle", 1, 7), group("Windmill Rise", 8, 4),
                                group("Lost Isle", 12, 0), group("Ember Peak", 12, 23),
                                group("Starlit Crown", 35, 16)};
        groups->CreateScrollView(isles, CellClass::of<DictItem>(), nullptr);
    }

  private:
    static std::vector<int> Numbers(int first, int count) {
        // A count of 0 gives an empty vector. It must not be negative, as it becomes an unsigned
        // size.
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), first);
        return numbers;
    }

    engine::Ref<BaseScrollView> list;
    engine::Ref<UIRecycleGrid> groups;

    FIELDS(LongListPage, GalleryPage, list, groups)
    ACTIONS(Fill, Jump, Reset, Clear)
};
