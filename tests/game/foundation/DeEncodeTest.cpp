/*
 * Holds the text ciphers, digests and gzip packing to known results and checks that the way back
 * restores the text. One cipher is a quick scramble with a key; the other, for local files, takes
 * a key and an initialisation vector. Input that cannot be undone gives nullopt, while empty text
 * stays empty where it is tried.
 */
#include "game/foundation/DeEncode.h"

#include <gtest/gtest.h>

#include "game/foundation/GZip.h"
#include "tests/engine/base/LogRecorder.h"

TEST(DeEncode, ScrambleIsUndoneWithTheSameKey) {
    EXPECT_EQ(DeEncode::EncryptFast("ABC", "B"), "gkKG");
    EXPECT_EQ(DeEncode::EncryptFast("", "B"), "");
    EXPECT_EQ(DeEncode::GetHalfBase64("a;", 2), 7);  // ";" is outside the alphabet
    EXPECT_EQ(DeEncode::GetHalfBase64("a;", 3), 7);

    const std::string text = "卡片 {\"a\":1} and more than the key is long";
    EXPECT_EQ(DeEncode::DecryptFast(DeEncode::EncryptFast(text, "k8;+"), "k8;+"), text);
    EXPECT_EQ(DeEncode::DecryptFast("no Base64!", "k8"), std::nullopt);
}

TEST(DeEncode, CipherOfLocalFiles) {
    const std::string key = DeEncode::cryptKey();
    const std::string iv = DeEncode::cryptIV();
    EXPECT_EQ(DeEncode::EncryptString("{\"a\":1}", key, iv), "CYHUHfP02b4HLp0xkqqRFg==");
    EXPECT_EQ(DeEncode::Decrypt("CYHUHfP02b4HLp0xkqqRFg==", key, iv), "{\"a\":1}");
    // The UTF-8 byte order mark in front is dropped on deciphering.
    const auto marked = DeEncode::EncryptString("\xEF\xBB\xBF[]", key, iv);
    EXPECT_EQ(DeEncode::Decrypt(marked.value(), key, iv), "[]");
}

TEST(DeEncode, WhatCanNotBeDecipheredGivesNothingAndOneLine) {
    const std::string key = DeEncode::cryptKey();
    const std::string iv = DeEncode::cryptIV();
    // Plain JSON is no Base64, the second text lacks its padding, and the third decodes to just
    // three bytes.
    for (const char* text : {"{\"plain\":1}", "CYHUHfP02b4HLp0xkqqRFg", "CYHU"}) {
        // A new recorder for each text, so the count of lines starts at zero.
        LogRecorder log;
        EXPECT_EQ(DeEncode::Decrypt(text, key, iv), std::nullopt) << text;
        ASSERT_EQ(log.lines.size(), 1u) << text;
        EXPECT_TRUE(log.lines[0].starts_with("A Cryptographic error occurred: "));
    }
}

TEST(DeEncode, Digests) {
    EXPECT_EQ(DeEncode::GetMd5Hash(""), "d41d8cd98f00b204e9800998ecf8427e");
    // The digest to compare with may be in upper case, though GetMd5Hash writes lower case.
    EXPECT_TRUE(DeEncode::VerifyMd5Hash("", "D41D8CD98F00B204E9800998ECF8427E"));
    EXPECT_FALSE(DeEncode::VerifyMd5Hash("a", "D41D8CD98F00B204E9800998ECF8427E"));
    EXPECT_EQ(DeEncode::GetCRC32Hash("123456789"), 0xCBF43926u);
    EXPECT_EQ(DeEncode::ByteArrayToString("\x0f\xa0"), "0fa0");
}

TEST(GZip, TextComesBackAndEqualTextsGiveEqualResults) {
    const std::string text = "戰鬥 log log log log";
    EXPECT_EQ(GZip::DecompressString(GZip::CompressString(text)), text);
    // A gzip header has room for a time stamp, which must not make equal texts differ.
    EXPECT_EQ(GZip::CompressString(text), GZip::CompressString(text));
    EXPECT_EQ(GZip::CompressString(""), "");
    EXPECT_EQ(GZip::DecompressString(""), "");
    EXPECT_EQ(GZip::DecompressString("QUJD"), std::nullopt);  // Base64, but of no gzip stream
}
