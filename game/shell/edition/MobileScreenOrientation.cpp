/*
 * Compares the device's tilt with the one stored by enabled() and moves the target accordingly.
 * Two smoothings follow each other: FollowTilt eases the stored angles towards their goal, then
 * lateFrame eases the object towards those angles.
 */
#include "game/shell/edition/MobileScreenOrientation.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/scene/Clock.h"

namespace {

using Axial = MobileScreenOrientation::MotionAxial;

void Shift(engine::Object* object, const glm::vec3& towards, float part) {
    if (object) object->setLocalPosition(glm::mix(object->localPosition(), towards, part));
}

void Turn(engine::Object& object, const glm::vec3& degrees, float part) {
    const glm::quat from = object.localRotation();
    // Set only to let the engine turn the degrees into a quaternion. The next line reads it back
    // as the goal and replaces it with the blend.
    object.setLocalAngles(degrees);
    object.setLocalRotation(glm::slerp(from, object.localRotation(), part));
}

}  // namespace

void MobileScreenOrientation::enabled() {
    m_initMobileOrientation = engine::device().tilt;
}

// Only All with All, an axis with None and two different axes drive anything.
bool MobileScreenOrientation::Drives(MotionAxial axis) const {
    if (motionAxial1 == Axial::All || motionAxial2 == Axial::All) return motionAxial1 == motionAxial2;
    // A lone axis counts only as motionAxial1: x with None drives x, None with x drives nothing.
    if (motionAxial1 == Axial::None || motionAxial1 == motionAxial2) return false;
    return axis == motionAxial1 || axis == motionAxial2;
}

void MobileScreenOrientation::FollowTilt() {
    const glm::vec3 tilt = engine::device().tilt - m_initMobileOrientation;
    const float roll = motionAxial1 == Axial::All ? tilt.z : -tilt.z;
    const glm::vec3 goal =
        glm::vec3(tilt.y * setUp.maxTilt, -tilt.x * setUp.maxturnSpeed, roll * setUp.maxTilt) *
        ReversePosition;
    const glm::vec3 driven(Drives(Axial::x), Drives(Axial::y), Drives(Axial::z));
    // An axis that is not driven has weight 0 and keeps its value. A driven one covers a fifth of
    // the distance each frame: towards 10 it goes 0, 2, 3.6.
    m_tagerTransform = glm::mix(m_tagerTransform, goal, 0.2f * driven);
}

void MobileScreenOrientation::lateFrame() {
    if (!target || (motionAxial1 == Axial::None && motionAxial2 == Axial::None)) return;
    FollowTilt();
    const glm::vec3 place =
        glm::vec3(m_tagerTransform.y, -m_tagerTransform.x, m_tagerTransform.z) * setUp.posRate;
    // At sensitivity 15 a frame of 0.02 seconds gives 0.3. The clamp keeps long frames from
    // overshooting the goal.
    const float part = std::clamp(engine::time().frameTime * setUp.sensitivity, 0.f, 1.f);
    if (motionMode != MotionMode::Rotation) Shift(target, place, part);
    if (motionMode == MotionMode::Postion)
        Shift(targetRev, place * -0.5f, part);
    else
        Turn(*target, m_tagerTransform, part);
}
