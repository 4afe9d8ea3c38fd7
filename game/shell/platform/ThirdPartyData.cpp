/*
 * Opens the platform's binding page and shows its answer in a system dialog; the account passed in
 * is not used.
 */
#include "game/shell/platform/ThirdPartyData.h"

#include "game/masterdata/language/Caption.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/ui/screens/UIPopUp_.h"

void ThirdPartyData::BindAccount(const std::string&) {
    PlatformSDKManager::OpenBindingPage([](const std::string& text) {
        UIPopUp_::Open(Caption::Get("uipop_system"), text, UIPopUp_::Action());
    });
}
