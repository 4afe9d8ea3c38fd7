#include "server/rules/AccountAttributes.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/TeamTraining.h"
#include "server/rules/Growth.h"
#include "server/rules/OriginCards.h"

namespace server {

namespace {

using Status = AbilityStatus::ForInt;

// Of each curve the last step that the card has reached.
Status libraryAbilityOf(const Card& card, const CardInformation& info) {
    Status sum;
    auto addEarned = [&](int curve, int progress) {
        Status earned;
        for (const Row<CurveAbilityInformation>& step : CurveAbilityData::GetDataInfos(curve, info.rare))
            if (step->ordinal <= progress) earned = *step;
        AbilityStatus::AddAbility(sum, earned);
    };
    addEarned(info.libraryAbilityLimit, card.limit);
    addEarned(info.libraryAbilityLevel, card.GetLevel());
    for (const int skill : {info.GetSkill1(card.limit), info.GetUltimateSkill(card.limit)})
        addEarned(info.libraryAbilitySkill, card.GetAttribute(skillLevelKey(skill)) + 1);
    return sum;
}

void sumUpLibrary(Player& player) {
    UserInfo& profile = player.userdata;
    profile.libraryAbility = {};
    profile.libraryAbilityDictionary = {};
    for (const auto& card : player.card) {
        const Row<CardInformation> info = CardData::GetDataInfo(card->id);
        if (!info || !info->HasLibraryAbility() || isOriginCard(*card)) continue;
        const Status earned = libraryAbilityOf(*card, *info);
        AbilityStatus::AddAbility(profile.libraryAbility, earned);
        AbilityStatus::AddAbility(profile.libraryAbilityDictionary[std::to_string(info->originIDBind)],
                                  earned);
    }
}

// Below 0 they don't keep the next layer of team training shut.
void markUntrainedAbilities(UserInfo& profile) {
    Status& levels = profile.teamTrainingAbilityLevel;
    for (const AbilityType type : ABILITY_TYPES) {
        const double level = GetAbilityValue(levels, type);
        AddAbilityValue(levels, type, (TeamTraining::IsActive(type) ? std::max(level, 0.0) : -1) - level);
    }
}

// What takes the skill's place from the fourth limit break on; the skill itself where nothing does.
int bonusFormOf(int skillID) {
    return CardInformation::GetSkill1LimitBonusID(skillID, CardInformation::LimitBonusValue + 1);
}

// Some have levels only once their card is awakened. One whose row has gone has them again with its row.
bool hasLevels(int skillID) {
    const Row<SkillInformation> info = SkillData::GetDataInfo(skillID);
    const bool isGone = info->id != skillID;  // a placeholder
    return isGone || info->GetEnhanceMax() > 0 || info->GetEnhanceMax(true) > 0 ||
           info->GetEnhanceMax(true, true) > 0;
}

// The tables may take the levels from a skill that players have raised: those count for the first of the
// card's skills that has some from the start.
void moveLostSkillLevels(Card& card, const std::vector<CardSkillLimited>& skills) {
    const auto heir = std::ranges::find_if(skills, [](const CardSkillLimited& skill) {
        return SkillData::GetDataInfo(skill.id)->GetEnhanceMax() > 0;
    });
    if (heir == skills.end()) return;
    for (const CardSkillLimited& skill : skills) {
        const int bonusForm = bonusFormOf(skill.id);
        const int paid =
            std::max(card.GetAttribute(skillLevelKey(skill.id)), card.GetAttribute(skillLevelKey(bonusForm)));
        if (paid == 0 || hasLevels(skill.id) || hasLevels(bonusForm)) continue;
        int& level = card.attribute[skillLevelKey(heir->id)];
        level = std::max(level, paid);
        for (const int lost : {skill.id, bonusForm}) card.attribute.erase(skillLevelKey(lost));
    }
}

// Battles go by the bonus form, while profiles go on raising most skills as they were; ultimates and passives
// are raised in their new form, which may be ahead.
void handOnSkills(Card& card, const std::vector<CardSkillLimited>& skills) {
    for (const CardSkillLimited& skill : skills)
        for (const std::string prefix : {"skill@", "awakenSkill@"}) {
            const int learned = card.GetAttribute(prefix + std::to_string(skill.id));
            const std::string ofBonusForm = prefix + std::to_string(bonusFormOf(skill.id));
            if (learned > card.GetAttribute(ofBonusForm)) card.attribute[ofBonusForm] = learned;
        }
}

void settleSkillLevels(Card& card) {
    const Row<CardInformation> info = CardData::GetDataInfo(card.id);
    if (!info) return;
    const std::vector<CardSkillLimited> skills = info->GetAllSkill(0);  // none in its bonus form
    if (card.cardType == 0) moveLostSkillLevels(card, skills);
    handOnSkills(card, skills);
}

bool isTitle(const Item& item) {
    const Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
    return item.amount > 0 && info && info->usage == ItemUsageType::Title;
}

}  // namespace

void sumUpAccount(Player& player) {
    giveMissingOriginCards(player);
    markUntrainedAbilities(player.userdata);
    int units = 0, levels = player.userdata.GetAttribute(grantedGuildPoints);
    for (const auto& card : player.card) {
        settleSkillLevels(*card);
        if (card->cardType != 0 || isOriginCard(*card)) continue;
        ++units;
        levels += card->GetLevel();
    }
    auto& attribute = player.userdata.attribute;
    attribute[AttributeKey::Account::cardSize] = units;
    attribute[AttributeKey::Account::cardLvSum] = levels;
    attribute[AttributeKey::Account::titleSize] =
        static_cast<int>(std::ranges::count_if(player.item, isTitle));
    sumUpLibrary(player);
}

}  // namespace server
