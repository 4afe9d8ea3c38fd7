#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/UserDataResponse.h"

namespace ServerAPI {

using UserDataReply = std::shared_ptr<APIData::UserDataResponse>;
// isFailed, errorCode (see ERROR), the server's text for the player, and the reply unless it has failed
using callback_process = engine::Handler<bool, int, const std::string&, const UserDataReply&>;

// Turns the outcome of a command into client state. Before `cb` runs, the change events are raised, the hints
// counted, the lobby's duties done if `triggerLobbyThings`, and ProcessUpdateUserDataFinish is raised; any of
// them may send further commands. A failure changes nothing, but for a merge that breaks off (-13). Nobody is
// called back when the server sends the player to the title or the lobby, nor for a call of an account that
// has been left.
void ProcessUpdateUserData(const ServerResponseObject& SRO, bool triggerLobbyThings, callback_process cb);

}  // namespace ServerAPI
