/*
 * Places the shadow below its target each frame and sizes it by the target's local height.
 */
#include "game/ui/effects/decoration/FollowingShadow.h"

#include <algorithm>

namespace {

constexpr float GROUND = 0.001f;
constexpr float VANISHING_HEIGHT = 10;
constexpr float SCALE_PER_UNIT = 0.065f;

}  // namespace

void FollowingShadow::frame() {
    if (!Following) return;
    object()->setPosition(Following->position());
    const glm::vec3 below = object()->localPosition();
    object()->setLocalPosition({below.x, GROUND, below.z});
    // At height 4 the scale is 0.065 * 6 = 0.39; from 10 upwards it stays 0.
    const float nearness = std::max(0.0f, VANISHING_HEIGHT - Following->localPosition().y);
    object()->setLocalScale(glm::vec3(SCALE_PER_UNIT * nearness));
}
