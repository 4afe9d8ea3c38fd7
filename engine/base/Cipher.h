#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Ciphers with 256-bit keys. None on failure: a key or initialisation vector of the wrong length, or a text
// that was not made with them.
std::optional<std::string> aesCbcEncrypt(std::string_view text, std::string_view key, std::string_view iv);
std::optional<std::string> aesCbcDecrypt(std::string_view cipher, std::string_view key, std::string_view iv);

// The nonce has 12 bytes; the authentication tag of 16 bytes stands behind the cipher text.
std::optional<std::string> aesGcmEncrypt(std::string_view text, std::string_view key, std::string_view nonce);
std::optional<std::string> aesGcmDecrypt(std::string_view cipher, std::string_view key,
                                         std::string_view nonce);

// Lower-case hexadecimal digits.
std::string toHex(std::string_view bytes);
std::string md5Hex(std::string_view bytes);
std::string sha256Hex(std::string_view bytes);

uint32_t crc32(std::string_view bytes);

// The standard alphabet with padding and without line breaks; anything else does not decode.
std::string base64Encode(std::string_view bytes);
std::optional<std::string> base64Decode(std::string_view text);

}  // namespace engine
