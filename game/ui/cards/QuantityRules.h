// Bounds and steps of a quantity that the player chooses.
#pragma once

#include <algorithm>
#include <cstdint>

// With a maximum below the minimum nothing can be chosen.
struct QuantityRange {
    // One step of a held button.
    struct Step {
        int value;
        bool isLast;  // it has reached the bound

        // The sound of it; none between the ticks.
        const char* Sound(int tickEvery) const {
            if (isLast) return "ui_no";
            return tickEvery > 0 && value % tickEvery == 0 ? "ui_yes" : nullptr;
        }
    };

    int min, max, step = 1;

    bool Holds(int value) const { return min <= value && value <= max; }
    bool CanLower(int value) const { return min < value; }
    bool CanRaise(int value) const { return value < max; }

    Step Down(int value) const { return {std::max(value - step, min), value - step <= min}; }
    Step Up(int value) const { return {std::min(value + step, max), value + step >= max}; }
};

namespace QuantityRules {

// No quantity is higher, whatever a screen allows.
constexpr int SystemMax(int configured) {
    return configured == -1 ? 999 : configured;
}

// How many pieces of equipment can be taken at once. A configured limit counts from 1 on.
constexpr int EquipmentLimit(int capacity, int owned, int configured) {
    const int free = capacity - owned;
    return configured > 0 ? std::min(configured, free) : free;
}

constexpr int64_t TotalCost(int unitPrice, int quantity) {
    return int64_t{unitPrice} * quantity;
}

}  // namespace QuantityRules
