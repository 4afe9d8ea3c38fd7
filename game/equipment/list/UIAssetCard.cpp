/*
 * Fills a plain row from an asset and its master data, or blanks it when either is missing. Setup
 * picks between RefreshUI and ResetUI, so RefreshUI can use info unchecked.
 */
#include "game/equipment/list/UIAssetCard.h"

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

void UIAssetCard::Setup(std::shared_ptr<Asset> a, ClickCB cb, bool getInfo) {
    asset = std::move(a);
    clkCB = std::move(cb);
    // Without getInfo the info set beforehand stays in use.
    if (asset && getInfo) info = SerialDataInfo::GetDataInfoByID(asset->id);
    asset&& info ? RefreshUI() : ResetUI();
}

void UIAssetCard::ResetUI() {
    OptionalWidgets::Write(nameLabel, "");
    OptionalWidgets::Show(icon, false);
    OptionalWidgets::Show(texture, false);
    OptionalWidgets::Enable(clickButton, false);
}

void UIAssetCard::RefreshUI() {
    OptionalWidgets::Write(nameLabel, info->GetName());
    info->GetSprite(icon);
    OptionalWidgets::Show(texture, true);
    if (texture) info->GetTexture(texture);
    // ClickAsset calls the handler without a check, so the button is hidden when there is none.
    OptionalWidgets::Show(clickButton, static_cast<bool>(clkCB));
    OptionalWidgets::Enable(clickButton, true);
}
