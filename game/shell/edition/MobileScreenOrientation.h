#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Object.h"

struct SetUp {
    float sensitivity = 15;
    float maxturnSpeed = 35;
    float maxTilt = 35;
    float posRate = 1.5f;
    FIELDS(SetUp, void, sensitivity, maxturnSpeed, maxTilt, posRate)
};

// Turns or shifts an object as the device is tilted away from how it was held when this was shown.
class MobileScreenOrientation : public engine::Component {
  public:
    enum class MotionAxial { All = 1, None = 2, x = 3, y = 4, z = 5 };
    enum class MotionMode { Postion = 1, Rotation = 2, All = 3 };

    MotionAxial motionAxial1 = MotionAxial::y;
    MotionAxial motionAxial2 = MotionAxial::None;
    MotionMode motionMode = MotionMode::Rotation;
    SetUp setUp;
    engine::Ref<engine::Object> target;
    engine::Ref<engine::Object> targetRev;  // shifts half as far the other way, in mode Postion
    glm::vec3 ReversePosition{1};

    void enabled() override;
    void lateFrame() override;

  private:
    bool Drives(MotionAxial axis) const;
    void FollowTilt();

    glm::vec3 m_initMobileOrientation{0};
    glm::vec3 m_tagerTransform{0};  // in degrees

    FIELDS(MobileScreenOrientation, engine::Component, motionAxial1, motionAxial2, motionMode, setUp, target,
           targetRev, ReversePosition)
};

ENUM_NAMES(MobileScreenOrientation::MotionAxial, All, None, x, y, z)
ENUM_NAMES(MobileScreenOrientation::MotionMode, Postion, Rotation, All)
