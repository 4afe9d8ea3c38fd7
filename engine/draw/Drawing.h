#pragma once

#include "engine/draw/Material.h"

namespace engine {

// The cameras draw in each frame's Draw stage. What is painted behind that, by routines that wait for the end
// of the frame, lies over everything.

// Paints the whole screen: fades between scenes.
void paintScreen(const Material& material);

// For frames that nobody will see. A new runtime draws.
void pauseDrawing(bool isPaused);
bool isDrawing();

int drawCalls();  // since the present or last frame began

}  // namespace engine
