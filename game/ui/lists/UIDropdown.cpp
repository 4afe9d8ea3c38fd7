/*
 * Fills a menu with entries and passes the chosen one to its callback. Setup binds the entries to
 * the recycled rows and puts hover and click handlers on these. Hovering moves the highlight; a
 * click also selects the row's current entry and closes the menu.
 */
#include "game/ui/lists/UIDropdown.h"

#include "game/foundation/SceneHelpers.h"
#include "game/ui/lists/UIEventNotifyHelper.h"

void UIDropdown::Setup(std::vector<UIDropdownItem::Data> entries, int initSelectIndex) {
    itemDataList = std::move(entries);
    menuScrollView->SetEmptyHint(static_cast<int>(itemDataList.size()));
    // With no entries nothing is selected: the label keeps its text and initSelectIndex is not
    // looked at.
    if (itemDataList.empty()) return menuScrollView->Clear();

    menuScrollView->CreateRecycle<UIDropdownItem>(
        itemDataList, [](int, const UIDropdownItem::Data& entry, UIDropdownItem* row) { row->Setup(entry); });
    // The handlers belong to the row, not to an entry. They stay valid as rows are refilled
    // because OnItemClick asks the row what it holds at that moment.
    for (BaseScrollViewObject* row : menuScrollView->GetObjects()) {
        UIEventNotifyHelper::RegistOnHover(row->object(), {this, &UIDropdown::OnItemHover});
        UIEventNotifyHelper::RegistUIButton(row, {this, &UIDropdown::OnItemClick});
    }
    // An index outside the list throws std::out_of_range.
    Select(itemDataList.at(initSelectIndex));
}

// By value: the callback may set the dropdown up anew.
void UIDropdown::Select(UIDropdownItem::Data itemData) {
    if (currentValueLabel) currentValueLabel->setText(itemData.name);
    if (itemData.selectCallback) itemData.selectCallback(itemData.data);
}

void UIDropdown::Show() {
    MiscUtilities::SwitchState(dropdownObject, true);
}

void UIDropdown::Close() {
    MiscUtilities::SwitchState(dropdownObject, false);
}

void UIDropdown::Highlight(engine::Object* go, bool) {
    if (!go || !highlightObject) return;
    highlightObject->setParent(go, engine::Placement::KeepLocal);
    highlightObject->setLocalPosition({0, 0, 0});
}

void UIDropdown::OnItemHover(engine::Object* go, bool isOver) {
    if (isOver) Highlight(go, false);
}

void UIDropdown::OnItemPress(engine::Object* go, bool isPressed) {
    if (isPressed) OnItemClick(go);
}

void UIDropdown::OnItemClick(engine::Object* go) {
    Highlight(go, false);
    if (const auto* row = go->get<UIDropdownItem>()) Select(row->ItemData());
    // Comes after the callback, and also when the object has no UIDropdownItem.
    Close();
}
