#pragma once

#include <random>

// An int that doesn't stand in memory as itself, so that tools that search a phone's memory for a unit's HP
// and change it don't find it. Reads and writes like an int.
class MaskedInt {
  public:
    MaskedInt(int value = 0) : masked(value ^ mask) {}
    operator int() const { return masked ^ mask; }

  private:
    inline static const int mask = static_cast<int>(std::random_device{}());

    int masked;
};
