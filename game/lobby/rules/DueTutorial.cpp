#include "game/lobby/rules/DueTutorial.h"

#include "game/lobby/rules/Progress.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NextData.h"
#include "game/shell/CommandType.h"

std::string DueTutorial() {
    namespace Config = ProjectConfig;
    const ClientData& data = ClientData::instance();
    const auto lacks = [&](const std::string& flag) { return !data.HasFlag(flag); };
    const auto isBetween = [](int passed, int notPassed) {
        return Progress::HasPassedMainQuest(passed) && !Progress::HasPassedMainQuest(notPassed);
    };
    const auto isOpen = [](CommandType feature) {
        std::string hint;
        return NextData::IsUnlock(hint, engine::enumName(feature));
    };

    if (isBetween(5, 8)) return "Tutorial_3";
    if (isBetween(8, 9)) return "Tutorial_4";
    if (isBetween(9, 11))
        return lacks(Config::TUTORIAL_FLAG_GACHA) ? "Tutorial_5_gacha" : "Tutorial_5_goStage";
    if (isBetween(11, 12)) return "Tutorial_6";
    if (isBetween(12, 13)) {
        if (lacks(ConfigStringData::GetConfig("flag_tutorial_settleExpedition"))) return "Tutorial_8_1";
        if (lacks(ConfigStringData::GetConfig("flag_tutorial_quickIdleGame"))) return "Tutorial_8_2";
        return "Tutorial_8_3";
    }
    if (Progress::HasPassedMainQuest(13)) {
        if (lacks(Config::TUTORIAL_FLAG_CARD_LEVEL_UP)) return "Tutorial_cardLevelUp";
        if (lacks(Config::TUTORIAL_FLAG_IDLE_GAME_COLLECTION)) return "Tutorial_idleGameCollection";
        if (lacks(Config::TUTORIAL_FLAG_SYSTEM_WARNING_AND_TACHIE)) return "Tutorial_9";
    }
    if (isOpen(CommandType::RUNE) && data.myProfile && data.myProfile->guildSkills.empty())
        return "Tutorial_rune";
    if (isOpen(CommandType::MISSION_EXP) && lacks(Config::TUTORIAL_FLAG_MISSION)) return "Tutorial_mission";
    if (isOpen(CommandType::CRAFTING) && lacks(Config::TUTORIAL_FLAG_CRAFTING)) return "Tutorial_crafting";
    return "";
}
