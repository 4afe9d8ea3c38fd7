/*
 * Plugs the social views into the lobby's hooks, the cards' hook and the command presets. Until
 * StartSocial has run, none of these leads to a social view. The functions capture nothing, so
 * they depend on no object's lifetime.
 */
#include "game/social/StartSocial.h"

#include "game/cards/CardHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/social/tasks/UITaskGroup.h"
#include "game/social/tasks/UITaskPanel.h"

void StartSocial() {
    lobbyHooks.social.OpenWorldChat = [] { return UIChatPanel::OpenChat(ChatType::global, ""); };
    lobbyHooks.social.ShowPlayerProfile = ProfilePersonal::Open;
    // A panel object without a UITaskPanel is left as it is.
    cardHooks.PresetAchievements = [](engine::Object& panel) {
        if (auto* tasks = panel.get<UITaskPanel>())
            tasks->PresetSelect(static_cast<int>(TaskType::Achievement), -1);
    };

    CommandManager::AddPreset<UITaskPanel>(CommandType::TASK,
                                           [](UITaskPanel& panel, const CommandData& command) {
                                               panel.PresetSelect(command.param1, command.param2);
                                           });
    CommandManager::AddPreset<UITaskGroup>(CommandType::TASK_GROUP,
                                           [](UITaskGroup& screen, const CommandData& command) {
                                               // A param1 of 7 becomes group 7, while 0 and
                                               // negative values all become -1.
                                               screen.taskGroupID = command.param1 >= 1 ? command.param1 : -1;
                                           });
}
