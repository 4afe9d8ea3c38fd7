#pragma once

#include <functional>
#include <memory>

#include "game/masterdata/PlayerData.h"

// What battles ask of the client state. Without answers no card is lent and there is no heroine.
// (game/userdata)
struct BattleCoreHooks {
    // The card that a player lends on an occasion.
    std::function<std::shared_ptr<Card>(const PlayerData& player, SupportTime occasion, bool isMemoryCard)>
        GetRepresentCard = [](const PlayerData&, SupportTime, bool) { return nullptr; };
    // The player's own figure, who fights as the heroine.
    std::function<std::shared_ptr<Card>(const UserInfo& profile)> GetGuildMasterCardData =
        [](const UserInfo&) { return nullptr; };

    // game/net: a reply has told the server's clock
    std::function<void(int64_t timeTicks)> SetServerTime = [](int64_t) {};
};

inline BattleCoreHooks battleCoreHooks;
