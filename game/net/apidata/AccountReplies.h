// The replies to the commands about the account that are not merged into the client state.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/masterdata/records/UserInfo.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "game/net/apidata/Response.h"
#include "game/net/apidata/UserInfoPrivate.h"

namespace APIData {

// Of "Login" and "CreateAvatar".
struct LoginResult : Response {
    std::optional<LocalDataCacheObject> userDataCache;
    std::shared_ptr<UserInfo> avatarData;  // none: the avatar has yet to be created
    std::shared_ptr<UserInfoPrivate> privateData;
    bool isTakeOver = false;

    FIELDS(LoginResult, Response, userDataCache, avatarData, privateData, isTakeOver)
};

struct SDKFailedWarningResult : Response {
    std::string case_number;

    FIELDS(SDKFailedWarningResult, Response, case_number)
};

// Of "UseTransferID" and "SetTransferPassword".
struct UseTransferResult : Response {
    std::string seqID;
    std::string publicID;

    FIELDS(UseTransferResult, Response, seqID, publicID)
};

struct GetTraansferResult : Response {
    std::string transferID;

    FIELDS(GetTraansferResult, Response, transferID)
};

struct CaptchaResult : Response {
    static constexpr int WRONG = 0;
    static constexpr int PASSED = 1;

    int state = WRONG;  // any other: the puzzle has expired
    std::string token;

    FIELDS(CaptchaResult, Response, state, token)
};

struct WebviewContentResult : Response {
    std::string webcontent;

    FIELDS(WebviewContentResult, Response, webcontent)
};

}  // namespace APIData
