#pragma once

#include "game/net/ServerAPI.h"
#include "game/shop/purchase/IAPManager.h"

// What all platforms do with the server's answer to a purchase.
class IAPCommon {
  public:
    // The callback of the command. It holds the loading overlay until the call ends, however it ends.
    ServerAPI::callback_sro AwaitAnswer(const IAP_Param& param) const;

    void PurchaseSucceed(const IAP_Param& param, const ServerResponseObject& response) const;  // failures too
    void LogEvent(const IAP_Param& param) const;
};
