/*
 * Sends a profile change to the server and words its failures for the player. A reply first goes
 * through ProcessUpdateUserData, and it is that function's callback, not the reply itself, that
 * reports to the caller.
 */
#include "game/shell/avatar/ProfileChange.h"

#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/userdata/ProcessUpdateUserData.h"

namespace ProfileChange {

void Send(const UserInfo& userdata, const UserInfoPrivate* userdataprivate, Ended ended) {
    auto merged = [ended](bool isFailed, int errorCode, const std::string& errorRes,
                          const ServerAPI::UserDataReply&) { ended(isFailed, errorCode, errorRes); };
    auto merge = [merged](const ServerResponseObject& response) {
        ServerAPI::ProcessUpdateUserData(response, netHooks.lobby.IsInLobby(), merged);
    };
    // The pointer picks the overload: null is a valid argument and leaves the private data out of
    // the request.
    if (userdataprivate) return ServerAPI::ChangeProfile(userdata, *userdataprivate, merge);
    ServerAPI::ChangeProfile(userdata, merge);
}

std::string FailureText(int errorCode, const std::string& errorRes) {
    return FailureDialog::Captioned("2_profile_personal_changeProfile").Text(errorCode, errorRes);
}

}  // namespace ProfileChange
