// Equipment, and the slots of cards that hold it. Card and piece always name each other.
#pragma once

#include <string>
#include <vector>

#include "server/game/Call.h"

namespace server {

Asset& ownPiece(Player& player, const std::string& assetID);  // refuses another's

std::string slotKey(int slot);  // in the references of cards and presets

// Takes it from whoever wears it, and frees the slot. Refuses a piece that doesn't fit there.
void wear(Player& player, Card& card, int slot, Asset& piece);
void freeSlot(Player& player, Card& card, int slot);

// For a sale or as a material. Refuses a locked piece.
void giveUp(Player& player, Asset& piece);

// Those of the two that the kind of piece has. Without `anew` only the ones that it lacks.
void drawBuilds(Asset& piece, bool anew);

// Refuses equipment while the backpack is full. One that isn't may overflow, so that nothing is lost.
void requireRoomFor(const Player& player, const std::vector<Stuff>& things);

}  // namespace server
