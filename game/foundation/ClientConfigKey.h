/*
 * Names the settings in three groups, one for each store of ClientConfig. Each constant's text
 * equals its name, and that text is the key in the settings file, so changing it cuts players off
 * from the value they saved. Number settings can also be chosen through Key, which GetKey turns
 * into the same texts.
 */
#pragma once

#include <string>

#include "engine/base/Fields.h"

// The names of the known settings; other keys are built where they are used.
namespace ClientConfigKey {

namespace ForString {
// Gets no default at loading, unlike the two below.
inline const std::string lastUpdate_loginbonus = "lastUpdate_loginbonus";
inline const std::string lastUpdate_announcement = "lastUpdate_announcement";
inline const std::string lastUpdate_lobbyPopUp = "lastUpdate_lobbyPopUp";
inline const std::string favoriteCardList = "favoriteCardList";
inline const std::string gem_log_list = "gem_log_list";
}  // namespace ForString

namespace ForBool {
inline const std::string battle_autoNextQuest = "battle_autoNextQuest";
inline const std::string battle_autoMode = "battle_autoMode";
inline const std::string battle_loopMode = "battle_loopMode";
inline const std::string battle_skipBattle = "battle_skipBattle";
inline const std::string battle_isSpeedUp = "battle_isSpeedUp";
// Not among the loaded defaults, so it reads as false until it is set.
inline const std::string expedition_skipEvent = "expedition_skipEvent";
inline const std::string system_powerSavingMode = "system_powerSavingMode";
// Reading it can give false although true is stored; see ClientConfig::Get.
inline const std::string system_shadowMode = "system_shadowMode";
inline const std::string system_skipad = "system_skipad";
// Starts as true, unlike most switches.
inline const std::string system_playEventWhenMainStory = "system_playEventWhenMainStory";
inline const std::string system_settingChecked = "system_settingChecked";
inline const std::string eventmode_auto = "eventmode_auto";
inline const std::string eventmode_auto_memory = "eventmode_auto_memory";
// Also starts as true. The odd spelling is part of the saved key and has to stay.
inline const std::string ui_isOpenedCharacterSelectorFirstTimme = "ui_isOpenedCharacterSelectorFirstTimme";
inline const std::string trackLog_sdkregist = "trackLog_sdkregist";
}  // namespace ForBool

namespace ForNumber {
inline const std::string battle_speed = "battle_speed";
// Has no entry in Key, so it can only be reached by its text.
inline const std::string system_battle_cutin = "system_battle_cutin";
// Its default is asked from a hook at loading rather than fixed.
inline const std::string system_language = "system_language";
inline const std::string volumn_bgm = "volumn_bgm";
inline const std::string volumn_sfx = "volumn_sfx";
inline const std::string volumn_cv = "volumn_cv";
// This and the two below read as 0 until something is stored.
inline const std::string last_used_exp_item = "last_used_exp_item";
inline const std::string last_used_gold_item = "last_used_gold_item";
inline const std::string last_used_guild_skill = "last_used_guild_skill";

// Screen templates choose a number setting by this enumeration.
enum class Key {
    // The values are written out because templates refer to them; keep them when adding new ones.
    none = 0,
    battle_speed = 1,
    system_language = 2,
    volumn_bgm = 3,
    volumn_sfx = 4,
    volumn_cv = 5,
    last_used_exp_item = 6,
    last_used_gold_item = 7,
    last_used_guild_skill = 8
};
// The names must match the constants above letter by letter, since GetKey returns them as keys. A
// value added after the last one also needs the upper bound in GetKey moved.
ENUM_NAMES(Key, none, battle_speed, system_language, volumn_bgm, volumn_sfx, volumn_cv, last_used_exp_item,
           last_used_gold_item, last_used_guild_skill)

std::string GetKey(Key key);  // "" for none and for values without a name
}  // namespace ForNumber

}  // namespace ClientConfigKey
