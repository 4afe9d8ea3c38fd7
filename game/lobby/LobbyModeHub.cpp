// What the hub offers besides its screens: the quest map, its own widgets and a few shortcuts.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/rules/CharacterStepping.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/platform/ClipboardManager.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIWatchDog.h"
#include "game/userdata/ClientData.h"

namespace {

// `ids` is "area_quest".
void PreviewQuest(LobbyMode* lobby, const std::string& ids) {
    // "3_12" gives area 3 and quest 12. The check for two parts is needed because with "3" alone,
    // front and back are the same part and both would parse.
    const std::vector<std::string> parts = engine::split(ids, "_");
    const auto area = engine::parseInt(parts.front()), number = engine::parseInt(parts.back());
    const auto quest =
        parts.size() == 2 && area && number ? BattleMapData::GetDataInfo(*area, *number) : nullptr;
    if (!quest) return UIPopUpNoReply::Quick("Invalid area/quest data. Please enter \"#areaID_questID\"");
    // The quest is entered through a callback, bound to the lobby, and with no callbacks of its
    // own for the end of the entry.
    lobbyHooks.quests.ForceIntoQuest(*area, *number, {lobby, [lobby, quest] {
                                                          lobby->questEntry.EnterBattleInit(
                                                              quest->areaID, quest->questID,
                                                              quest->teamType());
                                                      }});
}

}  // namespace

void LobbyMode::OpenQuestMap() {
    OpenQuestMap(GetMain_PlayerAreaID(), GetMain_PlayerQuestID());
}

void LobbyMode::OpenQuestMap(int areaID, int questID) {
    // Opened inactive, so that PresetMap can choose area and quest before the map is first seen.
    const engine::Ref<engine::Object> map = OpenUIByConfig("2_lobby_QuestMapPanel", false, true);
    // Null also comes back when the map is already showing as the current root screen; it is then
    // left as it is.
    if (!map) return;
    lobbyHooks.quests.PresetMap(*map, areaID, questID);
    map->setActive(true);
}

void LobbyMode::RefreshQuestMap() {
    // Only an open map is refreshed; a closed one gets its place from PresetMap when it opens.
    if (engine::Object* map = GetOpenQuestMap())
        lobbyHooks.quests.RefreshMap(*map, GetMain_PlayerAreaID(), GetMain_PlayerQuestID());
}

int LobbyMode::GetMain_PlayerAreaID() const {
    // Without the idle game's screen there is no current quest, and -1 stands for that.
    return idleGameUI ? idleGameUI->GetMain_PlayerAreaID() : -1;
}

int LobbyMode::GetMain_PlayerQuestID() const {
    return idleGameUI ? idleGameUI->GetMain_PlayerQuestID() : -1;
}

void LobbyMode::SetUIVisible(bool active, bool effectBG) {
    if (!CanVisibleUIRoot) return;
    // Hiding marks the character for a refresh, as SetLobbySpineActive does.
    if (!active) needRefreshTeammate = true;
    CanVisibleUIRoot->setActive(active);
    if (effectBG) OptionalWidgets::Show(lobbyCardBG.get(), active);
}

void LobbyMode::SwitchUIVisible() {
    // A missing root counts as hidden, and SetUIVisible then does nothing. The card's background
    // keeps its state.
    SetUIVisible(!CanVisibleUIRoot || !CanVisibleUIRoot->isActiveInScene(), false);
}

void LobbyMode::CloseLobbyUIWithoutNav(bool active) {
    // Switches the character, its background and the top bar together; the navigation is left
    // alone.
    SetLobbySpineActive(active);
    OptionalWidgets::Show(lobbyCardBG.get(), active);
    OptionalWidgets::Show(lobbyTopUI.get(), active);
}

void LobbyMode::SetLobbySpineActive(bool active) {
    if (!display.lobbyCard) return;
    if (!active) needRefreshTeammate = true;
    display.lobbyCard->pictureObject()->setActive(active);
}

void LobbyMode::CV_prev() {
    // The step has to come before CV, which speaks for the character on show at that moment.
    display.RefreshLobbyCard(CharacterStepping::Previous);
    CV();
}

void LobbyMode::CV_next() {
    display.RefreshLobbyCard(CharacterStepping::Next);
    CV();
}

void LobbyMode::ChatWithWorld() {
    engine::Object* chat = lobbyHooks.social.OpenWorldChat();
    // The watchdog can only be given a chat that really opened, and not every hub has a watchdog.
    if (chat && watchdog_worldChat) watchdog_worldChat->SetTarget(chat, true);
}

void LobbyMode::OpenMyProfile() {
    // Does nothing until the profile is there, since the UID comes from it.
    if (const auto& profile = ClientData::instance().myProfile)
        lobbyHooks.social.ShowPlayerProfile(profile->UID);
}

void LobbyMode::CopyClipboardAndNotice(const std::string& input) {
    ClipboardManager::CopyAndNotice(input);
}

void LobbyMode::OpenDebugPreview() {
    // Tries the text in a fixed order: "#3_12" is a quest, a name that begins with "tutorial" is a
    // tutorial screen, and the rest is taken as a story.
    const auto open = [this](std::string text) {
        if (text.empty()) return;
        if (text.starts_with('#')) return PreviewQuest(this, text.substr(1));
        // Only the prefix ignores case; the screen is looked up as typed. If there is none by that
        // name, the text is still tried as a story.
        if (engine::toLowerAscii(text).starts_with("tutorial") &&
            FileManager::LoadUI(TUTORIAL_BUNDLE, text)) {
            // Set before the screen opens, so that the tutorial finds the flag when it starts.
            lobbyHooks.SetTutorialDebugFlag();
            OpenUI(TUTORIAL_BUNDLE, text, true);
            return;
        }
        stories.TriggerEvent(text, "", {});
    };
    UIPopUpInput::Open(Caption::Get("uipop_system"), Caption::Get("uipop_openEventMode"), {this, open},
                       Action(), {});
}
