#pragma once

#include <string>

#include "engine/widgets/CentreOnChild.h"
#include "game/ui/lists/UIRecycleObjectBase.h"

class BaseScrollView;

// A row of a BaseScrollView, plain or recycled.
class BaseScrollViewObject : public UIRecycleObjectBase {
  public:
    struct ScrollViewItemData {
        int index = 0;
        std::string name;

        FIELDS(ScrollViewItemData, void, index, name)
    };

    ScrollViewItemData itemData;          // spare
    std::string uid;                      // also the name of its object, by which the rows are sorted
    bool checkBaseUITableObject = false;  // a table row on the same object gets the id too
    engine::Ref<::BaseScrollView> BaseScrollView;
    engine::Ref<engine::CentreOnChild> centerObject;  // is on only for the moment of CenterOnThis

    void SetupUID(const std::string& uid);
    const std::string& GetUID() const { return uid; }
    void CenterOnThis();
    void OnCycleChange() {}

  private:
    FIELDS(BaseScrollViewObject, UIRecycleObjectBase, itemData, uid, checkBaseUITableObject, centerObject)
    ACTIONS(CenterOnThis, OnCycleChange)
};
