#pragma once

#include "game/shop/purchase/IAPCommon.h"

// This edition's platform. Real money needs a bound account.
class TavrinIAP : public IIapPurchaseStrategy {
  public:
    explicit TavrinIAP(IAPCommon common = {}) : mIAPCommon(common) {}
    void Purchase(const IAP_Param& param) override;

  private:
    IAPCommon mIAPCommon;
};

// Takes no real money in this build.
class KaldoraIAP : public IIapPurchaseStrategy {
  public:
    explicit KaldoraIAP(IAPCommon common = {}) : mIAPCommon(common) {}
    void Purchase(const IAP_Param& param) override;

  private:
    IAPCommon mIAPCommon;
};

// For builds without a platform: refuses everything.
class EditorIAP : public IIapPurchaseStrategy {
  public:
    void Purchase(const IAP_Param& param) override;
};
