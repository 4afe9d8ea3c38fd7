/*
 * Draws a piece of equipment in whichever widgets its template has; the others are skipped.
 * RefreshUI wraps the asset and its master row in a Piece and passes that to the drawing methods,
 * one for each part of the view. The stats are filled by a routine that ends later, so the tables
 * are laid out once at once and again when it is done. ResetUI takes the view back to an empty
 * slot, and InitialForDetail adds the callbacks and button state of the detail screen.
 */
#include "game/equipment/detail/UIEquipmentInfo.h"

#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/equipment/CloseScreen.h"
#include "game/equipment/builds/ExtraAbilityRows.h"
#include "game/equipment/builds/UIBuildInfo.h"
#include "game/equipment/detail/UIAssetLockAndSell.h"
#include "game/equipment/detail/UIEquipAbility.h"
#include "game/equipment/detail/UIEquipType.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/BuildData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIButton.h"

using OptionalWidgets::Enable;
using OptionalWidgets::Show;
using OptionalWidgets::ShowAll;
using OptionalWidgets::Write;

namespace {

// Looks only at the components of the object itself, not at its children. A tween that is switched
// on starts from the beginning each time.
void PlayTweens(engine::Object* object, bool plays) {
    if (!object) return;
    for (engine::Component* component : object->components()) {
        auto* tween = dynamic_cast<engine::Tween*>(component);
        if (!tween) continue;
        tween->setEnabled(plays);
        if (!plays) continue;
        tween->resetToStart();
        tween->playForward();
    }
}

}  // namespace

// Setup comes first, because info_equip is read right after it, and equipmentType is stored before
// RefreshButtonUI, which needs it for canEquip. For another player's piece the buttons are hidden
// and the callbacks given are not taken over.
void UIEquipmentInfo::InitialForDetail(int idx, std::shared_ptr<Asset> asset, Callbacks given, int slotType) {
    Setup(idx, std::move(asset));
    const bool isOwn = !ProfileState::isOtherPlayerData;
    Show(BtnObjs, isOwn);
    Show(lockAndSell, isOwn && info_equip && info_equip->canSell);
    if (isOwn) {
        callbacks = std::move(given);
        refreshPanelCB = callbacks.refreshPanelCB;
        RegisterButtonIDs();
    }
    equipmentType = slotType;
    RefreshButtonUI();
}

// Also serves as the callback after a sale, so the opener's panel is refreshed then too.
void UIEquipmentInfo::Close() {
    CloseScreen(*object());
    refreshPanelCB();
}

void UIEquipmentInfo::RefreshUI(const std::string& specifyUUID) {
    UITemplateCard::RefreshUI(specifyUUID);
    if (!info_equip) return;
    // Without an asset, as when only the master row is shown, a blank one stands in so that the
    // Piece has something to refer to. This local pointer has to live as long as the Piece does.
    const std::shared_ptr<Asset> asset = thisAsset ? thisAsset : std::make_shared<Asset>();
    const Piece piece{*asset, *info_equip};

    Show(stuffTexture, true);
    if (stuffTexture) info_equip->GetTexture(stuffTexture);
    Show(cardBorder, true);
    DrawLevels(piece);
    DrawEffects(info_equip->rare);
    Show(lockAndSell, info_equip->canSell);
    if (lockAndSell)
        info_equip->canSell ? lockAndSell->Setup(thisAsset, {this, &UIEquipmentInfo::Close})
                            : lockAndSell->Clear();
    Show(banSellHint, !info_equip->canSell);
    if (equipTypeUI) equipTypeUI->Setup(info_equip->equipType(), true);
    // Goes before SwitchButtons, since it updates slot, on which the unbind button depends.
    DrawWearer(piece);
    if (BtnObjs || refineBtn) SwitchButtons(piece);
    ShowRefine(piece);
    ShowTags();
    DrawExtraAbilities(piece);
    RefreshInfoTable();
}

void UIEquipmentInfo::DrawLevels(const Piece& piece) {
    // Appends to the text that is already there, so the name has to be written anew before each
    // call; otherwise a piece at +2 would read "+2+2".
    if (stuffName && piece.enhanceBonus() >= 1)
        stuffName->setText(stuffName->text() + "+" + std::to_string(piece.enhanceBonus()));
    // With type 1 both numbers move up by one: level 0 of 9 is shown as 1 of 10.
    const int first = levelDisplayType == 1 ? 1 : 0;
    if (levelLabel) {
        const std::string format = Caption::Get("2_equip_level_type_" + std::to_string(levelDisplayType));
        levelLabel->setText(engine::compose(format, piece.enhance() + first));
        Show(levelLabel, !levelLabel->text().empty());
    }
    Write(levelMaxLabel, std::to_string(piece.enhanceMax() + first));
    if (rareLabel) rareLabel->setText(Caption::Get("rara_string_" + std::to_string(piece.info.rare)));
    if (bpLabel) bpLabel->setText(std::to_string(piece.BattlePower()));
}

// Rarity 3 and 4 light up the card image only, from 5 on the name as well. ResetUI passes 0 to
// switch both off.
void UIEquipmentInfo::DrawEffects(int rare) {
    Show(cardImgFX, rare > 2);
    PlayTweens(cardImgFX, rare > 2);
    Show(nameFX, rare > 4);
    PlayTweens(nameFX, rare > 4);
}

void UIEquipmentInfo::DrawWearer(const Piece& piece) {
    const std::shared_ptr<Card> wearer = piece.Wearer();
    ShowAll(isEquipedTag, wearer != nullptr);
    ShowAll(isntEquipedTag, !wearer);
    if (!wearer) return;
    if (equipedCard) equipedCard->Setup(0, wearer);
    // For a piece that isn't worn, slot keeps its last value. That is how the callback after an
    // unbind can still name the slot that was emptied.
    if (const int worn = piece.SlotOn(*wearer); worn != -1) slot = worn;
}

void UIEquipmentInfo::DrawExtraAbilities(const Piece& piece) {
    if (buildInfo)
        buildInfo->Setup_byID(piece.asset.GetAttribute(AttributeKey::Equip::buildID),
                              piece.asset.GetAttribute(AttributeKey::Equip::buildID_suffix),
                              UIBuildInfo::ONE_PIECE, piece.asset.assetID);
    // Must follow Setup_byID, so that the counter belongs to this piece. Without a buildInfo the
    // objects are hidden.
    ShowAll(build_closeWhenEmpty, buildInfo && buildInfo->buildAbilityCounter > 0);
    if (!ability_customize && !all_extra_ability_uitable) return;

    const auto customised = piece.info.GetCustomizeAbility(piece.asset).value_or(AbilityStatus::ForDouble());
    AbilityStatus::ForDouble total = BuildData::GetStatus(piece.asset);
    // The total starts with what the builds give and takes in the customisations, which are also
    // listed by themselves in ability_customize.
    AbilityStatus::MergeAbility(total, customised);
    ShowAll(customize_closeWhenEmpty, ExtraAbilityRows::Show(ability_customize, customised) > 0);
    ShowAll(allExtraAbility_closeWhenEmpty, ExtraAbilityRows::Show(all_extra_ability_uitable, total) > 0);
}

void UIEquipmentInfo::ShowRefine(const Piece& piece) {
    if (!abilityScrollView) return;
    using Line = std::pair<std::string, int>;
    const auto abilities =
        piece.info.GetAbilityList(piece.enhance(), piece.asset.limit, piece.asset.rare, piece.enhanceBonus());
    const std::string prefix = engine::compose("{0}_{1}", piece.info.refineType_enhance, piece.enhance());
    // Takes prefix by value because the list may be filled after this method has returned. A line
    // with nothing to show, such as a zero, sets res to false. The UID is made of type, level, key
    // and value: type 3 at level 5 with 120 hp gives "3_5_hp_120".
    const auto setup = [prefix](int, const Line& line, BaseScrollViewObject* listed, bool& res) {
        auto* row = listed->object()->get<UIEquipAbility>();
        if (!row) engine::logWarning("Didn't attach UIEquipAbility script");
        res = row && row->Setup(line.first, line.second);
        listed->SetupUID(engine::compose("{0}_{1}_{2}", prefix, line.first, line.second));
    };
    abilityScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(LayOutAfter(abilityScrollView->ShowList(
        std::vector<Line>(abilities.begin(), abilities.end()), setup, {}, ScrollTarget::Start)));
}

// The tables can only take their final size once the rows exist, so this waits for the list before
// it lays them out again.
engine::Routine<> UIEquipmentInfo::LayOutAfter(engine::Routine<> fill) {
    co_await std::move(fill);
    RefreshInfoTable();
}

void UIEquipmentInfo::ShowTags() {
    if (!tagPrefab || !tagTable) return;
    TagLabels::Show(info_equip->GetTag(), *tagPrefab, *tagTable, tagList, infoList);
    Show(emptyTagHint, TagData::GetVisibleDataInfos(info_equip->GetTag()).empty());
    if (infoBtn) infoBtn->ForceClose();
}

void UIEquipmentInfo::WatchInfo(engine::Object* go) {
    if (go) TagLabels::WatchInfoAction(go->name, infoList, infoLabel, infoBtn);
}

// Goes through infoTable in its order, inner tables first, so that an outer one measures contents
// that already have their size. The scroll view goes back to its start after that.
void UIEquipmentInfo::RefreshInfoTable() {
    for (engine::Container* table : infoTable)
        if (table) table->layOut();
    if (equipInfoScroll && equipInfoScroll->isActive()) equipInfoScroll->resetPosition();
}

void UIEquipmentInfo::ResetUI(const std::string& specifyUUID) {
    UITemplateCard::ResetUI(specifyUUID);
    for (engine::Label* label : {levelLabel, levelMaxLabel, rareLabel, bpLabel}) Write(label, "");
    Show(levelLabel, false);
    Show(stuffTexture, false);
    Show(equipTypeUI, false);
    Show(equipedCard, false);
    Show(refreshBuildBtn, false);
    DrawEffects(0);
    if (lockAndSell) lockAndSell->Clear();
    ShowAll(isEquipedTag, false);
    // An empty slot counts as not worn, so these tags are shown while the others are hidden.
    ShowAll(isntEquipedTag, true);
    if (abilityScrollView) abilityScrollView->Clear();
    for (UIButton* button : {refineBtn, refineBonusBtn, limitBreakBtn, rareUpBtn, unbindBtn})
        Enable(button, false);
    ShowAll({cardBorder, hint_refine, hint_limitBreak, hint_rareUp, hint_canEquip, hint_canUpgrade}, false);
    // Comes after the buttons and hints have been switched, so that the grid closes up around what
    // is left.
    MiscUtilities::UpdateWidget(buttonGrid);
    if (tagTable) tagTable->layOutLater();
}

// Changes only the look of a library entry: one that isn't owned loses its stars and ability
// labels, is tinted and gets the mask.
void UIEquipmentInfo::SetOwnLibrary(bool own) {
    Show(stuffStarGrid, own);
    Show(sfoAbilityNameLabel, own);
    Show(sfoAbilityValueLabel, own);
    if (cardIcon) cardIcon->setColour(own ? glm::vec4(1) : iconDisableColor);
    Show(disableMask, !own);
}
