/*
 * Keeps one colour with the scene it was set for, so that any other active scene reads white
 * without a reset.
 */
#include "engine/draw/AmbientLight.h"

#include "engine/scene/Runtime.h"

namespace engine {

namespace {

struct {
    SceneHandle scene;
    glm::vec4 colour;
} light;

}  // namespace

glm::vec4 ambientLight() {
    return light.scene == Runtime::current().scenes().active() ? light.colour : glm::vec4(1);
}

void setAmbientLight(const glm::vec4& colour) {
    light = {Runtime::current().scenes().active(), colour};
}

}  // namespace engine
