// From the tap on a product's card to its rewards.
#include "game/shop/cashier/CashierCard.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shop/purchase/IAPManager.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"

// As it was at the tap: the row may show another product by the time that the answers come.
struct CashierCard::Order {
    // Sharing the product keeps it alive until the purchase has ended, even if the card drops it.
    Product product;
    // Product id and time of the tap, so product 12 at time 1000 gives "12_1000". The pre-check
    // and the purchase get the same text.
    std::string verify;
};

namespace {

// The first action opens the binding page, whose report is shown as a message; the second, empty
// one just lets the player decline.
void OfferToBindAccount() {
    const auto bind = [] {
        PlatformSDKManager::OpenBindingPage(
            [](const std::string& report) { ServerAPI::ShowSystemMessage(report, {}); });
    };
    UIPopUp_::Open(Caption::Get("99_purhcase_precheck_title"),
                   Caption::Get("0_SDKFailedWarning_Cashier_IsGuest"), bind, UIPopUp_::Action());
}

void ShowFailedPreCheck(int errorCode, const std::string& errorRes) {
    // For a lost connection the text comes from FailureDialog, otherwise from the reply. If it is
    // empty, the pop-up shows the general caption without a line break after it.
    const std::string reason =
        FailureDialog::IsLost(errorCode) ? FailureDialog().Text(errorCode, "") : errorRes;
    UIPopUp_::Open(Caption::Get("99_purhcase_precheck_title"),
                   Caption::Get("99_purhcase_precheckFailed") + (reason.empty() ? "" : "\n" + reason),
                   UIPopUp_::Action());
}

void ShowPurchased(const std::string& replyText) {
    // The reply is read with the type for the end of a battle, but only its finalRewards are used.
    // Without rewards nothing opens.
    APIData::ExitBattleResult reply;
    engine::readJson(replyText, reply);
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !reply.finalRewards || !reply.finalRewards->HasReward()) return;
    const std::vector<BattleReward> rewards = reply.finalRewards->GetRewardStuffs();
    // The rewards are revealed one step before the summary, which opens from the handler. The
    // handler keeps its own copy of the result, because reply is gone by then.
    lobby->rewards.RevealRewards({rewards.begin(), rewards.end()},
                                 {lobby, [lobby, result = reply.finalRewards] {
                                      lobby->rewards.OpenRewardSettleUI("2_cashier_ui_cashier_result", result,
                                                                        "", {});
                                  }});
}

}  // namespace

void CashierCard::Purchase() {
    if (!product) return;
    // Asked before anything is sent: a guest who may not buy is led to binding an account, and no
    // order is made.
    if (!PlatformSDKManager::CanGuestPurchase() && PlatformSDKManager::IsGuest()) return OfferToBindAccount();

    const int64_t time = IAPManager::ConvertToUnixTimestamp(engine::time().now());
    const Order order{product, engine::compose("{0}_{1}", product->id, time)};
    // The order passes from here to Confirm and Buy only if the pre-check succeeds. The usual
    // failure dialog is silenced, as ShowFailedPreCheck opens its own pop-up.
    ServerAPI::CashierPreCheck(
        order.verify, Request(this, FailureDialog::Silent())
                          .OnFailure(ShowFailedPreCheck)
                          .Read<APIData::Response>([this, order](APIData::Response&) { Confirm(order); }));
}

void CashierCard::Confirm(const Order& order) {
    // Cards with purchasNeedDoubleCheck off skip the question and buy at once.
    if (!purchasNeedDoubleCheck) return Buy(order);
    const CashierData::Product& pack = *order.product;
    UIPopUp_::Open(Caption::Get("99_purchase_askTitle_cashier"),
                   engine::compose(Caption::Get("99_purhcase_askMsg_cashier"), pack.GetName(),
                                   pack.GetCurreny(), pack.GetPrice()),
                   {this, [this, order] { Buy(order); }}, UIPopUp_::Action(),
                   Caption::Get("99_purhcase_askMsg_ok"), Caption::Get("99_purhcase_askMsg_no"));
}

void CashierCard::Buy(const Order& order) {
    IAPManager* iapManager = IAPManager::OfLobby();
    if (!iapManager) return;
    // The purchase may end long after this call. So the handler holds a Ref to the card, which can
    // be tested, and a copy of refreshCB, which a later Setup of the card cannot replace.
    const auto ended = [card = engine::Ref<CashierCard>(this), refresh = refreshCB](
                           const std::optional<FailReason>& failure, const std::string& replyText) {
        if (!failure) {
            refresh();  // closes the pack's details first: what opens next must lie above them
            return ShowPurchased(replyText);
        }
        // A failure without a message ends quietly here, with neither a pop-up nor a refresh.
        if (failure->errorMsg.empty()) return;
        UIPopUp_::Open(failure->errorTitle.empty() ? Caption::Get("uipop_system") : failure->errorTitle,
                       failure->errorMsg, [card, refresh, closes = failure->closeCashierCard] {
                           // The refresh comes first and may remove or refill the card, which is
                           // why the card is tested only after it.
                           refresh();
                           if (card && closes) card->Close();
                       });
    };
    iapManager->Purchase({order.product, order.verify, ended});
}
