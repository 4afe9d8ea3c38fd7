#pragma once

#include "game/ui/lists/UIRecycleObjectBase.h"

// A sample cell for titled groups: a number on "item/Label", and its group's title, a text, on "title/Label".
class DictItem : public UIRecycleObjectBase {
  public:
    int data = 0;

    void FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                  engine::Panel* panel) override;

  private:
    FIELDS(DictItem, UIRecycleObjectBase, data)
};
