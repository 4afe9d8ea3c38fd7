#pragma once

#include "server/accounts/Player.h"

namespace server {

// The attribute in which granted lantern points are kept; clients see them in the sum of the cards' levels.
inline constexpr auto grantedGuildPoints = "grantedGuildPoints";

// After each command: works out what the profile says of the player's cards and titles.
void sumUpAccount(Player& player);

}  // namespace server
