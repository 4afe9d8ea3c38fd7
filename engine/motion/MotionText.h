#pragma once

#include "engine/assets/Asset.h"
#include "engine/base/Json.h"

namespace engine {

// Fills fields as a template would, but from a text that can name no objects. What is wrong is logged with
// `where`.
void readMotionText(const JsonValue& text, const Type& type, void* into, const std::string& where);

// The same for a whole file; false if it is no JSON.
bool readAssetText(const AssetFile& file, const Type& type, void* into);

}  // namespace engine
