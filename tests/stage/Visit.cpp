/*
 * Leads a run of the game from its start to a hub at rest, and gives tests the means to wait and
 * press. startInHub() orders the player from the server, then goes through title, login and
 * download to the lobby. Nearly all of it rests on await(), which steps the stage until a
 * condition holds and throws with the screen's texts and the errors if it doesn't. Conditions may
 * press buttons themselves while they wait.
 */
#include "tests/stage/Visit.h"

#include <fmt/ranges.h>

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/SystemConfig.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/rules/BannerRecords.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/features/BannerData.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/shell/AndroidBackManager.h"
#include "game/shell/MySceneManager.h"
#include "game/start/StartGame.h"
#include "game/userdata/ClientData.h"
#include "server/game/WorldFiles.h"
#include "tests/stage/ServerProcess.h"

namespace {

constexpr double openingTime = 0.3;  // of dialogs and panels

void noteDailyPopUpsAsSeen() {
    for (const char* key : {"lastUpdate_announcement", "lastUpdate_loginbonus"})
        ClientConfig::SetWatched(key, ServerUtil::serverTime());
}

void notePopUpBannersAsSeen() {
    for (const auto& banner : BannerData::GetTable()) BannerRecords::NoteShown(*banner);
}

bool isLobbyDark() {
    bool isActive = false, isBlack = false;
    if (const LobbyMode* lobby = LobbyMode::instance())
        lobby->blocker.GetCustomBlockerState(isActive, isBlack);
    // A running story event uses the blocker too, and that doesn't count as dark. Without a lobby
    // isActive stays false.
    return isActive && !lobbyHooks.story.eventRunning();
}

}  // namespace

// Earlier runs of this process must not help.
Visit::Visit(StageOptions options) : GameStage(std::move(options)) {
    SystemConfig::ForgetDownload();
    MasterDataManager::ForgetSetup();
}

void Visit::startAtLogo() {
    openScene(ENTRY_SCENE);
}

void Visit::startAtTitle() {
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
    awaitScene("0_Title");
}

void Visit::startInHub(const server::HeadStart& player) {
    // Before the login, which is to meet this player. A ServerProcess must be alive, or current()
    // is nullptr.
    ServerProcess::current()->order({.headStart = player});
    startAtTitle();
    reachStartButton();
    noteDailyPopUpsAsSeen();
    logIn();
    reachLobby();
    notePopUpBannersAsSeen();
    settle();
}

server::HeadStart Visit::veteran() {
    // readWorldFile() is given a bare file name, so the folder has to be set first.
    server::worldFolder() = SampleWorldFolder();
    return server::readWorldFile<server::HeadStart>("Veteran.json");
}

server::HeadStart Visit::regular() {
    constexpr auto bossArea = "90300";
    server::HeadStart player = veteran();
    // Replaces the veteran's flags instead of adding to them; these three are all that remain.
    player.flags = {"FirstArenaEventEnd", "ArenaHelp", "FestivalHelp"};
    player.passedElsewhere[bossArea] = {0};
    return player;
}

// -- The road --

void Visit::closeFirstSettings() {
    if (!ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_settingChecked)) tap("Done");
}

void Visit::reachStartButton() {
    awaitScene("0_Title");
    closeFirstSettings();
    await("the start button", [&] { return find("Start"); });
    if (find("Announcements")) tap("Announcements/Close");
}

void Visit::logIn() {
    // Read before the tap, because the login may fill it in. The treaty is expected on a new
    // device only, and waiting for it elsewhere would fail.
    const bool isNewDevice = ClientData::instance().myLocalDataCache->seqID.empty();
    tap("Start");
    if (isNewDevice) agreeToTreaty();
}

void Visit::agreeToTreaty() {
    tap("Treaty/Agree");
    tap("Treaty/OK");
}

void Visit::reachLobby() {
    awaitScene("1_Download_Avatar");
    await("the lobby", [&] {
        if (find("MsgBox")) answer();
        // The button can be there while the loading still runs, so both are looked at.
        if (find("Foot/Go") && !find("Foot/Loading")) tap("Foot/Go");
        return scene() == "2_Lobby";
    });
}

// The road of startInHub() without a new player, without noting pop-ups as seen, and without
// waiting for rest at its end.
void Visit::walkToLobby() {
    reachStartButton();
    logIn();
    reachLobby();
}

// -- Eyes and fingers --

std::string Visit::scene() {
    return engine::Runtime::current().scenes().active().name();
}

void Visit::await(const std::string& what, const std::function<bool()>& condition) {
    if (!waitUntil(condition))
        throw std::runtime_error(
            fmt::format("waited for {} in {}: {}; errors: {}", what, scene(), texts(), errors));
}

// All of these lock the back key; one may lead to the next.
void Visit::settle() {
    constexpr int calmFrames = 12;
    int calm = 0;
    await("rest", [&] {
        const bool isCalm = AndroidBackManager::GetInstance().CanExcuateManager() &&
                            !ServerAPI::IsDoingAPI() && !isLobbyDark();
        calm = isCalm ? calm + 1 : 0;
        // Takes 13 calm looks in a row. After 12 of them, a single request to the server starts
        // the count again, which bridges the short gaps between one pop-up and the next.
        return calm > calmFrames;
    });
}

// The back key is locked from the beginning of a switch to its end.
void Visit::awaitScene(const std::string& name) {
    await(name, [&] { return scene() == name && AndroidBackManager::GetInstance().CanExcuateManager(); });
}

void Visit::awaitButton(const std::string& name) {
    await(name, [&] { return canPress(name); });
    // A button can count as pressable while its dialog is still opening.
    wait(openingTime);
}

void Visit::tap(const std::string& name) {
    awaitButton(name);
    press(name);
}

std::string Visit::answer(const char* button) {
    const std::string path = std::string("MsgBox/Window/Foot/") + button;
    awaitButton(path);
    // Read before the press, which may close the box and take the text with it.
    const std::string message = text("MsgBox/Window/Head/Message");
    press(path);
    return message;
}
