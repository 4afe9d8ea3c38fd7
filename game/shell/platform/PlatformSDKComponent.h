#pragma once

#include "engine/scene/Component.h"
#include "game/shell/platform/IPlatformSDKStrategy.h"

// Lets buttons open the platform's pages without code. The outcome goes to an event for templates, then to a
// callback for code.
class PlatformSDKComponent : public engine::Component {
  public:
    using Outcome = engine::Event<PlatformSDKComponent*, std::string>;

    Outcome loginCallback, memberCenterCallback, bindingPageCallback, takeoverPageCallback, logoutCallback,
        depositCallback;
    PlatformCallback s_loginCallback, s_memberCenterCallback, s_bindingPageCallback, s_takeoverPageCallback,
        s_logoutCallback, s_depositCallback;

    void OpenLoginPage();
    void OpenMemberCenterPage();
    void OpenBindingPage();
    void OpenTakeoverPage();
    void Logout();
    void OpenDepositPage();

  private:
    PlatformCallback Telling(const Outcome& event, const PlatformCallback& callback);

    FIELDS(PlatformSDKComponent, engine::Component, loginCallback, memberCenterCallback, bindingPageCallback,
           takeoverPageCallback, logoutCallback, depositCallback)
    ACTIONS(OpenLoginPage, OpenMemberCenterPage, OpenBindingPage, OpenTakeoverPage, Logout, OpenDepositPage)
};
