#pragma once

#include "engine/base/Handler.h"
#include "game/lobby/LobbyInterfaces.h"
#include "game/net/apidata/CashierData.h"

// Why a purchase has failed, ready to be shown.
struct FailReason {
    int errorCode = -1;  // or NOT_ENOUGH_COIN
    std::string errorMsg = {};
    std::string errorTitle = {};  // empty: the usual one
    bool closeCashierCard = false;
};

struct IAP_Param {
    std::shared_ptr<CashierData::Product> product;
    std::string verify;  // names the order: the product's id and a time
    // With a reason, or else with the text of the reply.
    engine::Handler<const std::optional<FailReason>&, const std::string&> Callback_PurchaseCallBack;
};

// How one publishing platform pays.
class IIapPurchaseStrategy {
  public:
    virtual ~IIapPurchaseStrategy() = default;
    virtual void Purchase(const IAP_Param& param) = 0;
};

// Buys products the way of the edition's platform.
class IAPManager : public PurchaseService {
  public:
    explicit IAPManager(std::unique_ptr<IIapPurchaseStrategy> strategy)
        : iapPurchaseStrategy(std::move(strategy)) {}

    static IAPManager* OfLobby();  // none outside it
    static int64_t ConvertToUnixTimestamp(engine::DateTime date) { return date.unixSeconds() * 1000; }

    void Purchase(const IAP_Param& param) { iapPurchaseStrategy->Purchase(param); }

  private:
    std::unique_ptr<IIapPurchaseStrategy> iapPurchaseStrategy;
};
