/*
 * Connects the lobby, the cards and the command system to the quest screens by filling in their
 * hooks, so that those callers need not include the quest classes. It must run before a hook or
 * the command is used. The lambdas capture nothing and look up their target at each call.
 */
#include "game/quests/StartQuests.h"

#include "game/cards/CardHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/quests/map/QuestMapPanel.h"
#include "game/quests/rules/MopUpLists.h"
#include "game/quests/selector/QuestSelector.h"

void StartQuests() {
    LobbyHooks::Quests& hooks = lobbyHooks.quests;
    hooks.ForceIntoQuest = [](int areaID, int questID, const engine::Handler<>& prepareDone) {
        QuestSelector::ForceIntoQuest(areaID, questID, prepareDone);
    };
    hooks.PresetSelect = [](engine::Object& screen, int areaID, int questID) {
        // A screen without a QuestSelector is left as it is; the same holds for the hooks below
        // that look for a component.
        if (auto* selector = screen.get<QuestSelector>()) selector->PresetSelect(areaID, questID);
    };
    hooks.PresetCategory = [](engine::Object& screen, int category) {
        if (auto* selector = screen.get<QuestSelector>())
            selector->PresetSelect(static_cast<AreaCategory>(category));
    };
    hooks.PresetMap = [](engine::Object& screen, int areaID, int questID) {
        if (auto* map = screen.get<QuestMapPanel>()) map->PresetData(areaID, questID);
    };
    hooks.RefreshMap = [](engine::Object& screen, int areaID, int questID) {
        if (auto* map = screen.get<QuestMapPanel>()) map->RefreshUI(areaID, questID);
    };
    hooks.CanMopUpFor = [](int itemID) {
        // True if at least one quest of the card mop-up list remains after filtering by the item.
        return !MopUpLists::TryFilterItem(MopUpLists::GetCardMopUpList(), itemID).empty();
    };

    // With -1 the page isn't narrowed to one item, whereas the command below passes its first
    // parameter as the item.
    cardHooks.MopUpForCard = [] { QuestSelector::ForceIntoMopUp(true, -1); };
    CommandManager::SetAction(CommandType::MOBUP, [](const CommandData& command) {
        QuestSelector::ForceIntoMopUp(true, command.param1);
    });
}
