#pragma once

#include <string>

#include "engine/motion/skeleton/Skeleton.h"

// Sets a skin or, while adult content is off, its all-ages substitute. A name that the skeleton lacks changes
// nothing.
void SetSkinCheck(engine::Skeleton* skeleton, const std::string& skinName);
