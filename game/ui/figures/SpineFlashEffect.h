#pragma once

#include <vector>

#include "engine/motion/skeleton/Skeleton.h"

// Lets a fighter blink when it is hit. It goes by real time: the flash is as quick in a slowed or paused
// game.
class SpineFlashEffect : public engine::Component {
  public:
    engine::Ref<engine::Skeleton> skeletonAnimation;
    glm::vec4 flashColor{0.3f, 0, 0, 1};
    float flashDuration = 0.4f;
    float flashRate = 6;  // changes a second

    void PlayFlash();
    void ResetFlash();

    void started() override { recordColours(); }
    void frame() override;

  private:
    engine::SkeletonPose* pose() const { return skeletonAnimation ? skeletonAnimation->pose() : nullptr; }
    void recordColours();
    void paint(bool on);

    std::vector<glm::vec4> originalColors;
    float flashTimer = 0;
    float flashToggleTimer = 0;
    bool flashOn = false;
    bool isFlashing = false;

    FIELDS(SpineFlashEffect, engine::Component, skeletonAnimation, flashColor, flashDuration, flashRate)
    ACTIONS(PlayFlash, ResetFlash)
};
