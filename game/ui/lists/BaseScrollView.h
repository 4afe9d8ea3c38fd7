#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/lists/Rows.h"
#include "game/ui/lists/UIBar.h"
#include "game/ui/lists/UIRecycleGrid.h"

// Where a list stands after its rows were laid out anew.
enum class ScrollTarget {
    Stay = 0,
    Start = 1,
    Fraction = 2,  // `toValue` along each axis that has a bar; outside 0 to 1, what that bar shows
    End = 3        // of the vertical bar
};

// The list of nearly every screen; it stands beside its scroll view. A plain list has one row for each entry,
// used again by the next fill and shown in the order of the ids, the highest first unless it is told
// otherwise. A recycled one leaves its entries to a UIRecycleGrid.
class BaseScrollView : public engine::Component {
  public:
    // Fills a row, which may still be hidden. `res` comes true; false hides the row.
    template <class T>
    using SetupFunction =
        std::function<void(int index, const T& dataInfo, BaseScrollViewObject* bsvo, bool& res)>;
    using RowList = std::vector<engine::Ref<BaseScrollViewObject>>;

    static constexpr NumericNameOrder SortByNumericNameAscending{.isAscending = true};
    static constexpr NumericNameOrder SortByNumericNameDesc{.isAscending = false};

    bool IsRecycleObjectPool = false;
    engine::Ref<UIRecycleGrid> RecycleGrid;
    engine::Ref<UIBar> scrollViewBar;
    engine::Ref<engine::ScrollView> ScrollView;
    engine::Ref<engine::Container> Grid;
    engine::Ref<BaseScrollViewObject> ObjectPrefab;
    engine::Ref<engine::Label> HintEmptyLabel;
    bool isTweenAlpha = false;  // fades in after each refresh; nothing else may fade the same panel
    bool refreshing = false;    // the rows are not yet in their places

    // -- Plain --

    // Fills all rows in its first step and ends in the next frame.
    template <class T>
    engine::Routine<> ShowList(std::vector<T> list, std::type_identity_t<SetupFunction<T>> setupFuc,
                               std::function<void()> endCallback = {},
                               ScrollTarget toTop = ScrollTarget::Stay, float toValue = -1) {
        const int count = static_cast<int>(list.size());
        auto setup = [list = std::move(list), setupFuc](int index, BaseScrollViewObject* row, bool& res) {
            if (setupFuc) setupFuc(index, list[index], row, res);
        };
        return Fill(count, std::move(setup), std::move(endCallback), toTop, toValue);
    }
    int counter() const { return _counter; }  // rows shown by the last fill

    virtual void Refresh(ScrollTarget toTop = ScrollTarget::Stay, float toValue = -1);
    virtual void AddObject(BaseScrollViewObject* obj);
    // A hidden row that is not yet one of the list's.
    virtual BaseScrollViewObject* CreateObject();
    virtual BaseScrollViewObject* CreateObject(engine::Object* prefab);
    virtual void MergeUpdate(const RowList& objs, ScrollTarget toTop);  // they replace the rows of their ids
    virtual void RemoveOld(const RowList& objs, ScrollTarget toTop);    // only rows of their ids stay
    virtual bool Remove(std::string_view uid);
    virtual bool RemoveList(const std::vector<std::string>& uidList);  // all or none
    virtual void RemoveOldest();
    virtual void SetSort(engine::Container::Comparison sortFunc);

    BaseScrollViewObject* GetObject(int index) const { return ListRows::At(Objects, index); }
    BaseScrollViewObject* GetObject(std::string_view uuid) const { return ListRows::WithUID(Objects, uuid); }
    BaseScrollViewObject* GetLastObject() const { return GetObject(static_cast<int>(Objects.size()) - 1); }
    engine::Object* GetGridOrigTransform() const { return Grid ? Grid->object() : nullptr; }

    // -- Recycled --

    virtual void CreateRecycle(RecycleEntries list, CellClass t, UIRecycleGrid::SetupFunction setupFunc,
                               bool isInitSetting = false);
    // The same with entries and rows in their own types:
    //     list->CreateRecycle<UIGiftRow>(gifts, [](int index, const Gift& gift, UIGiftRow* row) { … });
    template <class Row, class T>
    void CreateRecycle(const std::vector<T>& list,
                       std::type_identity_t<std::function<void(int index, const T& entry, Row* row)>> fill,
                       bool isInitSetting = false) {
        auto setup = [fill](const RecycleEntries& datas, int index, UIRecycleObjectBase* row,
                            engine::Panel*) {
            const T* entry = std::any_cast<T>(&datas[index]);
            if (entry && fill) fill(index, *entry, static_cast<Row*>(row));
        };
        CreateRecycle(ToRecycleEntries(list), CellClass::of<Row>(), std::move(setup), isInitSetting);
    }
    bool IsAsycLoadInitDone() const { return !IsRecycleObjectPool || RecycleGrid->IsAsyncLoading(); }

    // -- Both --

    virtual void Clear();
    virtual void SetEmptyHint(int listSize, const std::string& hint = "");
    virtual void DisableSupportUI();  // hides the template, once

    RowList GetObjects() const;  // hidden ones too
    std::vector<engine::Object*> GetSortObjects() const;
    void GetPanelSize(float& x, float& y) const;  // x is the height, y the width

    // For lists of a class of their own.
    virtual void MoveTo() {}
    virtual void ToEnd() {}
    virtual void ToBegin() {}
    virtual void Sort() {}

    void created() override { Prepare(); }
    void disabled() override;

  private:
    using RowSetup = std::function<void(int index, BaseScrollViewObject* row, bool& res)>;

    void Prepare();
    engine::Routine<> Fill(int count, RowSetup setup, std::function<void()> endCallback, ScrollTarget toTop,
                           float toValue);
    void FillRow(int index, const RowSetup& setup);
    bool MayCreateRows() const;
    void DestroyRows(const std::function<bool(BaseScrollViewObject*)>& isDoomed);

    engine::Routine<> _refresh(ScrollTarget toTop, float toValue);
    glm::vec2 DragAmountFor(float fraction) const;
    void ScrollTo(ScrollTarget toTop, glm::vec2 dragAmount);
    bool Fades() const { return isTweenAlpha && ScrollView; }
    void HidePanel();
    void FadeIn();

    int _counter = 0;
    float refreshAlpha = -1;  // of the panel before its first refresh
    RowList Objects;          // in the order of the entries
    engine::Container::Comparison currentSortFunc;
    bool isDisableSupportUI = false;

    FIELDS(BaseScrollView, engine::Component, IsRecycleObjectPool, RecycleGrid, scrollViewBar, ScrollView,
           Grid, ObjectPrefab, HintEmptyLabel, isTweenAlpha)
};
