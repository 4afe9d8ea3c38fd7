/*
 * Shows whether one asset is locked, switches that lock on the server and sells the asset after a
 * question. Setup chooses the asset; each request raises a flag that holds back a second one until
 * it has finished. After a lock request the asset is read again from ClientData by its ID, and an
 * open backpack is told as well.
 */
#include "game/equipment/detail/UIAssetLockAndSell.h"

#include "engine/base/Text.h"
#include "game/equipment/list/UIAssetPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/AssetLocker.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void UIAssetLockAndSell::Setup(const std::string& assetID, SellCallback cb) {
    Setup(ClientData::instance().GetAsset(assetID), std::move(cb));
}

void UIAssetLockAndSell::Setup(std::shared_ptr<Asset> shown, SellCallback cb) {
    if (!shown) return object()->setActive(false);
    asset = std::move(shown);
    sellCB = std::move(cb);
    RefreshSellButton(true);
    ShowLock();
}

void UIAssetLockAndSell::Clear() {
    asset = nullptr;
    RefreshSellButton(false);
    ShowLock();
}

void UIAssetLockAndSell::ShowLock() {
    OptionalWidgets::Show(isLocked, asset && asset->isLocked);
    OptionalWidgets::Show(unlock, asset && !asset->isLocked);
}

// The button stays visible and is only disabled: without an asset, when the asset can't be sold,
// or when the caller's own condition fails.
void UIAssetLockAndSell::RefreshSellButton(bool otherConditionMatch) {
    OptionalWidgets::Show(sellBtn, true);
    OptionalWidgets::Enable(sellBtn, otherConditionMatch && asset && asset->CanSell());
}

void UIAssetLockAndSell::ClickLocker() {
    // The asset is tested first, so that a click without one doesn't leave isConnecting set with
    // no request to clear it.
    if (!asset || std::exchange(isConnecting, true)) return;
    const bool isCard = asset->GetAssetType() == SerialDataInfo::Type::CARD;
    ServerAPI::LockAssets(
        isCard ? "Card" : "Asset", {{asset->assetID, !asset->isLocked}},
        Request(this, {})
            .WithoutOverlay()
            .Finally([this] { isConnecting = false; })
            .Merge([this, assetID = asset->assetID](const auto&) { LockChanged(assetID); }));
}

// Another asset may have been set up while the request ran, so this widget redraws only if it
// still shows the one that changed. The backpack is told in either case.
void UIAssetLockAndSell::LockChanged(const std::string& assetID) {
    if (asset && asset->assetID == assetID) Setup(assetID, sellCB);
    engine::Object* backpack =
        LobbyMode::instance() ? LobbyMode::instance()->GetUIByConfig("2_lobby_asset_equip") : nullptr;
    if (auto* panel = backpack && backpack->isActive() ? backpack->get<UIAssetPanel>() : nullptr)
        panel->RefreshAssetCB(ClientData::instance().GetAsset(assetID), -1);
}

void UIAssetLockAndSell::RefreshQuotes() {
    if (asset) LockChanged(asset->assetID);
}

void UIAssetLockAndSell::SellAsset() {
    if (!asset || isSelling) return;
    const Row<SerialDataInfo> info = SerialDataInfo::GetDataInfoByID(asset->id);
    // The question keeps its own hold on the asset, so OK sells the piece that was named in it
    // even if another has been set up since.
    UIPopUp_::Open(Caption::Get("2_equip_sell"),
                   engine::compose(Caption::Get("2_equip_sell_ask"), info ? info->GetName() : ""),
                   {this, [this, offered = asset] { Sell(*offered); }}, UIPopUp_::Action());
}

void UIAssetLockAndSell::Sell(const Asset& sold) {
    using enum SerialDataInfo::Type;
    const auto kind = sold.GetAssetType();
    isSelling = true;
    ServerAPI::DoAction(
        kind == EQUIPMENT ? "equip"
        : kind == CARD    ? "card"
                          : "",
        "sell", sold.assetID, "", std::nullopt,
        Request(this, {}).Finally([this] { isSelling = false; }).Merge([this](const auto&) { sellCB(); }));
}
