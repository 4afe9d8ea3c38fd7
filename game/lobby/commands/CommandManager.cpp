/*
 * Carries out commands that take the player to a screen or run a feature's action. Execute first
 * looks for a refusal, then redirects quests that belong to a contest, and then tries the
 * registered action, the character selector and the destination's screen in that order. Features
 * hook in by type through AddPreset and SetAction, whose entries live in one map per runtime.
 * IsOpen applies the same redirection, so it asks about the screen that Execute would open.
 */
#include "game/lobby/commands/CommandManager.h"

#include <map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/Destination.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace CommandManager {

namespace {

// What the features have added for a type.
struct Handling {
    std::vector<Preset> presets;
    std::function<void(const CommandData&)> action;
};

// Asking for a type creates its entry, so one that no feature has registered gives no presets and
// an empty action. The reference stays valid when other types are added, as a map does not move
// its elements.
Handling& HandlingOf(CommandType type) {
    return engine::Runtime::current().part<std::map<CommandType, Handling>>()[type];
}

std::string QuestRefusal(int areaID, int questID) {
    const auto area = BattleAreaData::GetDataInfo(areaID);
    if (!area) return Caption::Get("2_lobby_commandManager_invaildHint_quest", areaID);
    // A questID of -1 means the area as a whole, so a missing quest is no error then and the
    // area's own lock decides below.
    const auto quest = questID == -1 ? nullptr : BattleMapData::GetDataInfo(areaID, questID);
    if (questID != -1 && !quest)
        return Caption::Get("2_lobby_commandManager_invaildHint_area",
                            engine::compose("{0} {1}", areaID, questID));
    std::string reason;
    bool isLock = false;
    quest ? quest->GetLockStatus(reason, isLock) : area->GetLockStatus(reason, isLock);
    return isLock ? reason : "";
}

// An empty result means no refusal. A param1 of -1 stands for no target, which only MOBUP refuses;
// returning early keeps -1 from being looked up as an area or a card.
std::string RefusalOfParameters(const CommandData& command) {
    if (command.param1 == -1)
        return command.type == CommandType::MOBUP ? Caption::Get("2_lobby_commandManager_invaildHint_param1")
                                                  : "";
    if (command.type == CommandType::QUEST) return QuestRefusal(command.param1, command.param2);
    if (command.type == CommandType::CARD_PROFILE &&
        !LookUp::first(ClientData::instance().myCards, &Card::id, command.param1))
        return Caption::Get("2_lobby_character_didntOwnThisCard");
    return "";
}

// The command to carry out: a contest has a screen of its own, and refuses whoever comes from the list of
// quests.
CommandData ThroughContest(const CommandData& command) {
    if (command.type != CommandType::QUEST) return command;
    const ClientData& data = ClientData::instance();
    // An arena goes before a boss if an area has both. The new command carries just the arena's
    // type, and the one for a boss carries nothing, so the area and quest ids end here.
    if (const auto arena = data.GetPVPInfoByArea(command.param1)) {
        CommandData entrance(CommandType::PVP);
        entrance.strParam1 = arena->type;
        return entrance;
    }
    const auto event = data.GetCampaignInfoByArea(command.param1);
    const bool hasBoss = event && data.GetWBInfo(event->type);
    return hasBoss ? CommandData(CommandType::PVE) : command;
}

// A screen that is loaded but hidden does not count, nor does anything outside the lobby.
bool IsShown(const Destination& destination) {
    const LobbyMode* lobby = LobbyMode::instance();
    const engine::Object* open =
        lobby ? lobby->GetUI(destination.screen.bundle, destination.screen.asset) : nullptr;
    return open && open->isActiveInScene();
}

void OpenDestination(const Destination& destination, const CommandData& command) {
    const auto& [bundle, asset] = destination.screen;
    if (!destination.screen.IsComplete())
        return engine::logWarning(
            engine::compose("OpenUI check failed. bundle({0}) asset({1})", bundle, asset));
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return engine::logInfo("Didn't maintain other scene's command.");
    if (IsShown(destination))
        return engine::logInfo(
            engine::compose("Already open UI({0}, {1}), don't reopen again.", bundle, asset));

    const engine::Ref<engine::Object> screen = lobby->OpenUI(bundle, asset, false);
    // Presets run in the order they were added and before the screen is switched on below, so that
    // it can start with their data. The screen is tested each time because it may have failed to
    // load or an earlier preset may have destroyed it.
    for (const Preset& preset : HandlingOf(command.type).presets)
        if (screen) preset(*screen, command);
    // Some screens decide for themselves when to appear, so they are not switched on here.
    if (screen && !destination.showsItself) screen->setActive(true);
}

}  // namespace

// Presets add up, while SetAction replaces the former action. As long as a type has an action,
// Execute returns before its screen, so its presets do not run.
void AddPreset(CommandType type, Preset preset) {
    HandlingOf(type).presets.push_back(std::move(preset));
}

void SetAction(CommandType type, std::function<void(const CommandData&)> action) {
    HandlingOf(type).action = std::move(action);
}

std::string PrecheckCanExecute(const CommandData& command) {
    std::string hint;
    const auto lock = NextData::GetDataInfo(LockKeyOf(command));
    // The feature's lock goes before the parameters. It refuses only if it gives a hint; without
    // one the parameters still get checked.
    return lock && !lock->IsUnLock(hint) && !hint.empty() ? hint : RefusalOfParameters(command);
}

bool IsOpen(const CommandData& command) {
    const std::optional<Destination> destination = DestinationOf(ThroughContest(command));
    return destination && IsShown(*destination);
}

void Execute(const CommandData& asked) {
    // Checks the command as it was asked. After the redirection the ids of area and quest are
    // gone, and their locks could no longer be tested.
    if (const std::string refusal = PrecheckCanExecute(asked); !refusal.empty())
        return ServerAPI::ShowSystemMessage(refusal, {});
    const CommandData command = ThroughContest(asked);
    // Looked up by the type after redirection, so a quest in an arena runs the action of PVP, not
    // of QUEST.
    if (const auto& action = HandlingOf(command.type).action) return action(command);
    const std::optional<Destination> destination = DestinationOf(command);
    if (!destination)
        return engine::logWarning("No this command type. (" + engine::enumName(command.type) + ")");
    if (destination->isCharacterSelector) return lobbyHooks.cards.OpenCharacterSelectorUI();
    OpenDestination(*destination, command);
}

// Empty text is ignored without a log entry. Text that cannot be read is logged, and nothing is
// executed.
void Execute(const std::string& json) {
    if (json.empty()) return;
    CommandData command;
    const engine::JsonResult read = engine::readJson(json, command);
    if (read.hasValue()) return Execute(command);
    engine::logWarning("CommandData Json Error:" + read.message +
                       "\nP.S. empty msg means exception result null.");
}

}  // namespace CommandManager
