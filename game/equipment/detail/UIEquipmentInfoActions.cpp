// The buttons of a piece. Each action asks, sends, shows the piece anew and tells the opener.
#include "game/equipment/detail/UIEquipmentInfo.h"

#include "game/cards/tiles/ProfileState.h"
#include "game/equipment/detail/EquipDialogs.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Enable;
using OptionalWidgets::Show;

// Each ID is a prefix with the slot number, so slot 2 has "ChangeEquip_2". An object with "Card"
// in its name gets a prefix of its own for refining, which keeps its ID apart from that of
// ordinary equipment in the same slot.
void UIEquipmentInfo::RegisterButtonIDs() {
    const bool isRune = object()->name.find("Card") != std::string::npos;
    const std::pair<UIButton*, const char*> prefixes[] = {
        {changeEquipBtn, "ChangeEquip_"},
        {refineBtn, isRune ? "RefineEquipCard_" : "RefineEquip_"},
        {limitBreakBtn, "LimitBreakEquip_"},
        {rareUpBtn, "RareUpEquip_"},
        {refreshBuildBtn, "RefreshEquipBuild_"}};
    for (const auto& [button, prefix] : prefixes) {
        if (!button) continue;
        button->buttonID = prefix + std::to_string(slot);
        button->RegisterID();
    }
}

// Looks at what is possible, not at what can be paid; the price only matters for the hints in
// RefreshButtonUI. Refine and rare up are merely disabled at their cap, while the others are
// hidden when the row doesn't have that kind of action.
void UIEquipmentInfo::SwitchButtons(const Piece& piece) {
    const auto offer = [](UIButton* button, bool isShown, bool isUsable) {
        Show(button, isShown);
        Enable(button, isUsable);
    };
    const EquipmentInformation& row = piece.info;
    const bool isCustomised = !piece.Customisations().empty();
    Enable(refineBtn, piece.Refine().isPossible);
    Enable(rareUpBtn, piece.RareUp().isPossible);
    offer(refineBonusBtn, row.refineType_enhanceBonus > 0, piece.RefineBonus().isPossible);
    offer(limitBreakBtn, row.refineType_limit > 0, piece.LimitBreak().isPossible);
    offer(unbindBtn, piece.Wearer() && slot != -1, true);
    offer(refreshBuildBtn, row.CanRefreshBuild(), true);
    offer(customizeBtn, row.CanCustomize(), piece.NextCustomisation() > 0);
    offer(customizeClearBtn, row.CanCustomize(), isCustomised);
    offer(customizeReDoBtn, row.CanCustomize(), isCustomised);
    MiscUtilities::UpdateWidget(buttonGrid);
}

void UIEquipmentInfo::RefreshButtonUI() {
    const bool isOwn = !ProfileState::isOtherPlayerData;
    canEquip = isOwn && equipmentType != -1 && ClientData::instance().HasOtherEquip(equipmentType);
    // Cleared before the early return, so that an emptied slot doesn't go on reporting that its
    // last piece could be refined.
    canRefine = canRefineBonus = false;
    Show(hint_canEquip, !thisAsset && canEquip);
    if (!thisAsset || !info_equip) return;

    const Piece piece{*thisAsset, *info_equip};
    SwitchButtons(piece);
    canRefine = piece.CanPay(piece.Refine());
    canRefineBonus = piece.CanPay(piece.RefineBonus());
    canLimitBreak = piece.CanPay(piece.LimitBreak());
    // Where the template has no rare up hint, being below the cap is enough and the price is not
    // checked.
    canRareUp = hint_rareUp ? piece.CanPay(piece.RareUp()) : piece.RareUp().isPossible;
    Show(hint_refine, canRefine);
    Show(hint_refineBonus, canRefineBonus);
    Show(hint_limitBreak, canLimitBreak);
    Show(hint_rareUp, isOwn && canRareUp);
    Show(hint_customize, piece.CanPay(piece.Customize()));
    Show(hint_canUpgrade, isOwn && (canLimitBreak || canRefine || canRefineBonus || canRareUp));
}

// -- The road of every action --

std::optional<Piece> UIEquipmentInfo::PieceToChange() const {
    // The result refers to thisAsset and info_equip, which change when a reply is shown. Use it at
    // once, and ask for a new one after each action.
    if (ProfileState::isOtherPlayerData || !thisAsset || !info_equip) return std::nullopt;
    return Piece{*thisAsset, *info_equip};
}

// The ID is copied when the request is sent, so the reply is shown for the piece that was acted
// on. `then` runs last, after Setup and RefreshButtonUI, and so finds the new state in thisAsset
// and slot.
void UIEquipmentInfo::DoAction(const std::string& action, engine::Handler<> then,
                               const std::optional<Params>& json,
                               const std::optional<std::string>& targetAssetID) {
    if (!thisAsset) return;
    const auto DoActionAPICB = [this, then,
                                assetID = thisAsset->assetID](const ServerAPI::UserDataReply& reply) {
        if (!reply->responsePrefab_uiAsset.empty())
            uiHooks.lobby.OpenUI(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset, true, false);
        Setup(index, assetID, clickCB);
        RefreshButtonUI();
        then();
    };
    ServerAPI::DoAction("equip", action, thisAsset->assetID, targetAssetID, json,
                        Request(this, {.ok = {this, &UIEquipmentInfo::Close}}).Merge(DoActionAPICB));
}

// The OK of a dialog. With `again` the next dialog of the kind follows, for as long as there is one.
engine::Handler<> UIEquipmentInfo::Sender(std::string action, Changed Callbacks::* tell,
                                          void (UIEquipmentInfo::*again)(), std::optional<Params> json) {
    // The callback is kept as a pointer to a member and looked up when the reply is in, so it is
    // the one held at that time. It may close and destroy this screen, which is why self is tested
    // before the next dialog opens.
    const auto then = [self = engine::Ref<UIEquipmentInfo>(this), tell, again] {
        (self->callbacks.*tell)(self->thisAsset, self->slot);
        if (self && again) (self.get()->*again)();
    };
    return {this, [this, action, then, json] { DoAction(action, then, json); }};
}

// -- The actions --

void UIEquipmentInfo::ClickRefine() {
    const auto piece = PieceToChange();
    // Also ends the repetition that Sender starts: from level 8 of 10 the dialog returns at 9, and
    // at 10 this line stops it.
    if (!piece || piece->enhance() >= piece->enhanceMax()) return;
    EquipDialogs::RefineEquipment(*piece,
                                  Sender("refine", &Callbacks::refineCB, &UIEquipmentInfo::ClickRefine));
}

void UIEquipmentInfo::ClickRefineBonus() {
    const auto piece = PieceToChange();
    if (!piece || piece->enhanceBonus() >= piece->info.max_enhanceBonus) return;
    EquipDialogs::RefineBonusEquipment(
        *piece, Sender("refineBonus", &Callbacks::refineBonusCB, &UIEquipmentInfo::ClickRefineBonus));
}

void UIEquipmentInfo::ClickLimitBreak() {
    // Without a duplicate no target is sent and the callback gets false. What was used is noted
    // beforehand, while thisAsset and slot are read only after the reply has been shown.
    const auto send = [this](std::shared_ptr<Asset> duplicate) {
        const bool usesDuplicate = duplicate != nullptr;
        DoAction(
            "limitbreak", [this, usesDuplicate] { callbacks.limitBreakCB(usesDuplicate, thisAsset, slot); },
            {}, duplicate ? std::optional(duplicate->assetID) : std::nullopt);
    };
    if (const auto piece = PieceToChange()) EquipDialogs::LimitBreak(*piece, {this, send});
}

void UIEquipmentInfo::ClickRareUp() {
    // Tells the opener through refreshPanelCB alone and doesn't ask again for the next step.
    if (const auto piece = PieceToChange())
        EquipDialogs::RareUp(*piece, {this, [this] { DoAction("rareup", refreshPanelCB); }});
}

// Sends at once, without a dialog. The target is the card that wears the piece, and the slot goes
// as a list of one: slot 2 is sent as [2]. Since slot outlasts the wearing, the wearer is checked
// as well.
void UIEquipmentInfo::ClickUnbind() {
    const auto piece = PieceToChange();
    if (!piece || slot == -1 || !piece->Wearer()) return;
    DoAction(
        "unbind", [this] { callbacks.unbindCB(thisAsset, slot); }, Params{{"slotIDs", std::vector{slot}}},
        thisAsset->bindingAssetID);
}

// Sends nothing itself: the opener gets the piece and slot through unbindCB and takes it from
// there. An empty slot passes a null asset.
void UIEquipmentInfo::ClickChangeEquip() {
    if (!ProfileState::isOtherPlayerData) callbacks.unbindCB(thisAsset, slot);
}

void UIEquipmentInfo::ClickRefreshBuild() {
    if (const auto piece = PieceToChange())
        EquipDialogs::RefreshBuild(
            *piece, Sender("regacha", &Callbacks::refineCB, &UIEquipmentInfo::ClickRefreshBuild));
}

// The number is fixed when the dialog opens: with 1 and 3 present, 2 is sent. The repetition comes
// back through this method, so the next dialog works out its own number.
void UIEquipmentInfo::ClickCustomize() {
    if (const auto piece = PieceToChange())
        EquipDialogs::Customize(*piece,
                                Sender("customize", &Callbacks::refineCB, &UIEquipmentInfo::ClickCustomize,
                                       Params{{"customize_times", piece->NextCustomisation()}}));
}

void UIEquipmentInfo::ClickClearCustomize() {
    if (const auto piece = PieceToChange())
        EquipDialogs::ClearCustomize(*piece, Sender("clearCustomize", &Callbacks::refineCB));
}

void UIEquipmentInfo::ClickReCustomize() {
    if (const auto piece = PieceToChange())
        EquipDialogs::ChooseCustomisation(*piece, {this, &UIEquipmentInfo::ClickReCustomize_doubleCheck});
}

// The position counts within the customisations present and is not their number: with 1 and 3
// present, position 1 means number 3. The list is built anew from the current piece, and a
// position outside it gives a customisation with slot -1.
void UIEquipmentInfo::ClickReCustomize_doubleCheck(int position) {
    const auto piece = PieceToChange();
    if (!piece) return;
    const std::vector<EquipCustomize> present = piece->Customisations();
    const EquipCustomize chosen =
        position >= 0 && position < std::ssize(present) ? present[position] : EquipCustomize{-1};
    EquipDialogs::ReCustomize(
        *piece, chosen,
        Sender("reCustomize", &Callbacks::refineCB, nullptr, Params{{"customize_times", chosen.slot}}));
}
