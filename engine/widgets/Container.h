#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// The base of what arranges its children; by itself it moves nothing. Children count by their own active
// flag, so hidden ones leave no gap and a hidden screen can be laid out too.
class Container : public Component {
  public:
    // Negative if the first comes before the second. It need not be a strict order; equal ones keep theirs.
    using Comparison = std::function<int(Object*, Object*)>;
    Comparison order;  // none: that of the children

    std::vector<Object*> childList() const;  // those that are placed, in their order

    void layOut();       // now
    void layOutLater();  // in this frame's layout step, as after each enabling

    void enabled() override { layOutLater(); }

  protected:
    virtual void place(const std::vector<Object*>& /*children*/) {}

  private:
    friend class WaitingLayouts;
    bool isWaiting = false;

    FIELDS(Container, Component)
    ACTIONS(layOut, layOutLater)
};

}  // namespace engine
