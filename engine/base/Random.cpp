/*
 * Makes random numbers in two ways. SeededRandom repeats the same sequence for the same seed: each
 * sample subtracts two entries of a table and writes the result back, so every draw changes later
 * ones. GeneralRandom advances a single 64-bit word, which starts from the system's random device
 * and can be saved and restored as a short JSON text.
 */
#include "engine/base/Random.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <limits>
#include <random>
#include <stdexcept>

namespace engine {

namespace {

constexpr int32_t LARGEST = std::numeric_limits<int32_t>::max();
constexpr std::string_view STATE_START = "{\"state\":\"";
constexpr std::string_view STATE_END = "\"}";

// Seeds beyond 161803398 overflow while the table is built, and the wrapped values belong to the sequence.
int32_t subtract(int32_t a, int32_t b) {
    // Unsigned subtraction wraps, where signed overflow would be undefined.
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

int32_t subtractPositive(int32_t a, int32_t b) {
    const int32_t difference = subtract(a, b);
    return difference < 0 ? difference + LARGEST : difference;
}

}  // namespace

SeededRandom::SeededRandom(int32_t seed) {
    // The smallest int32_t has no positive counterpart for std::abs.
    const int32_t magnitude = seed == std::numeric_limits<int32_t>::min() ? LARGEST : std::abs(seed);
    int32_t last = subtract(161803398, magnitude);
    int32_t value = 1;
    table[55] = last;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so the indexes 21, 42, 8 and so on reach each of 1 to 54
        // once; 55 is set above.
        int32_t& entry = table[21 * i % 55];
        entry = value;
        value = subtractPositive(last, value);
        last = entry;
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i) table[i] = subtractPositive(table[i], table[1 + (i + 30) % 55]);
}

int32_t SeededRandom::sample() {
    first = first == 55 ? 1 : first + 1;
    second = second == 55 ? 1 : second + 1;
    int32_t result = subtract(table[first], table[second]);
    // LARGEST itself would bring next() to 1, which must stay out of reach.
    if (result == LARGEST) --result;
    if (result < 0) result += LARGEST;
    return table[first] = result;
}

double SeededRandom::next() {
    return sample() * (1.0 / LARGEST);
}

int32_t SeededRandom::next(int32_t low, int32_t high) {
    if (low > high) throw std::invalid_argument("random range with its bounds exchanged");
    // In 64 bits, as the distance between two int32_t can exceed their range.
    const int64_t range = int64_t{high} - low;
    if (range <= LARGEST)
        return static_cast<int32_t>(static_cast<int64_t>(next() * static_cast<double>(range)) + low);
    // One sample has too few values for so wide a range. The first gives the size, the parity of
    // the second the sign, and the sum below shifts the result to between 0 and 1. This uses up
    // two samples.
    const double wide = sample();
    const double signedWide = sample() % 2 == 0 ? -wide : wide;
    const double fraction = (signedWide + 2147483646.0) / 4294967293.0;
    return static_cast<int32_t>(static_cast<int64_t>(fraction * static_cast<double>(range)) + low);
}

int32_t SeededRandom::next(int32_t below) {
    if (below < 0) throw std::invalid_argument("random range below zero");
    return static_cast<int32_t>(next() * below);
}

GeneralRandom::GeneralRandom() {
    std::random_device device;
    seed(uint64_t{device()} << 32 | device());
}

void GeneralRandom::seed(uint64_t value) {
    state = value;
}

// SplitMix64: one word of state, so that saving and restoring stay simple.
uint64_t GeneralRandom::next() {
    state += 0x9E3779B97F4A7C15;
    uint64_t mixed = state;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
}

int32_t GeneralRandom::range(int32_t low, int32_t high) {
    // Draws nothing, so the state doesn't advance.
    if (low == high) return low;
    const auto [smaller, larger] = std::minmax(low, high);
    const uint64_t width = static_cast<uint64_t>(int64_t{larger} - smaller);
    // Scales 32 random bits to the width, leaving out the larger bound: a draw of 2^31 with width
    // 10 gives 5. The product of two 32-bit numbers fits into 64 bits.
    return static_cast<int32_t>(smaller + static_cast<int64_t>((next() >> 32) * width >> 32));
}

float GeneralRandom::range(float low, float high) {
    constexpr uint32_t STEPS = (1U << 24) - 1;
    const float fraction = static_cast<float>(next() >> 40) / static_cast<float>(STEPS);
    // Both bounds can come up; high is returned as it is, since the sum could round to a
    // neighbour.
    return fraction == 1 ? high : low + (high - low) * fraction;
}

std::string GeneralRandom::save() const {
    return std::string(STATE_START) + std::to_string(state) + std::string(STATE_END);
}

bool GeneralRandom::restore(std::string_view json) {
    if (!json.starts_with(STATE_START) || !json.ends_with(STATE_END)) return false;
    json.remove_prefix(STATE_START.size());
    json.remove_suffix(STATE_END.size());
    uint64_t saved = 0;
    const auto [end, error] = std::from_chars(json.data(), json.data() + json.size(), saved);
    if (error != std::errc() || end != json.data() + json.size()) return false;
    // Set only after all checks, so a refused text leaves the generator unchanged.
    state = saved;
    return true;
}

GeneralRandom& generalRandom() {
    static GeneralRandom random;
    return random;
}

}  // namespace engine
