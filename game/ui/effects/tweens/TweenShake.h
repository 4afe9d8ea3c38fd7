#pragma once

#include <optional>

#include "engine/motion/Tween.h"

// Lets its object jump about, up and to the right of the place where the first shake found it.
class TweenShake : public engine::Tween {
  public:
    float fPosRadius = 10;
    int playPeriod = 1;  // frames from one jump to the next
    float stopAfterSec = 999;
    bool shakeX = true, shakeY = true;

    static TweenShake* Begin(engine::Object* object, float duration, float radius, int period = 1);

  private:
    void update(float factor, bool finished) override;
    float Offset(bool shakes) const;

    int counter = 1;
    float totalTime = 0;
    std::optional<glm::vec3> mPos;

    FIELDS(TweenShake, Tween, fPosRadius, playPeriod, stopAfterSec, shakeX, shakeY)
};
