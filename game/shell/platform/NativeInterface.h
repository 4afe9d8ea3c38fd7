#pragma once

#include <cstdint>
#include <string>

#include "game/shell/platform/TavrinConfig.h"

namespace Tavrin::TavrinSDK {

// The platform's SDK. Every method returns at once and answers later, once for each task and from a thread of
// the SDK's own.
class NativeInterface {
  public:
    using Text = const std::string&;

    class Callback {
      public:
        // `json` is the answer, unless `error` holds {"code", "msg"}.
        virtual void callback(Text taskID, Text json, Text error) = 0;

      protected:
        ~Callback() = default;
    };

    virtual ~NativeInterface() = default;  // no answer comes after it

    virtual void setup(Text taskID, int64_t environment, const EnvironmentSettings& settings,
                       Callback& callback) = 0;
    virtual void getUserProfile(Text taskID, Callback& callback) = 0;
    virtual void getUserQCoins(Text taskID, Callback& callback) = 0;
    virtual void logout(Text taskID, Callback& callback) = 0;
    virtual void openLandingPage(Text taskID, Callback& callback) = 0;
    virtual void openBindingPage(Text taskID, Callback& callback) = 0;
    virtual void getToken(Text taskID, Callback& callback) = 0;
    virtual void openDepositPage(Text taskID, Callback& callback) = 0;
    virtual void openTakeoverPage(Text taskID, Callback& callback) = 0;
    virtual void openMemberCenterPage(Text taskID, bool isTakeover, Callback& callback) = 0;
    virtual void getAnnouncementUrl(Text taskID, Text locale, Callback& callback) = 0;
    virtual void getAnnouncementUrls(Text taskID, Text locale, Callback& callback) = 0;
    virtual void getAnnouncementInfo(Text taskID, Text locale, Callback& callback) = 0;
};

}  // namespace Tavrin::TavrinSDK
