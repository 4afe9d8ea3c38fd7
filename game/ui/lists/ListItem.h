#pragma once

#include "game/ui/lists/UIRecycleObjectBase.h"

// A sample cell: shows its entry, a number, on the child "Label" and logs it when clicked.
class ListItem : public UIRecycleObjectBase {
  public:
    int data = 0;

    void FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                  engine::Panel* panel) override;

  private:
    FIELDS(ListItem, UIRecycleObjectBase, data)
};

// Shows a cell's number on the label below `face`, and makes a click on `face` log it.
void ShowSampleNumber(engine::Object* face, int number);
