#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/foundation/CharGenderDiff.h"

// What is fixed when an edition of the client is built. The rules that need tables stand in
// game/masterdata/config/ProjectConfigRules.h.
namespace ProjectConfig {

inline const std::string SYMBOL = "ZavoZividu";
inline bool isAdult = true;
inline constexpr bool CAN_SWITCH_LANGUAGE = true;
inline constexpr bool HERO = false;

engine::DateTime BASE_TIME();

// The symbol as requests carry it: with the edition's marks behind it, joined by ";".
std::string GetSymbolForServer();

// The team types that team screens cycle through.
const std::vector<std::string>& teamTypeList();

// Placeholders in addresses and bundle names.
namespace KeyWord {
inline const std::string CDN = "[cdn]";
inline const std::string LANGUAGE = "[lang]";
inline const std::string EVENT_TYPE_NORMAL = "[normal]";
}  // namespace KeyWord

// Clips and skins of the small figures
inline const std::string SD_ANIMATE_NAME_IDLE = "idle_f";
inline const std::string SD_ANIMATE_NAME_MOVE = "walk_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_IDLE = "idle_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_WALK = "walk_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_RUN = "walk_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_ATK = "";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_WOUND = "wound_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_STUN = "wound_f";
inline const std::string SD_BATTLE_CHAR_ANIMATE_NAME_DEAD = "dead";
inline const std::string SD_MAP_CHAR_ANIMATE_IDLE_BACK = "idle_b";
inline const std::string SD_MAP_CHAR_ANIMATE_IDLE_FRONT = "idle_f";
inline const std::string SD_MAP_CHAR_ANIMATE_WALK_BACK = "walk_b";
inline const std::string SD_MAP_CHAR_ANIMATE_WALK_FRONT = "walk_f";
inline const std::string MAP_CHAR_ANIMATE_NAME_IDLE = "idle_f";

// Clips and skins of the large figures
inline const std::string CHAR_ANIMATE_NAME_IDLE = "idle";
inline const std::string CHAR_ANIMATE_NAME_WINK = "emo_wink";
inline const std::string CHAR_ANIMATE_NAME_ATK = "attack";
inline const std::string CHAR_SKIN_NAME = "00";

// The player's avatar
inline const CharGenderDiff CHAR_FACE{{1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}};
inline const CharGenderDiff CHAR_HAIR{{1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}};

// Music and volumes
inline const std::string BATTLE_DEFAULT_BGM = "bat1";
inline const std::string BATTLE_WIN_BGM = "bgm_win";
inline const std::string BATTLE_LOSE_BGM = "bgm_lose";
inline const std::string MUSIC_LOBBY = "lobby_treasureOfDivineLight";
inline const std::string MUSIC_GACHA = "sp";
inline const std::string MUSIC_GACHA_ANIMATE = "gacha_divinePlay";
inline const std::string MUSIC_QUEST_SELECT = "event_dawnOfZavuzirod";
inline const std::string MUSIC_CAMPAIGN = "force";
inline const std::string MUSIC_MEMORY = "title_ALPHA";
inline constexpr float VOLUMN_BGM = 0.8f;
inline constexpr float VOLUMN_SFX = 0.8f;
inline constexpr float VOLUMN_CV = 1.0f;

// Teams and battles
inline constexpr int SUPPORT_INDEX = 3;
inline constexpr int SUPPORT_CARD_INDEX = 3;
inline constexpr int SUPPORT_BATTLE_LEVEL_MAX_TYPE =
    0;  // 1: a support unit's level is held to the quest's, not the player's
inline constexpr bool IS_QUEST_START_ONLY_ONE = true;
inline constexpr bool BATTLE_QUEST_MOPUP_ONLY_DISPLAY_LEAST = true;
inline constexpr bool QUEST_ONLY_STORY_SHOW_REWARD = false;
inline constexpr bool CAN_PREVIEW_SKILL_ACTION = true;
inline const std::string DEFAULT_PREVIEW_TEAM_BG = "mapbg/previewbg_default";
inline const std::vector<std::string> IS_BOSS_UI = {"worldboss"};

// The stats in their fixed places: users count on the positions, so "def" stands twice.
inline const std::vector<std::string> ABILITY_INDEX = {"hp",
                                                       "mp",
                                                       "atk",
                                                       "def",
                                                       "mag",
                                                       "mdef",
                                                       "agi",
                                                       "def",
                                                       "cri",
                                                       "criRate",
                                                       "skillPowerRate",
                                                       "damageReduceRate"};
inline const std::vector<std::string> ABILITY_INDEX_FOR_DISPLAY = {"hp",
                                                                   "atk",
                                                                   "def",
                                                                   "mag",
                                                                   "mdef",
                                                                   "agi",
                                                                   "def",
                                                                   "cri",
                                                                   "skillPowerRate",
                                                                   "skillPowerRateReduce",
                                                                   "criRate",
                                                                   "criRateReduce",
                                                                   "criDamageRate",
                                                                   "criDamageRateReduce",
                                                                   "damageReduceRate",
                                                                   "damageReduceRateReduce",
                                                                   "penetrationReduce",
                                                                   "mp"};

// What screens show
inline constexpr int LOBBY_CARD_DISPLAY_TYPE = 1;
inline constexpr bool LOBBY_QUALIFY_ALWAYS_SHOW = false;
inline constexpr bool EVNET_MAINCHARACTER_USE_WIPE = true;
inline constexpr bool SHOW_CHAR_NEED_WAIT_STAR = false;
inline constexpr bool SHOW_CARD_TO_FRAGMENT_MSG = false;
inline constexpr bool SHOW_CARD_FIRST_EVENT = true;
inline constexpr bool DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY = true;
inline constexpr bool DEFAULT_STORY_SHOWSKIPPOPPUP = false;
inline constexpr bool IS_OTHER_AREA_REOPEN_PROFILE = true;
inline constexpr bool SORT_INIT_CHECK_NEED_MP = true;
inline constexpr bool SORT_INIT_CHECK_NEED_MP_CARDLIBRARY = false;
inline constexpr bool SORT_INIT_CHECK_NEED_MOV = false;
inline const std::string DEFAULT_ATLAS_KEY = "#default";  // the sprite keeps the atlas that it has

// Query parameters that steer the client and are taken off an address before it is opened
inline const std::vector<std::string> URL_SKIP_QUERYKEY = {"openbrowser"};

// The gacha and the animations that reveal what was won
inline constexpr int GACHA_AUTO_NEXT_TIME = 3;
inline constexpr int SHOW_SPECIAL_RARE_THRESHOLD = 2;
inline const std::string CARD_ANIMATE_BUNDLE = "lobbyui2";
inline const std::string CARD_ANIMATE_ASSET = "animate_card";
inline const std::string MEMORYCARD_ANIMATE_BUNDLE = "lobbyui2";
inline const std::string MEMORYCARD_ANIMATE_ASSET = "animate_memoryCard";
inline const std::string SERVANT_ANIMATE_BUNDLE = "lobbyui1";
inline const std::string SERVANT_ANIMATE_ASSET = "animate_card";
inline const std::string EQUIP_ANIMATE_BUNDLE = "lobbyui2";
inline const std::string EQUIP_ANIMATE_ASSET = "animate_equip";
inline const std::string ITEM_ANIMATE_BUNDLE = "lobbyui2";
inline const std::string ITEM_ANIMATE_ASSET = "animate_item";

// Progress flags of the tutorial; the server keeps them, misspellings included
inline const std::string TUTORIAL_FLAG_SYSTEM_WARNING_AND_TACHIE = "TutorialSystemWarningndTachie";
inline const std::string TUTORIAL_FLAG_TASK = "TutorialTask";
inline const std::string TUTORIAL_FLAG_GACHA = "first_gacha";
inline const std::string TUTORIAL_GACHA_PREFAB = "";
inline const std::string TUTORIAL_ENHANCE_CARD = "";
inline const std::string TUTORIAL_BATTLE_GUILD_SKILL = "TutorialBattleGuildSkill";
inline const std::string TUTORIAL_FLAG_IDLE_GAME_COLLECTION = "TutorialIdleGameCollection";
inline const std::string TUTORIAL_FLAG_MISSION = "TutorialMission";
inline const std::string TUTORIAL_FLAG_CARD_LEVEL_UP = "TutorialCardLevelUp";
inline const std::string TUTORIAL_FLAG_CRAFTING = "TutorialCrafting";
inline const std::string TUTORIAL_FLAG_END = "TutorialEnd";
inline constexpr int TUTORIAL_GUILD_SKILL_ID = 64000;

}  // namespace ProjectConfig

// The kinds of battle as the server and the battle cache name them.
namespace BATTLE_TYPE {
inline const std::string NORMAL = "normal";
inline const std::string BRANCH = "branch";
inline const std::string PVP = "playercpu";
inline const std::string PVP_3v3 = "player3v3";
inline const std::string PVP_DEFENCE = "playercpudefence";
inline const std::string PVP_DEFENCE_3v3 = "player3v3defence";
inline const std::string PVE_WB = "worldboss";
inline const std::string PVE_RB = "raidboss";
}  // namespace BATTLE_TYPE
