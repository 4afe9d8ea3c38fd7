#pragma once

#include <string>

#include "engine/base/Json.h"

namespace engine {

// JSON as a person writes it: what fits stands on one line.
std::string writeReadableJson(const JsonValue& value, size_t lineLength = 100);

}  // namespace engine
