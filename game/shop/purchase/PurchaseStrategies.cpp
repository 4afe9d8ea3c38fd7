/*
 * Decides per platform whether a purchase goes to the server or is refused on the spot. TavrinIAP
 * and KaldoraIAP check the login first, then let products without a real-money price through, and
 * treat real money last; EditorIAP checks nothing. Commands report later through IAPCommon, while
 * a refusal calls the purchase callback before Purchase returns.
 */
#include "game/shop/purchase/PurchaseStrategies.h"

#include "engine/base/Log.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/platform/PlatformSDKManager.h"

namespace {

void RefusePurchase(const IAP_Param& param, const std::string& platform, const std::string& text) {
    engine::logInfo("[" + platform + " CheckPurchase Fail]");
    // The error code keeps its default of -1, and the empty title stands for the usual one.
    param.Callback_PurchaseCallBack(FailReason{.errorMsg = text}, "");
}

std::string RefusalText(const std::string& captionKey) {
    return Caption::Get("2_cashier_ui_cashier_result") + "\n" + Caption::Get(captionKey);
}

}  // namespace

// The guest check stands behind the branch for other payment, so a guest is refused just for real
// money.
void TavrinIAP::Purchase(const IAP_Param& param) {
    if (!PlatformSDKManager::IsLogin())
        RefusePurchase(param, "Tavrin", RefusalText("2_cashier_ui_cashier_result_SDK_NoLogin"));
    else if (!param.product->IsPaiedByRealMoney())
        ServerAPI::CashierForNotRealMoney(param.verify, mIAPCommon.AwaitAnswer(param));
    else if (PlatformSDKManager::IsGuest())
        RefusePurchase(param, "Tavrin", RefusalText("2_cashier_ui_cashier_result_SDK_isGuest"));
    else
        ServerAPI::CashierForTavrin(param.verify, mIAPCommon.AwaitAnswer(param));
}

void KaldoraIAP::Purchase(const IAP_Param& param) {
    if (!PlatformSDKManager::IsLogin())
        RefusePurchase(param, "Kaldora", RefusalText("2_cashier_ui_cashier_result_SDK_NoLogin"));
    else if (!param.product->IsPaiedByRealMoney())
        ServerAPI::CashierForNotRealMoney(param.verify, mIAPCommon.AwaitAnswer(param));
    else
        RefusePurchase(param, "Kaldora", "Can not Purchase at Editor by Kaldora");
}

void EditorIAP::Purchase(const IAP_Param& param) {
    param.Callback_PurchaseCallBack(
        FailReason{-1, Caption::Get("2_cashier_invalid_platform"), Caption::Get("uipop_system")}, "");
}
