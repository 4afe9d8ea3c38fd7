/*
 * Tells which campaigns are over, have begun or are running at now(), from the rows of
 * Campaigns.json. A monthly row stands for its first season only; seasonOf makes the later ones
 * when they are asked for, as copies of the row with an id and dates of their own. The pointers
 * and references that come back lead into static containers whose entries don't move, so callers
 * may keep them.
 */
#include "server/rules/Campaigns.h"

#include <map>

#include "game/foundation/Calendar.h"
#include "server/game/Clock.h"
#include "server/game/WorldFiles.h"

namespace server {

namespace {

// Each stays, since callers hold on to it.
const Campaign& seasonOf(const Campaign& first, engine::DateTime date) {
    if (!first.isMonthly || !first.time().IsExpiredTime(date)) return first;
    const engine::WallTime there = inServerZone(date), month = MiscUtilities::GetMonthStart(there);
    // Row 7 in March 2025 gives season 7202503, an id that stays the same after a restart and is
    // another in each month.
    const int id = first.id * 1'000'000 + month.year() * 100 + month.month();

    static std::map<int, Campaign> seasons;
    const auto [entry, isNew] = seasons.try_emplace(id, first);
    Campaign& season = entry->second;
    if (!isNew) return season;
    const engine::DateTime begin = date - (there - month);
    const engine::DateTime end = begin + (month.addMonths(1) - month) - engine::TimeSpan{1};
    season.id = id;
    season.dateBegin = dateText(begin);
    season.dateEnd = dateText(end);
    season.viewDateEnd = dateText(end + (first.viewTime().GetEndTime() - first.time().GetEndTime()));
    return season;
}

}  // namespace

const std::vector<Campaign>& allCampaigns() {
    static const auto campaigns = readWorldFile<std::vector<Campaign>>("Campaigns.json");
    return campaigns;
}

std::vector<const Campaign*> endedCampaigns() {
    std::vector<const Campaign*> ended;
    for (const Campaign& first : allCampaigns()) {
        const Campaign* season = &first;
        while (season->time().IsExpiredTime(now())) {
            ended.push_back(season);
            if (!first.isMonthly) break;
            // A second past the end lies in the next month, so the walk goes from season to season
            // and stops at the one that isn't over yet.
            season = &seasonOf(first, season->time().GetEndTime().addSeconds(1));
        }
    }
    return ended;
}

std::vector<const Campaign*> presentCampaigns() {
    std::vector<const Campaign*> present;
    for (const Campaign& campaign : allCampaigns()) {
        if (!campaign.time().IsArrivedTime(now())) continue;
        // The later row in the file wins, whatever its date, so rows of one type have to stand in
        // the order in which they begin.
        std::erase_if(present, [&](const Campaign* earlier) { return earlier->type == campaign.type; });
        present.push_back(&seasonOf(campaign, now()));
    }
    return present;
}

const Campaign& presentCampaign(const std::string& type) {
    for (const Campaign* campaign : presentCampaigns())
        if (campaign->type == type) return *campaign;
    throw Refusal{"server_campaignClosed"};
}

const Campaign& runningCampaign(const std::string& type) {
    const Campaign& campaign = presentCampaign(type);
    require(campaign.IsInTime(), "server_campaignClosed");
    return campaign;
}

const Campaign* runningCampaignOf(const Quest& quest) {
    for (const Campaign* campaign : presentCampaigns())
        if (campaign->areaID == quest.areaID && std::ranges::count(campaign->questIDs, quest.questID) > 0 &&
            campaign->IsInTime())
            return campaign;
    return nullptr;
}

}  // namespace server
