#pragma once

#include <string>

#include "engine/base/EnumNames.h"
#include "game/masterdata/cards/AbilityStatus.h"

// The stats that team training, the ability tree and the expedition collection raise for all cards.
enum class AbilityType { HP, ATK, DEF, MAG, MDEF, CriRate, CriDamageRate, SkillPowerRate };
ENUM_NAMES(AbilityType, HP, ATK, DEF, MAG, MDEF, CriRate, CriDamageRate, SkillPowerRate)

inline constexpr AbilityType ABILITY_TYPES[] = {
    AbilityType::HP,   AbilityType::ATK,     AbilityType::DEF,           AbilityType::MAG,
    AbilityType::MDEF, AbilityType::CriRate, AbilityType::CriDamageRate, AbilityType::SkillPowerRate};

// Its name in stat blocks, requests, captions and the configuration.
std::string AbilityTypeToKey(AbilityType type);

double GetAbilityValue(const AbilityStatus::ForInt& status, AbilityType type);
void AddAbilityValue(AbilityStatus::ForInt& status, AbilityType type, double value);
// Of a block that holds levels in place of stats.
inline int GetAbilityLevel(const AbilityStatus::ForInt& levels, AbilityType type) {
    return static_cast<int>(GetAbilityValue(levels, type));
}
