#pragma once

#include <string>

#include "engine/motion/skeleton/Skeleton.h"

// A coloured rim around a figure: a child object that draws the same figure, widened, just behind it.
namespace SpineOutlineHelper {

void CreateOutline(engine::Skeleton* sourceSkeleton, const glm::vec4& outlineColor, float outlineWidth,
                   const std::string& outlineObjectName);
void CloseOutLine(engine::Skeleton* sourceSkeleton, const std::string& outlineObjectName);

}  // namespace SpineOutlineHelper
