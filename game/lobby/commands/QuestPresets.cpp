/*
 * Registers the presets that make the quest selector, the memories and the quest map start at the
 * right place. They check the command against master data and locks, then leave the selection
 * itself to the lobby's quest hooks.
 */
#include "game/lobby/commands/QuestPresets.h"

#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerAPI.h"

namespace {

// Only a quest that is open in an open area is chosen; else the selector shows the area's category.
void PresetQuestSelector(engine::Object& selector, const CommandData& command) {
    const auto area = command.param1 == -1 ? nullptr : BattleAreaData::GetDataInfo(command.param1);
    // Without a known area there is no lock to ask and no category to fall back on, so the
    // parameters are passed on unchanged.
    if (!area) return lobbyHooks.quests.PresetSelect(selector, command.param1, command.param2);

    std::string reason;
    bool isLock = false;
    area->GetLockStatus(reason, isLock);
    const auto quest = command.param2 == -1 ? nullptr : BattleMapData::GetDataInfo(area->id, command.param2);
    // The quest is asked only while its area is open; thus a locked area's reason isn't
    // overwritten by the quest's.
    if (quest && !isLock) quest->GetLockStatus(reason, isLock);
    if (quest && !isLock) return lobbyHooks.quests.PresetSelect(selector, area->id, quest->questID);
    // A quest that is missing or unknown in an open area gives no message, just the category.
    if (isLock) ServerAPI::ShowSystemMessage(reason, {});
    lobbyHooks.quests.PresetCategory(selector, static_cast<int>(area->category));
}

void PresetMemories(engine::Object& selector, const CommandData& command) {
    lobbyHooks.quests.PresetSelect(selector, command.param1, -1);
}

void PresetQuestMap(engine::Object& map, const CommandData& command) {
    // Commands of this type also lead to other screens, which must be left alone; "quickBattle" is
    // the one that opens the quest map.
    if (command.strParam1 != "quickBattle") return;
    const LobbyMode& lobby = *LobbyMode::instance();
    lobbyHooks.quests.PresetMap(map, lobby.GetMain_PlayerAreaID(), lobby.GetMain_PlayerQuestID());
}

}  // namespace

void AddQuestPresets() {
    CommandManager::AddPreset(CommandType::QUEST, PresetQuestSelector);
    CommandManager::AddPreset(CommandType::MEMORY_STORY, PresetMemories);
    CommandManager::AddPreset(CommandType::EXPEDITION, PresetQuestMap);
}
