#include "game/userdata/ProcessUpdateUserData.h"

#include "game/foundation/EventNote.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/UserDataMerge.h"

void ServerAPI::ProcessUpdateUserData(const ServerResponseObject& SRO, bool triggerLobbyThings,
                                      callback_process cb) {
    if (SRO.IsAbandoned) return;
    auto reply = std::make_shared<APIData::UserDataResponse>();
    if (ERROR failure = ReadReply(SRO, engine::typeOf<APIData::UserDataResponse>, reply.get()))
        return cb(true, failure, "", nullptr);

    auto message = [&] { return LanguageLoader::ProcessString(reply->result); };
    if (reply->reEnterTitle()) return ShowSystemMessage(message(), netHooks.scenes.SwitchToTitle);
    if (reply->reEnterLobby) return ShowSystemMessage(message(), netHooks.scenes.SwitchToLobby);
    if (reply->errorCode < 0) return cb(true, reply->errorCode, message(), nullptr);

    MergeUserData(*reply, ClientData::instance());
    if (triggerLobbyThings && netHooks.lobby.IsInLobby()) netHooks.lobby.MustTriggerAfterEveryGetUserData();
    EventNote::TriggerEvent(EventNote::EventName::ProcessUpdateUserDataFinish);
    cb(false, NO_ERROR, "", reply);
}
