/*
 * Registers what has to be set on event screens when a command opens them. Each preset function
 * copies parameters of the command into its screen, and StartEvents ties it to a screen class and
 * a command type. It also fills the guild's hook for the knight ranking and resets the draws of
 * the arena.
 */
#include "game/events/StartEvents.h"

#include "game/events/arena/ArenaScreen.h"
#include "game/events/campaign/UICampaignQuest.h"
#include "game/events/entrances/UITaskPanel_campaign.h"
#include "game/events/ranking/UICampaignRankReward.h"
#include "game/guild/GuildHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/ui/screens/UILoading.h"

namespace {

constexpr int MAP_WITHOUT_QUEST = -2;  // as a command's second parameter

void PresetPassTasks(UITaskPanel_campaign& panel, const CommandData& command) {
    panel.qualifyID = command.param1;
}

void PresetCampaignInfo(UICampaignInfo& screen, const CommandData& command) {
    // Without a campaign id in the command the screen is left as it is.
    if (!command.strParam3.empty()) screen.Setup(command.strParam3);
}

void PresetCampaignQuest(UICampaignQuest& screen, const CommandData& command) {
    if (command.strParam3.empty()) return;
    screen.SetupCampaign(command.strParam3);
    // A map number such as 3 is passed on, and so is -2; other negative numbers, such as -1, leave
    // the map unset.
    if (command.param2 >= 0 || command.param2 == MAP_WITHOUT_QUEST) screen.PresetMap(command.param2);
}

void PresetBossMap(UICampaignQuest& screen, const CommandData& command) {
    // Other PVE commands leave the screen alone. The loading overlay is handed over along with the
    // map.
    if (command.strParam2 == "map") screen.PresetMap(command.param2, UILoading::Open());
}

}  // namespace

void StartEvents() {
    CommandManager::AddPreset<UITaskPanel_campaign>(CommandType::CAMPAIGN_UI, PresetPassTasks);
    CommandManager::AddPreset<UICampaignInfo>(CommandType::CAMPAIGN_UI, PresetCampaignInfo);
    CommandManager::AddPreset<UICampaignQuest>(CommandType::CAMPAIGN_UI, PresetCampaignQuest);
    CommandManager::AddPreset<UICampaignQuest>(CommandType::PVE, PresetBossMap);
    ArenaScreen::ForgetDraws();
    guildHooks.OpenKnight = UICampaignRankReward_knight::OpenKnight;
}
