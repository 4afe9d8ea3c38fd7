#pragma once

#include "game/masterdata/cards/CharInfoData.h"

class Card;
class CardInformation;

// How many gifts a card takes.
namespace CardGifts {

Row<CharInfoInformation> LikingsOf(const CardInformation& row);  // none for a card without a character

// Of those held, as many as fit wholly into the bond experience that is still missing; never below 0.
int LargestAmount(int held, int missing, int valueOfOne);
int LargestAmount(int itemID, const Card& card, const CardInformation& row);

}  // namespace CardGifts
