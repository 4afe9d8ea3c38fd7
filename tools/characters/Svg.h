#pragma once

#include <string>
#include <string_view>

#include "tools/characters/Character.h"

namespace characters {

// All parts share this kind of line.
std::string inPartsLine(std::string_view elements);

// A picture of what lies within `view`, so many units wide.
std::string svgOf(std::string_view elements, const Box& view, float width);

std::string placed(std::string_view elements, float x, float y, float scale);

// What the elements cover, with room around it for an outline.
Box boundsOf(const std::string& elements);

}  // namespace characters
