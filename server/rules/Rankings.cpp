/*
 * Keeps a stored board of points for each campaign, ranks the players on it, and sends gifts for
 * point tiers and final places. A score changes the sender's entry, puts it back on the board and
 * then ranks everybody anew, so stored ranks match the points. Guild rankings aren't stored: they
 * are summed from the members' entries whenever they are asked for. Other functions should reach a
 * board through boardOf, which fills an empty one with the residents first.
 */
#include "server/rules/Rankings.h"

#include <fmt/format.h>

#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/masterdata/features/RewardRankData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/GetGifts.h"
#include "server/accounts/Residents.h"
#include "server/rules/Gifts.h"
#include "server/rules/Guilds.h"

namespace server {

namespace {

// The order of the entries carries meaning, as it settles ties.
struct Board {
    engine::Dictionary<std::string, Ranking> entries;  // by user id
    bool isRewarded = false;

    FIELDS(Board, void, entries, isRewarded)
};

Ranking emptyEntry(const Campaign& campaign) {
    Ranking entry;
    entry.type = campaign.type;
    entry.id = campaign.id;
    return entry;
}

// Losses lower only the current points: 100 and then -30 on a new entry leave 70, with a total and
// a highest of 100.
void addPoints(Ranking& entry, int points) {
    entry.point += points;
    entry.totalPoint += std::max(points, 0);
    entry.highestPoint = std::max(entry.highestPoint, entry.point);
}

// Of two with equal points, the one who reached them first leads: that entry stands before the other.
UIDs inOrder(const Board& board) {
    UIDs uids;
    for (const auto& [uid, entry] : board.entries) uids.push_back(uid);
    std::ranges::stable_sort(uids, std::greater(),
                             [&](const auto& uid) { return board.entries.at(uid).point; });
    return uids;
}

// Profiles show the best rank of all seasons of the arena.
void noteBestRank(Player* player, int rank) {
    if (!player) return;
    int& best = player->userdata.attribute[AttributeKey::Account::pvpHighestRank];
    // A smaller number is better, and 0 means no rank yet.
    if (best == 0 || rank < best) best = rank;
}

void assignRanks(Call& call, const Campaign& campaign, Board& board) {
    const bool isShownInProfile = campaign.type == CampaignInfo::GetType(CampaignInfo::Type::PLAYER_CPU);
    int rank = 0;
    for (const std::string& uid : inOrder(board)) {
        Ranking& entry = board.entries.at(uid);
        // Ranks run 1, 2, 3 without sharing, even between equal points.
        entry.rank = ++rank;
        // Goes on only for a personal best on this board: with 4 as the highest, rank 5 changes
        // nothing and rank 3 replaces it.
        if (entry.highestRank != 0 && rank >= entry.highestRank) continue;
        entry.highestRank = rank;
        if (isShownInProfile) noteBestRank(call.findPlayer(uid), rank);
    }
}

// Type and id together name the document; stored boards are found again only while this format
// stays the same.
std::string documentOf(const Campaign& campaign) {
    return fmt::format("rankings/{}_{}", campaign.type, campaign.id);
}

Board& boardOf(Call& call, const Campaign& campaign) {
    Board& board = call.store.open<Board>(documentOf(campaign));
    // Residents are entered only while the board is empty, so their points aren't added again on
    // later calls.
    if (!board.entries.empty()) return board;
    for (const auto& [uid, points] : settleResidents(call).pointsByUID) {
        Ranking& entry = board.entries[uid] = emptyEntry(campaign);
        entry.team_type = campaign.type;
        addPoints(entry, points * campaign.zealOfResidents);
    }
    assignRanks(call, campaign, board);
    return board;
}

void rewardNewTiers(Call& call, const Campaign& campaign, Ranking& entry) {
    const Rows<RewardPointInformation> tiers = RewardPointData::GetDataInfos(campaign.rewardPointType);
    // The curve of the first tier measures them all. The entry's points must already include the
    // new score.
    const int reached = tiers.empty() ? 0 : ExpCurveData::GetLevelByExp(entry.point, tiers.front()->curve);
    for (const Row<RewardPointInformation>& tier : tiers) {
        // The log keeps a tier from being given twice when points are lost and won back. With
        // level 3 reached and 1 in the log, 2 and 3 are given.
        if (tier->level > reached || std::ranges::count(entry.levelLog, tier->level) > 0) continue;
        entry.levelLog.push_back(tier->level);
        sendGift(call, call.player(), "server_gift_tier", GetGifts(*tier));
    }
}

void rewardPlace(Call& call, const std::string& uid, const std::string& scheme, int rank,
                 const char* caption) {
    // Both ends belong to the band, so a band from 2 to 10 includes the ranks 2 and 10.
    for (const Row<RewardRankInformation>& band : RewardRankData::GetDataInfos(scheme))
        if (band->rankStart <= rank && rank <= band->rankEnd)
            sendGift(call, *call.findPlayer(uid), caption, GetGifts(*band));
}

void rewardPlaces(Call& call, const Campaign& campaign, const Board& board) {
    for (const auto& [uid, entry] : board.entries)
        rewardPlace(call, uid, campaign.rewardRankType, entry.rank, "server_gift_rank");
    if (!campaign.knight_canRank) return;
    for (const RankingKnight& entry : guildsByRank(call, campaign)) {
        // Guilds without points have a rank too, but it earns nothing.
        if (entry.point == 0) continue;
        for (const std::string& uid : findGuild(call, entry.knightUID).members)
            rewardPlace(call, uid, campaign.knight_rewardRankType, entry.rank, "server_gift_guildRank");
    }
}

}  // namespace

UIDs playersByRank(Call& call, const Campaign& campaign) {
    return inOrder(boardOf(call, campaign));
}

// Gives a copy; changes to it reach the board only if the caller stores it, as score does.
Ranking rankingOf(Call& call, const Campaign& campaign, const Player& player) {
    const Ranking* entry = boardOf(call, campaign).entries.get(player.uid());
    return entry ? *entry : emptyEntry(campaign);
}

std::vector<RankingKnight> guildsByRank(Call& call, const Campaign& campaign) {
    const Board& board = boardOf(call, campaign);
    std::vector<RankingKnight> entries;
    // Counts the present members, so points move with a player who changes guilds. Members without
    // an entry add nothing.
    for (const Guild* guild : allGuilds(call)) {
        RankingKnight& sum = entries.emplace_back(guild->id(), campaign.type, campaign.id);
        for (const std::string& uid : guild->members) {
            const Ranking* entry = board.entries.get(uid);
            if (!entry) continue;
            sum.point += entry->point;
            sum.highestPoint += entry->highestPoint;
            sum.totalPoint += entry->totalPoint;
        }
    }
    // Stable, so guilds with equal points stay in the order of allGuilds.
    std::ranges::stable_sort(entries, std::greater(), &RankingKnight::point);
    int rank = 0;
    // No earlier rank is kept for guilds, so the highest is simply the present one.
    for (RankingKnight& entry : entries) entry.rank = entry.highestRank = ++rank;
    return entries;
}

void sendGuildRankings(Call& call) {
    engine::Dictionary<std::string, std::vector<RankingKnight>> rankings;
    for (const Campaign* campaign : presentCampaigns())
        if (campaign->knight_canRank) rankings[campaign->type] = guildsByRank(call, *campaign);
    call.send("rankingKnight", rankings);
}

void score(Call& call, const Campaign& campaign, const Team& team, int points, BattleResult& result) {
    if (!campaign.canRank) return;
    Board& board = boardOf(call, campaign);
    Ranking entry = rankingOf(call, campaign, call.player());
    result.ranking_type = campaign.type;
    result.ranking_id = campaign.id;
    result.ranking_rewardPointType = campaign.rewardPointType;
    // Points can't fall below zero: with 40 points, a loss of 60 becomes -40, and the result
    // reports that.
    result.point = std::max(points, -entry.point);

    // Must be noted before assignRanks gives the new rank.
    entry.lastRank = entry.rank;
    addPoints(entry, result.point);
    entry.team_type = team.GetTeamType();
    entry.team_id = team.id;
    if (result.point > 0) rewardNewTiers(call, campaign, entry);
    // A score of 0 keeps the old position, and with it the lead over later entries with equal
    // points.
    if (result.point != 0) board.entries.erase(call.senderUID);  // and enters it again at the end
    board.entries[call.senderUID] = entry;
    assignRanks(call, campaign, board);
}

void scoreVictory(Call& call, const Quest& quest, const Team& team, BattleResult& result) {
    if (const Campaign* campaign = runningCampaignOf(quest); campaign && campaign->pointsForVictory > 0)
        score(call, *campaign, team, campaign->pointsForVictory, result);
}

void rewardFinalPlaces(Call& call) {
    for (const Campaign* campaign : endedCampaigns()) {
        const std::string name = documentOf(*campaign);
        // Looks whether the board exists before boardOf could create one for a campaign that
        // nobody entered.
        if (!campaign->canRank || !call.store.exists(name) || call.store.view<Board>(name).isRewarded)
            continue;
        Board& board = boardOf(call, *campaign);
        // Makes later calls pass over this campaign, so its places are rewarded once.
        board.isRewarded = true;
        rewardPlaces(call, *campaign, board);
    }
}

}  // namespace server
