/*
 * Sends the request for a new avatar and sorts the reply into the caller's outcomes. Send packs
 * the look and wraps the outcomes into the callback; CreateAvatarCB then rules out the failures
 * one by one, so that only an accepted reply with avatar data changes the client state.
 */
#include "game/shell/avatar/AvatarCreation.h"

#include "game/foundation/ProjectConfig.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/AccountReply.h"
#include "game/shell/MySceneManager.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace AvatarCreation {

namespace {

void CreateAvatarCB(const ServerResponseObject& response, const Outcomes& outcomes) {
    const std::string system = Caption::Get("uipop_system");
    const std::string failed = "1_avatar_createAvatar_failed";
    const AccountReply<APIData::LoginResult> reply(response);
    if (reply.IsLost())
        return UIPopUp_::Open(system, reply.LostText("0_title_useTransferID"), outcomes.unanswered);
    // An accepted reply without avatar data counts as unreadable, which keeps a null profile out
    // of the client state below.
    if (!reply.IsRead() || (reply.IsAccepted() && !reply.avatarData))
        return UIPopUp_::Open(Caption::Get("uipop_creating"), Caption::Get(failed), outcomes.unanswered);
    // Has to be tested before the general refusal, which would send the player to the title
    // instead of letting the caller deal with the name.
    if (reply.errorCode == ServerAPI::CREATE_AVATAR_NAME_ERROR)
        return outcomes.nameRefused(reply.RefusalText(failed));
    if (!reply.IsAccepted())
        return UIPopUp_::Open(system, reply.RefusalText(failed) + "\n" + Caption::Get("uipop_returnTitle"),
                              [] { MySceneManager::SwitchScene(MySceneManager::Type::TITLE); });

    // Stored before created() is called, whose handler may read it.
    ClientData::instance().myProfile = reply.avatarData;
    ClientData::instance().myProfilePrivate = reply.privateData;
    outcomes.created();
}

}  // namespace

std::shared_ptr<UserInfo> DefaultAvatar() {
    // The day comes from the server's clock, converted for the device.
    const engine::WallTime today = ServerUtil::serverTime().onDevice();
    return std::make_shared<UserInfo>("", today.month(), today.day(), Gender::FEMALE,
                                      ProjectConfig::CHAR_HAIR.FEMALE.front(),
                                      ProjectConfig::CHAR_FACE.FEMALE.front());
}

void Send(engine::Component* sender, const UserInfo& avatar, const std::string& eventName,
          Outcomes outcomes) {
    const Params look{{"birthMonth", avatar.birthMonth},
                      {"birthDay", avatar.birthDay},
                      {"gender", avatar.gender},
                      {"hairID", avatar.hairID},
                      {"faceID", avatar.faceID}};
    // Copies the outcomes, because the reply comes when the parameter of Send may be gone.
    auto answered = [outcomes](const ServerResponseObject& response) { CreateAvatarCB(response, outcomes); };
    ServerAPI::CreateAvatar(look, avatar.name, eventName, {sender, answered});
}

}  // namespace AvatarCreation
