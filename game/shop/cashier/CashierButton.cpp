/*
 * Fills a card with one product, using the card it is given or else the lobby's window. The card's
 * refresh handler calls the same function again, so the card follows the product's state after a
 * purchase.
 */
#include "game/shop/cashier/CashierButton.h"

#include "game/lobby/LobbyMode.h"
#include "game/shop/cashier/CashierCard.h"
#include "game/shop/cashier/CashierPanel.h"

void CashierButton::InitializeButton(engine::Handler<> cb) {
    refreshCB = std::move(cb);
    DirectlyOpenCashierCard(cashierID, ui, autoSetActiveState);
}

void CashierButton::DirectlyOpenCashierCard(int cashierid, CashierCard* ui, bool autoSetActiveState) {
    LobbyMode* lobby = LobbyMode::instance();
    CashierCard* card = ui ? ui : lobby ? lobby->OpenUIByConfig<CashierCard>("2_lobby_cashierCard") : nullptr;
    if (!card) return;
    const auto product = CashierData::GetInstance().GetProduct(cashierid);
    // With the flag set, a purchase that uses up the product also ends here, through the refresh
    // below, and closes the card.
    if (!product || (autoSetActiveState && !product->CanBuy())) return card->Close();

    // The copy takes in id, card and flag, but not the static refreshCB, which is read when the
    // handler runs.
    const auto refresh = [=] {
        DirectlyOpenCashierCard(cashierid, card, autoSetActiveState);
        refreshCB();
    };
    card->Setup(product, {card, refresh}, CashierPanel::ShowDetailAlone);
}

void CashierButton_list::OpenCashierList() const {
    CashierPanel::OpenSpecifyCashier(cashierIDs);
}
