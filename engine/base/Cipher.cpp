/*
 * Encrypts and decrypts whole texts with AES-256 from OpenSSL, and makes digests, checksums,
 * hexadecimal and base64 texts. The cipher functions check the lengths, then give one text to a
 * CipherRun, which sets up its context in the constructor and finishes it in apply(), so a run
 * serves once. For GCM the order around apply() matters: the tag is fetched after encrypting, but
 * set before decrypting.
 */
#include "engine/base/Cipher.h"

#include <algorithm>
#include <climits>
#include <memory>
#include <openssl/evp.h>
#include <zlib.h>

namespace engine {
namespace {

constexpr size_t keySize = 32;
constexpr size_t blockSize = 16;
constexpr size_t nonceSize = 12;
constexpr size_t tagSize = 16;

const uint8_t* bytesIn(std::string_view text) {
    return reinterpret_cast<const uint8_t*>(text.data());
}
uint8_t* bytesIn(std::string& text) {
    return reinterpret_cast<uint8_t*>(text.data());
}

enum class Direction { Decrypt, Encrypt };

// One run of a cipher over a whole text.
class CipherRun {
  public:
    CipherRun(const EVP_CIPHER* cipher, Direction direction, std::string_view key, std::string_view iv)
        : context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free) {
        good = EVP_CipherInit_ex(context.get(), cipher, nullptr, bytesIn(key), bytesIn(iv),
                                 direction == Direction::Encrypt);
    }

    std::optional<std::string> apply(std::string_view input) {
        // OpenSSL counts in int, and the output may be a block longer than the input. CBC padding
        // adds 1 to 16 bytes: 20 bytes become 32, and so do 16.
        if (!good || input.size() > INT_MAX - blockSize) return std::nullopt;
        std::string output(input.size() + blockSize, '\0');
        int length = 0;
        int rest = 0;
        // The final step fails on broken CBC padding or a GCM tag that doesn't match; what was
        // decrypted until then is dropped.
        if (!EVP_CipherUpdate(context.get(), bytesIn(output), &length, bytesIn(input), input.size()) ||
            !EVP_CipherFinal_ex(context.get(), bytesIn(output) + length, &rest))
            return std::nullopt;
        output.resize(length + rest);
        return output;
    }

    // Fills the tag or reads it, depending on the command; its size says how many bytes.
    bool control(int command, std::string& tag) {
        return EVP_CIPHER_CTX_ctrl(context.get(), command, tag.size(), tag.data()) == 1;
    }

  private:
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context;
    bool good = false;
};

std::optional<std::string> aesCbc(Direction direction, std::string_view text, std::string_view key,
                                  std::string_view iv) {
    // OpenSSL gets bare pointers and reads 32 and 16 bytes from them, whatever the views hold.
    if (key.size() != keySize || iv.size() != blockSize) return std::nullopt;
    return CipherRun(EVP_aes_256_cbc(), direction, key, iv).apply(text);
}

std::string digestHex(const EVP_MD* kind, std::string_view bytes) {
    std::string digest(EVP_MD_get_size(kind), '\0');
    EVP_Digest(bytes.data(), bytes.size(), bytesIn(digest), nullptr, kind, nullptr);
    return toHex(digest);
}

bool isBase64Digit(char c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '+' || c == '/';
}

}  // namespace

std::optional<std::string> aesCbcEncrypt(std::string_view text, std::string_view key, std::string_view iv) {
    return aesCbc(Direction::Encrypt, text, key, iv);
}

std::optional<std::string> aesCbcDecrypt(std::string_view cipher, std::string_view key, std::string_view iv) {
    return aesCbc(Direction::Decrypt, cipher, key, iv);
}

std::optional<std::string> aesGcmEncrypt(std::string_view text, std::string_view key,
                                         std::string_view nonce) {
    if (key.size() != keySize || nonce.size() != nonceSize) return std::nullopt;
    CipherRun run(EVP_aes_256_gcm(), Direction::Encrypt, key, nonce);
    auto cipher = run.apply(text);
    std::string tag(tagSize, '\0');
    if (!cipher || !run.control(EVP_CTRL_GCM_GET_TAG, tag)) return std::nullopt;
    return *cipher + tag;
}

std::optional<std::string> aesGcmDecrypt(std::string_view cipher, std::string_view key,
                                         std::string_view nonce) {
    // The size is tested before the subtraction, which would wrap around below 16 bytes. OpenSSL
    // assumes a nonce of 12 bytes for GCM, so no length is set.
    if (key.size() != keySize || nonce.size() != nonceSize || cipher.size() < tagSize) return std::nullopt;
    const size_t length = cipher.size() - tagSize;
    std::string tag(cipher.substr(length));
    CipherRun run(EVP_aes_256_gcm(), Direction::Decrypt, key, nonce);
    if (!run.control(EVP_CTRL_GCM_SET_TAG, tag)) return std::nullopt;
    return run.apply(cipher.substr(0, length));
}

std::string toHex(std::string_view bytes) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    // Unsigned, so that the shift gives 0 to 15: 0xAB becomes 10 and 11, "ab".
    for (const uint8_t byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::string md5Hex(std::string_view bytes) {
    return digestHex(EVP_md5(), bytes);
}
std::string sha256Hex(std::string_view bytes) {
    return digestHex(EVP_sha256(), bytes);
}

uint32_t crc32(std::string_view bytes) {
    // crc32_z takes the length as size_t, where zlib's crc32 takes an unsigned int.
    return ::crc32_z(0, bytesIn(bytes), bytes.size());
}

std::string base64Encode(std::string_view bytes) {
    // The encoder ends its text with a NUL.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    // 4 bytes need two groups, so 8 digits and the NUL; the returned 8 leaves the NUL out.
    text.resize(EVP_EncodeBlock(bytesIn(text), bytesIn(bytes), bytes.size()));
    return text;
}

std::optional<std::string> base64Decode(std::string_view text) {
    // The checks below look at the first character and the last digit, so the text can't be empty
    // there.
    if (text.empty()) return "";
    if (text.size() % 4 != 0 || text.size() > INT_MAX) return std::nullopt;
    // The decoder skips blanks at both ends, and reads "=" as a digit wherever it stands.
    const size_t digits = std::min(text.find('='), text.size());
    const size_t padding = text.size() - digits;
    // Lets "=" stand as the last one or two characters and nowhere else: "ab=c" counts 2 from its
    // "=", but ends in "c". A text without digits has a padding of at least 4, so digits - 1 stays
    // in range below.
    if (padding > 2 || (padding > 0 && text.back() != '=')) return std::nullopt;
    if (!isBase64Digit(text.front()) || !isBase64Digit(text[digits - 1])) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(bytesIn(bytes), bytesIn(text), text.size()) < 0) return std::nullopt;
    // Padding decodes to zero bytes that count in the length: "TQ==" gives 3 bytes, of which 1
    // stays, "M".
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace engine
