#pragma once

#include "engine/widgets/ScrollView.h"

// The frame around a list ends below its last row, or below the line that an empty list shows.
class ListFrame : public engine::Component {
  public:
    engine::Ref<engine::ScrollView> list;
    engine::Ref<engine::Widget> emptyHint;     // hangs from its upper edge
    engine::Ref<engine::Object> emptyPicture;  // above the hint, where there is room for it
    engine::Ref<engine::Widget> window;        // the frame of a window, which loses what the list leaves free
    engine::Ref<engine::Object> below;         // what follows the list, and moves up along

    static void RefitAround(engine::Object& list);  // whose rows have changed
    static void ShowAround(engine::Object& list, bool isShown);

    void enabled() override;
    void lateFrame() override;

  private:
    void PlaceEmptyHint(const engine::Rect& whole) const;
    float NeededHeight(const engine::Rect& whole) const;
    float HeightAround(float rows, const engine::Rect& whole) const;
    void GiveAway(int spareHeight);
    void ShrinkWindow(int lost);

    bool isOld = false;
    int givenAway = 0;

    FIELDS(ListFrame, engine::Component, list, emptyHint, emptyPicture, window, below)
};
