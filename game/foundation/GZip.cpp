/*
 * Packs with gzip, and in the string forms wraps the result in Base64, which unpacking removes
 * first.
 */
#include "game/foundation/GZip.h"

#include "engine/base/Archive.h"
#include "engine/base/Cipher.h"

namespace GZip {

std::string CompressString(std::string_view rawString) {
    // Empty text stays empty instead of becoming an enciphered-looking gzip frame;
    // DecompressString maps it back in the same way.
    return rawString.empty() ? "" : engine::base64Encode(Compress(rawString));
}

std::string Compress(std::string_view rawData) {
    return engine::gzip(rawData);
}

std::optional<std::string> DecompressString(std::string_view zippedString) {
    if (zippedString.empty()) return "";
    const auto zipped = engine::base64Decode(zippedString);
    return zipped ? Decompress(*zipped) : std::nullopt;
}

std::optional<std::string> Decompress(std::string_view zippedData) {
    return engine::gunzip(zippedData);
}

}  // namespace GZip
