/*
 * Fills a table with random floats from a seed and hands them out by a moving index, so the same
 * seed and index give the same draws. Construction and both kinds of regeneration go through one
 * refill, which sets the index back to 0. That refill borrows the engine's general generator and
 * reseeds it from the clock afterwards.
 */
#include "game/foundation/RandomTable.h"

#include <algorithm>

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace {

constexpr int DEFAULT_SIZE = 2000;

// Other users of the general source must not go on from a seed that can be foreseen.
void seedFromClock() {
    const engine::TimeSpan time = engine::DateTime::now().onDevice().timeOfDay();
    const int64_t milliseconds = time.ticks / (engine::TimeSpan::SECOND / 1000) % 1000;
    engine::generalRandom().seed(time.ticks / engine::TimeSpan::SECOND + milliseconds);
}

}  // namespace

RandomTable::RandomTable(int seed, int size, Distribution dist) {
    if (size <= 1) {
        engine::logError("Invalid random table size. Override with 2000");
        size = DEFAULT_SIZE;
    }
    if (dist != Distribution::Uniform) engine::logError("Not implemented yet!!");
    table.resize(static_cast<size_t>(size));
    Regenerate(seed);
}

void RandomTable::Regenerate() {
    // Scales the entry that drawing holds back, so 0.5 gives the seed 500.
    Regenerate(static_cast<int>(table.back() * 1000));
}

void RandomTable::Regenerate(int newSeed) {
    randomSeed = newSeed;
    randomIdx = 0;
    engine::generalRandom().seed(static_cast<uint32_t>(newSeed));
    for (float& value : table) value = engine::generalRandom().range(0.0f, 1.0f);
    seedFromClock();
}

float RandomTable::GetNextRandomNum() {
    // With 2000 entries the index hands out 0 to 1998; at 1999 it wraps to 0 and the sequence
    // repeats.
    if (randomIdx + 1 >= Size()) {
        randomIdx = 0;
        engine::logWarning("Exhausted random numbers. Build bigger table or re-initialize it.");
    }
    return table[static_cast<size_t>(randomIdx++)];
}

int RandomTable::Range(int min, int max) {
    const auto [low, high] = std::minmax(min, max);
    // The difference is taken in double because high - low could overflow an int. The cast drops
    // the fraction: 1 to 4 with a draw of 0.5 gives 2.5, hence 2.
    return static_cast<int>(low + GetNextRandomNum() * (static_cast<double>(high) - low));
}

float RandomTable::Range(float min, float max) {
    const auto [low, high] = std::minmax(min, max);
    return low + GetNextRandomNum() * (high - low);
}

void RandomTable::OverrideIdx(int idx) {
    if (idx < 0 || idx >= Size()) {
        engine::logWarning("Invalid rand idx");
        return;
    }
    engine::logWarning("Overriding rand idx!");
    randomIdx = idx;
}
