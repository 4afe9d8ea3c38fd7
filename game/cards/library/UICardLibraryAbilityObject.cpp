/*
 * Fills a panel with the library rewards of one card, either as they stand or at their best. Both
 * entries run SetupCard, which takes the card's row, a private copy and the reward steps of limit,
 * level and two skills, and Draw runs only if that succeeded. Draw then works from this stored
 * state, which the next card replaces.
 */
#include "game/cards/library/UICardLibraryAbilityObject.h"

#include "game/cards/skills/UISkillInfo.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

void SetAbilityLabel(engine::Label* label, const CurveAbilityInformation* reward) {
    if (!label) return;
    label->setText(GetCurveAbilityDataString(reward));
    label->object()->setActive(!label->text().empty());
}

// Names the card attribute that counts a skill's enhancements, such as skill@12 for skill 12.
// SkillOf reads it and DrawSkill writes it, so both must use the same key.
std::string EnhancementsKey(int skillID) {
    return "skill@" + std::to_string(skillID);
}

}  // namespace

void UICardLibraryAbilityObject::ShowCurrent(const std::shared_ptr<Card>& card) {
    if (SetupCard(card)) Draw(false);
}

void UICardLibraryAbilityObject::ShowMax(const std::shared_ptr<Card>& card) {
    if (SetupCard(card)) Draw(true);
}

bool UICardLibraryAbilityObject::SetupCard(const std::shared_ptr<Card>& card) {
    cardInfo = card ? CardData::GetDataInfo(card->id) : nullptr;
    object()->setActive(cardInfo != nullptr);
    if (!cardInfo) return false;
    // DrawSkill may raise attributes for ShowMax, so it works on this copy and the player's own
    // card stays as it was. SkillOf reads cardData and cardInfo, so both must be set before the
    // skills are built.
    cardData = std::make_shared<Card>(*card);
    levelNow = card->GetLevel(cardInfo.get());
    levelMax = CardData::GetMaxLevelPossible(*cardInfo);
    limit = {CurveAbilityData::GetDataInfos(cardInfo->libraryAbilityLimit, cardInfo->rare), card->limit,
             cardInfo->limit};
    level = {CurveAbilityData::GetDataInfos(cardInfo->libraryAbilityLevel, cardInfo->rare), levelNow,
             levelMax};
    skill1 = SkillOf(cardInfo->GetSkill1(card->limit));
    skillUlt = SkillOf(cardInfo->GetUltimateSkill(card->limit));
    return true;
}

UICardLibraryAbilityObject::Skill UICardLibraryAbilityObject::SkillOf(int id) const {
    // The attribute counts from 0 and levels from 1: an enhancement maximum of 9 gives 10 levels,
    // and a stored 3 means level 4.
    const int most = SkillData::GetDataInfo(id)->GetEnhanceMax() + 1,
              now = cardData->GetAttribute(EnhancementsKey(id)) + 1;
    Skill skill{
        id, most, {CurveAbilityData::GetDataInfos(cardInfo->libraryAbilitySkill, cardInfo->rare), now, most}};
    if (most == 1) skill.steps.next = nullptr;  // it can't be raised
    return skill;
}

void UICardLibraryAbilityObject::Draw(bool showsBest) {
    const auto draw = [&](const RewardSteps& steps, engine::Label* current, engine::Label* next,
                          engine::Object* none) {
        const Row<CurveAbilityInformation>& shown = showsBest ? steps.best : steps.current;
        SetAbilityLabel(current, shown.get());
        SetAbilityLabel(next, showsBest ? nullptr : steps.next.get());
        OptionalWidgets::Show(none, !shown);
    };
    draw(limit, limitCurrentValueLabel, limitNextValueLabel, limitDisableObject);
    draw(level, levelCurrentValueLabel, levelNextValueLabel, levelDisableObject);
    draw(skill1.steps, skill1CurrentValueLabel, skill1NextValueLabel, skill1DisableObject);
    draw(skillUlt.steps, skillUltCurrentValueLabel, skillUltNextValueLabel, skillUltDisableObject);

    const int most = cardInfo->limit;
    StarAnimation::AutoInitializeList(nullptr, limits, most, showsBest ? most : cardData->limit, most);
    OptionalWidgets::Write(levelLabel, std::to_string(showsBest ? levelMax : levelNow));
    DrawSkill(skill1InfoObj, skill1, showsBest);
    DrawSkill(skillUltInfoObj, skillUlt, showsBest);
}

void UICardLibraryAbilityObject::DrawSkill(UISkillInfo* row, const Skill& skill, bool showsBest) {
    if (!row) return;
    // Turns the level back into an enhancement count, so level 10 is stored as 9; it must be
    // written before Setup gets the card.
    if (showsBest) cardData->attribute[EnhancementsKey(skill.id)] = skill.levelMax - 1;
    row->Setup(object(), cardData, cardInfo, {.learnLV = 1, .id = skill.id}, 1, true);
}
