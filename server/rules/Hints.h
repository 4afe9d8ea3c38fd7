#pragma once

#include "server/accounts/Player.h"

namespace server {

// Clients keep a counter that a reply leaves out, so one that has counted goes back to 0.
inline void setHint(Player& player, const std::string& key, int count) {
    if (count > 0 || player.hints.contains(key)) player.hints[key] = count;
}

}  // namespace server
