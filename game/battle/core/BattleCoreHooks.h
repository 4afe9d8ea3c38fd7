#pragma once

#include <functional>
#include <memory>

#include "game/masterdata/records/PlayerData.h"

// What battles ask of the client state and of the server's side.
struct BattleCoreHooks {
    // game/userdata: the card that a player lends on an occasion
    std::function<std::shared_ptr<Card>(const PlayerData& player, SupportTime occasion, bool isMemoryCard)>
        GetRepresentCard = [](const PlayerData&, SupportTime, bool) { return nullptr; };

    // game/net: a reply has told the server's clock
    std::function<void(int64_t timeTicks)> SetServerTime = [](int64_t) {};
};

inline BattleCoreHooks battleCoreHooks;
