#pragma once

#include "engine/scene/Component.h"
#include "game/ui/lists/RecycleEntries.h"

namespace engine {
class Panel;
}
class UIRecycleGrid;

// A cell of a UIRecycleGrid. It shows one entry after another, so each fill has to set everything.
class UIRecycleObjectBase : public engine::Component {
  public:
    bool InitPopupAnimation = true;  // grows from nothing when it is taken from the pool

    UIRecycleGrid* grid() const { return m_grid; }
    void setGrid(UIRecycleGrid* grid);
    engine::Component* handleUI() const;  // the screen that owns the grid

    int index() const { return m_index; }
    int gridIndex() const { return line; }
    int lineIndex() const { return placeInLine; }

    virtual void SetFirstItemData(const RecycleEntries& datas, int index);
    virtual void InitItem() {}  // each time that it is taken from the pool, before it is shown
    // Overrides call this one first. It runs the screen's set-up and then clears the handlers on the cell's
    // own object: install them afterwards, or on its children.
    virtual void FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                          engine::Panel* panel);
    bool UpdateItem();  // fills it again; false if its entry is gone

  protected:
    // The two halves of a fill.
    void RunSetup(const RecycleEntries& datas, int index, engine::Panel* panel);
    void TakePlace(const RecycleEntries& datas, int index, int gridIndex, int lineIndex);

    int m_index = 0;
    std::any m_titleData;  // of the group that begins with this cell

  private:
    bool IsIndexExit() const;
    void SetItemPositionByIndex(int gridIndex, int lineIndex);

    engine::Ref<UIRecycleGrid> m_grid;
    int line = 0;
    int placeInLine = 0;

    FIELDS(UIRecycleObjectBase, engine::Component, InitPopupAnimation)
};
