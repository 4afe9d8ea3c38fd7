#pragma once

#include <string>
#include <vector>

#include "engine/motion/skeleton/Skeleton.h"

// Lets a figure that stands in a scene play some animations for ever, one on each track.
class SpineQuickAnimation : public engine::Component {
  public:
    engine::Ref<engine::Skeleton> target;
    std::string skinName;
    std::vector<std::string> animationName;

    void started() override;

  private:
    void playTogether();

    FIELDS(SpineQuickAnimation, engine::Component, target, skinName, animationName)
};
