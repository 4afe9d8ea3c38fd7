#pragma once

#include "engine/widgets/ScrollView.h"

// The frame around a list ends below its last row, or below the line that an empty list shows.
class ListFrame : public engine::Component {
  public:
    engine::Ref<engine::ScrollView> list;
    engine::Ref<engine::Widget> emptyHint;     // hangs from its upper edge
    engine::Ref<engine::Object> emptyPicture;  // above the hint, where there is room for it

    static void RefitAround(engine::Object& list);  // whose rows have changed

    void lateFrame() override;

  private:
    void PlaceEmptyHint(const engine::Rect& whole) const;
    float NeededHeight(const engine::Rect& whole) const;

    bool isOld = false;

    FIELDS(ListFrame, engine::Component, list, emptyHint, emptyPicture)
};
