/*
 * Checks ciphers, digests and Base64 against fixed results and by round trips. The fixed results
 * matter because encryption and decryption could share a mistake and still undo each other. Unfit
 * keys, nonces and damaged input must give an empty optional.
 */
#include "engine/base/Cipher.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// AES-256 takes 32 bytes of key, CBC a start value of one 16-byte block, and these GCM calls a
// nonce of 12 bytes.
const std::string key = "0123456789abcdef0123456789abcdef";
const std::string iv = "fedcba9876543210";
const std::string nonce = "nonce-of-12b";

}  // namespace

TEST(Cipher, EnciphersLikeEveryoneElse) {
    // Made with another program.
    EXPECT_EQ(base64Encode(aesCbcEncrypt("{\"a\":1}", key, iv).value()), "Do8rOijcOqjCGDqyQI7XGA==");
    EXPECT_EQ(base64Encode(aesGcmEncrypt("{\"a\":1}", key, nonce).value()),
              "+5twcT3g62n6k7+yxf29Fi68c4yyMhE=");
}

TEST(Cipher, GivesBackTextsOfEveryLengthAndNothingForDamagedOnes) {
    // The lengths lie around the block size of 16, where padding changes from filling a block to
    // adding a whole one.
    for (const size_t length : {0, 1, 15, 16, 17, 100'000}) {
        const std::string text(length, 'x');
        EXPECT_EQ(aesCbcDecrypt(aesCbcEncrypt(text, key, iv).value(), key, iv), text);
        auto sealed = aesGcmEncrypt(text, key, nonce).value();
        EXPECT_EQ(sealed.size(), length + 16);
        EXPECT_EQ(aesGcmDecrypt(sealed, key, nonce), text);
        // With length 0 the sealed text consists only of the 16 added bytes, so the flipped bit
        // then hits the tag itself.
        sealed.front() ^= 1;
        EXPECT_EQ(aesGcmDecrypt(sealed, key, nonce), std::nullopt);
    }
    EXPECT_EQ(aesCbcDecrypt("no whole block", key, iv), std::nullopt);
    // Padding makes even an empty text one block long, so empty input can't be a CBC result.
    EXPECT_EQ(aesCbcDecrypt("", key, iv), std::nullopt);
    EXPECT_EQ(aesGcmDecrypt("short", key, nonce), std::nullopt);
    EXPECT_EQ(aesCbcEncrypt("x", "short key", iv), std::nullopt);
    // The 16 bytes of iv are too long for a nonce here.
    EXPECT_EQ(aesGcmEncrypt("x", key, iv), std::nullopt);
}

TEST(Cipher, Digests) {
    EXPECT_EQ(md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(crc32(""), 0u);
    EXPECT_EQ(crc32("123456789"), 0xCBF43926u);
}

TEST(Cipher, Base64IsStrict) {
    using namespace std::string_literals;
    // Lengths 0 to 4 cover each kind of padding, and the s suffix keeps the zero byte.
    for (const auto& text : {""s, "\0"s, "\xFF\xFE"s, "abc"s, "abcd"s})
        EXPECT_EQ(base64Decode(base64Encode(text)), text);
    EXPECT_EQ(base64Encode("\xFF\xFE"), "//4=");
    // Several of these have a length divisible by four, so a check of the length alone would let
    // them through.
    for (const char* text : {"QQ", "QQ=", "Q===", "====", "=QQ=", "QQ=Q", "QUJD\n", "    QUJD", "QUJD    ",
                             "QU\nJD123", "QU-_", "QUJDQQ==QUJD"})
        EXPECT_EQ(base64Decode(text), std::nullopt) << text;
}
