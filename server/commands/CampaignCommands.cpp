// Events, arenas and bosses: how they stand, who leads, and the way into their battles.
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/net/apidata/BattleEnemyData.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/rules/Contests.h"
#include "server/rules/Guilds.h"
#include "server/rules/Points.h"
#include "server/rules/Rankings.h"

namespace server {

namespace {

// Holds for the lists of players and of guilds alike.
constexpr size_t placesListed = 50;

template <class T>
using ByType = engine::Dictionary<std::string, T>;

// Works on a copy, so the campaign in the tables keeps its full health. A boss with 1000 points at
// most and wounds of 250 is sent with 750 left and a progress of 0.75; the casts keep that
// division from being cut to 0.
CampaignInfo asItStands(Call& call, const Campaign& campaign) {
    CampaignInfo info = campaign;
    if (!campaign.hasBoss()) return info;
    const Boss& boss = bossOf(call, campaign);
    info.bossHP = info.bossHPMax - boss.wounds;
    info.bossDead = boss.timesBeaten;
    info.lobby_progress = static_cast<float>(info.bossHP) / static_cast<float>(info.bossHPMax);
    return info;
}

// Screens look for every campaign in "campaignInfo", and for arenas and bosses in their own maps as well. The
// hub also knows the first season of a type beforehand, and shows it when it begins.
void sendCampaigns(Call& call) {
    rewardFinalPlaces(call);
    ByType<CampaignInfo> all, arenas, bosses;
    ByType<std::vector<Ranking>> ownRankings;
    for (const Campaign* campaign : presentCampaigns()) {
        const std::string& type = campaign->type;
        all[type] = asItStands(call, *campaign);
        if (campaign->isArena()) arenas[type] = all[type];
        if (campaign->hasBoss()) bosses[type] = all[type];
        if (campaign->canRank) ownRankings[type] = {rankingOf(call, *campaign, call.player())};
    }
    // Fills only the types that the first loop left open, so a present season is never covered by
    // another one. Where several others share a type, the first in the list is taken.
    for (const Campaign& campaign : allCampaigns())
        if (!all.contains(campaign.type)) all[campaign.type] = asItStands(call, campaign);
    call.send("campaignInfo", all);
    call.send("pvpInfo", arenas);
    call.send("wbInfo", bosses);
    call.send("ranking", ownRankings);
    call.send("buttonList", JsonObject());  // the lobby's buttons go by their table
    sendGuildRankings(call);
}

void getCampaignInfo(Call& call) {
    // Called for its check alone; the answer then holds all campaigns, not just this type.
    presentCampaign(call.text("type"));
    sendCampaigns(call);
}

// Hands the campaign through, so that the check can be wrapped around any lookup.
const Campaign& asArena(const Campaign& campaign) {
    requireValid(campaign.isArena());
    return campaign;
}

void sendArena(Call& call, const Campaign& arena) {
    // A reference to the player's stored list and no copy, so the loop below sees the rivals that
    // drawRivals has just put there.
    const UIDs& rivals = rivalsIn(call, arena).uids;
    if (rivals.empty()) drawRivals(call, arena);
    // The type is entered with an empty list first, so the client finds its key even when no rival
    // was drawn.
    ByType<std::vector<BattleEnemyData>> lists{{arena.type, {}}};
    // Every rival is listed with the arena's first quest; at() throws if the arena has none.
    for (const std::string& uid : rivals) lists[arena.type].push_back({uid, arena.questIDs.at(0)});
    sendPublic(call, "battleList", lists);
    sendProfiles(call, rivals);
    call.sendOwn({"userdata"});  // with the passes that are left
    sendCampaigns(call);
}

void getArena(Call& call) {
    sendArena(call, asArena(presentCampaign(call.text("type"))));
}

void sendNewRivals(Call& call, const Campaign& arena) {
    drawRivals(call, arena);
    sendArena(call, arena);
}

// Free, but only now and then.
void refreshArena(Call& call) {
    const Campaign& arena = asArena(runningCampaign(call.text("type")));
    // Also a reference, through which the new time is written back further down.
    engine::DateTime& refreshedAt = rivalsIn(call, arena).refreshedAt;
    const bool is3v3 = arena.type == CampaignInfo::GetType(CampaignInfo::Type::PLAYER_3v3);
    const int gap =
        ConfigIntData::GetConfig(is3v3 ? "20_pvp_3v3_refreshEnemyCDsec" : "20_pvp_refreshEnemyCDsec");
    // With a gap of 60 seconds and 45.8 gone by, 14.2 are left. The refusal names 15, rounded up
    // so that a client that waits as told isn't turned away again.
    const double secondsToWait = gap - (call.now - refreshedAt).totalSeconds();
    if (secondsToWait > 0)
        throw Refusal{"server_tooSoon", ErrorCode::Warning, static_cast<int>(std::ceil(secondsToWait))};
    refreshedAt = call.now;
    sendNewRivals(call, arena);
}

// The running campaign is itself the limit that is returned. The type is a template argument
// because the parameters have no place for it.
template <CampaignInfo::Type type>
const PlayLogLimit& freeDraws(const std::vector<int>& /*paramList*/) {
    return runningCampaign(CampaignInfo::GetType(type));
}

// Draws without the waiting time that refreshArena asks for.
template <CampaignInfo::Type type>
void buyNewRivals(Call& call, const std::vector<int>& /*paramList*/) {
    sendNewRivals(call, runningCampaign(CampaignInfo::GetType(type)));
}

// No screen asks for a trial battle, and the server sets none up. The price is left to "EnterBattle".
void sendStage(Call& call, const Quest& stage) {
    requireValid(!call.get<bool>("isSimulate"));
    // Checks that the stage is open before the client loads it; "EnterBattle" checks the quest
    // again with requirePlayable when the battle begins.
    requireOpen(call, stage);
    call.send("areaID", stage.areaID);
    call.send("questID", stage.questID);
    call.send("markMapName", BattleAreaData::GetDataInfo(stage.areaID)->mapName);
    // The map goes out as JSON text inside the reply, and as a list although it holds a single
    // quest.
    call.send("mapData", engine::writeJson(std::vector{stage}));
}

void enterArena(Call& call) {
    const Campaign& arena = asArena(runningCampaign(call.text("type")));
    const Player& rival = otherPlayer(call, call.text("targetUID"));
    // The stage comes from challengeRival, not from the client, which names only its opponent.
    sendStage(call, challengeRival(call, arena, rival));
    sendProfiles(call, {rival.uid()});
}

// The screen of a boss names no quest.
void enterEvent(Call& call) {
    const Campaign& campaign = runningCampaign(call.text("type"));
    // A type lasts over many seasons, so the id shows whether the client's screen is still about
    // the running one.
    requireStill(campaign.id == call.integer("id"), "server_seasonOver");
    if (campaign.hasBoss()) return sendStage(call, challengeBoss(call, campaign));
    const int questID = call.integer("questID");
    // Arenas are turned away because their battles need a rival, which only enterArena takes. The
    // quest must be one of the campaign's own.
    requireValid(!campaign.isArena() && std::ranges::count(campaign.questIDs, questID) > 0);
    sendStage(call, *findQuest(campaign.areaID, questID));
}

void sendLeadingPlayers(Call& call, const Campaign& campaign) {
    requireValid(campaign.canRank);
    UIDs leaders = playersByRank(call, campaign);
    // Cuts the list but never stretches it: 80 players become 50, while 12 stay 12 instead of
    // being padded with empty uids.
    leaders.resize(std::min(leaders.size(), placesListed));
    sendPlayerLists(call, {{campaign.type, leaders}});
}

void sendLeadingGuilds(Call& call, const Campaign& campaign) {
    requireValid(campaign.knight_canRank);
    std::vector<Guild*> leaders;
    // Guilds are looked up only while there is room in the list; later entries are passed over.
    for (const RankingKnight& entry : guildsByRank(call, campaign))
        if (leaders.size() < placesListed) leaders.push_back(&findGuild(call, entry.knightUID));
    sendGuildList(call, campaign.type, leaders);
    sendGuildRankings(call);
}

void getRankingList(Call& call) {
    const Campaign& campaign = presentCampaign(call.text("type"));
    requireStill(campaign.id == call.integer("id"), "server_seasonOver");
    // Players and guilds are ranked separately, and each branch checks its own flag for whether
    // the campaign ranks them at all.
    call.get<bool>("isPlayer") ? sendLeadingPlayers(call, campaign) : sendLeadingGuilds(call, campaign);
}

// The same name that settling a battle adds to its "updateList" when the result has a ranking
// type.
const ComputedCollection campaigns("campaign", sendCampaigns);
// Each arena type gets its own pair of functions from the templates: one to draw rivals and one
// for the limit.
const Renewal arenaRivals("sp_playercpulist", buyNewRivals<CampaignInfo::Type::PLAYER_CPU>,
                          freeDraws<CampaignInfo::Type::PLAYER_CPU>);
const Renewal teamArenaRivals("sp_player3v3list", buyNewRivals<CampaignInfo::Type::PLAYER_3v3>,
                              freeDraws<CampaignInfo::Type::PLAYER_3v3>);

const Commands campaignCommands{{"GetCampaignInfo", getCampaignInfo},
                                {"GetPVPInfo", getArena},
                                {"RefreshPVPInfo", refreshArena},
                                {"EnterPVP", enterArena},
                                {"EnterPVE", enterEvent},
                                {"GetRankingList", getRankingList}};

}  // namespace

}  // namespace server
