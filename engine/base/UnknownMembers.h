#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"

namespace engine {

// The members that would be dropped without a word if the value were read into the type, since no field has
// their name: "hpp in CardInformation".
std::vector<std::string> unknownMembers(const JsonValue& value, const Type& type);

}  // namespace engine
