/*
 * Works out the layer a player's team training has reached, the price of the next level, whether
 * one can be bought, and the stats it gives. The layer follows from the lowest trained stat, and
 * the other stats can be raised only to the end of that layer. The sum of the stats is kept in the
 * profile's cache until a call asks for it anew.
 */
#include "game/userdata/TeamTraining.h"

#include "game/battle/core/DamageFormula.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/userdata/ClientData.h"

int TeamTraining::GetLayerInterval() {
    int configured = ConfigIntData::GetConfig("2_lobby_teamTraining_layerInterval");
    // The layer is found by dividing by this value, so a missing or zero setting must not get
    // through.
    return configured < 1 ? 10 : configured;
}

// The name only has to be contained: "MDEF" switches DEF on too.
bool TeamTraining::IsActive(AbilityType type) {
    std::string active = ConfigStringData::GetConfig("2_lobby_teamTraining_active_type");
    return active.empty() || active.find(engine::enumName(type)) != std::string::npos;
}

int TeamTraining::GetAbilityLevel(const UserInfo& profile, AbilityType type) {
    return std::max(0, ::GetAbilityLevel(profile.teamTrainingAbilityLevel, type));
}

int TeamTraining::GetTeamTrainingLayer(const UserInfo& profile) {
    std::optional<int> lowest;
    for (AbilityType type : ABILITY_TYPES) {
        int level = ::GetAbilityLevel(profile.teamTrainingAbilityLevel, type);  // below 0: not trained at all
        if (level >= 0) lowest = std::min(lowest.value_or(level), level);
    }
    // With levels 12 and 25, one stat untrained and an interval of 10, the lowest is 12 and the
    // layer 1. Layers count from 0, so a maxLayer of 3 caps the result at 2.
    return std::min(lowest.value_or(0) / GetLayerInterval(),
                    ConfigIntData::GetConfig("2_lobby_teamTraining_maxLayer") - 1);
}

int TeamTraining::CalcualteConsumeNeed(int level) {
    auto factor = static_cast<float>(ConfigDoubleData::GetConfig("teamTraining_consumeFactor", -1));
    // The price grows with the level being bought and is rounded up: at level 4 and a factor of
    // 1.5, 5 * 1.5 = 7.5 costs 8.
    return static_cast<int>(std::ceil(static_cast<float>(level + 1) * factor));
}

bool TeamTraining::CanEnhanceTeamTraining(const UserInfo& profile) {
    int layer = GetTeamTrainingLayer(profile), interval = GetLayerInterval();
    int item = ConfigIntData::GetConfig("2_lobby_teamTraining_consumeItemID");
    return std::ranges::any_of(ABILITY_TYPES, [&](AbilityType type) {
        int level = GetAbilityLevel(profile, type);
        // In layer 1 with an interval of 10, level 19 gives 9 and may rise, while level 20 gives
        // 10 and has to wait for the next layer.
        return IsActive(type) && GetLevelInLayer(level, layer, interval) < interval &&
               ClientData::instance().IsConsumeEnough(item, CalcualteConsumeNeed(level));
    });
}

const AbilityStatus::ForInt& TeamTraining::GetTeamTrainingAbility(const UserInfo& profile, bool calculate) {
    std::optional<AbilityStatus::ForInt>& sum = profile.cached.teamTraining;
    if (sum && !calculate) return *sum;
    sum.emplace();
    for (AbilityType type : ABILITY_TYPES)
        AddAbilityValue(*sum, type,
                        BattleFormula::CalculateTeamTrainingAbilitValue(GetAbilityLevel(profile, type),
                                                                        AbilityTypeToKey(type)));
    return *sum;
}
