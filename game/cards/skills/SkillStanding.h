#pragma once

#include <string>

class Card;
class CardInformation;
class SkillInformation;
struct CardSkillLimited;

// How a card stands with one of its skills, and what the player can do about it.
struct SkillStanding {
    struct Viewer {
        bool isOwner = true;
        bool isUseMyCards = true;  // else the card counts as new
        bool offersEnhancing = false;
    };

    SkillStanding(const SkillInformation& skill, const CardSkillLimited& limited, const Card& card,
                  const CardInformation& cardInfo, const Viewer& viewer);

    static std::string KindCaptionKey(int skillID, const Card& card, const CardInformation& cardInfo);

    int enhancements = 0, maxEnhance = 0;  // a level is one more
    bool isAwakened = false;
    bool isLocked = false;      // by level or limit break
    std::string disableReason;  // why it is not learned yet; "" if it is

    bool canRaise = false;
    bool canAwaken = false;
    bool hasAwakeningMaterials = false;
    bool canEnhance = false;  // the player has what the next step takes, whichever that is
    bool hasEnhanceButton = false;
};
