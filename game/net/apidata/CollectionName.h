/*
 * Fixes the spelling of each collection name in one place and picks out the names concerned when
 * the day changes. The constants are plain C strings, so == between two of them compares
 * addresses; turn one side into a std::string to compare text, as the daily list does for its
 * entries.
 */
#pragma once

#include <string>
#include <vector>

// The names by which client and server speak of the collections of the player's data.
namespace APIData::CollectionName {

inline constexpr auto USER_DATA = "UserData";
inline constexpr auto USER_DATA_rivate = "UserDataPrivate";
inline constexpr auto ITEM = "Item";
inline constexpr auto QUALIFY = "Qualify";
inline constexpr auto CARD = "Card";
inline constexpr auto MEMORY_CARD = "MemoryCard";
inline constexpr auto ASSET = "Asset";
inline constexpr auto TEAM = "Team";
inline constexpr auto SUPPORT = "Support";
inline constexpr auto LOGIN_BONUS = "LoginBonus";
inline constexpr auto GIFT = "Gift";
inline constexpr auto TASK = "Task";
inline constexpr auto EXPEDITION = "Expedition";
inline constexpr auto BATTLE_PROGRESS = "BattleProgress";
inline constexpr auto FLAG = "Flag";
inline constexpr auto PLAY_LOG = "PlayLog";
inline constexpr auto BENEFIT = "Benefit";
inline constexpr auto PRESET = "Preset";
inline constexpr auto SHOP = "Shop";
inline constexpr auto Farming = "Farming";
inline constexpr auto CASHIER = "Cashier";
inline constexpr auto CAMPAIGN = "campaign";
inline constexpr auto KNIGHT_DATA = "KnightData";

// Those that a new day may change.
inline std::vector<std::string> GetDailyUpdateCollection() {
    // Builds a new vector at each call, so a caller may alter its copy. TEAM, GIFT, TASK,
    // EXPEDITION and SHOP are among the names left out.
    return {USER_DATA, ITEM,     CARD,    ASSET,   QUALIFY,  SUPPORT, LOGIN_BONUS,
            FLAG,      PLAY_LOG, BENEFIT, CASHIER, CAMPAIGN, PRESET};
}

}  // namespace APIData::CollectionName
