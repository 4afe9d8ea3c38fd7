#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/widgets/BoxCollider.h"

namespace engine {

class Camera;

// The cameras that show widgets on the screen, the last drawn first.
std::vector<Camera*> widgetCameras();

// The topmost collider that a camera shows at a place of the screen; nullptr for none.
BoxCollider* colliderAt(const Camera& camera, glm::vec2 position);

// Whether something that takes touches is drawn above the object at that place.
bool isCovered(Object& object, glm::vec2 position);

// Where the line of sight through a place of the screen meets the object's plane; in the world.
std::optional<glm::vec3> pointOn(const Object& object, const Camera& camera, glm::vec2 position);

}  // namespace engine
