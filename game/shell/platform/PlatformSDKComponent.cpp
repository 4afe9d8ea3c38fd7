/*
 * Forwards each page action to PlatformSDKManager, with the event and the callback of that action
 * joined into one handler by Telling.
 */
#include "game/shell/platform/PlatformSDKComponent.h"

#include "game/shell/platform/PlatformSDKManager.h"

// Both are members: they live as long as the handler's target.
PlatformCallback PlatformSDKComponent::Telling(const Outcome& event, const PlatformCallback& callback) {
    // The event and the callback are captured by reference, not copied, so whatever they hold when
    // the answer comes is what gets called, even if it was set after the page opened.
    return {this, [this, &event, &callback](const std::string& text) {
                event(this, text);
                callback(text);
            }};
}

void PlatformSDKComponent::OpenLoginPage() {
    PlatformSDKManager::OpenLoginPage(Telling(loginCallback, s_loginCallback));
}

void PlatformSDKComponent::OpenMemberCenterPage() {
    PlatformSDKManager::OpenMemberCenterPage(Telling(memberCenterCallback, s_memberCenterCallback));
}

void PlatformSDKComponent::OpenBindingPage() {
    PlatformSDKManager::OpenBindingPage(Telling(bindingPageCallback, s_bindingPageCallback));
}

void PlatformSDKComponent::OpenTakeoverPage() {
    PlatformSDKManager::OpenTakeoverPage(Telling(takeoverPageCallback, s_takeoverPageCallback));
}

void PlatformSDKComponent::Logout() {
    PlatformSDKManager::Logout(Telling(logoutCallback, s_logoutCallback));
}

void PlatformSDKComponent::OpenDepositPage() {
    PlatformSDKManager::OpenDepositPage(Telling(depositCallback, s_depositCallback));
}
