#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "engine/scene/Object.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/ScrollView.h"
#include "game/ui/lists/ObjectPool.h"
#include "game/ui/lists/RecycleSlots.h"
#include "game/ui/lists/TitledGroups.h"
#include "game/ui/lists/UIRecycleObjectBase.h"
#include "game/ui/lists/UIRecycleScrollBar.h"

class BaseScrollViewObject;

// The component that makes a copy of the template a cell.
struct CellClass {
    std::string name;
    UIRecycleObjectBase* (*find)(const engine::Object*) = nullptr;

    template <std::derived_from<UIRecycleObjectBase> T>
    static CellClass of() {
        return {engine::ComponentClass::of<T>().name,
                [](const engine::Object* object) -> UIRecycleObjectBase* { return object->get<T>(); }};
    }
};

// Shows a list of any length with only as many cells as cover the view and a few spare lines: a line that
// leaves at one end is filled anew for the other. Its object is a child of the scroll view's, placed where
// the first cell belongs. A line is a row of a vertical list and a column of a horizontal one.
class UIRecycleGrid : public engine::Container {
  public:
    using SetupFunction =
        engine::Handler<const RecycleEntries& /*datas*/, int /*index*/, UIRecycleObjectBase*, engine::Panel*>;

    int m_cacheNum = 3;  // spare lines
    engine::Ref<engine::Object> upArrow, downArrow;
    engine::Ref<engine::Object> itemTemplate;
    engine::Ref<UIRecycleScrollBar> scrollBarForView;
    engine::Ref<engine::DragForwarder> m_scrollViewDrag;  // catches drags between the cells; made if missing
    int maxPerLine = 1;
    float cellWidth = 200;
    float cellHeight = 200;
    bool asyncLoad = true;      // the first fill adds one cell a frame
    float m_splitePadding = 0;  // the gap before each titled group
    SetupFunction setupFunc;    // runs at the start of each fill of a cell
    engine::Ref<engine::Component> handleUI;

    // Binds the entries and shows the first line. With `isInitSetting` the first binding takes zero as the
    // list's start instead of where it stands.
    void CreateScrollView(RecycleEntries datas, CellClass t, SetupFunction setupFunc,
                          bool isInitSetting = false);
    const RecycleEntries& CreateScrollView(const std::vector<TitledGroup>& dict, CellClass t,
                                           SetupFunction setupFunc);
    void ResetToBegin();
    void RefreshData();  // after changes to GetDatas()
    void ClearAll();
    void ResetChild();       // destroys all that it has made; the next binding is like the first
    void InvalidatePanel();  // the next binding takes the list's start and movement anew

    void MoveToIndex(int index);
    void MoveRelative(int delta);  // to that line
    void OnPanelLoopClipMove(engine::Panel* panel);

    RecycleEntries& GetDatas() { return m_datas; }
    // From the last cell to the first; complete only when the first fill is done.
    std::vector<engine::Ref<BaseScrollViewObject>> GetObjects() const;
    bool IsAsyncLoading() const { return m_isAsyncLoadDone; }  // true once the fill has *finished*
    void RegistHandleUIClass(engine::Component* ui) { handleUI = ui; }
    void ModifyDragArea(engine::DragForwarder* ds);

    const RecycleSlots& slots() const { return m_slots; }
    float cellLength();
    float dataLength() const;    // of all lines, with the gaps before titled groups
    float scrollLength() const;  // how far the list moves from its start to its end
    std::optional<glm::vec3> CellPosition(int gridIndex, int lineIndex) const;

    float splitePadding() const { return m_splitePadding; }
    bool TryGetTitleData(int spIndex, std::any& result) const;
    bool TryGetNextTitleData(int spIndex, int& nextIndex) const;
    int GetTitleIndex(int spIndex) const;
    bool CheckAllLineDataNull(int gridIndex) const { return m_groups.IsEmptyGroup(gridIndex); }
    float GetSpliteSpaceByIndex(int index) const { return m_groups.SpaceBeforeLine(index); }
    float GetSplitSpaceByDist(float dist) const { return m_groups.SpaceBeforeDistance(dist); }

  private:
    using Cell = engine::Ref<UIRecycleObjectBase>;

    void InitPosAndScroll(bool isInitSetting);
    void Bind(RecycleEntries datas, CellClass t, SetupFunction setupFunc);
    void SlotData();
    void CreatePool();
    bool IsHorizontal() const { return m_moveType == engine::Movement::Horizontal; }
    int PerLine() const { return std::max(maxPerLine, 1); }
    int LinesOf(int entries) const { return (entries + PerLine() - 1) / PerLine(); }
    float Pitch() const { return std::max(IsHorizontal() ? cellWidth : cellHeight, 1.0f); }
    float ViewLength() const;

    void AddItems();
    engine::Routine<> AddItemsAsync();
    void EndAsyncFill();
    void StoreAllItem();
    int CellCount() const;
    int EntryIn(int cell) const;
    void AddOneItem();
    void Fill(UIRecycleObjectBase& cell, int index);
    void RefillMovedCells();
    void FinishPopping();

    void ResetArrows();
    void ShowArrows(bool up, bool down);
    void SpringBack();
    int CalDistance(float distance);
    void FixBoxPostion();
    void RefreshScrollBar();

    bool m_initiated = false;
    engine::Ref<engine::ScrollView> m_scrollView;
    engine::Ref<engine::Panel> m_panel;
    glm::vec3 m_panelInitPos{0, 0, 0};
    glm::vec2 m_initOffset{0, 0};
    engine::Movement m_moveType = engine::Movement::Vertical;

    CellClass m_loopGridType;
    RecycleEntries m_datas;
    RecycleSlots m_slots;
    TitledGroups m_groups;
    std::vector<Cell> m_items;  // slot after slot

    engine::RoutineHandle m_addItemTimer;
    bool m_isNotNeedAsync = false;
    bool m_isAsyncLoadDone = false;

    engine::Ref<engine::Object> m_poolGo;
    ObjectPool<engine::Ref<engine::Object>> m_itemCOPool;

    FIELDS(UIRecycleGrid, engine::Container, m_cacheNum, upArrow, downArrow, itemTemplate, scrollBarForView,
           m_scrollViewDrag, maxPerLine, cellWidth, cellHeight, asyncLoad, m_splitePadding)
};
