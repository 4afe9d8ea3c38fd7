#pragma once

#include "engine/motion/TweenValue.h"

namespace engine {
class Camera;
class Object;
}  // namespace engine

namespace RBattleSystem::Client {

// Puts a widget where the HUD's camera shows it over a point of the field.
void WorldToVellumPos(engine::Object& target, const glm::vec3& refWorldPos, const engine::Camera* sceneCamera,
                      const engine::Camera* vellumCamera);

engine::Camera* FirstWidgetCamera();  // none if there is none

void ShiftPopUp(engine::Object& popUp, glm::vec2 way);
void ScalePopUp(engine::Object& popUp, float from, float to, double seconds);
// It shoots a little beyond its goal. `risen` is called when it is there.
void RaisePopUp(engine::Object& popUp, float height, std::function<void()> risen);

}  // namespace RBattleSystem::Client
