/*
 * Picks the tutorial to show next from the main quests passed, the player's flags and the unlocked
 * features. The table is read from top to bottom, and the first entry that is due and not put off
 * wins. Putting one off therefore lets a later entry come up, until ForgetPutOffTutorials clears
 * the set.
 */
#include "game/lobby/rules/DueTutorial.h"

#include <set>

#include "game/lobby/rules/Progress.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NextData.h"
#include "game/shell/CommandType.h"

namespace {

// Held in memory only, so a restart of the program forgets it too.
std::set<std::string> putOff;

}  // namespace

std::string DueTutorial() {
    namespace Config = ProjectConfig;
    const ClientData& data = ClientData::instance();
    const auto lacks = [&](const std::string& flag) { return !data.HasFlag(flag); };
    const auto lacksConfigured = [&](const char* key) { return lacks(ConfigStringData::GetConfig(key)); };
    const auto hasPassed = Progress::HasPassedMainQuest;
    // True from passing the first quest until the second is passed: isBetween(5, 8) holds after
    // quest 5 and ends with quest 8.
    const auto isBetween = [&](int passed, int notPassed) {
        return hasPassed(passed) && !hasPassed(notPassed);
    };
    const auto isOpen = [](CommandType feature) {
        // IsUnlock wants a place for a hint, which isn't used here.
        std::string hint;
        return NextData::IsUnlock(hint, engine::enumName(feature));
    };

    // The order matters where ranges are the same. Between quests 9 and 11 "Tutorial_5_gacha"
    // comes first, and "Tutorial_5_goStage" follows once the gacha flag is set or that entry is
    // put off. The three entries between 12 and 13 work the same way. The conditions are all
    // evaluated while the table is built, before the loop starts.
    const struct {
        const char* name;
        bool isDue;
    } tutorials[] = {
        {"Tutorial_3", isBetween(5, 8)},
        {"Tutorial_4", isBetween(8, 9)},
        {"Tutorial_5_gacha", isBetween(9, 11) && lacks(Config::TUTORIAL_FLAG_GACHA)},
        {"Tutorial_5_goStage", isBetween(9, 11)},
        {"Tutorial_6", isBetween(11, 12)},
        {"Tutorial_8_1", isBetween(12, 13) && lacksConfigured("flag_tutorial_settleExpedition")},
        {"Tutorial_8_2", isBetween(12, 13) && lacksConfigured("flag_tutorial_quickIdleGame")},
        {"Tutorial_8_3", isBetween(12, 13)},
        {"Tutorial_cardLevelUp", hasPassed(13) && lacks(Config::TUTORIAL_FLAG_CARD_LEVEL_UP)},
        {"Tutorial_idleGameCollection", hasPassed(13) && lacks(Config::TUTORIAL_FLAG_IDLE_GAME_COLLECTION)},
        {"Tutorial_9", hasPassed(13) && lacks(Config::TUTORIAL_FLAG_SYSTEM_WARNING_AND_TACHIE)},
        {"Tutorial_rune", isOpen(CommandType::RUNE) && data.myProfile && data.myProfile->guildSkills.empty()},
        {"Tutorial_mission", isOpen(CommandType::MISSION_EXP) && lacks(Config::TUTORIAL_FLAG_MISSION)},
        {"Tutorial_crafting", isOpen(CommandType::CRAFTING) && lacks(Config::TUTORIAL_FLAG_CRAFTING)}};
    for (const auto& tutorial : tutorials)
        if (tutorial.isDue && !putOff.contains(tutorial.name)) return tutorial.name;
    // An empty name means that no tutorial is due.
    return "";
}

// The name has to match one in the table to have an effect; putting it off twice changes nothing.
void PutOffTutorial(const std::string& name) {
    putOff.insert(name);
}

void ForgetPutOffTutorials() {
    putOff.clear();
}
