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

bool hasLevels(const CardSkillLimited& skill) {
    const Row<SkillInformation> info = SkillData::GetDataInfo(skill.id);
    return info && info->GetEnhanceMax() > 0;
}

// The tables may take the levels from a skill that players have raised: those count for the card's first
// skill that has some.
void moveLostSkillLevels(Card& card) {
    const Row<CardInformation> info = CardData::GetDataInfo(card.id);
    if (!info) return;
    const std::vector<CardSkillLimited> skills = info->GetAllSkill(card.limit);
    const auto heir = std::ranges::find_if(skills, hasLevels);
    if (heir == skills.end()) return;
    for (const CardSkillLimited& skill : skills) {
        const int paid = card.GetAttribute(skillLevelKey(skill.id));
        if (paid == 0 || hasLevels(skill)) continue;
        int& level = card.attribute[skillLevelKey(heir->id)];
        level = std::max(level, paid);
        card.attribute.erase(skillLevelKey(skill.id));
    }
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
        if (card->cardType != 0 || isOriginCard(*card)) continue;
        ++units;
        levels += card->GetLevel();
        moveLostSkillLevels(*card);
    }
    auto& attribute = player.userdata.attribute;
    attribute[AttributeKey::Account::cardSize] = units;
    attribute[AttributeKey::Account::cardLvSum] = levels;
    attribute[AttributeKey::Account::titleSize] =
        static_cast<int>(std::ranges::count_if(player.item, isTitle));
    sumUpLibrary(player);
}

}  // namespace server
