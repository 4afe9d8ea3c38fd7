/*
 * Draws six values from std::random_device; the last group of 12 joins a 4-digit and an 8-digit
 * piece.
 */
#pragma once

#include <fmt/format.h>
#include <random>
#include <string>

// 32 random hexadecimal digits in groups of 8, 4, 4, 4 and 12.
inline std::string NewGuid() {
    std::random_device source;
    const auto four = [&] { return source() & 0xFFFF; };
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:04x}{:08x}", source(), four(), four(), four(), four(),
                       source());
}
