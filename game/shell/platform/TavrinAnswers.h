// What the platform's SDK answers. The names of the fields are the keys of its JSON.
#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Tavrin::TavrinSDK {

struct Error {
    static constexpr int UNKNOWN = 9000;  // and all above it

    int code = 0;
    std::string msg;
    FIELDS(Error, void, code, msg)
};

// Either a value or an error, as success tells; the other one keeps its default. A Result made
// without Ok or Error is a failure with code 0.
template <class T>
struct Result {
    using Failure = Tavrin::TavrinSDK::Error;

    T value{};
    Failure error{};
    bool success = false;

    static Result Ok(T value) { return {.value = std::move(value), .success = true}; }
    // Inside the template this function hides the struct of the same name, which is why the struct
    // is reached through the alias Failure.
    static Result Error(Failure error) { return {.error = std::move(error)}; }

    bool IsSuccess() const { return success; }
    bool IsFailure() const { return !success; }

    using OnOk = std::function<void(const T&)>;
    using OnError = std::function<void(const Failure&)>;
    // The callback is checked before the outcome, so a null one throws even on a failure, where it
    // would not be called.
    void MatchOk(const OnOk& onMatched) const {
        Require(onMatched != nullptr);
        if (IsSuccess()) onMatched(value);
    }
    void MatchError(const OnError& onMatched) const {
        Require(onMatched != nullptr);
        if (IsFailure()) onMatched(error);
    }
    // Both callbacks are needed whatever the outcome. On a success, a null onMatchedError throws
    // only after onMatchedOk has run.
    void Match(const OnOk& onMatchedOk, const OnError& onMatchedError) const {
        MatchOk(onMatchedOk);
        MatchError(onMatchedError);
    }

  private:
    static void Require(bool hasCallback) {
        if (!hasCallback) throw std::invalid_argument("Match callback is null!");
    }
};

// The login state that several answers share; the types derived from it add their own fields.
struct LoginResult {
    bool isGuest = false;
    std::string token, game_account;
    FIELDS(LoginResult, void, isGuest, token, game_account)
};

// The numbers start at 1, so 0 is none of these actions.
enum class LandingAction { Login = 1, Register = 2, Guest = 3 };

struct LandingLoginResult : LoginResult {
    LandingAction landing_action = LandingAction::Login;
    FIELDS(LandingLoginResult, LoginResult, landing_action)
};

// Stays an aggregate, so braces take the login first and then the points, as in UserQCoins{login,
// 5000}.
struct UserQCoins : LoginResult {
    int64_t points = 0;
    FIELDS(UserQCoins, LoginResult, points)
};

// StandInSDK answers a logout with it. It starts as false, so success has to be stated.
struct BoolResponse {
    bool isSuccess = false;
    FIELDS(BoolResponse, void, isSuccess)
};

struct AnnouncementUrls {
    std::vector<std::string> urls;
    FIELDS(AnnouncementUrls, void, urls)
};

struct AnnouncementUrl {
    std::string url;
    FIELDS(AnnouncementUrl, void, url)
};

struct AnnouncementInfo {
    int64_t publish_time = 0;
    FIELDS(AnnouncementInfo, void, publish_time)
};

// StandInSDK fills this by position, so a new field in the middle would shift the values after it.
struct UserProfile {
    std::string platform_account;
    int sex = 0;
    std::string nickname, birthday, email;
    FIELDS(UserProfile, void, platform_account, sex, nickname, birthday, email)
};

// The rest belongs to operations of the SDK that the game does not call.

struct SetupResponse {
    std::string game_account;
    FIELDS(SetupResponse, void, game_account)
};

struct BindingResponse {
    std::string client_id, platform_account, game_account, created_time;
    FIELDS(BindingResponse, void, client_id, platform_account, game_account, created_time)
};

struct OtpInfo {
    bool is_verified = false;
    std::string secret;
    FIELDS(OtpInfo, void, is_verified, secret)
};

struct UserInfo {
    struct Role {
        // Capitalised unlike the other fields, and to be kept so, since the name is also the key.
        std::string Key;
        int Value = 0;
        FIELDS(Role, void, Key, Value)
    };
    std::string email, user_id;
    Role role;
    int64_t created_time = 0;
    int platform = 0;
    OtpInfo otp_info;
    FIELDS(UserInfo, void, email, user_id, role, created_time, platform, otp_info)
};

// Nests UserInfo, which in turn holds the role and the OtpInfo, so the JSON has objects inside
// objects.
struct UserData {
    UserInfo user_info;
    std::string token, refresh_token;
    FIELDS(UserData, void, user_info, token, refresh_token)
};

}  // namespace Tavrin::TavrinSDK
