#pragma once

#include <string>

class Card;
class CardInformation;

// The steps that one of the player's cards could take now, with what the player holds: the red dots.
struct GrowthStanding {
    GrowthStanding(const Card& card, const CardInformation& row);

    static bool IsAtLevelCap(const Card& card);

    bool canLevelUp = false;
    bool canBreakLimit = false;
    bool meetsRareUpCondition = false;  // of bond and quest
    bool canRareUp = false;
};

// Where a card stands with its two awakenings.
struct AwakeningStanding {
    struct Step {
        bool isOpen = false;   // it comes next
        bool isReady = false;  // and level and materials are there
    };

    AwakeningStanding(const Card& card, const CardInformation& row);

    Step first, special;
    std::string lockKey;  // the caption that tells why the first is closed; empty: it isn't
};
