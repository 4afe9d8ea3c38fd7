#pragma once

#include <array>

#include "game/masterdata/records/Stuff.h"
#include "game/net/Params.h"
#include "game/net/apidata/GachaInfo.h"

// What the gacha scene offers, asks and sends. `draws` is 1 or gachaComboCount.
namespace PullRules {

inline constexpr int gachaComboCount = 10;

std::string RowKey(const GachaInfo& gacha);  // sorted downwards, what can be drawn comes first

struct Button {
    bool isShown = false;
    bool isMisconfigured = false;  // a gacha with a limit may have only one of the two
    int cost = 0;
    int daily = -1;  // the draws that the limit leaves
};
Button ButtonFor(const GachaInfo& gacha, int draws);

std::string Question(const GachaInfo& gacha, int draws);
Params Parameters(const GachaInfo& gacha, int draws);

// Names and amounts of what the player has to pay it with.
std::vector<std::string> OwnedLines(const GachaInfo& gacha);

// A card that was turned into something else is revealed as the card.
std::vector<int> RevealedIDs(const std::vector<Stuff>& rewards, const std::vector<int>& cardList);
using Rarities = std::array<int, gachaComboCount>;  // 0 for what is no card
Rarities RaritiesOf(const std::vector<Stuff>& rewards);

}  // namespace PullRules
