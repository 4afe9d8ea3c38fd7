/*
 * Opens the profile editor for a new player, sends what was confirmed and keeps the editor over
 * the hub until the story goes on. Open fills the editor, and its confirmation leads through
 * Confirm to the request. When the reply has come, the step is logged and a routine starts the
 * progress check, waits and closes the editor.
 */
#include "game/lobby/FirstProfile.h"

#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/lobby/LobbyScreens.h"
#include "game/shell/avatar/ChangeAvatar.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

// One that is open is left alone: setting it up again would lose what the player has typed.
void FirstProfile::Open(LobbyIdleGame* idleGameUI) {
    constexpr auto bundle = "lobbyui1", asset = "ChangeProfileFirst";
    if (const engine::Object* open = lobby.GetUI(bundle, asset); open && open->isActive()) return;
    engine::Object* screen = lobby.OpenUI(bundle, asset, false);
    editor = screen ? screen->get<ChangeAvatar>() : nullptr;
    idleGame = idleGameUI;
    if (!editor) return;
    const ClientData& data = ClientData::instance();
    editor->Setup(true, data.myProfile, data.myProfilePrivate, {this, [this](bool) { Confirm(); }});
}

void FirstProfile::Confirm() {
    std::shared_ptr<UserInfo> profile;
    std::shared_ptr<UserInfoPrivate> profilePrivate;
    editor->GetChangeInfo(profile, profilePrivate);
    // If either part is missing nothing is sent, and the editor stays open.
    if (!profile || !profilePrivate) return;
    ChangeProfileFirst(*profile, *profilePrivate, [this] {
        TrackLogController::GetInstance().LogEvent({TrackLogType::character});
        lobby.start(MoniterAutoIntoProgressThanCloseChangeProfileUI());
    });
}

void FirstProfile::ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate,
                                      Action cb) {
    ServerAPI::ChangeProfileFirst(userdata, userdataprivate,
                                  Request(&lobby, {}).Merge([cb](const ServerAPI::UserDataReply&) { cb(); }));
}

// The editor covers the hub until the next quest's story does, or until it is clear that none comes.
engine::Routine<> FirstProfile::MoniterAutoIntoProgressThanCloseChangeProfileUI() {
    // Held until the routine returns, thus also while the editor closes.
    const Hold overlay = UILoading::Open();
    // Has to come before the wait, which ends as soon as isCheckingProgress is false.
    if (idleGame) idleGame->CheckProgressWithoutSetup();
    // There are three ways out: a story event runs, the idle game is gone, or its check has ended.
    co_await engine::until(
        [this] { return lobbyHooks.story.eventRunning() || !idleGame || !idleGame->isCheckingProgress; });
    if (editor) editor->Close();
}
