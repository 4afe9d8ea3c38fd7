#pragma once

#include "engine/draw/Atlas.h"
#include "engine/draw/Mesh.h"
#include "engine/widgets/Rect.h"

namespace engine {

// A frame whose borders keep their width; in a rectangle too small for them they shrink together.
void addFrame(Mesh& mesh, const AtlasFrame& frame, const Rect& rect, const glm::vec4& colour);

// The part of a picture that a clock's hand has passed, starting at the top.
void addRound(Mesh& mesh, const Rect& uv, const Rect& rect, float part, const glm::vec4& colour);

}  // namespace engine
