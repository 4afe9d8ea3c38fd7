/*
 * Lists the presets page by page and uses a picked one in one of two ways. If reference holds a
 * value, the pick is overwritten with those slots; otherwise its pieces are put on the card
 * cardAssetID, after a question. The two Setup functions choose the mode and then activate the
 * screen, and enabled builds the tabs and the list. Dressing a card takes up to two requests in a
 * row: SaveIntoCard takes the old pieces off, then BindPresetToCard puts the new ones on.
 */
#include "game/equipment/presets/UIPresetPanel.h"

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/equipment/presets/PresetRules.h"
#include "game/equipment/presets/UIPresetCard.h"
#include "game/lobby/hints/Locker.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

UIPresetPanel* UIPresetPanel::GetInstance() {
    return ScreenOfKey<UIPresetPanel>("2_lobby_preset");
}

void UIPresetPanel::Setup_savePreset(Slots worn) {
    // The mode is set before the screen is activated, because enabled reads it for the hint.
    reference = std::move(worn);
    cardAssetID.clear();
    setFinishedCallback = nullptr;
    object()->setActive(true);
}

void UIPresetPanel::Setup_selectPresetToCard(const std::string& assetID, engine::Handler<> finished) {
    // An old reference must go, or a pick would overwrite the preset instead of dressing the card.
    reference.reset();
    cardAssetID = assetID;
    setFinishedCallback = std::move(finished);
    object()->setActive(true);
}

void UIPresetPanel::enabled() {
    UIViewFlow::enabled();
    if (abilityUI) abilityUI->ForceClose();
    // Stores the current VIP level and compares the previous one with it. Stored 0 and now 3
    // forces the tabs to be built anew, so that their locks are judged again; the next opening at
    // 3 does not.
    if (uiTab && std::exchange(VIPLevelOfLocks, player().GetVIPLevel()) != player().GetVIPLevel())
        uiTab->SetForceInitialize();
    if (uiTab)
        uiTab->Initialize("Prest", PresetRules::Pages(), true, {this, &UIPresetPanel::Initialize},
                          {this, &UIPresetPanel::SetupTabCallback});
    Initialize();
}

void UIPresetPanel::SetupTabCallback(UITabObject* tabObj, const std::string& tabKey) {
    auto* lock = tabObj && tabObj->locker ? tabObj->locker->get<Locker>() : nullptr;
    if (!lock) return;
    lock->VIPLevel = PresetRules::VIPLevelOf(tabKey);
    lock->hintStr.clear();
    // An overlay doesn't open by this condition itself.
    const bool isOpen =
        lock->VIPLevel == 0 || UnlockCondition{.VIPLevel = lock->VIPLevel}.IsUnLock(lock->hintStr);
    lock->object()->setActive(!isOpen);
}

std::shared_ptr<Card> UIPresetPanel::card() const {
    // Looked up at each call, so it follows the client data. The result is null if the asset is
    // gone or is no card, and callers must test for that.
    return std::dynamic_pointer_cast<Card>(ClientData::instance().GetAsset(cardAssetID));
}

std::string UIPresetPanel::NamingCard(const std::string& captionKey) const {
    const Row<CardInformation> info = card() ? CardData::GetDataInfo(card()->id) : nullptr;
    return info ? engine::compose(Caption::Get(captionKey), info->GetTitle(), info->GetName()) : "";
}

void UIPresetPanel::Initialize() {
    OptionalWidgets::Write(hint, reference ? Caption::Get("2_lobby_preset_hint_save")
                                           : NamingCard("2_lobby_preset_hint_select"));
    ShowView();
}

void UIPresetPanel::ShowView() {
    const auto setup = [this](int index, const int& presetID, BaseScrollViewObject* row, bool& res) {
        auto* presetCard = row->object()->get<UIPresetCard>();
        // res reports to the list whether the row could be set up; a row without the script is
        // logged and skipped.
        if (!(res = presetCard != nullptr))
            return engine::logWarning(
                engine::compose("Didn't attach UIPresetCard script. (id: {0})", presetID));
        presetCard->Setup(presetID, {this, &UIPresetPanel::SelectCallback},
                          {this, &UIPresetPanel::ShowAbilityCallback});
        // The index as name, together with the numeric sort, keeps the presets in the order of
        // their ids.
        row->SetupUID(std::to_string(index));
    };
    view->SetSort(BaseScrollView::SortByNumericNameAscending);
    // Without tabs the key is empty, which PresetsOf treats as the first normal page.
    start(view->ShowList(PresetRules::PresetsOf(uiTab ? uiTab->activeTab : ""), setup));
}

void UIPresetPanel::ShowAbilityCallback(const AbilityStatus::ForInt& status) {
    if (ability) ability->SetSource(engine::writeJson(status));
    if (abilityUI) abilityUI->ForceOpen();
}

void UIPresetPanel::SelectCallback(const Preset& preset) {
    reference ? SaveToPreset(preset) : SaveIntoCard_askFirst(preset);
}

void UIPresetPanel::SaveToPreset(Preset preset) {
    // The parameter is a copy, so only the pieces are replaced, while the id and name of the
    // picked preset stay.
    preset.reference = *reference;
    UIPresetCard::SetPresetAPI(this, preset, {this, &UIPresetPanel::Initialize});
}

void UIPresetPanel::SaveIntoCard_askFirst(const Preset& preset) {
    UIPopUp_::Open(Caption::Get("2_lobby_character_equipFromPreset"),
                   NamingCard("2_lobby_preset_setFromPresetHint"),
                   {this, [this, preset] { SaveIntoCard(preset); }}, UIPopUp_::Action());
}

// The new pieces are put on even if the old ones could not be taken off.
void UIPresetPanel::SaveIntoCard(const Preset& preset) {
    // Looked up again because the card may have gone while the question was open.
    const std::shared_ptr<Card> wearer = card();
    if (!wearer) return;
    // Leaves out pieces no longer owned or of the wrong type. If none is left, the card keeps what
    // it wears.
    const auto slots = PresetRules::Fitting(preset, *wearer);
    if (slots.empty()) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_preset_setFromPresetFailed_empty"));

    // Takes any arguments, because it serves as the handler for failure and for success, which get
    // different ones, and is also called directly with none.
    const auto bind = [this, slots](const auto&...) { BindPresetToCard(slots); };
    const std::vector<int> filled = PresetRules::FilledSlots(*wearer);
    // Nothing is worn, so the request to take pieces off is skipped.
    if (filled.empty()) return bind();
    ServerAPI::DoAction(
        "equip", "unbind", std::nullopt, cardAssetID, Params{{"slotIDs", filled}},
        Request(this, FailureDialog::Silent()).WithoutLobbyDuties().OnFailure(bind).Merge(bind));
}

void UIPresetPanel::BindPresetToCard(const engine::Dictionary<std::string, int>& slots) {
    Params json;
    // Each entry maps an asset id to its slot number, such as "a17" to 2.
    for (const auto& [assetID, slot] : slots) json.Add({assetID, slot});
    ServerAPI::DoAction("equip", "bind", std::nullopt, cardAssetID, json,
                        Request(this, {.shown = FailureDialog::Shown::AsToast})
                            .OnFailure([this](int, const std::string&) { setFinishedCallback(); })
                            .Merge([this](const auto&) {
                                Close();
                                setFinishedCallback();
                            }));
}
