/*
 * Reads and writes the orthographic size of the camera on the tween's object; without a camera it
 * reads 0 and writes nothing.
 */
#include "game/ui/effects/tweens/TweenCameraSize.h"

#include "engine/draw/Camera.h"

engine::Camera* TweenCameraSize::camera() const {
    return object()->get<engine::Camera>();
}

float TweenCameraSize::value() const {
    return camera() ? camera()->orthographicSize : 0;
}

void TweenCameraSize::setValue(const float& size) {
    if (camera()) camera()->orthographicSize = size;
}
