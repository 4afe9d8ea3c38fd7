// What players can look up later: their latest draws, and where their gems came from and went.
#pragma once

#include <string_view>
#include <vector>

#include "game/net/apidata/Log_Gacha.h"
#include "game/net/apidata/Log_Stuff.h"
#include "server/game/Call.h"

namespace server {

// The oldest entries first.
struct History {
    // Without its name, which depends on who reads it.
    struct Pull : Log_Gacha {
        int gachaID = 0;

        FIELDS(Pull, Log_Gacha, gachaID)
    };

    std::vector<Pull> pulls;
    std::vector<Log_Stuff> gems;
    engine::DateTime gemsAskedAt;

    FIELDS(History, void, pulls, gems, gemsAskedAt)
};

History& historyOfSender(Call& call);

void recordPull(Call& call, int gachaID, const std::vector<Stuff>& rewards,
                const std::vector<Stuff>& bonuses);
// What a command has done to each kind of gem, in sum.
void recordGemChanges(Call& call, std::string_view command, const std::vector<Item>& itemsBefore);

}  // namespace server
