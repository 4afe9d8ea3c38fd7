// Where an object stands: places, turns and sizes, its own and those in the world.
#include "engine/scene/Object.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {

namespace {

// Something scaled to nothing has no way back to its inside: everything lies at 0 there.
glm::vec3 divide(const glm::vec3& a, const glm::vec3& b) {
    return {b.x == 0 ? 0 : a.x / b.x, b.y == 0 ? 0 : a.y / b.y, b.z == 0 ? 0 : a.z / b.z};
}

float positiveDegrees(float radians) {
    float degrees = std::fmod(glm::degrees(radians), 360.0f);
    if (std::abs(degrees) < 1e-4f) return 0;
    return degrees < 0 ? degrees + 360 : degrees;
}

// A turn is made of one around z, then x, then y.
glm::quat fromAngles(const glm::vec3& degrees) {
    glm::vec3 radians = glm::radians(degrees);
    return glm::angleAxis(radians.y, glm::vec3(0, 1, 0)) * glm::angleAxis(radians.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(radians.z, glm::vec3(0, 0, 1));
}

glm::vec3 toAngles(const glm::quat& rotation) {
    glm::mat3 m = glm::mat3_cast(rotation);  // m[column][row]
    float sine = glm::clamp(-m[2][1], -1.0f, 1.0f);
    float x = std::asin(sine), y = 0, z = 0;
    if (std::abs(sine) < 0.99999f) {
        y = std::atan2(m[2][0], m[2][2]);
        z = std::atan2(m[0][1], m[1][1]);
    } else {  // looking straight up or down: y and z turn around the same axis
        z = std::atan2(-m[1][0], m[0][0]);
    }
    return {positiveDegrees(x), positiveDegrees(y), positiveDegrees(z)};
}

}  // namespace

glm::vec3 Object::localAngles() const {
    return toAngles(turn);
}

void Object::setLocalPosition(const glm::vec3& position) {
    place = position;
    placeChanged();
}

void Object::setLocalRotation(const glm::quat& rotation) {
    turn = rotation;
    placeChanged();
}

void Object::setLocalScale(const glm::vec3& scale) {
    size = scale;
    placeChanged();
}

void Object::setLocalAngles(const glm::vec3& degrees) {
    setLocalRotation(fromAngles(degrees));
}

glm::vec3 Object::position() const {
    return matrix()[3];
}
glm::quat Object::rotation() const {
    return parentObject ? parentObject->rotation() * turn : turn;
}
glm::vec3 Object::scale() const {
    return parentObject ? parentObject->scale() * size : size;
}
glm::vec3 Object::angles() const {
    return toAngles(rotation());
}

void Object::setPosition(const glm::vec3& position) {
    setLocalPosition(parentObject ? parentObject->toLocal(position) : position);
}

void Object::setRotation(const glm::quat& rotation) {
    setLocalRotation(parentObject ? glm::inverse(parentObject->rotation()) * rotation : rotation);
}

void Object::setScale(const glm::vec3& scale) {
    setLocalScale(parentObject ? divide(scale, parentObject->scale()) : scale);
}

void Object::setAngles(const glm::vec3& degrees) {
    setRotation(fromAngles(degrees));
}

// If an object's matrix is old, so are those of all below it: a change stops at the first old one.
void Object::placeChanged() {
    if (worldIsOld) return;
    worldIsOld = true;
    for (Object* child : childList()) child->placeChanged();
}

const glm::mat4& Object::matrix() const {
    if (!worldIsOld) return world;
    glm::mat4 local = glm::scale(glm::translate(glm::mat4(1), place) * glm::mat4_cast(turn), size);
    world = parentObject ? parentObject->matrix() * local : local;
    worldIsOld = false;
    ++worldVersion;
    return world;
}

glm::vec3 Object::toWorld(const glm::vec3& point) const {
    return matrix() * glm::vec4(point, 1);
}

glm::vec3 Object::toLocal(const glm::vec3& point) const {
    glm::vec3 above = parentObject ? parentObject->toLocal(point) : point;
    return divide(glm::inverse(turn) * (above - place), size);
}

}  // namespace engine
