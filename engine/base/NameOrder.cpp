/*
 * Finds the first byte where two names differ and ranks the two bytes there; a name that begins
 * the other comes first.
 */
#include "engine/base/NameOrder.h"

#include <bit>
#include <cstdint>
#include <cstring>

namespace engine {

namespace {

int rank(char unit) {
    // Doubling leaves a gap for "_": "/" is 94, "_" 95, "0" 96.
    return unit == '_' ? 2 * '0' - 1 : 2 * static_cast<unsigned char>(unit);
}

size_t firstDifference(std::string_view a, std::string_view b) {
    const size_t common = std::min(a.size(), b.size());
    size_t at = 0;
    if constexpr (std::endian::native == std::endian::little) {
        for (; at + 8 <= common; at += 8) {
            uint64_t wordA = 0;
            uint64_t wordB = 0;
            std::memcpy(&wordA, a.data() + at, 8);
            std::memcpy(&wordB, b.data() + at, 8);
            // The lowest set bit lies in the first differing byte: bit 17 means byte 2.
            if (wordA != wordB) return at + static_cast<size_t>(std::countr_zero(wordA ^ wordB)) / 8;
        }
    }
    while (at < common && a[at] == b[at]) ++at;
    return at;
}

}  // namespace

int compareNames(std::string_view a, std::string_view b) {
    const size_t at = firstDifference(a, b);
    if (at < a.size() && at < b.size()) return rank(a[at]) - rank(b[at]);
    return static_cast<int>(a.size() > at) - static_cast<int>(b.size() > at);
}

}  // namespace engine
