#pragma once

#include <functional>
#include <glm/vec4.hpp>

#include "engine/scene/Routine.h"

// Fades of the whole screen and of all sound, in real time. Start them on a host.
namespace MiscUtilities {

// Paints a changing colour over everything; it is gone once the fade has ended.
engine::Routine<> Fade(float fadeSecond, glm::vec4 fadeFromColor, glm::vec4 fadeToColor,
                       std::function<void()> finishCallBack = nullptr);
// The volume stays at `to`.
engine::Routine<> FadeGlobalSound(float fadeSecond, float from, float to,
                                  std::function<void()> finishCallBack = nullptr);

// For the end of a frame: one colour, or the texture fade's material, over the whole screen.
void SetupFadeMaterial();
void DrawFadingQuad(const glm::vec4& color);
void DrawQuad();

}  // namespace MiscUtilities
