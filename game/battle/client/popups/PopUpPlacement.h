#pragma once

#include "engine/motion/TweenValue.h"

namespace engine {
class Camera;
class Object;
}  // namespace engine

namespace RBattleSystem::Client {

// The point at which the HUD's camera shows what lies over a point of the field.
glm::vec3 VellumPosOf(const glm::vec3& worldPos, const engine::Camera& sceneCamera,
                      const engine::Camera& vellumCamera);
// Puts a widget beside that point, by an offset that shrinks with the field as its camera draws back.
void WorldToVellumPos(engine::Object& target, const glm::vec3& refWorldPos, glm::vec2 offset,
                      const engine::Camera* sceneCamera, const engine::Camera* vellumCamera);

engine::Camera* FirstWidgetCamera();  // none if there is none

void ShiftPopUp(engine::Object& popUp, glm::vec2 way);
void ScalePopUp(engine::Object& popUp, float from, float to, double seconds);
// It shoots a little beyond its goal. `risen` is called when it is there.
void RaisePopUp(engine::Object& popUp, float height, std::function<void()> risen);

}  // namespace RBattleSystem::Client
