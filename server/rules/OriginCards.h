// A character's origin card stands for the person behind all its cards. It opens that character's page, and
// is no unit: it fights nowhere and counts in no sum.
#pragma once

class Card;

namespace server {

struct Player;

bool isOriginCard(const Card& card);
// The main character's, and with a hint that of each character of whom the player has a unit.
void giveMissingOriginCards(Player& player);

}  // namespace server
