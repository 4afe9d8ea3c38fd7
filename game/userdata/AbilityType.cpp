/*
 * Ties each ability type to its key and to the field that holds it, so that naming, reading and
 * adding share one table.
 */
#include "game/userdata/AbilityType.h"

namespace {

using Status = AbilityStatus::ForInt;

// Exactly one of the two member pointers is set: `whole` for integer stats, `rate` for fractional
// ones.
struct Stat {
    const char* key;
    int Status::* whole;
    double Status::* rate;
};

const Stat& statOf(AbilityType type) {
    // Indexed by the enum's value, so the rows must keep its order: CriRate is 5 and finds the
    // sixth row.
    static constexpr Stat stats[] = {
        {"hp", &Status::hp, nullptr},
        {"atk", &Status::atk, nullptr},
        {"def", &Status::def, nullptr},
        {"mag", &Status::mag, nullptr},
        {"mdef", &Status::mdef, nullptr},
        {"criRate", nullptr, &Status::criRate},
        {"criDamageRate", nullptr, &Status::criDamageRate},
        {"skillPowerRate", nullptr, &Status::skillPowerRate},
    };
    return stats[static_cast<int>(type)];
}

}  // namespace

std::string AbilityTypeToKey(AbilityType type) {
    return statOf(type).key;
}

double GetAbilityValue(const Status& status, AbilityType type) {
    const Stat& stat = statOf(type);
    return stat.whole ? status.*stat.whole : status.*stat.rate;
}

void AddAbilityValue(Status& status, AbilityType type, double value) {
    const Stat& stat = statOf(type);
    // The cast cuts off the fraction: adding 2.7 to hp adds 2.
    if (stat.whole)
        status.*stat.whole += static_cast<int>(value);
    else
        status.*stat.rate += value;
}
