/*
 * Offers the strategy's operations as free functions, so that callers need neither the object nor
 * its class. Each one fetches the strategy through InitializeSelf and passes its arguments on,
 * with no state or checks of its own. Operations that take a callback report through it, while the
 * queries return their value directly.
 */
#pragma once

#include "game/shell/platform/IPlatformSDKStrategy.h"

// The publishing platform, as the rest of the game sees it: every call goes to the edition's strategy, which
// lasts for the whole run. Nothing reaches the platform's SDK before Initialize.
namespace PlatformSDKManager {

// Making the strategy does not call its Initialize; that remains a separate step for the caller. A
// mere query such as IsLogin can be the call that makes it.
IPlatformSDKStrategy& InitializeSelf();  // makes the strategy at the first call

// clang-format off
inline void Initialize(PlatformCallback callback) { InitializeSelf().Initialize(callback); }
inline void OpenLoginPage(PlatformCallback callback) { InitializeSelf().OpenLoginPage(callback); }
inline void OpenMemberCenterPage(PlatformCallback callback) {
    InitializeSelf().OpenMemberCenterPage(callback);
}
inline void OpenBindingPage(PlatformCallback callback) { InitializeSelf().OpenBindingPage(callback); }
inline void OpenTakeoverPage(PlatformCallback callback) { InitializeSelf().OpenTakeoverPage(callback); }
inline void RefreshToken(PlatformCallback callback) { InitializeSelf().RefreshToken(callback); }
inline void Logout(PlatformCallback callback) { InitializeSelf().Logout(callback); }
inline void UpdateUserCoins(PlatformCallback callback) { InitializeSelf().UpdateUserCoins(callback); }
inline void OpenDepositPage(PlatformCallback callback) { InitializeSelf().OpenDepositPage(callback); }
// The handler here takes two arguments, the error text and the list of addresses, unlike the other
// operations.
inline void GetAnnouncementUrls(const std::string& langTag, PlatformUrlsCallback callback) {
    InitializeSelf().GetAnnouncementUrls(langTag, callback);
}
inline void BuyProduct(PlatformCallback callback) { InitializeSelf().BuyProduct(callback); }
inline void RestorePurchase(PlatformCallback callback) { InitializeSelf().RestorePurchase(callback); }

inline bool IsLogin() { return InitializeSelf().IsLogin(); }
inline bool IsGuest() { return InitializeSelf().IsGuest(); }
inline bool IsTakeOver() { return InitializeSelf().IsTakeOver(); }
// The one function in this group that changes something; the rest only ask.
inline void SetTakeOver(bool value) { InitializeSelf().SetTakeOver(value); }
inline bool CanTakeOver() { return InitializeSelf().CanTakeOver(); }
inline std::string GetGameAccount() { return InitializeSelf().GetGameAccount(); }
inline int64_t GetCoins() { return InitializeSelf().GetCoins(); }
inline std::string GetToken() { return InitializeSelf().GetToken(); }
inline bool CanDisplayCoinData() { return InitializeSelf().CanDisplayCoinData(); }
inline bool CanLogout() { return InitializeSelf().CanLogout(); }
inline bool CanGuestPurchase() { return InitializeSelf().CanGuestPurchase(); }
inline bool CanOpenMemberCenter() { return InitializeSelf().CanOpenMemberCenter(); }
inline bool CanDisplayTakeOverButton() { return InitializeSelf().CanDisplayTakeOverButton(); }

// The key is a non-const reference, so the strategy can write into the caller's string as well as
// return the block. An empty optional means there is no block.
inline std::optional<Params> GetPlatformAPIParam(std::string& platformParamKey) {
    return InitializeSelf().GetPlatformAPIParam(platformParamKey);
}
// Nothing is cached here, so the headers are asked of the strategy anew at each call.
inline engine::HttpHeaders GetSDKAPIHeader() { return InitializeSelf().GetSDKAPIHeader(); }
// clang-format on

}  // namespace PlatformSDKManager
