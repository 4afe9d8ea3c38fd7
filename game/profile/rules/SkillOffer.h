#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/records/Stuff.h"

class Card;
class CardInformation;

// The next step of one of a card's skills, as a cost dialog tells it.
struct SkillOffer {
    static SkillOffer Refining(const std::shared_ptr<Card>& card, const CardInformation& row, int skillID);
    static SkillOffer Awakening(const std::shared_ptr<Card>& card, const CardInformation& row, int skillID);
    static std::vector<int> RefinableSkills(const Card& card,
                                            const CardInformation& row);  // also at their cap

    bool IsAtCap() const { return failedReason == "2_lobby_enhance_no_refineType"; }

    std::string failedReason;  // a caption key; empty: the step can be taken
    std::vector<Stuff> materials;
    std::string title;
    std::vector<std::string> description;  // effect and level now, then afterwards
    std::string askTitle, askContent;      // empty: no second question
};
