// Giving the account its avatar, for the title and the avatar scene.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

class UserInfo;

namespace AvatarCreation {

// Without a name, born today, with the first hair and face.
std::shared_ptr<UserInfo> DefaultAvatar();

// Any other refusal is shown in a dialog that leads to the title.
struct Outcomes {
    engine::Handler<> created;                        // the client state has the new profile
    engine::Handler<const std::string&> nameRefused;  // with the text for the player
    engine::Handler<> unanswered;                     // after a dialog that says so
};

// The reply counts only as long as the sender lives.
void Send(engine::Component* sender, const UserInfo& avatar, const std::string& eventName, Outcomes outcomes);

}  // namespace AvatarCreation
