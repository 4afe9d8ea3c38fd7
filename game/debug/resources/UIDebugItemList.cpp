/*
 * Builds rows by copying a template into a grid and keeps them in UIDebugItems until Clear.
 * AddItem doesn't lay the grid out, so callers add all their rows and then call RepositionNow or
 * Reposition once.
 */
#include "game/debug/resources/UIDebugItemList.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Toggle.h"

void UIDebugItemList::created() {
    // The template stays hidden; AddItem activates each copy after filling it in.
    Item->object()->setActive(false);
    scrollView = object()->get<engine::ScrollView>();
}

UIDebugItem* UIDebugItemList::AddItem(const std::string& id, const std::string& title,
                                      const std::string& subtitle, const std::string& dataType,
                                      UIDebugItem::CBFunc cb) {
    engine::Object* row = engine::copyObject(Item->object(), Grid->object());
    row->name = id;
    UIDebugItem* item = UIDebugItems.emplace_back(row->get<UIDebugItem>());
    item->ID = id;
    item->Title->setText(title);
    item->Subtitle->setText(subtitle);
    item->DataType = dataType;
    item->Callback = std::move(cb);
    row->setActive(true);
    return item;
}

void UIDebugItemList::Clear() {
    // The list is emptied before the rows are destroyed, so it never holds a destroyed one.
    for (const engine::Ref<UIDebugItem>& item : std::exchange(UIDebugItems, {})) item->object()->destroy();
    ScrollToStart();
}

// Compares IDs one by one; AddItem itself accepts duplicates, so callers that want none ask here
// first.
bool UIDebugItemList::isExist(const std::string& id) const {
    return std::ranges::any_of(UIDebugItems,
                               [&](const engine::Ref<UIDebugItem>& item) { return item->ID == id; });
}

void UIDebugItemList::RepositionNow() {
    Grid->layOutLater();
    ScrollToStart();
}

void UIDebugItemList::Reposition() {
    Grid->layOut();
    ScrollToStart();
}

void UIDebugItemList::ScrollToStart() {
    // Nothing to scroll until created() has found the view.
    if (scrollView) scrollView->resetPosition();
}
