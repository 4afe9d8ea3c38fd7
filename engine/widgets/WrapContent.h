#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Rect.h"

namespace engine {

class Panel;
class ScrollView;

// Makes a few children below a scroll view look like an endless list: one that leaves at one end comes back
// at the other. An item's index is its position divided by `itemSize`: 0, -1, -2 … in a vertical list.
class WrapContent : public Component {
  public:
    int itemSize = 100;
    bool cullContent = true;  // hides the items out of sight
    int minIndex = 0;         // equal: no limit
    int maxIndex = 0;
    bool hideInactive = false;  // hidden children are no items

    // One slot: an item has a new place. Gets its object, its place among the items and its index.
    Handler<Object*, int, int> onInitializeItem;

    virtual void gather();  // takes the children as items, in their order along the list, and places them
    virtual void wrap();    // runs at each move of the view

    void started() override;

  protected:
    virtual void place();
    virtual void announce(Object* item, int place);

    void takeChildren();  // in the order of the tree
    void wrapAround(int lines);
    bool isHorizontal() const;
    int indexAt(float position) const;

    std::vector<Ref<Object>> items;
    bool isFirstTime = true;

  private:
    ScrollView* scrollView() const;
    void viewMoved(Panel*) { wrap(); }
    bool wrapItem(int place, float middle, float extent);  // false if it has to stay out of range

    FIELDS(WrapContent, Component, itemSize, cullContent, minIndex, maxIndex, hideInactive)
};

}  // namespace engine
