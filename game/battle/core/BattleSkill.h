/*
 * Plain data for a skill: a duration and a list of effects, each of which picks its own target.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace RBattleSystem::Data {

// The skill of a unit that has no combatant data.
class BattleSkill {
  public:
    class Effect {
      public:
        enum class TargetType { Nearst = 0, Farthest = 1, Front = 2, Distance = 3 };

        // As initialised, an effect is aimed at the nearest unit, isn't meant for allies and has
        // zero damage and healing.
        TargetType targetType = TargetType::Nearst;
        bool toAlly = false;
        int position = 0;
        int areaRadius = 0;
        int amount = 1;
        int delay = 0;
        int dmg = 0;
        int magicDmg = 0;
        int heal = 0;
        int buff = 0;
    };

    std::string id;
    int skillTime = 0;
    std::vector<Effect> effects;
};

}  // namespace RBattleSystem::Data
