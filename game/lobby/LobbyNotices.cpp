/*
 * Takes the server's current notice from ClientData, queues a turn for it and acts on its type: a
 * story, a toast, a screen or a pop-up. Once that is over the notice is reported, and the merged
 * reply may bring another, so success leads back to TriggerNotify until no new stamp is found. The
 * `done` action travels from the queue through ShowNotify to ReportNotify, which runs it on
 * success and on failure.
 */
#include "game/lobby/LobbyNotices.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyScreens.h"
#include "game/lobby/LobbyStories.h"
#include "game/lobby/PopUpTurn.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr float TOAST_DELAY = 0.5f, TOAST_DELAY_IN_FADE = 1.8f, TOAST_SECONDS = 1.5f;

// Holds back only gossip stories marked adult, and only in a build that is not adult. A gossip
// name without a data row is not held back.
bool IsStoryLeftOut(const std::string& story) {
    if (ProjectConfig::isAdult || story.find("gossip") == std::string::npos) return false;
    const auto gossip = CharGossipData::GetDataInfo(story);
    return gossip && gossip->isAdult == EVENT_TYPE::ADULT;
}

engine::Routine<> OnceHidden(engine::Ref<engine::Object> screen, engine::Handler<> then) {
    // A missing screen counts as hidden, so a notice whose screen could not be opened is still
    // reported.
    co_await engine::until([screen] { return !screen || !screen->isActiveInScene(); });
    then();
}

}  // namespace

void LobbyNotices::TriggerNotify(bool triggerPOPUP) {
    const auto& current = ClientData::instance().myNotify;
    if (!current || lobby.IsCovered() || std::ranges::count(notifyQueue, current->stamp) > 0) return;
    const std::string key = "Notify_" + std::to_string(current->stamp);
    // The notice is copied, since a later merge may replace myNotify before the turn comes. For
    // the same reason the tests are made again inside.
    PopUpTurn::Queue(&lobby, key, [this, notify = *current](Action done) {
        if (lobby.IsCovered() || std::ranges::count(notifyQueue, notify.stamp) > 0) return false;
        // Noted before showing, so this stamp is not taken up again even if ShowNotify returns
        // false.
        notifyQueue.push_back(notify.stamp);
        return ShowNotify(notify, done);
    });
    if (triggerPOPUP) PopUpTurn::Pass(key);
}

// False for one that shows nothing and is not confirmed.
bool LobbyNotices::ShowNotify(const Notify& notify, Action done) {
    const Action finish(this, [this, notify, done] { ReportNotify(notify, done); });
    const std::string text = LanguageLoader::ProcessString(notify.msg);
    if (notify.type == "event") {
        if (notify.param1.empty() || lobbyHooks.story.eventRunning()) return false;
        // A story left out is reported as if it had been played, so that the server can go on to
        // the next notice.
        IsStoryLeftOut(notify.param1) ? finish() : stories.TriggerEvent(notify.param1, "", finish);
    } else if (notify.type == "quickmsg") {
        // The toast appears after 0.5 and is reported after 2.0; during a fade that becomes 1.8
        // and 3.3.
        const float delay = lobby.blocker.IsInAction() ? TOAST_DELAY_IN_FADE : TOAST_DELAY;
        lobby.After(delay, [text] { UIPopUpNoReply::Quick(text); });
        lobby.After(delay + TOAST_SECONDS, finish);
    } else if (notify.type == "prefab") {
        lobby.start(OnceHidden(lobby.OpenUI(notify.title, notify.param1, true), finish));
    } else if (notify.type == "upgrade") {
        if (notify.param1 != "player") return false;
        finish();
    } else {
        // An unknown type is logged but still shown as a message, and so still gets reported.
        if (notify.type != "msg")
            engine::logWarning(
                engine::compose("Invalid notify type: {0}, stamp: {1}", notify.type, notify.stamp));
        UIPopUp_::Open(LanguageLoader::ProcessString(notify.title), text,
                       AwaitedAnswer({this, done}).Then(finish));
    }
    return true;
}

void LobbyNotices::ReportNotify(const Notify& notify, Action done) {
    ServerAPI::SetNotifyFinish(notify, Request(&lobby, FailureDialog::Silent())
                                           .WithoutOverlay()
                                           .WithoutLobbyDuties()
                                           .OnFailure([done](int, const std::string&) { done(); })
                                           .Merge([this, done](const ServerAPI::UserDataReply&) {
                                               // The turn is given up first, so that the next
                                               // notice does not have to wait behind this one.
                                               done();
                                               TriggerNotify(true);
                                           }));
}
