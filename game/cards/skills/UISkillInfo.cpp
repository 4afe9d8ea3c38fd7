/*
 * Shows one skill, with or without a card that has it, in whichever widgets the template offers.
 * Setup stores its arguments, lets SkillStanding judge them and passes the result to the methods
 * that show buttons, level and skill; these also read the stored fields, so the fields must be set
 * first. The buttons' methods hand the skill's id to the stored callbacks, and OpenDetailInfo
 * gives the same data to a second view.
 */
#include "game/cards/skills/UISkillInfo.h"

#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "game/cards/skills/SkillStanding.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/cards/tiles/TagLabels.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

namespace {

void WriteIf(bool isShown, engine::Label* label, std::string text) {
    OptionalWidgets::Write(label, std::move(text));
    OptionalWidgets::Show(label, isShown);
}

void OfferSkillButton(UIButton* button, bool isShown, const char* name, int skillID) {
    if (!button) return;
    button->object()->setActive(isShown);
    // The name includes the skill, as in "EnhanceSkill_301", so it has to be renewed before the
    // button is registered, also for a hidden button.
    button->buttonID = name + std::to_string(skillID);
    button->RegisterID();
}

}  // namespace

void UISkillInfo::Setup(engine::Object* parent, std::shared_ptr<Card> ofCard, Row<CardInformation> ofRow,
                        const CardSkillLimited& limited, int idx, bool useMyCards, Request onRefine,
                        Request onAwaken) {
    parentUI = parent;
    card = std::move(ofCard);
    cardInfo = std::move(ofRow);
    skillLimited = limited;
    id = limited.id;
    isUseMyCards = useMyCards;
    refineCB = std::move(onRefine);
    awakenCB = std::move(onAwaken);
    // Looked up again only if the skill has changed. The code below uses the row without a check,
    // so the id must be one that the skill data knows.
    if (!skillInfo || skillInfo->id != id) skillInfo = SkillData::GetDataInfo(id);

    // A skill may be shown without a card that has it.
    static const Card noCard;
    static const CardInformation noRow;
    const Card& holder = card ? *card : noCard;
    const CardInformation& row = cardInfo ? *cardInfo : noRow;
    // Without the card's data the card counts as new, and its level isn't read. Enhancing is
    // offered only if the caller gave a callback for it.
    const SkillStanding standing(
        *skillInfo, skillLimited, holder, row,
        {!ProfileState::isOtherPlayerData, isUseMyCards && cardInfo, bool(refineCB)});
    canEnhance = standing.canEnhance;

    if (hintLabel) WriteIf(true, hintLabel, Caption::Get(SkillStanding::KindCaptionKey(id, holder, row)));
    WriteIf(!standing.disableReason.empty(), disableReasonLabel, standing.disableReason);
    ShowButtons(standing);
    ShowLevel(standing);
    ShowSkill(standing, holder, row);
    if (infoTable) infoTable->layOut();
    // Padded with zeros so that the order as text is also the order by number: 7 gives "0007" and
    // 12 gives "0012".
    SetupUID(engine::compose("{0:0000}", idx));
}

void UISkillInfo::ShowButtons(const SkillStanding& standing) {
    using OptionalWidgets::Show;
    OfferSkillButton(awakenBtn, standing.canAwaken, "AwakenSkill_", id);
    // If the skill can't be raised, the button stays visible and gets the state false below,
    // unless invisibleCannotEnhance hides it.
    OfferSkillButton(upgradeBtn, standing.hasEnhanceButton && (standing.canRaise || !invisibleCannotEnhance),
                     "EnhanceSkill_", id);
    if (upgradeBtn && !ProfileState::isOtherPlayerData) upgradeBtn->SetStateCustom(standing.canRaise);
    Show(previewSkillBtn, !skillInfo->IsAssistSkill() && !skillInfo->IsHealSkill());
    // canRaise says only that there is a higher step; the hint also needs the skill to be unlocked
    // and the materials to be there.
    Show(hint_canEnhance, standing.canRaise && !standing.isLocked && standing.canEnhance);
    Show(hint_canAwake, standing.hasAwakeningMaterials);
}

void UISkillInfo::ShowLevel(const SkillStanding& standing) {
    const bool hasLevels = standing.enhancements != 0 || standing.maxEnhance != 0;
    // Type 1 counts levels from 1, the others count enhancements from 0. With 3 enhancements out
    // of 5, type 1 shows 4 and 6, the others 3 and 5.
    const int first = levelDisplayType == 1 ? 1 : 0;
    if (levelLabel) {
        const std::string format = Caption::Get("2_equip_level_type_" + std::to_string(levelDisplayType));
        WriteIf(hasLevels, levelLabel, engine::compose(format, first + standing.enhancements));
    }
    WriteIf(hasLevels, levelMaxLabel, std::to_string(first + standing.maxEnhance));
}

void UISkillInfo::ShowSkill(const SkillStanding& standing, const Card& ofCard, const CardInformation& row) {
    // An awakened skill is shown with the name, icon, texts and costs of the skill it turned into;
    // an id below 1 means that there is none, and the skill itself is shown. `id` and skillInfo
    // stay as they were, so buttons and callbacks keep the id from before the awakening.
    const int awakenedID = standing.isAwakened ? row.GetAwakenSkill(id, ofCard.limit) : -1;
    const Row<SkillInformation> shown = awakenedID >= 1 ? SkillData::GetDataInfo(awakenedID) : skillInfo;
    OptionalWidgets::Show(hint_awaken, awakenedID >= 1);
    OptionalWidgets::Write(nameLabel, shown->GetName());
    OptionalWidgets::Show(fackIcon, !shown->GetSprite(icon));
    ShowTexts(*shown, standing.enhancements, ofCard.limit);
    ShowTags(*shown);
    // The costs go by level, counted from 1, while the texts above take the number of
    // enhancements.
    ShowNumbers(*shown, standing.enhancements + 1);
}

void UISkillInfo::ShowTexts(const SkillInformation& shown, int enhancements, int limit) {
    // Without either label the card's stats aren't needed, so they aren't computed.
    if (!infoLabel && !effectInfoLabel) return;
    AbilityStatus::ForInt stats;
    if (card && cardInfo) {
        const bool isOwn = !ProfileState::isOtherPlayerData;
        CardInformation::GetStatusInput input(
            card, isOwn, isOwn ? ClientData::instance().myProfile : std::make_shared<UserInfo>());
        // Another player's card is computed with a blank UserInfo and with equips set but empty,
        // so that this player's profile doesn't enter the numbers. Without a card or its data the
        // stats keep their defaults.
        if (!isOwn) input.equips.emplace();
        stats = AbilityStatus::ParseToInt(cardInfo->GetStatus_all(input));
    }
    if (infoLabel)
        infoLabel->setText(shown.GetInfo(stats.atk, stats.mag, enhancements, stats.skillPowerRate, limit));
    if (effectInfoLabel)
        effectInfoLabel->setText(
            shown.GetEffectInfo(stats.atk, stats.mag, enhancements, stats.skillPowerRate, limit));
    if (infoView) infoView->resetPosition();
}

void UISkillInfo::ShowTags(const SkillInformation& shown) {
    TagLabels::Explanations unused;
    if (tagTable && tagPrefab) TagLabels::Show(shown.tag, *tagPrefab, *tagTable, tagList, unused);
}

void UISkillInfo::ShowNumbers(const SkillInformation& shown, int level) {
    const int mp = shown.GetMPCost(level), sp = shown.GetSPCost(level);
    // A passive skill shows no MP cost even if its data has one; the SP cost and the cooldown need
    // only be above zero.
    WriteIf(mp > 0 && !shown.IsPassive(), mpCostLabel, std::to_string(mp));
    WriteIf(sp > 0, spCostLabel, std::to_string(sp));
    // Equal ends give a single number: 3 and 3 show "3", while 1 and 3 show both.
    OptionalWidgets::Write(rangeLabel, engine::compose(shown.rangeMin == shown.rangeMax ? "{0}" : "{0}～{1}",
                                                       shown.rangeMin, shown.rangeMax));
    WriteIf(shown.cd > 0, cdLabel, engine::compose(showCDHint ? "CD：{0}" : "{0}", shown.cd));
    if (targetLabel) targetLabel->setText(Caption::GetSkillTarget(shown.target));
}

void UISkillInfo::ClkSkill() {
    if (!ProfileState::isOtherPlayerData) refineCB(id);
}

void UISkillInfo::AwakeSkill() {
    if (!ProfileState::isOtherPlayerData) awakenCB(id);
}

void UISkillInfo::OpenDetailInfo() {
    // Set before the view is filled and opened, so that whatever reads it during the opening finds
    // the current one. Without a detail view it becomes null and doesn't keep an earlier one.
    ProfileState::uiSkillInfoCache = detailSkillInfo;
    if (detailSkillInfo)
        detailSkillInfo->Setup(object(), card, cardInfo, skillLimited, 0, isUseMyCards, refineCB, awakenCB);
    // Opens last, when the detail view already has its data.
    if (detailSwitchGO) detailSwitchGO->ForceOpen();
}
