/*
 * Opens the lobby screen that a button names and hands back the opened object. `TriggerGetGO` must
 * run `CheckInput` first, because that fills in the resolved names on which the rest relies; then
 * the tutorial hears of the tap, and the screen is opened. `OpenKnightUI` stands apart: it ignores
 * the button's names and picks one of two configured screens by the player's profile.
 */
#include "game/lobby/commands/OpenLobbyUIButton.h"

#include <map>

#include "engine/base/Log.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ClientData.h"

namespace {

// Expects the resolved asset name, not a key of the configuration. Assets without an entry send
// nothing.
void TellTutorialOf(const std::string& asset) {
    static const std::map<std::string, std::string> events = {
        {"QuestPanel", TutorialButtonEvent::UI_DAILY_QUEST},
        {"Character", TutorialButtonEvent::UI_CHARACTER},
        {"ShopPanel", TutorialButtonEvent::UI_SHOP},
        {"TaskPanel", TutorialButtonEvent::UI_Task}};
    if (const auto event = events.find(asset); event != events.end()) TutorialSystem::Send(event->second);
}

}  // namespace

// On a refusal the resolved names keep what an earlier call left in them, so they may be read only
// after a true result. A button without both names tells the player so; one that lacks a single
// name is just logged.
bool OpenLobbyUIButton::CheckInput() {
    if (!LobbyMode::IsInLobby()) {
        engine::logInfo("Not in lobby.");
    } else if (bundleName.empty() && uiName.empty()) {
        ServerAPI::ShowSystemMessage(Caption::Get("uipop_prefabDoesntExsist"), {});
    } else if (bundleName.empty() || uiName.empty()) {
        engine::logInfo(bundleName.empty() ? "Please assign bundle name." : "Please assign UI name.");
    } else {
        process_bundle = ScreenName::Resolve(bundleName);
        process_asset = ScreenName::Resolve(uiName);
        return true;
    }
    return false;
}

engine::Object* OpenLobbyUIButton::TriggerGetGO(bool active) {
    if (!CheckInput()) return nullptr;
    TellTutorialOf(process_asset);
    // The team screen has an opener of its own, so `active`, `isRoot` and the bundle have no
    // effect here.
    if (process_asset == "TeamPanel") return lobbyHooks.teams.OpenTeamUI(false, "team");
    return LobbyMode::instance()->OpenUI(process_bundle, process_asset, active, isRoot);
}

void OpenLobbyUIButton::OpenKnightUI() {
    LobbyMode* lobby = LobbyMode::instance();
    const auto& profile = ClientData::instance().myProfile;
    if (!lobby || !profile) return;
    engine::Object* entrance = lobby->GetUIByConfig("2_lobby_knightFree");
    // The entrance may exist and yet be hidden; what counts is whether it is showing.
    const bool isAtEntrance = entrance && entrance->isActiveInScene();
    if (!profile->knightUID.empty()) {
        // The player has a guild by now, so the entrance is taken away before the guild's screen
        // opens.
        if (isAtEntrance) entrance->setActive(false);
        lobby->OpenUIByConfig("2_lobby_knightInfo", true);
    } else if (!isAtEntrance) {
        lobby->OpenUIByConfig("2_lobby_knightFree", true);
    }
}
