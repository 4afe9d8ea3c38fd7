#pragma once

#include <optional>
#include <vector>

#include "engine/base/Fields.h"

namespace RBattleSystem::Data {

// What an action does to one unit. A planned result says only what and to whom; it is replaced by the applied
// one when its tick comes.
class EffectResult {
  public:
    enum class EffectType { Damage = 0, Healing = 1, Buff = 2, Knockback = 3, Shield = 4 };

    EffectType type = EffectType::Damage;
    bool isMiss = false;
    bool isCritical = false;
    int element = 0;  // of the unit that caused it
    int value = 0;    // damage and shields above 0, healing below
    std::optional<std::vector<int>> buffIDs;
    int targetIdx = 0;
    int time = 0;

    EffectResult() = default;
    EffectResult(EffectType type, bool isMiss, bool isCritical, int element, int value, int targetIdx)
        : type(type),
          isMiss(isMiss),
          isCritical(isCritical),
          element(element),
          value(value),
          targetIdx(targetIdx) {}
    EffectResult(EffectType type, int targetIdx, int time,
                 std::optional<std::vector<int>> buffIDs = std::nullopt)
        : type(type),
          buffIDs(std::move(buffIDs)),
          targetIdx(targetIdx),
          time(time) {}

    FIELDS(EffectResult, void, type, isMiss, isCritical, element, value, buffIDs, targetIdx, time)
};

}  // namespace RBattleSystem::Data
