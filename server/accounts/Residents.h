// The players and the guild that the world comes with, so that a lone player meets somebody: see
// world/server/Residents.json. Their accounts are ordinary ones, but no key opens them and no client ever
// learns their user ids.
#pragma once

#include <string>

#include "server/game/Call.h"

namespace server {

struct Residents {
    engine::Dictionary<std::string, int> pointsByUID;  // with which each begins in a ranking

    FIELDS(Residents, void, pointsByUID)
};

// They move in when somebody first looks for company.
const Residents& settleResidents(Call& call);

inline bool isResident(Call& call, const Player& player) {
    return settleResidents(call).pointsByUID.contains(player.uid());
}

}  // namespace server
