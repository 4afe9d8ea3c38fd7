#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/base/Http.h"
#include "game/net/Params.h"

// Gets "" for success, or else an error that is worded for the player. It may be absent. Made as
// {this, function} it is dropped with its component.
using PlatformCallback = engine::Handler<const std::string&>;
using PlatformUrlsCallback = engine::Handler<const std::string&, const std::vector<std::string>&>;

// All that the game asks of a publishing platform.
class IPlatformSDKStrategy {
  public:
    virtual ~IPlatformSDKStrategy() = default;

    virtual void Initialize(PlatformCallback callback) = 0;
    virtual void OpenLoginPage(PlatformCallback callback) = 0;
    virtual void OpenMemberCenterPage(PlatformCallback callback) = 0;
    virtual void OpenBindingPage(PlatformCallback callback) = 0;
    virtual void OpenTakeoverPage(PlatformCallback callback) = 0;
    virtual void RefreshToken(PlatformCallback callback) = 0;
    virtual void Logout(PlatformCallback callback) = 0;
    virtual void UpdateUserCoins(PlatformCallback callback) = 0;
    virtual void OpenDepositPage(PlatformCallback callback) = 0;
    virtual void GetAnnouncementUrls(const std::string& langTag, PlatformUrlsCallback callback) = 0;
    virtual void BuyProduct(PlatformCallback callback) = 0;
    virtual void RestorePurchase(PlatformCallback callback) = 0;

    virtual bool IsLogin() const = 0;
    virtual bool IsGuest() const = 0;
    virtual bool IsTakeOver() const = 0;
    virtual void SetTakeOver(bool value) = 0;
    virtual bool CanTakeOver() const = 0;
    virtual std::string GetGameAccount() const = 0;
    virtual int64_t GetCoins() const = 0;
    virtual std::string GetToken() const = 0;
    virtual bool CanDisplayCoinData() const = 0;
    virtual bool CanLogout() const = 0;
    virtual bool CanGuestPurchase() const = 0;
    virtual bool CanOpenMemberCenter() const = 0;
    virtual bool CanDisplayTakeOverButton() const = 0;

    // What requests to the game server carry: a block in the body of some, headers in all.
    virtual std::optional<Params> GetPlatformAPIParam(std::string& platformParamKey) const = 0;
    virtual engine::HttpHeaders GetSDKAPIHeader() const = 0;
};
