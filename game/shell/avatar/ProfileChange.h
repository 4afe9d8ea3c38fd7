#pragma once

#include <string>

#include "engine/base/Handler.h"

class UserInfo;
class UserInfoPrivate;

// "ChangeProfile" as the screens use it.
namespace ProfileChange {

using Ended = engine::Handler<bool, int, const std::string&>;  // isFailed, errorCode, the server's text

// The reply is part of the client state when `ended` runs. Without a private part the server keeps its own.
void Send(const UserInfo& userdata, const UserInfoPrivate* userdataprivate, Ended ended);

std::string FailureText(int errorCode, const std::string& errorRes);

}  // namespace ProfileChange
