#pragma once

#include "game/shell/platform/IPlatformSDKStrategy.h"
#include "game/shell/platform/TavrinAnswers.h"

// The account as the SDK last reported it.
struct TavrinData {
    bool m_isGuest = true;
    bool m_isTakeOver = false;  // says the game server's login
    std::string m_gameAccount;  // empty: not logged in
    std::string m_Token;
    int64_t m_Coins = 0;
};
using KaldData = TavrinData;  // the second platform keeps the same of its accounts

// This edition's platform. When a guest becomes a bound account, the caller's callback never runs: a dialog
// tells of the success and starts the game anew at the title.
class TavrinPlatformSDKStrategy : public IPlatformSDKStrategy {
  public:
    void Initialize(PlatformCallback callback) override;
    void OpenLoginPage(PlatformCallback callback) override;
    void OpenMemberCenterPage(PlatformCallback callback) override;
    void OpenBindingPage(PlatformCallback callback) override;
    void OpenTakeoverPage(PlatformCallback callback) override;
    void RefreshToken(PlatformCallback callback) override;
    void Logout(PlatformCallback callback) override;
    void UpdateUserCoins(PlatformCallback callback) override;
    void OpenDepositPage(PlatformCallback callback) override;
    void GetAnnouncementUrls(const std::string& langTag, PlatformUrlsCallback callback) override;
    void BuyProduct(PlatformCallback callback) override;
    void RestorePurchase(PlatformCallback callback) override { callback(""); }

    bool IsLogin() const override { return !m_data.m_gameAccount.empty(); }
    bool IsGuest() const override { return m_data.m_isGuest; }
    bool IsTakeOver() const override { return m_data.m_isTakeOver; }
    void SetTakeOver(bool value) override { m_data.m_isTakeOver = value; }
    bool CanTakeOver() const override { return true; }
    std::string GetGameAccount() const override { return m_data.m_gameAccount; }
    int64_t GetCoins() const override { return m_data.m_Coins; }
    std::string GetToken() const override { return m_data.m_Token; }
    bool CanDisplayCoinData() const override { return true; }
    bool CanLogout() const override { return IsLogin(); }
    bool CanGuestPurchase() const override { return false; }
    bool CanOpenMemberCenter() const override { return true; }
    bool CanDisplayTakeOverButton() const override { return true; }

    std::optional<Params> GetPlatformAPIParam(std::string& platformParamKey) const override;
    engine::HttpHeaders GetSDKAPIHeader() const override;

    static void BindAccountCB(const std::string& errorStr);
    static void BindAccount_s2(const std::string& newID);

  private:
    bool IsReady(const PlatformCallback& callback) const;  // refuses if it is not
    void TakeAccount(const Tavrin::TavrinSDK::LoginResult& account);
    void TakeCoins(const Tavrin::TavrinSDK::UserQCoins& balance);
    // Takes the account of an answer, then tells of the success.
    std::function<void(const Tavrin::TavrinSDK::LoginResult&)> TakingAccount(PlatformCallback callback);
    void ClearData();

    TavrinData m_data;
    bool m_isInitialComplete = false;
};
