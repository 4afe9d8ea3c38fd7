#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

class ItemInformation;

// How much experience a card can be fed: bounded by the items and the gold that the player has, and by its
// level cap.
struct ExpFeeding {
    struct Food {
        int exp = 0;  // of one
        int owned = 0;
        int chosen = 0;
    };
    // What a button for a range of levels stands for.
    struct LevelOffer {
        int levels = 0;  // the most that can be paid; the end of the range if none can
        bool canPay = false;
        std::vector<int> amounts = {};  // of each food; none if it can't be paid
    };

    static bool IsFood(const ItemInformation& item, bool forUnits);  // or else for memory cards

    std::vector<Food> foods;
    int64_t gold = 0, goldPerExp = 0;
    int curve = 0, experience = 0, maxLevel = 1;

    int64_t Capacity() const;  // gold for a part of a point counts as a point
    int64_t ChosenExp() const;
    int64_t PaidExp() const;       // without what the chosen foods give beyond the level cap
    int MaxOf(size_t food) const;  // beside the others that are chosen; below 0 if those cost too much
    void SpareOthers(
        size_t food);  // of the others, what the card needn't eat any more to reach its level cap
    LevelOffer OfferFor(int fewestLevels, int mostLevels) const;

  private:
    int64_t UntilCap() const;
    std::vector<size_t> StrongestFirst() const;
    std::vector<int> AmountsFor(int64_t exp) const;
};
