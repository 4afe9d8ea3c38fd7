/*
 * Registers each living camera in a list and converts between the world, the view and the screen.
 * Drawing and point conversion both rest on halfSizeAt and on the object's position and rotation,
 * so a point converted to the screen lies where it is drawn. Sizes in pixels come from the base of
 * the stack, which is looked up anew on each call.
 */
#include "engine/draw/Camera.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Device.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

std::vector<Camera*> all;

// Pictures lie on each other in the order they are drawn, so that no depth has to be told apart.
constexpr float FARTHEST = 1e6f;
// Must stay above zero: the near plane's width is scaled by it, and the perspective projection
// divides by that width.
constexpr float NEAREST = 0.01f;

}  // namespace

Camera::Camera() {
    all.push_back(this);
}

Camera::~Camera() {
    std::erase(all, this);
}

std::vector<Camera*> Camera::active() {
    std::vector<Camera*> result;
    std::ranges::copy_if(all, std::back_inserter(result), &Camera::isActive);
    return result;
}

Camera* Camera::main() {
    const auto found = std::ranges::find_if(all, [](const Camera* camera) {
        return camera->isActive() && camera->object()->tag == "MainCamera";
    });
    return found == all.end() ? nullptr : *found;
}

// An overlay camera draws where the base of its stack does.
const Camera* Camera::baseOfStack() const {
    if (kind == CameraKind::Base) return this;
    // If several active bases list this overlay, the one created first counts.
    for (const Camera* camera : all)
        if (camera->isActive() && camera->kind == CameraKind::Base &&
            std::ranges::find(camera->overlays, this) != camera->overlays.end())
            return camera;
    // An overlay in no active stack falls back to its own target.
    return this;
}

glm::ivec2 Camera::pixelSize() const {
    const AssetPtr<RenderTexture>& texture = baseOfStack()->target;
    return texture ? texture->size() : device().screenSize;
}

float Camera::aspect() const {
    if (fixedAspect > 0) return fixedAspect;
    const glm::vec2 size = pixelSize();
    return size.x / size.y;
}

glm::vec2 Camera::halfSizeAt(float distance) const {
    // With a field of view of 60 degrees, half the height at distance 10 is 10 * tan(30°), about
    // 5.77. Orthographic views ignore the distance.
    const float height =
        isOrthographic ? orthographicSize : distance * std::tan(glm::radians(fieldOfView) / 2);
    return {height * aspect(), height};
}

glm::mat4 Camera::worldToView() const {
    // The conjugate of a unit quaternion undoes its rotation. The translation is multiplied on the
    // right, so points are moved first and turned afterwards.
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(object()->rotation()));
    return glm::translate(turn, -object()->position());
}

glm::mat4 Camera::worldToClip() const {
    // At distance 1 this is the half size per unit of distance, so multiplying by NEAREST gives
    // the edges of the near plane.
    const glm::vec2 half = halfSizeAt(1);
    const glm::mat4 projection =
        isOrthographic ? glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, -FARTHEST, FARTHEST)
                       : glm::frustumLH_NO(-half.x * NEAREST, half.x * NEAREST, -half.y * NEAREST,
                                           half.y * NEAREST, NEAREST, FARTHEST);
    return projection * worldToView();
}

glm::vec3 Camera::worldToViewport(const glm::vec3& point) const {
    const glm::vec3 seen(worldToView() * glm::vec4(point, 1));
    return {glm::vec2(seen) / halfSizeAt(seen.z) / 2.f + 0.5f, seen.z};
}

glm::vec3 Camera::worldToScreen(const glm::vec3& point) const {
    return worldToViewport(point) * glm::vec3(pixelSize(), 1);
}

glm::vec3 Camera::screenToWorld(const glm::vec3& point) const {
    // Turns pixels into -1 to 1: x = 480 on a screen 640 wide becomes 0.5, halfway from the middle
    // to the right edge.
    const glm::vec2 place = glm::vec2(point) / glm::vec2(pixelSize()) * 2.f - 1.f;
    const glm::vec3 seen(place * halfSizeAt(point.z), point.z);
    return object()->position() + object()->rotation() * seen;
}

}  // namespace engine
