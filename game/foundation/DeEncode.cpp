/*
 * Scrambles, enciphers and digests text with the engine's cipher functions. Both ways of
 * enciphering end in Base64 and both ways back undo that first, so text that is no Base64 gives
 * nothing before a key is used.
 */
#include "game/foundation/DeEncode.h"

#include <bit>
#include <fmt/format.h>
#include <stdexcept>
#include <strings.h>

#include "engine/base/Cipher.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace DeEncode {

std::string cryptKey() {
    return engine::settings().text("keys.cryptKey");
}

std::string cryptIV() {
    return engine::settings().text("keys.cryptIV");
}

int GetBase64Byte(char ch) {
    constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    const size_t place = alphabet.find(ch);
    return place == std::string_view::npos ? -1 : static_cast<int>(place);
}

int GetHalfBase64(std::string_view str64, size_t idx) {
    // An empty key would make the modulo below divide by zero.
    if (str64.empty()) throw std::invalid_argument("scramble without a key");
    // Each key character serves two neighbouring bytes, and the key repeats: with four characters,
    // idx 9 takes character 9 / 2 % 4 = 0.
    const int value = GetBase64Byte(str64[idx / 2 % str64.size()]);
    // Even places take the low three bits of the character's value, odd places the next three. 'q'
    // has the value 42, so it gives 2 and then 5. A character outside the alphabet has -1, which
    // gives 7 in both places.
    return (idx % 2 == 0 ? value : value >> 3) & 7;
}

std::string EncryptFast(std::string_view text, std::string_view key) {
    std::string bytes(text);
    for (size_t i = 0; i < bytes.size(); ++i)
        bytes[i] = static_cast<char>(std::rotl(static_cast<uint8_t>(bytes[i]), GetHalfBase64(key, i)));
    return engine::base64Encode(bytes);
}

std::optional<std::string> DecryptFast(std::string_view text, std::string_view key) {
    auto bytes = engine::base64Decode(text);
    if (!bytes) return std::nullopt;
    // Turning right by the same amounts undoes EncryptFast. A wrong key goes unnoticed here, as
    // nothing checks the result.
    for (size_t i = 0; i < bytes->size(); ++i)
        (*bytes)[i] = static_cast<char>(std::rotr(static_cast<uint8_t>((*bytes)[i]), GetHalfBase64(key, i)));
    return bytes;
}

std::optional<std::string> EncryptString(std::string_view message, std::string_view ck,
                                         std::string_view civ) {
    const auto bytes = engine::aesCbcEncrypt(message, ck, civ);
    if (bytes) return engine::base64Encode(*bytes);
    fmt::print("A Cryptographic error occurred: unfit key or initialisation vector\n");
    return std::nullopt;
}

std::optional<std::string> Decrypt(std::string_view cipherData, std::string_view ck, std::string_view civ) {
    const auto bytes = engine::base64Decode(cipherData);
    auto text = bytes ? engine::aesCbcDecrypt(*bytes, ck, civ) : std::nullopt;
    if (!text)
        engine::logInfo(fmt::format("A Cryptographic error occurred: {}",
                                    bytes ? "wrong key or damaged text" : "the text is no Base64"));
    else if (text->starts_with("\xEF\xBB\xBF"))  // a byte-order mark
        text->erase(0, 3);
    return text;
}

std::string GetMd5Hash(std::string_view input) {
    return engine::md5Hex(input);
}

bool VerifyMd5Hash(std::string_view input, std::string_view hash) {
    // A string_view need not end in a null character, which strcasecmp relies on, hence the copy.
    return strcasecmp(GetMd5Hash(input).c_str(), std::string(hash).c_str()) == 0;
}

uint32_t GetCRC32Hash(std::string_view data) {
    return engine::crc32(data);
}

std::string ByteArrayToString(std::string_view ba) {
    return engine::toHex(ba);
}

std::string ByteToString(uint8_t b) {
    return engine::toHex({reinterpret_cast<const char*>(&b), 1});
}

}  // namespace DeEncode
