#pragma once

#include <functional>
#include <memory>

class CampaignInfo;
class RankingKnight;

// What this folder asks of the features above it. Each of them fills in its function when it starts; until
// then the answers are harmless.
struct GuildHooks {
    // game/events: shows the rewards of a campaign's ranking of guilds.
    std::function<void(const RankingKnight&, std::shared_ptr<CampaignInfo>)> OpenKnight = [](const auto&,
                                                                                             auto) {};
    // game/battle/legacy: the turns until a commander skill can be cast again.
    std::function<int(int skillID)> GetColdDownTime = [](int) { return 0; };
};

inline GuildHooks guildHooks;
