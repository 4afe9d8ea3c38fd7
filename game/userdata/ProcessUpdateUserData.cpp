/*
 * Takes a server reply from raw response to merged client state and then tells the caller how it
 * went. Replies that send the player elsewhere or carry an error end before the merge. After it
 * come the lobby's duties and the finishing event, each guarded on its own, and the callback is
 * last.
 */
#include "game/userdata/ProcessUpdateUserData.h"

#include "engine/base/Guard.h"
#include "game/foundation/EventNote.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/UserDataMerge.h"

namespace {

// Whatever a step throws, the caller must get its answer.
bool Succeeds(const char* step, engine::FunctionRef<void()> work) {
    bool isDone = false;
    // The flag is set only after work has returned, so a throw caught by the guard leaves it
    // false.
    engine::guarded([step] { return step; },
                    [&] {
                        work();
                        isDone = true;
                    });
    return isDone;
}

}  // namespace

void ServerAPI::ProcessUpdateUserData(const ServerResponseObject& SRO, bool triggerLobbyThings,
                                      callback_process cb) {
    if (SRO.IsAbandoned) return;
    auto reply = std::make_shared<APIData::UserDataResponse>();
    if (ERROR failure = ReadReply(SRO, engine::typeOf<APIData::UserDataResponse>, reply.get()))
        return cb(true, failure, "", nullptr);

    auto message = [&] { return LanguageLoader::ProcessString(reply->result); };
    // Both redirects are tested before errorCode, so a reply that has a redirect and an error
    // sends the player away and does not reach the callback.
    if (reply->reEnterTitle()) return ShowSystemMessage(message(), netHooks.scenes.SwitchToTitle);
    if (reply->reEnterLobby) return ShowSystemMessage(message(), netHooks.scenes.SwitchToLobby);
    if (reply->errorCode < 0) return cb(true, reply->errorCode, message(), nullptr);

    if (!Succeeds("the merge", [&] { MergeUserData(*reply, ClientData::instance()); }))
        return cb(true, RESULT_UNREADABLE, "", nullptr);
    // The results of this step and the next are ignored on purpose: the state is already merged,
    // so a throw in them must not be reported as a failed command.
    if (triggerLobbyThings && netHooks.lobby.IsInLobby())
        Succeeds("the lobby's duties", netHooks.lobby.MustTriggerAfterEveryGetUserData);
    Succeeds("the end of the merge",
             [] { EventNote::TriggerEvent(EventNote::EventName::ProcessUpdateUserDataFinish); });
    cb(false, NO_ERROR, "", reply);
}
