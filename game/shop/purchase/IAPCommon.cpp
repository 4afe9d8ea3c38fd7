/*
 * Turns the server's answer to a purchase into tracking events and a call of the buyer's callback.
 * AwaitAnswer wraps PurchaseSucceed for the server command; PurchaseSucceed passes the reply
 * through ProcessUpdateUserData, whose outcome picks the success or the failure branch.
 */
#include "game/shop/purchase/IAPCommon.h"

#include "game/shell/platform/TrackLogController.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ProcessUpdateUserData.h"

ServerAPI::callback_sro IAPCommon::AwaitAnswer(const IAP_Param& param) const {
    // Copies of this object and of the param travel with the callback, so the answer may outlive
    // the strategy that asked for it.
    return [*this, param, overlay = UILoading::Open()](const ServerResponseObject& response) {
        PurchaseSucceed(param, response);
    };
}

void IAPCommon::PurchaseSucceed(const IAP_Param& param, const ServerResponseObject& response) const {
    const auto merged = [&](bool isFailed, int errorCode, const std::string& errorRes, const auto&) {
        if (!isFailed) {
            LogEvent(param);
            return param.Callback_PurchaseCallBack(std::nullopt, response.Result);
        }
        const FailureDialog words{.lost = "2_cashier_ui_cashier_result",
                                  .refused = "2_cashier_ui_cashier_result"};
        // Other errors reach the buyer as -1, while the text is still chosen by the real code.
        const int code = errorCode == ServerAPI::NOT_ENOUGH_COIN ? errorCode : -1;
        param.Callback_PurchaseCallBack(FailReason{code, words.Text(errorCode, errorRes)}, "");
    };
    ServerAPI::ProcessUpdateUserData(response, true, merged);
}

void IAPCommon::LogEvent(const IAP_Param& param) const {
    const CashierData::Price* price =
        CashierData::GetInstance().GetPriceByProductID(param.product->productID);
    TrackLogController& analytics = TrackLogController::GetInstance();
    analytics.LogEvent({TrackLogType::purchase});
    analytics.LogEvent({TrackLogType::revenue, price ? std::optional(*price) : std::nullopt});
}
