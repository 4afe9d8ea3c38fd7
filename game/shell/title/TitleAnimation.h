#pragma once

#include "engine/motion/skeleton/Skeleton.h"

// Gives the title's character another animation once the player has watched her for a while.
class TitleAnimation : public engine::Component {
  public:
    void frame() override;

  private:
    engine::Ref<engine::Skeleton> sa;
    double t = 0;

    FIELDS(TitleAnimation, engine::Component, sa)
};
