/*
 * Hands the bytes of a file over as they are, unparsed.
 */
#include "engine/assets/TextAsset.h"

namespace engine {

static const AssetKind<TextAsset> texts({"txt", "json", "csv", "lua", "bytes"}, [](const AssetFile& file) {
    return std::make_shared<TextAsset>(file.bytes);
});

}  // namespace engine
