/*
 * Builds what a cost dialog shows for the next step of a skill: title, materials, a description of
 * now and afterwards, and the reason if the step can't be taken. Both kinds of offer start from
 * NewOffer(), then let the skill's master row fill in the materials and the failure key. The
 * skill's enhancement count is read from the card, and the effect texts are reckoned with stats
 * from the card's own row. Nothing is paid or changed here.
 */
#include "game/profile/rules/SkillOffer.h"

#include "engine/base/Text.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/userdata/ClientData.h"

namespace {

// The count starts at 0 for display purposes one below the level: the captions in Refining() add 1
// to it.
int EnhancementsOf(const Card& card, int skillID) {
    return card.GetAttribute("skill@" + std::to_string(skillID));
}

// The cap depends on both awakening marks, so it must be asked again after the card awakens.
int CapOf(const Card& card, const SkillInformation& skill) {
    return skill.GetEnhanceMax(card.HasExtraQualify(Card::QualifyKey::awaken),
                               card.HasExtraQualify(Card::QualifyKey::awaken_sp));
}

SkillOffer NewOffer(std::string title) {
    SkillOffer offer;
    offer.title = std::move(title);
    // With another setting both texts stay empty, which tells the dialog to skip the second
    // question.
    if (ConfigIntData::GetConfig("charaProfile_AskForUpgrate_skill") == 1) {
        offer.askTitle = Caption::Get("2_lobby_character_skillPowerUp");
        offer.askContent = Caption::Get("2_lobby_character_skillPowerUp_askInfo");
    }
    return offer;
}

}  // namespace

std::vector<int> SkillOffer::RefinableSkills(const Card& card, const CardInformation& row) {
    std::vector<int> ids;
    for (const CardSkillLimited& known : row.GetAllSkill(card.limit))
        if (CapOf(card, *SkillData::GetDataInfo(known.id)) > 0) ids.push_back(known.id);
    return ids;
}

SkillOffer SkillOffer::Refining(const std::shared_ptr<Card>& card, const CardInformation& row, int skillID) {
    const Row<SkillInformation> skill = SkillData::GetDataInfo(skillID);
    const int enhance = EnhancementsOf(*card, skillID);
    const AbilityStatus::ForDouble stats = row.GetStatus_all({card, true, ClientData::instance().myProfile});
    SkillOffer offer = NewOffer(skill->GetName());
    // Runs twice, for now and for afterwards, and adds an effect and a level each time. With
    // enhancement 2 and cap 5 it takes 2 and 3, shown as levels 3 and 4. At the cap it takes 5
    // twice, so the description still has four entries.
    for (const int at : {enhance, enhance < CapOf(*card, *skill) ? enhance + 1 : enhance}) {
        offer.description.push_back(
            skill->GetEffectInfo(stats.atk, stats.mag, at, stats.skillPowerRate, card->limit));
        offer.description.push_back(Caption::Get("2_lobby_item_itemConsume_cardExp_level") +
                                    std::to_string(at + 1));
    }
    // The call also writes failedReason, which IsAtCap() compares with the key for a skill that
    // can't be refined further.
    offer.materials =
        skill->GetRefineRequire(enhance, offer.failedReason, card->HasExtraQualify(Card::QualifyKey::awaken),
                                card->HasExtraQualify(Card::QualifyKey::awaken_sp));
    return offer;
}

SkillOffer SkillOffer::Awakening(const std::shared_ptr<Card>& card, const CardInformation& row, int skillID) {
    const Row<SkillInformation> skill = SkillData::GetDataInfo(skillID);
    SkillOffer offer =
        NewOffer(engine::compose(Caption::Get("2_lobby_enhance_skill_Awaken_title"), skill->GetName()));
    offer.materials = skill->GetAwakenRequire(card.get(), offer.failedReason);
    // A refused step keeps its title, materials and reason but has no description. Leaving here
    // also means that the awakened form is looked up only when the step can be taken.
    if (!offer.failedReason.empty()) return offer;

    // A new, empty UserInfo stands in for the player's profile, unlike in Refining(), so the
    // profile adds nothing of the player's own to these numbers.
    const AbilityStatus::ForDouble stats = row.GetStatus_all({card, false, std::make_shared<UserInfo>()});
    const auto describe = [&](const SkillInformation& form, int at) {
        return engine::compose(Caption::Get("2_lobby_enhance_skill_Awaken_info"), form.GetName(),
                               form.GetInfo(stats.atk, stats.mag, at, stats.skillPowerRate, card->limit));
    };
    const int enhance = EnhancementsOf(*card, skillID);
    // Each text is followed by its caption, first for the present form and then for the awakened
    // one, which is described one enhancement higher: 2 now, 3 afterwards.
    offer.description = {
        describe(*skill, enhance), Caption::Get("2_lobby_enhance_skill_notAwaken"),
        describe(*SkillData::GetDataInfo(row.GetAwakenSkill(skillID, card->limit)), enhance + 1),
        Caption::Get("2_lobby_enhance_skill_Awaken")};
    return offer;
}
