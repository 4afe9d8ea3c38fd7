/*
 * Registers at start how the expedition command prepares its two possible screens, and hooks the
 * choice of a quest area up to the route in the lobby.
 */
#include "game/expedition/StartExpeditions.h"

#include "game/expedition/errands/ExpeditionSelector.h"
#include "game/expedition/route/IdleGame.h"
#include "game/expedition/route/UIIdleGameMapPanel.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/quests/QuestHooks.h"

namespace {

void PresetErrands(ExpeditionSelector& selector, const CommandData& command) {
    // A parameter of -1 names no errand. A character is preset just for an errand that refers to a
    // base card.
    const auto errand = command.param1 == -1 ? nullptr : ExpeditionData::GetDataInfo(command.param1);
    if (errand && errand->referenceBaseCardID > 0) selector.SpecifyCharacterID(errand->referenceBaseCardID);
}

void PresetRouteMap(UIIdleGameMapPanel& map, const CommandData& command) {
    const Expedition* route = Route::Find();
    // With -1 the map shows the current route, if there is one; without a route the -1 is passed
    // on.
    const int shown = command.param1 == -1 && route ? route->id : command.param1;
    map.Setup(shown, &IdleGame::SelectInLobby, -1, false);
}

}  // namespace

void StartExpeditions() {
    CommandManager::AddPreset<ExpeditionSelector>(CommandType::EXPEDITION, PresetErrands);
    CommandManager::AddPreset<UIIdleGameMapPanel>(CommandType::EXPEDITION, PresetRouteMap);
    questHooks.SelectAreaByQuestArea = [](int questAreaID) {
        // The route is looked up at each call, so the hook holds no pointer to a lobby that may be
        // gone.
        if (IdleGame* idleGame = IdleGame::OfLobby()) idleGame->SelectAreaByQuestArea(questAreaID);
    };
}
