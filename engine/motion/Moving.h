#pragma once

#include "engine/scene/Component.h"

namespace engine {

// A component that moves something: tweens, clips, skeletons … It takes a step in the motion stage of each
// frame, behind all `frame` hooks and before any routine, while it is active.
class Moving : public Component {
  public:
    void enabled() override;  // a class that overrides it calls this one too

    virtual void move() = 0;

  private:
    friend class MovingList;
    bool isListed = false;
};

}  // namespace engine
