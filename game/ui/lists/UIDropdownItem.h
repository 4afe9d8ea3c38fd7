/*
 * Ties an entry to the menu row that shows it for the time being.
 */
#pragma once

#include <any>
#include <functional>
#include <string>

#include "engine/widgets/Label.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// A row of a dropdown's menu.
class UIDropdownItem : public BaseScrollViewObject {
  public:
    struct Data {
        std::string name;
        std::any data = {};
        // Gets the entry's own `data` on selection; when empty, selecting just changes the label.
        std::function<void(const std::any& data)> selectCallback = {};
    };

    engine::Ref<engine::Label> valueLabel;

    void Setup(Data itemData);
    const Data& ItemData() const { return _itemData; }

    // Keeps the handlers that the dropdown has installed.
    void FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                  engine::Panel* panel) override;

  private:
    // A copy, replaced whenever the row passes to another entry.
    Data _itemData;

    FIELDS(UIDropdownItem, BaseScrollViewObject, valueLabel)
};
