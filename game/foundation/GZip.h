#pragma once

#include <optional>
#include <string>
#include <string_view>

// Turns battle logs and replays into compact Base64 text and back. Equal texts give equal results, since
// compressed logs are compared.
namespace GZip {

std::string CompressString(std::string_view rawString);
std::string Compress(std::string_view rawData);

// Nothing if the input was not made by the two above.
std::optional<std::string> DecompressString(std::string_view zippedString);
std::optional<std::string> Decompress(std::string_view zippedData);

}  // namespace GZip
