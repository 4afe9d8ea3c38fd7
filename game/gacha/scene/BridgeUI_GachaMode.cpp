/*
 * Opens and closes the gacha scene beside the lobby. FirstSetting hides the lobby's interface,
 * PrepareState fetches the list and waits until the scene has loaded or the request has failed,
 * and Close brings the lobby back. Replies can arrive after the screen has closed, so visit marks
 * which opening a wait or a reply belongs to, and isOpen tells a late scene that it is no longer
 * wanted.
 */
#include "game/gacha/scene/BridgeUI_GachaMode.h"

#include "game/foundation/ProjectConfig.h"
#include "game/gacha/scene/GachaMode.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/Request.h"

void BridgeUI_GachaMode::FirstSetting(bool active) {
    flag_callAPIFinished = false;
    isOpen = true;
    ++visit;
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SetUIVisible(false, false);
    // Read before CloseActive, since ShownCardCG gives 0 once no picture shows.
    if (cacheLobbysCardCGID == 0) cacheLobbysCardCGID = GachaMode::ShownCardCG();
    CharacterCardCG::CloseActive();
    UIViewFlow::FirstSetting(active);
}

engine::Routine<> BridgeUI_GachaMode::PrepareState() {
    const int thisVisit = visit;
    const Hold backKey = uiHooks.LockBack();  // the scene is there before its place in the stack
    FetchGachas();
    while (visit == thisVisit && !CheckAllFinished()) co_await engine::nextFrame();
    // Close raises visit, say from 1 to 2, and a routine that still holds 1 gives up here.
    if (visit != thisVisit) co_return;
    co_await UIViewFlow::PrepareState();
    ResetAnimate();
    if (GachaMode::IsOpen()) GachaMode::ins->Enter();
}

void BridgeUI_GachaMode::FetchGachas() {
    FailureDialog failure = FailureDialog::Captioned("3_gacha_getList", {this, &BridgeUI_GachaMode::Close});
    failure.okActs = FailureDialog::When::Always;
    const auto loadScene = [this, thisVisit = visit](const ServerAPI::UserDataReply&) {
        LobbyMode* lobby = LobbyMode::instance();
        if (lobby && visit == thisVisit)
            lobby->guestScenes.LoadSceneIntoLobby(MySceneManager::Type::GACHA, false,
                                                  {this, &BridgeUI_GachaMode::SceneHasCome});
    };
    ServerAPI::GetGachaList(Request(this, failure)
                                .OnFailure([this](int, const std::string&) { flag_callAPIFinished = true; })
                                .Merge(loadScene));
}

void BridgeUI_GachaMode::SceneHasCome() {
    flag_callAPIFinished = true;
    // The scene finished loading after Close had already asked for its release, so it is released
    // once more.
    if (!isOpen) LobbyMode::instance()->guestScenes.ReleaseScene(MySceneManager::Type::GACHA, false);
}

void BridgeUI_GachaMode::enabled() {
    PushUI(this);
    music = ProjectConfig::MUSIC_GACHA;
    // The flag counts for one enabling and is cleared as it is read.
    std::exchange(isCloseByGachaAnimate, false) ? ResetAnimate() : ResetToBeginning();
}

void BridgeUI_GachaMode::Close() {
    isOpen = false;
    ++visit;
    // Has to be asked before ReleaseScene puts the scene away.
    const bool isBehindBlocker = !GachaMode::IsOpen();
    UIViewFlow::Close();
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return;
    if (isBehindBlocker) lobby->blocker.CustomBlockerStart(false, {}, true, 0, false);
    lobby->guestScenes.ReleaseScene(MySceneManager::Type::GACHA, false);
    lobby->SetUIVisible(true, false);
    // Back to 0, or the next FirstSetting would not record a picture.
    if (const int cardID = std::exchange(cacheLobbysCardCGID, 0))
        CharacterCardCG::Open(cardID, lobby->display.CGRoot);
    lobby->MustTriggerAfterEveryGetUserData();
    lobby->ReplayBGM();
}
