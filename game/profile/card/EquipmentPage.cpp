/*
 * Shows the slots of a card in two lists, split by whether the slot's type is a rune, and lets the
 * player change what is in them. Show fills the lists one after the other; on the way each filled
 * row adds its build id to a shared vector, which then goes to the build list. Rows get their
 * callbacks in SetupSlot: refining updates stats, buttons and hints in place, while putting on and
 * taking off goes through the selector to the server and ends in a refresh of the whole profile.
 * Presets are left to their own panel.
 */
#include "game/profile/card/EquipmentPage.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/cards/lists/CardGrid.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/equipment/builds/UIBuildInfoList.h"
#include "game/equipment/detail/UIEquipType.h"
#include "game/equipment/detail/UIEquipmentInfo.h"
#include "game/equipment/list/UIAssetPanel.h"
#include "game/equipment/presets/UIPresetPanel.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/net/Params.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/card/StatsPage.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/lists/Rows.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// The key under which a card's references hold the piece of a slot: slot 2 gives the prefix
// followed by 2.
std::string SlotKey(int slot) {
    return AttributeKey::Card::weaponSlot + std::to_string(slot);
}

// A type without a data row counts as equipment, so its slot still lands in one of the two lists.
bool IsRuneType(int type) {
    const Row<EquipTypeInformation> row = EquipTypeData::GetDataInfo(type);
    return row && row->isntEquipment;
}

// One row that can be filled or improved is enough to light a hint. On another player's profile
// the rows aren't asked, and both hints are hidden. An upgrade counts only where the slot holds a
// piece.
void ShowSlotHints(const BaseScrollView* list, engine::Object* equipHint, engine::Object* upgradeHint) {
    bool canEquip = false, canUpgrade = false;
    if (!ProfileState::isOtherPlayerData)
        for (const UIEquipmentInfo* row : CardGrid::CellsOf<UIEquipmentInfo>(list)) {
            canEquip |= row->canEquip;
            canUpgrade |= row->thisAsset &&
                          (row->canLimitBreak || row->canRefine || row->canRefineBonus || row->canRareUp);
        }
    OptionalWidgets::Show(equipHint, canEquip);
    OptionalWidgets::Show(upgradeHint, canUpgrade);
}

// Callers must check for null, which is logged here.
UIPresetPanel* PresetPanel() {
    UIPresetPanel* panel = UIPresetPanel::GetInstance();
    if (!panel) engine::logWarning("Get PresetPanel failed.");
    return panel;
}

}  // namespace

engine::Routine<> EquipmentPage::Show() {
    // Both lists append to buildIDs while they fill, so it is emptied before the first and handed
    // on after the second. Otherwise builds of the card shown before would stay in it.
    buildIDs.clear();
    co_await UpdateEquipList_isntEquip();
    co_await UpdateEquip2List();
    if (simpleBuildList) simpleBuildList->Setup(buildIDs);
}

void EquipmentPage::ScrollToStart() {
    for (BaseScrollView* list : {equipScrollView, equip2ScrollView})
        if (list) list->Refresh(ScrollTarget::Start);
}

engine::Routine<> EquipmentPage::UpdateEquipList_isntEquip() {
    if (!equipScrollView) co_return;
    const std::vector<int> slots = SlotsOfKind(true);
    // Comes before the list is awaited, so the copies don't wait for its rows.
    ShowSlotCopies(slots);
    const auto setup = [this](int, int slot, BaseScrollViewObject* row, bool& res) {
        // Here the slot number also serves as the row's place, unlike in the equipment list, where
        // rows are counted without gaps.
        res = SetupSlotRow(row, slot, slot) != nullptr;
    };
    equipScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await equipScrollView->ShowList(slots, setup, {}, ScrollTarget::Start);
    ShowSlotHints(equipScrollView, hint_isntEquipment_canEquip, hint_isntEquipment_canUpgrade);
}

engine::Routine<> EquipmentPage::UpdateEquip2List() {
    if (!equip2ScrollView) co_return;
    // place is the position in the list and slot the index on the card. With runes in slots 0 and
    // 1 and equipment in 2 and 3, slot 2 has place 0. Mixing them up would show or change the
    // wrong piece.
    const auto setup = [this](int place, int slot, BaseScrollViewObject* row, bool& res) {
        UIEquipmentInfo* widget = SetupSlotRow(row, place, slot);
        res = widget != nullptr;
        if (!widget) return;
        if (widget->clickContainer) {
            // The button is named by slot, not by place, so its ID stays with the slot. It is set
            // before RegisterID, which has to find the new name.
            widget->clickContainer->buttonID = "EquipedEquipment_" + std::to_string(slot);
            widget->clickContainer->RegisterID();
        }
        if (engine::Object* parent = ListRows::At(equip2overwriteTranform, place))
            row->object()->setParent(parent, engine::Placement::Reset);
    };
    equip2ScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await equip2ScrollView->ShowList(SlotsOfKind(false), setup, {}, ScrollTarget::Start);
    ShowSlotHints(equip2ScrollView, hint_equipment_canEquip, hint_equipment_canUpgrade);
}

// Returns slot indices in ascending order. Types of rune, equipment, rune give {0, 2} for true and
// {1} for false.
std::vector<int> EquipmentPage::SlotsOfKind(bool isntEquipment) const {
    std::vector<int> slots;
    for (int slot = 0; slot < std::ssize(shown.cardInfo->equipmentType); ++slot)
        if (IsRuneType(shown.cardInfo->equipmentType[slot]) == isntEquipment) slots.push_back(slot);
    return slots;
}

// Null means an empty slot, whether the key is missing, its id is empty or no asset is found.
// Another player's pieces aren't among the user's own assets and are looked up in targetTempAsset.
std::shared_ptr<Asset> EquipmentPage::PieceIn(int slot) const {
    const std::string* assetID = shown.card->reference.get(SlotKey(slot));
    if (!assetID || assetID->empty()) return nullptr;
    const ClientData& data = ClientData::instance();
    return ProfileState::isOtherPlayerData ? LookUp::first(data.targetTempAsset, &Asset::assetID, *assetID)
                                           : data.GetAsset(*assetID);
}

// Returns null when the row has no widget; the callers turn that into res = false.
UIEquipmentInfo* EquipmentPage::SetupSlotRow(BaseScrollViewObject* row, int place, int slot) {
    auto* widget = row->object()->get<UIEquipmentInfo>();
    if (!widget) {
        engine::logWarning(engine::compose("Didn't attach UIEquipmentlInfo script. (slot: {0})", slot));
        return nullptr;
    }
    SetupSlot(*widget, place, slot);
    // Place 4 becomes 004, so that the order also holds when names are compared as text.
    row->SetupUID(engine::compose("{0:000}", place));
    // Empty slots count as build 0, and only ids above 0 are collected. Two pieces of one build
    // add its id twice.
    if (const int build =
            widget->thisAsset ? widget->thisAsset->GetAttribute(AttributeKey::Equip::buildID) : 0;
        build > 0)
        buildIDs.push_back(build);
    return widget;
}

// Shared by list rows and rune copies. The slot must be a valid index into equipmentType, as it
// isn't checked here. A filled slot is done after InitialForDetail and the two optional widgets;
// an empty one goes on to show its type's icon and name instead.
void EquipmentPage::SetupSlot(UIEquipmentInfo& widget, int place, int slot) {
    const std::shared_ptr<Asset> piece = PieceIn(slot);
    const int type = shown.cardInfo->equipmentType[slot];
    const UIEquipmentInfo::Changed refined(this, &EquipmentPage::RefineEquipCB);
    // ChangeEquipCB gets a slot number to act on, so the widget has to know its slot and not just
    // its place in the list.
    widget.slot = slot;
    // After a lost answer the row closes itself like a screen; the refresh brings it back.
    widget.InitialForDetail(place, piece,
                            {.refineCB = refined,
                             .refineBonusCB = refined,
                             .unbindCB = {this, &EquipmentPage::ChangeEquipCB},
                             .refreshPanelCB = {&shown, &ShownCard::RefreshUI}},
                            type);
    widget.longPressCB = {this, &EquipmentPage::OpenAssetDetail};
    OptionalWidgets::Show(widget.refineBtn, piece && !ProfileState::isOtherPlayerData);
    OptionalWidgets::Show(widget.noneEquipmentHint, !piece);
    if (piece) return;
    widget.isInitialComplete = true;  // or it would hide as a tile of nothing
    if (widget.equipTypeUI) widget.equipTypeUI->Setup(type, true);
    if (const Row<EquipTypeInformation> kind = EquipTypeData::GetDataInfo(type))
        OptionalWidgets::Write(widget.noneEquipmentHint, kind->GetName());
}

// The runes once more, outside their page.
void EquipmentPage::ShowSlotCopies(const std::vector<int>& slots) {
    // Leaves before anything is destroyed or created unless the template carries the widget,
    // because the result of get on each copy is used below without a check.
    if (!equipGO || !equpGrid || !equipGO->get<UIEquipmentInfo>()) return;
    // The exchange empties equips before the old copies are destroyed, so a repeated call starts
    // from nothing and doesn't pile up copies.
    for (UIEquipmentInfo* copy : std::exchange(equips, {}))
        if (copy) copy->object()->destroy();
    for (const int slot : slots) {
        auto* copy = ListRows::Create(equipGO, equpGrid->object())->get<UIEquipmentInfo>();
        SetupSlot(*copy, slot, slot);
        copy->object()->setActive(true);
        equips.emplace_back(copy);
    }
    // Runs once after the loop, when all copies are in place.
    equpGrid->layOut();
}

// What was paid for one piece may now be missing for the others.
void EquipmentPage::RefineEquipCB(std::shared_ptr<Asset>, int) {
    // Updates in place instead of calling RefreshUI, so the lists aren't filled anew. The hints
    // are read from the rows' flags and therefore come after the rows' own refresh.
    stats.UpdateAbilityUI();
    for (const BaseScrollView* list : {equipScrollView, equip2ScrollView})
        for (UIEquipmentInfo* row : CardGrid::CellsOf<UIEquipmentInfo>(list)) row->RefreshButtonUI();
    ShowSlotHints(equipScrollView, hint_isntEquipment_canEquip, hint_isntEquipment_canUpgrade);
    ShowSlotHints(equip2ScrollView, hint_equipment_canEquip, hint_equipment_canUpgrade);
}

// Does nothing for an empty slot, which has no asset, or when the screen lacks the widget.
void EquipmentPage::OpenAssetDetail(UITemplateCard* widget, std::shared_ptr<Asset> asset) {
    engine::Object* screen =
        asset ? EquipmentData::GetEquipDetailUI(asset->id, widget->info_equip.get()) : nullptr;
    auto* detail = screen ? screen->get<UIEquipmentInfo>() : nullptr;
    if (!detail) return;
    const UIEquipmentInfo::Changed refined(this, &EquipmentPage::RefineEquipCB);
    detail->InitialForDetail(
        0, std::move(asset),
        {.refineCB = refined,
         .refineBonusCB = refined,
         .unbindCB = {detail, [detail](std::shared_ptr<Asset>, int) { detail->Close(); }},
         .refreshPanelCB = {&shown, &ShownCard::RefreshUI}},
        -1);
}

// -- Putting on and taking off --

void EquipmentPage::ChangeEquipCB(std::shared_ptr<Asset> equip, int slot) {
    UIAssetPanel* selector = shown.CanGrow() ? UIAssetPanel::OpenEquipSelector() : nullptr;
    if (!selector) return;
    const int type = shown.cardInfo->equipmentType.at(slot);
    // A piece fits if its type matches the slot and it is either free or already bound to this
    // card. Pieces worn by other cards are left out.
    const auto fits = [&](const std::shared_ptr<Asset>& piece) {
        const Row<EquipmentInformation> row = EquipmentData::GetDataInfo(piece->id);
        return row && row->type == type &&
               (piece->bindingAssetID.empty() || piece->bindingAssetID == shown.AssetID);
    };
    // Runs after this method has returned, so it keeps its own copy of slot. An empty choice
    // becomes an empty id, which SelectEquipCB reads as taking off.
    const auto chosen = [this, slot](const UIAssetPanel::Assets& pieces) {
        SelectEquipCB(slot, pieces.empty() ? "" : pieces.front()->assetID);
    };
    selector->Setup(LookUp::all(ClientData::instance().GetAssets(SerialDataInfo::Type::EQUIPMENT), fits),
                    IsRuneType(type) ? "EquipSelect_isnt" : "EquipSelect", 1,
                    equip ? UIAssetPanel::Assets{equip} : UIAssetPanel::Assets(), {this, chosen}, false);
    // OK stays available with nothing selected, since that is how a slot is emptied.
    selector->OkStateCheck = [](const UIAssetPanel::Assets&) { return true; };
    selector->SelectAllFilter = nullptr;
    selector->Open();
}

// An empty id unbinds, any other id binds. For slot 2 the parameters are slotIDs with [2] when
// unbinding, and the asset id mapped to 2 when binding.
void EquipmentPage::SelectEquipCB(int slot, const std::string& id) {
    const Params json = id.empty() ? Params{{"slotIDs", std::vector{slot}}} : Params{{id, slot}};
    ServerAPI::DoAction("equip", id.empty() ? "unbind" : "bind", id, shown.AssetID, json, ChangeEquipAPICB());
}

void EquipmentPage::UnbindAllEquip() {
    if (!shown.CanGrow()) return;
    // Slots with a missing or empty reference are skipped: pieces in slots 0 and 2 send [0, 2]. If
    // nothing is worn, no request goes out.
    std::vector<int> filled;
    for (int slot = 0; slot < std::ssize(shown.cardInfo->equipmentType); ++slot)
        if (const std::string* worn = shown.card->reference.get(SlotKey(slot)); worn && !worn->empty())
            filled.push_back(slot);
    if (!filled.empty())
        ServerAPI::DoAction("equip", "unbind", {}, shown.AssetID, Params{{"slotIDs", filled}},
                            ChangeEquipAPICB());
}

// Shared by binding and unbinding, so each of them ends in the same refresh or the same failure
// dialog.
ServerAPI::callback_sro EquipmentPage::ChangeEquipAPICB() {
    return shown.Asking(FailureDialog::Usual("character_change_equip"))
        .Merge([this](const ShownCard::Reply&) { shown.RefreshUI(); });
}

void EquipmentPage::EquipSaveToPreset() {
    UIPresetPanel* panel = shown.CanGrow() ? PresetPanel() : nullptr;
    if (!panel) return;
    // Takes the entries whose key contains the slot prefix, as the card's references may hold
    // other keys too. Runes and equipment are saved together, and entries with an empty id are
    // copied as well.
    UIPresetPanel::Slots worn;
    for (const auto& [key, assetID] : shown.card->reference)
        if (key.find(AttributeKey::Card::weaponSlot) != std::string::npos) worn[key] = assetID;
    panel->Setup_savePreset(std::move(worn));
}

// The panel gets the card's id and a refresh to call; nothing on this page is changed directly.
void EquipmentPage::EquipChangeFromPreset() {
    if (UIPresetPanel* panel = shown.CanGrow() ? PresetPanel() : nullptr)
        panel->Setup_selectPresetToCard(shown.AssetID, {&shown, &ShownCard::RefreshUI});
}
