#include "game/shell/avatar/ProfileChange.h"

#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ProcessUpdateUserData.h"

namespace ProfileChange {

void Send(const UserInfo& userdata, const UserInfoPrivate* userdataprivate, Ended ended) {
    auto merged = [ended](bool isFailed, int errorCode, const std::string& errorRes,
                          const ServerAPI::UserDataReply&) { ended(isFailed, errorCode, errorRes); };
    auto merge = [merged](const ServerResponseObject& response) {
        ServerAPI::ProcessUpdateUserData(response, netHooks.lobby.IsInLobby(), merged);
    };
    if (userdataprivate) return ServerAPI::ChangeProfile(userdata, *userdataprivate, merge);
    ServerAPI::ChangeProfile(userdata, merge);
}

std::string FailureText(int errorCode, const std::string& errorRes) {
    if (errorCode == ServerAPI::CONNECT || errorCode == ServerAPI::RESULT_EMPTY)
        return Caption::Get("2_profile_personal_changeProfile") +
               Caption::Get(errorCode == ServerAPI::CONNECT ? "error_connect" : "error_resultEmpty");
    return Caption::Get("2_profile_personal_changeProfileFailed") + (errorRes.empty() ? "" : "\n" + errorRes);
}

}  // namespace ProfileChange
