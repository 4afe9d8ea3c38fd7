/*
 * Maps two sliders that run from 0 to 1 onto the camera's height and distance, and writes both
 * figures into labels.
 */
#include "game/debug/resources/UIDebugCameraSetting.h"

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

void UIDebugCameraSetting::enabled() {
    const glm::vec3 place = CameraMain->object()->localPosition();
    // With the default limits a height of 0.85 puts the slider at 0.5.
    CameraHeight->setValue((place.y - minH) / (maxH - minH));
    CameraDistance->setValue((-place.z - minD) / (maxD - minD));
    // Puts the camera back at the place read above, should setting a slider have moved it.
    MoveCamera(place);
}

void UIDebugCameraSetting::SetHeight() {
    const glm::vec3 place = CameraMain->object()->localPosition();
    MoveCamera({place.x, minH + CameraHeight->value() * (maxH - minH), place.z});
}

void UIDebugCameraSetting::SetDistance() {
    const glm::vec3 place = CameraMain->object()->localPosition();
    // The camera stands at negative z: a slider at 0.4 gives distance 3, so z is -3.
    MoveCamera({place.x, place.y, -(minD + CameraDistance->value() * (maxD - minD))});
}

void UIDebugCameraSetting::MoveCamera(const glm::vec3& place) {
    CameraMain->object()->setLocalPosition(place);
    H->setText(engine::compose("{0:0.00}f", place.y));
    D->setText(engine::compose("{0:0.00}f", -place.z));
}
