// How a card widget looks.
#include "game/ui/cards/UITemplateCard.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/ShownAmount.h"
#include "game/ui/cards/ThingLooks.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

using namespace OptionalWidgets;

namespace {

// Pads with zeros so that ids compared as text keep the order of the places: 7 becomes "0007" and
// comes before "0012".
std::string UIDOfPlace(int index) {
    return engine::compose("{0:0000}", index);
}

// Searches by master id, so of several owned copies the first in myCards counts, and null means
// that the player has none.
std::shared_ptr<Card> PlayersCard(int id) {
    return LookUp::first(ClientData::instance().myCards, &Card::id, id);
}

}  // namespace

// Setup and RefreshUI come here when info is null, so nothing in this method may read it.
void UITemplateCard::ResetUI(const std::string& specifyUUID) {
    if (cardFace) cardFace->Clear();
    for (const auto* icon : {&cardIcon, &stuffIcon, &stuffIcon_small, &rareIcon, &borderIcon})
        Show(*icon, false);
    for (const auto& icon : secondIcon) Show(icon, false);
    for (const auto* label :
         {&stuffName, &stuffInfo, &ItemParam2, &stuffOwnStatus, &sfoAbilityNameLabel, &sfoAbilityValueLabel})
        Write(*label, "");
    Show(stuffAmount, false);
    Show(namePrefix, false);
    Show(alreadyOwnCard, false);
    Show(bonusIconHint, false);
    SetRareStar(0, 0, 0);
    DrawLimit(0, 0);
    SetSelector(false);
    if (IsInList()) SetupUID(specifyUUID.empty() ? UIDOfPlace(index) : specifyUUID);
    RefreshWidget();
}

void UITemplateCard::RefreshUI(const std::string& specifyUUID) {
    if (!info) return ResetUI(specifyUUID);
    DrawPicture();
    // One of the two is enough: area 3 with quest -1 still asks for a bonus, while -1 in both
    // hides the icon.
    const bool isForQuest = areaID != -1 || questID != -1;
    Show(bonusIconHint, isForQuest && ClientData::instance().IsBonusCard(id, areaID, questID));
    DrawTexts();
    DrawAmount();
    DrawRarity();
    // Each refresh drops the selection mark, so a list must call SetSelector again afterwards.
    SetSelector(false);
    DrawSortValue(specifyUUID);
    DrawOwnership();
    // Comes last, because the layout has to follow the texts and icons set above.
    RefreshWidget();
}

void UITemplateCard::RefreshWidget() {
    MiscUtilities::UpdateWidget(widgets);
}

// -- Picture --

void UITemplateCard::DrawPicture() {
    StopTweener();
    // Emptied first, so that the isValid() test at the end does not judge by the former thing's
    // picture.
    if (cardIcon) cardIcon->setSpriteName("");
    if (cardFace && !info_card) cardFace->Clear();

    const bool isStuff = !info_card && !info_equip;
    if (info_card) DrawCharacter();
    if (info_equip) info_equip->GetSprite(cardIcon);
    if (isStuff)
        info->GetSprite(stuffIcon);
    else
        Show(stuffIcon, false);
    if (info_item)
        info_item->GetSmallSprite(stuffIcon_small);
    else
        Show(stuffIcon_small, false);

    // A reward that replaced a character shows that character's face as well. This has to follow
    // the Clear() above, which would wipe the face again, and isFaceFading lets StopTweener know
    // that the face is fading too.
    if (isStuff && origin_card_info && cardIcon && cardFace) {
        cardFace->Setup_small(origin_card_info, mainProfile);
        cardFace->OpenTweener();
        isFaceFading = true;
        OpenTweener();
    }
    if (cardIcon) Show(cardIcon, cardIcon->isValid());
}

void UITemplateCard::DrawCharacter() {
    if (!cardFace) return;
    if (isSmallCard) {
        cardFace->Setup_small(info_skin_card, mainProfile);
    } else if (cardFace->HasPlaceForPortrait()) {
        // A character that is not owned counts as limit 0. The portrait comes from a routine on
        // the hub, so this method may return before it is finished.
        const int limit = thisCard ? thisCard->limit : 0;
        CoRoutineHub::GetInstance()->start(
            cardFace->Setup_big(info_skin_card, mainProfile, false, {}, limit));
    }
    if (cardFace->HasPlaceForBattleFigure()) cardFace->Setup_btChar_spine(info_skin_card, mainProfile);
}

void UITemplateCard::UpdateSkin() {
    const std::shared_ptr<Card> changed = info_card && thisCard ? PlayersCard(id) : nullptr;
    if (!changed) return;
    thisCard = changed;
    // Must run between the two steps around it: it takes info_skin_card from the new thisCard, and
    // DrawCharacter draws that row.
    FindRows();
    DrawCharacter();
}

void UITemplateCard::OpenTweener() {
    if (stuffTweener) stuffTweener->restart();
}

void UITemplateCard::StopTweener() {
    // The flag is read and cleared in one go, so a face is stopped once for each fade, and one
    // that was not fading is left alone.
    if (std::exchange(isFaceFading, false) && cardFace) cardFace->StopTweener();
    if (!stuffTweener || !stuffTweener->isEnabled()) return;
    stuffTweener->setEnabled(false);
    // A fade cut off halfway would leave the icon partly transparent, so it goes back to full
    // alpha.
    stuffTweener->setValue(1);
}

// -- Texts --

std::string UITemplateCard::Description() const {
    return info_card ? info_card->GetTitle() : info->GetInfo();
}

void UITemplateCard::DrawTexts() {
    if (stuffName) {
        const bool isPaidGem = needClarifyGem && ItemData::IsPaidGem(id);
        stuffName->setText(isPaidGem ? Caption::Get("x_paidGem") : info->GetName(mainProfile.get()));
    }
    BuildData::SetPrefixName_byAsset(stuffName, namePrefix, thisAsset.get());
    if (stuffInfo) stuffInfo->setText(Description());
    if (stuffInfoView) stuffInfoView->resetPosition();
    ThingLooks::ShowParam2(ItemParam2, info_item ? info_item->param2 : 0);
}

void UITemplateCard::ForceSetDetail(engine::Label* name, engine::Label* description) const {
    if (!info) return;
    Write(name, info->GetName(mainProfile.get()));
    Write(description, Description());
}

void UITemplateCard::DrawAmount() {
    if (!stuffAmount) return;
    const bool isShown = ShownAmount::IsWorthShowing(amount, invisibleAmountOne, invisibleAmountAll);
    const ShownAmount shown = info->GetDataType() == SerialDataInfo::Type::QUALIFY
                                  ? ShownAmount::OfQualification(amount, isShown)
                                  : ShownAmount::OfThings(amount, isShown, amountPrefix);
    Show(stuffAmount, shown.isShown);
    stuffAmount->setText(shown.text);
}

void UITemplateCard::DrawOwnership() {
    if (!stuffOwnStatus && !alreadyOwnCard) return;
    const bool ownsCard = info_card && PlayersCard(id);
    Show(alreadyOwnCard, ownsCard);
    // Items tell how many the player has, characters whether they are owned. For other things the
    // text stays empty, which also wipes what a row used again showed before.
    std::string status;
    if (info_item)
        status =
            engine::compose(Caption::Get("ui_stuff_ownStatus_item"), ClientData::instance().GetAmount(id));
    if (info_card)
        status = Caption::Get(ownsCard ? "ui_stuff_ownStatus_card" : "ui_stuff_ownStatus_card_notOwn");
    Write(stuffOwnStatus, status);
}

// -- Rarity --

void UITemplateCard::DrawRarity() {
    const Asset* owned = thisCard ? thisCard.get() : thisAsset.get();
    const int rare_now = owned ? owned->rare : info->rare;
    // A base rarity of 3 raised to 5, with a highest of 6, draws as (3, 5, 6) with
    // previewMaximumStar and as (3, 5, 5) without. A highest rarity of 0 falls back to rare_now.
    const int rare_max = previewMaximumStar && info->GetRareMax() != 0 ? info->GetRareMax() : rare_now;
    SetRareStar(info->rare, rare_now, rare_max);
    DrawLimit(info->limit, owned ? owned->limit : 0);

    // The letter goes by the base rarity, while the stars and the default border follow the
    // present one.
    ThingLooks::ShowRareLetter(rareIcon, info->rare);
    if (info->borderName.empty())
        SetBorderIcon(info->rare, rare_now, rare_max);
    else
        info->GetBorder(borderIcon);
    ThingLooks::ShowSecondIcons(secondIcon, *info);
}

void UITemplateCard::SetRareStar(int rare_orig, int rare_now, int rare_max) {
    StarAnimation::AutoInitializeList(stuffStarGrid, stuffStars, rare_max, rare_now, rare_orig);
}

void UITemplateCard::DrawLimit(int most, int reached) {
    StarAnimation::AutoInitializeList(stuffLimitGrid, stuffLimits, most, reached, most);
}

void UITemplateCard::SetBorderIcon(int /*rare_orig*/, int rare_now, int /*rare_max*/) {
    ThingLooks::ShowRareBorder(borderIcon, rare_now);
}

// Draws over what RefreshUI took from the master row or the owned piece, so it must come after it.
// Without a rarity of its own the reward keeps those stars. A limit of 2 where the row allows 5 is
// drawn as (5, 2), and one below 1 asks for no limit stars at all.
void UITemplateCard::DrawReward(const Stuff& reward) {
    if (reward.rare > 0)
        SetRareStar(info->rare, reward.rare, previewMaximumStar ? info->GetRareMax() : reward.rare);
    DrawLimit(reward.limit >= 1 ? info->limit : 0, reward.limit);
    if (!info_equip) return;
    Write(stuffName, info->GetName());  // without what the owned piece's builds have made of it
    BuildData::SetPrefixName_byID(stuffName, namePrefix, reward.buildID, reward.buildID_suffix, zeroIsRandom);
}

// -- In a list --

std::string UITemplateCard::GetSortUID(double& abilityValue) const {
    // Needs sfoHint, which DrawSortValue checks before it calls. The last case leaves abilityValue
    // as the caller set it.
    const std::string& sortType = sfoHint->sortType;
    if (info_card) return info_card->GetSortUID(sortType, index, thisCard.get(), abilityValue);
    if (info_item)
        return info_item->GetSortUID(sortType, index, thisItem ? &*thisItem : nullptr, abilityValue);
    if (info_equip) return info_equip->GetSortUID(sortType, index, thisAsset.get(), abilityValue);
    return UIDOfPlace(index);
}

void UITemplateCard::DrawSortValue(const std::string& specifyUUID) {
    double value = ThingLooks::NO_SORT_VALUE;
    // A given id wins and skips the sorting, so value stays NO_SORT_VALUE and the
    // sfoAbilityEmptyOpen objects are shown.
    if (!specifyUUID.empty()) {
        SetupUID(specifyUUID);
    } else if (sfoHint) {
        const std::string sortUID = GetSortUID(value);
        // Outside a list the id is dropped, but GetSortUID was still needed for the value.
        if (IsInList()) SetupUID(sortUID);
    }
    ThingLooks::ShowSortValue(sfoAbilityNameLabel, sfoAbilityValueLabel, sfoHint ? sfoHint->sortType : "",
                              value);
    for (const auto& shown : sfoAbilityEmptyOpen) Show(shown, value == ThingLooks::NO_SORT_VALUE);
}

// The order counts from 0 and is shown from 1, so 0 reads "1"; -1 hides the number.
void UITemplateCard::SetSelector(bool isSelected, int selectOrder) {
    Show(selectorUI, isSelected);
    Show(selectorOrder, selectOrder != -1);
    if (selectOrder != -1) Write(selectorOrder, std::to_string(selectOrder + 1));
}

void UITemplateCard::UpdateExtraHintUI(const std::vector<bool>& status) {
    // Runs over the hints, not the status: with three hints and a status of {true} the first is
    // shown and the other two are hidden, and surplus entries are ignored.
    for (size_t i = 0; i < extraHint.size(); ++i) Show(extraHint[i], i < status.size() && status[i]);
}
