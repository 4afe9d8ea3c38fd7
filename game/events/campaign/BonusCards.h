#pragma once

#include "game/net/apidata/Benefit.h"

// A card that makes a campaign's quests drop more.
struct BonusCard {
    int cardID = 0;
    float rate = 1;
    int itemID = 0;  // that it drops more of; 0: none is named

    int Percent() const;

    // The highest rate first. A card that is listed twice has its first rate.
    static std::vector<BonusCard> Of(const Benefit::List& benefits);
};
