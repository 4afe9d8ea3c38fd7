/*
 * Judges in one pass, in the constructor, how far a skill has come on a card, why it may be
 * closed, and which steps to offer to this viewer. The card is only read; the results are plain
 * fields for a view to show. KindCaptionKey works apart from that and picks the caption for the
 * kind of skill.
 */
#include "game/cards/skills/SkillStanding.h"

#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/skills/SkillData.h"

SkillStanding::SkillStanding(const SkillInformation& skill, const CardSkillLimited& limited, const Card& card,
                             const CardInformation& cardInfo, const Viewer& viewer) {
    const bool isAwaken = card.HasExtraQualify(Card::QualifyKey::awaken);
    const bool isAwakenSP = card.HasExtraQualify(Card::QualifyKey::awaken_sp);
    // The card keeps its progress by skill id: for skill 301 the enhancements are under
    // "skill@301" and the awakening under "awakenSkill@301".
    enhancements = card.GetAttribute("skill@" + std::to_string(limited.id));
    maxEnhance = skill.GetEnhanceMax(isAwaken, isAwakenSP);
    isAwakened = card.GetAttribute("awakenSkill@" + std::to_string(limited.id)) > 0;

    // Without isUseMyCards the card counts as level 1 with no limit break, so a skill with learnLV
    // 10 is locked even if the card has level 50.
    const bool lacksLevel = (viewer.isUseMyCards ? card.GetLevel(&cardInfo) : 1) < limited.learnLV;
    const bool lacksBreak = (viewer.isUseMyCards ? card.limit : 0) < limited.learnBreak;
    isLocked = lacksLevel || lacksBreak;
    // Gives only the first reason that applies, level before limit break. The two awakening
    // reasons fill the text but leave isLocked false.
    if (lacksLevel)
        disableReason = engine::compose(Caption::Get("2_lobby_character_learnSkillLv"), limited.learnLV);
    else if (lacksBreak)
        disableReason =
            engine::compose(Caption::Get("2_lobby_character_learnSkillBreak"), limited.learnBreak);
    else if (limited.id == cardInfo.awaken_pskill && !isAwaken)
        disableReason = Caption::Get("2_lobby_character_learnSkillAwaken");
    else if (limited.id == cardInfo.awakenSP_pskill && !isAwakenSP)
        disableReason = Caption::Get("2_lobby_character_learnSkillAwakenSP");

    bool notEnough = false;
    std::vector<Stuff> materials;
    // CanAwaken takes a level, which is one more than the enhancements: 4 of them make level 5. It
    // also sets notEnough, so the next line has to follow it.
    canAwaken = viewer.isOwner && skill.CanAwaken(enhancements + 1, &card, notEnough, materials);
    hasAwakeningMaterials = canAwaken && !notEnough;
    canRaise = viewer.isOwner && viewer.offersEnhancing && enhancements < maxEnhance;
    canEnhance = skill.CanRefine(enhancements, isAwaken, isAwakenSP) || hasAwakeningMaterials;
    // An awakening that is on offer or already done takes the place of the enhance button.
    hasEnhanceButton = viewer.isOwner && maxEnhance > 0 && !canAwaken && !isAwakened;
}

// Also of the skills that the next limit break brings, as its dialog shows them.
std::string SkillStanding::KindCaptionKey(int skillID, const Card& card, const CardInformation& cardInfo) {
    // The first match wins, so the order matters: an id that is both the current passive skill and
    // awaken_pskill gives "pskill". An id found nowhere gives "skill".
    const std::pair<int, const char*> kinds[] = {{cardInfo.GetUltimateSkill(card.limit), "ultimate"},
                                                 {cardInfo.spUltimate, "spUltimate"},
                                                 {cardInfo.GetPassiveSkill(card.limit), "pskill"},
                                                 {cardInfo.GetPassiveSkill(card.limit + 1), "pskill"},
                                                 {cardInfo.awaken_pskill, "pskill_awaken"},
                                                 {cardInfo.classSkill, "classskill"},
                                                 {cardInfo.sup_skill, "sup_skill"},
                                                 {cardInfo.sup_pskill, "sup_pskill"}};
    const auto found = std::ranges::find(kinds, skillID, &std::pair<int, const char*>::first);
    return std::string("2_lobby_character_skillHint_") + (found == std::end(kinds) ? "skill" : found->second);
}
