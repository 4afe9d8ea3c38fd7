/*
 * Ties the shop to the lobby. StartShop fills two lobby hooks, one that makes the purchase service
 * and one that turns a banner into a cashier button, and then registers what each command type
 * does with a command's parameters. The presets hand these parameters to a panel or card, while
 * CASHIER_BUTTON runs an action of its own.
 */
#include "game/shop/StartShop.h"

#include "game/lobby/LobbyHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/shop/UICommercePanel.h"
#include "game/shop/cashier/CashierButton.h"
#include "game/shop/cashier/CashierCard.h"
#include "game/shop/goods/UIShopPanel.h"
#include "game/shop/purchase/PurchaseStrategies.h"

namespace {

void PresetShopTab(UICommercePanel& panel, const CommandData& command) {
    panel.PresetSelect("shop", command.param1, command.param2, -1);
    // A command without a handler leaves the one that the panel already has.
    if (command.closeCB) panel.closeCB = command.closeCB;
}

void PresetLoneShop(UIShopPanel& panel, const CommandData& command) {
    panel.PresetSelect(command.param1, command.param2, "");
    if (command.closeCB) panel.closeCB = command.closeCB;
}

void PresetCashierTab(UICommercePanel& panel, const CommandData& command) {
    // Here param1 is a product's id, not a shop's; the two -1 choose neither shop nor goods.
    panel.PresetSelect("cashier", -1, -1, command.param1);
}

void PresetLoneCard(CashierCard& card, const CommandData& command) {
    card.Setup(nullptr, {}, {}, false);  // an unknown product must not show the last one
    // Offer returns early for an unknown id, so the card then stays closed; for a known one it is
    // set up again and shown.
    card.Offer(command.param1, {});
}

void LinkBannerToProduct(engine::Object& banner, int cashierID) {
    auto* button = banner.getBelow<CashierButton>(true);
    if (!button) return;
    // The id has to be set first, because InitializeButton reads it at once to fill the card.
    button->cashierID = cashierID;
    button->InitializeButton({});
}

}  // namespace

void StartShop() {
    lobbyHooks.shop.MakeIAPManager = [] {
        return std::make_shared<IAPManager>(std::make_unique<TavrinIAP>());
    };
    lobbyHooks.shop.LinkCashierButton = LinkBannerToProduct;

    CommandManager::AddPreset<UICommercePanel>(CommandType::SHOP, PresetShopTab);
    CommandManager::AddPreset<UIShopPanel>(CommandType::SHOP_ABOVE, PresetLoneShop);
    CommandManager::AddPreset<UICommercePanel>(CommandType::SHOP_ABOVE, PresetShopTab);
    CommandManager::AddPreset<UICommercePanel>(CommandType::CASHIER, PresetCashierTab);
    CommandManager::AddPreset<CashierCard>(CommandType::EXPRESS_CASHIER, PresetLoneCard);
    CommandManager::SetAction(CommandType::CASHIER_BUTTON, [](const CommandData& command) {
        CashierButton::DirectlyOpenCashierCard(command.param1, nullptr, true);
    });
}
