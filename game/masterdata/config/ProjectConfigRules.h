#pragma once

class BattleMapInformation;

// What the edition works out from the tables.
namespace ProjectConfig {

// The language of a player who has chosen none: that of the device if the game offers it.
int GetDefaultLanguageID();

// The highest level that a supporter may have in a quest.
int GetSupportAllowLvMax(const BattleMapInformation* map);

}  // namespace ProjectConfig
