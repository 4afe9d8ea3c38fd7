/*
 * Shows a piece of equipment with its costs and, where the template has a slot, collects the
 * duplicate to be used up. Setup stores the callback and hands over to ItemConsumer, Prepare finds
 * the piece, and InitializeUI checks the costs. The selector's answer comes back through
 * SelectEquip_selectorCB, after which UpdateResourceEquipUI decides again whether OK is available.
 */
#include "game/cards/dialogs/ItemConsumerForEquip.h"

#include "game/cards/CardHooks.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// The base class gets an empty OK action, because this class calls its own callback, which also
// takes the duplicate.
void ItemConsumerForEquip::Setup(const std::string& AssetID, std::vector<Stuff> fixedConsume, OkCallback onOk,
                                 Action onNo, const std::string& title, const Texts& ability_json,
                                 const Texts& str, const std::string& askTitle, const std::string& askContent,
                                 const std::string& hint) {
    okCB_select = std::move(onOk);
    ItemConsumer::Setup(AssetID, std::move(fixedConsume), {}, std::move(onNo), title, ability_json, str,
                        askTitle, askContent, hint);
}

bool ItemConsumerForEquip::Prepare(const std::string& AssetID, const Texts&, const Texts&) {
    ResetUI();
    selectEquip = nullptr;
    // An empty AssetID keeps the piece of the last setup, while the duplicate chosen for it has
    // already been dropped.
    if (!AssetID.empty()) equip = ClientData::instance().GetAsset(AssetID);
    if (equip && equipUI) equipUI->Setup(0, equip);
    return equip != nullptr;
}

// The duplicate is no row of the costs: it has the slot.
void ItemConsumerForEquip::InitializeUI() {
    prediceConsumeEnough =
        equip &&
        ShowCosts(LookUp::all(consumeList, [this](const Stuff& cost) { return cost.id != equip->id; }));
    UpdateResourceEquipUI();
}

void ItemConsumerForEquip::UpdateResourceEquipUI() {
    OkAvailible(prediceConsumeEnough && (selectEquip || !selectEquipUI));
    if (!selectEquipUI) return;
    if (selectEquip)
        selectEquipUI->Setup(0, selectEquip, {this, &ItemConsumerForEquip::SelectEquip_changeTarget});
    OptionalWidgets::Show(selectEquipUI, selectEquip != nullptr);
    OptionalWidgets::Show(emptySelectEquip, !selectEquip);
}

void ItemConsumerForEquip::SelectEquip_changeEmptyTarget() {
    if (!selectEquipUI || !equip) return;
    // A duplicate has the same id, another assetID and can be sold; the test is true for
    // everything else, including the piece itself.
    const auto isNoDuplicate = [this](const Asset& piece) {
        return piece.id != equip->id || piece.assetID == equip->assetID || !piece.CanSell();
    };
    const Row<EquipmentInformation> row = EquipmentData::GetDataInfo(equip->id);
    cardHooks.SelectEquipment(ClientData::instance().GetAssetForSpecifyFilter(isNoDuplicate),
                              row && row->IsIsntEquipment() ? DisplayTypeData::EQUIP_ISNT_EQUIP_LIMIT_BREAK
                                                            : DisplayTypeData::EQUIP_ISEQUIPMENT_LIMIT_BREAK,
                              {this, &ItemConsumerForEquip::SelectEquip_selectorCB});
}

void ItemConsumerForEquip::SelectEquip_selectorCB(const std::vector<std::shared_ptr<Asset>>& select) {
    // An empty selection keeps the duplicate chosen before.
    if (select.empty()) return;
    selectEquip = select.front();
    UpdateResourceEquipUI();
}

void ItemConsumerForEquip::Ok() {
    // Both are copied first, so the call doesn't depend on what ItemConsumer::Ok does to the
    // dialog.
    const OkCallback chosen = okCB_select;
    const std::shared_ptr<Asset> duplicate = selectEquip;
    ItemConsumer::Ok();
    chosen(duplicate);
}
