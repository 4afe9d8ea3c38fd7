/*
 * Declares a tween that takes a camera's orthographic size to a new value.
 */
#pragma once

#include "engine/motion/Tween.h"

namespace engine {
// Declared by name only, as a pointer needs no more.
class Camera;
}

// Zooms the orthographic camera on its object.
class TweenCameraSize : public engine::TweenBetween<float> {
  public:
    static TweenCameraSize* Begin(engine::Object* object, float duration, float newSize) {
        return beginTo<TweenCameraSize>(object, duration, newSize);
    }

    // Null if the object has no camera.
    engine::Camera* camera() const;
    float value() const override;
    void setValue(const float& size) override;

  private:
    FIELDS(TweenCameraSize, Tween, from, to)
};
