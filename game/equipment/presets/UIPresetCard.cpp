/*
 * Shows one preset as a row: its name, the pieces still owned, placeholders for the other slots,
 * and the total power. _Setup copies the preset from ClientData, and RefreshContent draws
 * everything from that copy. Renaming and clearing change a second copy and send it through Store,
 * after which _Setup reads the preset again. So presetData is never edited in place.
 */
#include "game/equipment/presets/UIPresetCard.h"

#include "engine/base/Text.h"
#include "game/equipment/detail/UIEquipmentInfo.h"
#include "game/equipment/presets/PresetRules.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/userdata/ClientData.h"

namespace {

std::string KeyOfSlot(int slot) {
    return AttributeKey::Card::weaponSlot + std::to_string(slot);
}

}  // namespace

void UIPresetCard::Setup(int presetId, Selected selected, StatusAsked statusAsked) {
    selectCallback = std::move(selected);
    showStatusCallback = std::move(statusAsked);
    _Setup(presetId);
}

void UIPresetCard::_Setup(int presetId) {
    // The id must belong to an existing preset, because the result is dereferenced without a test.
    presetData = *ClientData::instance().GetPreset(presetId);
    RefreshContent();
}

void UIPresetCard::RefreshContent() {
    std::vector<int> slots;
    ClientData::Shared<Asset> pieces;
    Rows<EquipmentInformation> rows;
    int power = 0;
    // The three lists grow together, so one index fits them all, but it is not the slot. With
    // slots 0 and 2 filled, index 1 stands for slot 2, which slots[1] tells.
    for (int slot = 0; slot < PresetRules::equipMaxSize(); ++slot) {
        const std::string* assetID = presetData.reference.get(KeyOfSlot(slot));
        const auto* owned = assetID ? ClientData::instance().myAssets.get(*assetID) : nullptr;
        const Row<EquipmentInformation> info = owned ? EquipmentData::GetDataInfo((*owned)->id) : nullptr;
        // A slot counts as empty if the preset names no piece there, if the player no longer owns
        // it, or if it has no master data.
        ShowPlaceholder(slot, !info);
        if (!info) continue;
        slots.push_back(slot);
        pieces.push_back(*owned);
        rows.push_back(info);
        power += Piece{**owned, *info}.BattlePower();
    }
    ability = AbilityStatus::ParseToInt(EquipmentData::GetAbility(pieces, rows, false));
    AbilityStatus::ParseForView(ability);

    OptionalWidgets::Write(presetName, presetData.name);
    OptionalWidgets::Write(equipBP, engine::compose(Caption::Get("2_lobby_preset_bpHint"), power));
    OptionalWidgets::Enable(btn_clearAll, !slots.empty());
    OptionalWidgets::Enable(btn_showStatus, !slots.empty());
    equipList->SetSort(::BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(
        equipList->ShowList(slots, [slots, pieces](int index, BaseUITableObject* row, bool& res) {
            res = row->object()->get<UIEquipmentInfo>()->Setup(index, pieces[index]);
            // The row is named by its slot, not its index, so that the sorting puts it in the
            // right place among the placeholders.
            row->SetupUID(KeyOfSlot(slots[index]));
        }));
}

// They are named like the rows, and so stand between them.
void UIPresetCard::ShowPlaceholder(int slot, bool isShown) {
    if (!emptyEquipObject) return;
    // Adds at most one placeholder a call, so slots must first be asked for in rising order from
    // 0, as RefreshContent does. Otherwise the index below would lie past the end.
    if (slot >= std::ssize(emptyEquip))
        emptyEquip.emplace_back(ListRows::Create(emptyEquipObject, equipList->Grid->object()))->name =
            KeyOfSlot(slot);
    emptyEquip[slot]->setActive(isShown);
}

void UIPresetCard::EditName() {
    const auto rename = [this](std::string name) {
        // The copy keeps the id and the pieces, and leaves the shown preset alone until the
        // request is done.
        Preset renamed = presetData;
        renamed.name = std::move(name);
        Store(renamed);
    };
    UIPopUpInput::Open(Caption::Get("2_lobby_preset_editName"), presetData.name, {this, rename}, {},
                       {.defaultText = presetData.name,
                        .limit = ConfigIntData::GetConfig("2_lobby_presetName_msgSize"),
                        .least = 1});
}

void UIPresetCard::ClearAll() {
    Preset cleared = presetData;
    // Only the pieces go; the preset keeps its id and name.
    cleared.reference.clear();
    Store(cleared);
}

void UIPresetCard::Store(const Preset& changed) {
    // Reads the preset back from ClientData instead of showing the changed copy, so the row
    // matches what is really stored.
    SetPresetAPI(this, changed, [this] { _Setup(presetData.id); });
}

void UIPresetCard::SetPresetAPI(engine::Component* screen, const Preset& changed, engine::Handler<> stored) {
    ServerAPI::SetPreset(changed, Request(screen, {.shown = FailureDialog::Shown::AsToast})
                                      .WithoutLobbyDuties()
                                      .Finally(stored)
                                      .Merge());
}
