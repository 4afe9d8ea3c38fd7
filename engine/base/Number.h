#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The text forms of numbers, the same on every device and in every region. Doubles show up to 15 digits,
// floats up to 7, so that 0.29 * 100 is "29"; decimals are set off with ".".
namespace engine {

void appendNumber(std::string& to, int64_t value);
void appendNumber(std::string& to, double value);
void appendNumber(std::string& to, float value);

// The form of JSON texts: as above, with ".0" where neither "." nor "E" shows that the number is no integer.
// JSON has no word for infinity and NaN; they become null.
void writeDouble(std::string& to, double value);
void writeFloat(std::string& to, float value);

// Patterns of 0 # . and %, of "," between two places for groups of three, and of parts for
// positive;negative;zero numbers; "D2", "F2", "N2" and "P2", and "X2" for hexadecimal integers. Other
// characters stay where they are, so that "0:000" makes 1234 "1:234". Halves are rounded away from zero.
void appendNumber(std::string& to, int64_t value, std::string_view pattern);
void appendNumber(std::string& to, double value, std::string_view pattern);
void appendNumber(std::string& to, float value, std::string_view pattern);

// An optional sign and digits, nothing else, within the range of the type.
std::optional<int32_t> parseInt(std::string_view text);
std::optional<int64_t> parseLong(std::string_view text);

std::optional<double> parseDouble(std::string_view text);
std::optional<float> parseFloat(std::string_view text);

}  // namespace engine
