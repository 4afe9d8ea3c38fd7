/*
 * Fills the fields of a described type from JSON through `FieldText`; `readAssetText` parses a
 * file's bytes first and hands the result to `readMotionText`.
 */
#include "engine/motion/MotionText.h"

#include "engine/assets/FieldText.h"
#include "engine/base/Log.h"

namespace engine {

void readMotionText(const JsonValue& text, const Type& type, void* into, const std::string& where) {
    const auto noObjects = [](std::string_view) { return std::vector<Object*>(); };
    const auto report = [&](const std::string& message) { logError(where + ": " + message); };
    FieldText(noObjects, report).read(text, type, into);
}

bool readAssetText(const AssetFile& file, const Type& type, void* into) {
    JsonValue text;
    const JsonResult result = readJson(file.bytes, text);
    if (result.hasValue())
        readMotionText(text, type, into, file.address);
    else
        logError(file.address + ": " + result.message);
    // Tells only whether the JSON could be parsed: what is wrong in its fields is logged, but
    // still gives true.
    return result.hasValue();
}

}  // namespace engine
