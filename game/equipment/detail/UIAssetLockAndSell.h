/*
 * Declares the component that shows an asset's lock and sells it; the opener hands over the asset
 * and a callback that runs once the sale has succeeded.
 */
#pragma once

#include <memory>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "game/masterdata/records/Asset.h"
#include "game/ui/screens/HasQuotes.h"

class UIButton;

// The lock of a piece or card, and the button that sells it.
class UIAssetLockAndSell : public engine::Component, public HasQuotes {
  public:
    using SellCallback = engine::Handler<>;

    void Setup(const std::string& assetID, SellCallback cb);
    void Setup(std::shared_ptr<Asset> asset, SellCallback cb);  // hides without one
    void Clear();
    void RefreshSellButton(bool otherConditionMatch);

    void ClickLocker();
    void SellAsset();  // asks first
    void RefreshQuotes() override;

    // Reads the lock again each frame, so a change made elsewhere to the shared asset shows
    // without another Setup.
    void frame() override { ShowLock(); }

  private:
    void Sell(const Asset& sold);
    void ShowLock();
    void LockChanged(const std::string& assetID);

    engine::Ref<engine::Object> isLocked, unlock;
    engine::Ref<UIButton> sellBtn;
    std::shared_ptr<Asset> asset;
    SellCallback sellCB;
    // One flag for each request under way; the two don't block each other.
    bool isConnecting = false, isSelling = false;

    FIELDS(UIAssetLockAndSell, engine::Component, isLocked, unlock, sellBtn)
    ACTIONS(ClickLocker, SellAsset)
};
