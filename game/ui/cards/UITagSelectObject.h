#pragma once

#include <functional>

#include "engine/widgets/Label.h"
#include "game/masterdata/cards/TagData.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// A tag in the UITagSelectPanel.
class UITagSelectObject : public BaseScrollViewObject {
  public:
    engine::Ref<engine::Label> tagNameLabel;
    engine::Ref<engine::Object> isSelectThis;
    bool isSelect = false;
    std::function<bool(int tagID)> cb;  // whether the row may change
    int id = 0;
    Row<TagInformation> info;

    bool Setup(int id, std::function<bool(int)> cb, bool isSelect);  // false: there is no such tag
    void OnClk();
    void RefreshUI();

  private:
    FIELDS(UITagSelectObject, BaseScrollViewObject, tagNameLabel, isSelectThis)
    ACTIONS(OnClk)
};
