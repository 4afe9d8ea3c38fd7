// The events, arenas and bosses of world/server/Campaigns.json. A new season is a later row of the same type,
// or comes by itself.
#pragma once

#include <string>
#include <vector>

#include "game/net/apidata/CampaignInfo.h"
#include "server/rules/Quests.h"

namespace server {

// With what clients aren't told.
struct Campaign : CampaignInfo {
    int pointsForVictory = 0, pointsForDefeat = 0;
    int damageForAPoint = 1;
    int zealOfResidents = 1;  // how many times the points that the residents have elsewhere
    bool isMonthly = false;   // each calendar month after its end is another season

    bool isArena() const { return !defenceTeamType.empty(); }
    bool hasBoss() const { return bossID > 0; }

    FIELDS(Campaign, CampaignInfo, pointsForVictory, pointsForDefeat, damageForAPoint, zealOfResidents,
           isMonthly)
};

const std::vector<Campaign>& allCampaigns();    // of monthly ones the first season
std::vector<const Campaign*> endedCampaigns();  // with all seasons

// Of each type the last that has begun, even if it is over.
std::vector<const Campaign*> presentCampaigns();
const Campaign& presentCampaign(const std::string& type);  // refuses an unknown type
const Campaign& runningCampaign(const std::string& type);  // also outside its time

const Campaign* runningCampaignOf(const Quest& quest);  // nullptr for a quest that counts for none

}  // namespace server
