/*
 * Gives the four elements of a battle fixed numbers from 0.
 */
#pragma once

namespace RBattleSystem::Data {

enum class BattleElement { Wind = 0, Fire = 1, Water = 2, Earth = 3 };

}  // namespace RBattleSystem::Data
