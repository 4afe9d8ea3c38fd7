/*
 * Shows a tapped asset in the panel subInfo next to the list, and sells more room for assets. A
 * tap stores the asset's id in selectingCardID, and OpenProfile later looks that id up to open the
 * full detail through the base class. Enlarging runs through UIIncreasePanel, which gets one
 * callback to send the request and one to refresh the held number.
 */
#include "game/equipment/list/UIAssetPanelOverwriteClick.h"

#include "game/equipment/list/HoldingNumber.h"
#include "game/equipment/list/UIIncreasePanel.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

void UIAssetPanelOverwriteClick::enabled() {
    OptionalWidgets::Show(nonSelectedSubHint, true);
    OptionalWidgets::Show(subInfo, false);
    OptionalWidgets::Show(addSizeButton, displayType != DisplayTypeData::EQUIP_ISNT_EQUIP);
    UIAssetPanel::enabled();
}

void UIAssetPanelOverwriteClick::OpenAssetDetail(UITemplateCard* ui, std::shared_ptr<Asset> asset) {
    if (!asset) return;
    // Without a sub panel the tap falls back to ClickAssetCB, and selectingCardID stays as it was.
    if (!subInfo) return ClickAssetCB(ui, std::move(asset));
    selectingCardID = asset->assetID;
    MarkRows();
    OptionalWidgets::Show(nonSelectedSubHint, false);
    if (auto* detail = dynamic_cast<UIEquipmentInfo*>(subInfo.get()))
        return detail->InitialForDetail(0, std::move(asset), DetailCallbacks(), -1);
    subInfo->Setup(0, std::move(asset));
}

void UIAssetPanelOverwriteClick::OpenProfile() {
    // The qualified call skips the override above, which would only fill subInfo again.
    UIAssetPanel::OpenAssetDetail(nullptr, ClientData::instance().GetAsset(selectingCardID));
}

void UIAssetPanelOverwriteClick::ClickAddAssetSize() {
    const std::optional<IncreaseConsumeData> step = IncreaseConsumeData::NextAssetExpansion();
    if (!step) return UIPopUpNoReply::Quick(Caption::Get("ui_increasePanel_times_reachMax"));
    const auto AddAssetSize_callAPI = [](const IncreaseConsumeData& data, ServerAPI::callback_sro response) {
        UseItemCache::Clear();
        // UseItem takes no item argument, so what is paid has to lie in the cache before the call.
        UseItemCache::stuffs = {data.consume};
        ServerAPI::UseItem(UseItemType::USE, std::move(response));
    };
    const auto AddAssetSize_apiCB = [this](const IncreaseConsumeData&) {
        if (holdingNumber) holdingNumber->RefreshUI();
    };
    UIIncreasePanel::Open(*step, AddAssetSize_callAPI, {this, AddAssetSize_apiCB});
}
