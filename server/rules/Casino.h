// The games of the fair, as world/server/Casino.json sets them up.
#pragma once

#include <vector>

#include "game/net/apidata/CampaignInfo.h"
#include "game/net/apidata/CasinoData.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Draws.h"

namespace server {

struct Casino {
    CampaignInfo campaign;  // its first item is the coin
    std::vector<Prize> wheel;
    std::vector<CasinoData::Slot> payLines;  // the first that fits pays; a symbol of 0 is any
    std::vector<CasinoData::Dice> betAreas;
    std::vector<int> runners;  // cards

    FIELDS(Casino, void, campaign, wheel, payLines, betAreas, runners)
};

inline const Casino& casino() {
    static const auto content = readWorldFile<Casino>("Casino.json");
    return content;
}

inline const CampaignInfo& casinoCampaign() {
    return casino().campaign;
}

}  // namespace server
