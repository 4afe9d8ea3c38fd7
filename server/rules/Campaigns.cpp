#include "server/rules/Campaigns.h"

#include "server/game/WorldFiles.h"

namespace server {

const std::vector<Campaign>& allCampaigns() {
    static const auto campaigns = readWorldFile<std::vector<Campaign>>("Campaigns.json");
    return campaigns;
}

std::vector<const Campaign*> presentCampaigns() {
    std::vector<const Campaign*> present;
    for (const Campaign& campaign : allCampaigns()) {
        if (!campaign.time().IsArrivedTime(now())) continue;
        std::erase_if(present, [&](const Campaign* earlier) { return earlier->type == campaign.type; });
        present.push_back(&campaign);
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
