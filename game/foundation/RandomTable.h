#pragma once

#include <vector>

// Draws a number of random values beforehand and hands them out in order, so that a sequence can be repeated
// from its seed and position. The last value only serves as the source of the next seed.
class RandomTable {
  public:
    enum class Distribution { Uniform = 0, Normal = 1 };

    RandomTable(int seed, int size, Distribution dist = Distribution::Uniform);

    void Regenerate();  // with a new seed from the table itself
    void Regenerate(int newSeed);

    float GetNextRandomNum();  // 0 to 1
    int Range(int min, int max);
    float Range(float min, float max);
    void OverrideIdx(int idx);

    Distribution distribution() const { return dist_; }
    int Seed() const { return randomSeed; }
    int Index() const { return randomIdx; }
    int Size() const { return static_cast<int>(table.size()); }

  private:
    Distribution dist_ = Distribution::Uniform;
    std::vector<float> table;
    int randomIdx = 0;
    int randomSeed = -1;
};
