#pragma once

#include <glm/vec4.hpp>

namespace engine {

// The light that falls on everything in the active scene, for shaders that ask for it. White in a new scene.
glm::vec4 ambientLight();
void setAmbientLight(const glm::vec4& colour);

}  // namespace engine
