#pragma once

#include <glm/vec4.hpp>

#include "game/battle/legacy/rules/Units.h"

// The colours of the lines and numbers of the turn-based battle. Blue is good news for the player, red bad
// news.
namespace TurnColours {

inline constexpr glm::vec4 white{1, 1, 1, 1}, black{0, 0, 0, 1};
inline constexpr glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
inline constexpr glm::vec4 yellow{1, 0.92156863f, 0.015686275f, 1};
inline constexpr glm::vec4 lightBlue{0.5f, 0.5f, 1, 1}, lightRed{1, 0.5f, 0.5f, 1};

// For what a unit does.
inline glm::vec4 OfActor(const BattleUnitData& unit) {
    return TurnRules::IsAlly(unit) ? blue : red;
}

// For what happens to it.
inline glm::vec4 OfTarget(const BattleUnitData& unit) {
    return TurnRules::IsAlly(unit) ? red : blue;
}

}  // namespace TurnColours
