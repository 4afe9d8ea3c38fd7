/*
 * Answers every platform request on the spot, with fixed values for the queries. Each callback
 * runs before its method returns, so a caller must have its own state ready before the call. The
 * one thing changed outside is the static flag in ThirdPartyData that OpenBindingPage sets.
 */
#pragma once

#include "game/shell/platform/IPlatformSDKStrategy.h"
#include "game/shell/platform/ThirdPartyData.h"

// An edition without a platform account: everything succeeds at once, and nobody is logged in.
class DefaultStrategy : public IPlatformSDKStrategy {
  public:
    void Initialize(PlatformCallback callback) override { callback(""); }
    void OpenLoginPage(PlatformCallback callback) override { callback(""); }
    void OpenMemberCenterPage(PlatformCallback callback) override { callback(""); }
    void OpenBindingPage(PlatformCallback callback) override {
        // Set before the callback, which can then already read the account as bound.
        ThirdPartyData::isBoundPlatform = true;
        callback("");
    }
    void OpenTakeoverPage(PlatformCallback callback) override { callback(""); }
    void RefreshToken(PlatformCallback callback) override { callback(""); }
    void Logout(PlatformCallback callback) override { callback(""); }
    void UpdateUserCoins(PlatformCallback callback) override { callback(""); }
    void OpenDepositPage(PlatformCallback callback) override { callback(""); }
    // The list of addresses is empty, so the callback must cope with having none to show.
    void GetAnnouncementUrls(const std::string&, PlatformUrlsCallback callback) override { callback("", {}); }
    void BuyProduct(PlatformCallback callback) override { callback(""); }
    void RestorePurchase(PlatformCallback callback) override { callback(""); }

    bool IsLogin() const override { return false; }
    bool IsGuest() const override { return false; }
    bool IsTakeOver() const override { return false; }
    // The value is dropped, and IsTakeOver() stays false after any call.
    void SetTakeOver(bool) override {}
    bool CanTakeOver() const override { return false; }
    std::string GetGameAccount() const override { return ""; }
    int64_t GetCoins() const override { return 0; }
    std::string GetToken() const override { return ""; }
    bool CanDisplayCoinData() const override { return false; }
    bool CanLogout() const override { return false; }
    bool CanGuestPurchase() const override { return true; }
    bool CanOpenMemberCenter() const override { return false; }
    // Independent of CanTakeOver(), which is false here: showing the button and allowing the
    // takeover are separate questions.
    bool CanDisplayTakeOverButton() const override { return true; }

    std::optional<Params> GetPlatformAPIParam(std::string& platformParamKey) const override {
        // Clears the caller's string, so that no earlier key is left standing beside the missing
        // parameters.
        platformParamKey.clear();
        return std::nullopt;
    }
    engine::HttpHeaders GetSDKAPIHeader() const override { return {}; }
};
