#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The text ciphers of local files, table files, requests and the server configuration, and the digests beside
// them. Enciphered text is Base64.
namespace DeEncode {

// The key and initialisation vector of local files and table files.
std::string cryptKey();
std::string cryptIV();

// A light scramble that rotates each byte by as many bits as the key says for its place. The key must not be
// empty. Text that is no Base64 deciphers to nothing.
std::string EncryptFast(std::string_view text, std::string_view key);
std::optional<std::string> DecryptFast(std::string_view text, std::string_view key);
int GetBase64Byte(char ch);                             // its place in the Base64 alphabet, or -1
int GetHalfBase64(std::string_view str64, size_t idx);  // the rotation of byte number idx under the key str64

// AES in CBC mode, with a key of 32 characters. Gives nothing on failure.
std::optional<std::string> EncryptString(std::string_view message, std::string_view ck, std::string_view civ);
std::optional<std::string> Decrypt(std::string_view cipherData, std::string_view ck, std::string_view civ);

std::string GetMd5Hash(std::string_view input);
bool VerifyMd5Hash(std::string_view input, std::string_view hash);  // in capital or small letters
uint32_t GetCRC32Hash(std::string_view data);

// Two small hexadecimal digits a byte.
std::string ByteArrayToString(std::string_view ba);
std::string ByteToString(uint8_t b);

}  // namespace DeEncode
