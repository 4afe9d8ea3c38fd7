#pragma once

#include <vector>

#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/UIDropdownItem.h"

// Shows the chosen one of some named entries and opens a menu of all. The menu is a recycled list whose grid
// has `asyncLoad` off: the rows get their handlers right after the fill.
class UIDropdown : public engine::Component {
  public:
    engine::Ref<BaseScrollView> menuScrollView;
    engine::Ref<engine::Label> currentValueLabel;
    engine::Ref<engine::Object> dropdownObject;   // the opened menu
    engine::Ref<engine::Object> highlightObject;  // moves to the row under the pointer

    // Selects that entry, with its callback, inside the call.
    void Setup(std::vector<UIDropdownItem::Data> itemDataList, int initSelectIndex);
    void Select(UIDropdownItem::Data itemData);
    void Show();
    void Close();

    virtual void Highlight(engine::Object* go, bool instant);
    virtual void OnItemHover(engine::Object* go, bool isOver);
    virtual void OnItemPress(engine::Object* go, bool isPressed);
    virtual void OnItemClick(engine::Object* go);

  private:
    std::vector<UIDropdownItem::Data> itemDataList;

    FIELDS(UIDropdown, engine::Component, menuScrollView, currentValueLabel, dropdownObject, highlightObject)
    ACTIONS(Show, Close)
};
