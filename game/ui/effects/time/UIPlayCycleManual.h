#pragma once

#include <vector>

#include "game/ui/effects/time/UIPlayCycle.h"

// Steps several cycles together, so that the rows of a list change in the same moment.
class UIPlayCycleManual : public engine::Component {
  public:
    void Added(UIPlayCycle* target);  // it no longer runs by itself
    void PlayNext();
    void Clear() { list.clear(); }

  private:
    std::vector<engine::Ref<UIPlayCycle>> list;

    FIELDS(UIPlayCycleManual, Component, list)
    ACTIONS(Added, PlayNext, Clear)
};
