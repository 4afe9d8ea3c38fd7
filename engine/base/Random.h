#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A subtractive generator whose sequence depends on its seed alone and is the same on every device. Battles,
// equipment rolls and race shows each have an object of their own.
class SeededRandom {
  public:
    explicit SeededRandom(int32_t seed);

    int32_t sample();  // 0 to 2147483646
    double next();     // 0 to below 1; one sample
    int32_t next(int32_t low,
                 int32_t high);   // without high; equal bounds give that bound and still take a sample
    int32_t next(int32_t below);  // 0 to below - 1, or 0

  private:
    std::array<int32_t, 56> table{};  // entry 0 is never used
    int first = 0;
    int second = 21;
};

// The source for all that is no battle rule: effects, shuffled hints, decoration.
class GeneralRandom {
  public:
    GeneralRandom();  // starts anywhere

    void seed(uint64_t value);
    int32_t range(int32_t low, int32_t high);  // without high; equal bounds give that bound
    float range(float low, float high);        // with both ends

    std::string save() const;             // the state as JSON text
    bool restore(std::string_view json);  // false, and nothing changed, if the text is no saved state

  private:
    uint64_t next();

    uint64_t state = 0;
};

GeneralRandom& generalRandom();

}  // namespace engine
