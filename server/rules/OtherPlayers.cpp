/*
 * Decides what the sender gets to see of other players, and finds the players that a command
 * names. recordOf puts a player's record together: the profile, then rankings and teams, and from
 * these the cards and equipment on show. Clients know others by an alias, "p" and the public id;
 * otherPlayer turns it into a player, and sendPublicText puts it in place of internal ids on the
 * way out. Commands that name several players can go through serveEach.
 */
#include "server/rules/OtherPlayers.h"

#include <set>
#include <unordered_map>

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/apidata/SocialListType.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Profile.h"
#include "server/accounts/Residents.h"
#include "server/rules/Campaigns.h"
#include "server/rules/Friends.h"
#include "server/rules/Guilds.h"
#include "server/rules/Rankings.h"

namespace server {

namespace {

const std::string aliasPrefix = "p";  // the public id follows

std::shared_ptr<UserInfo> publicProfile(const Player& player) {
    // A copy, so clearing the private fields doesn't touch the stored profile.
    auto profile = std::make_shared<UserInfo>(player.userdata);
    profile->point.clear();
    profile->point_lastupdate.clear();
    profile->vipLevelGiftsLog.clear();
    return profile;
}

// Rankings show the team that earned the points, arenas the one that defends.
void addRankingsAndTeams(Call& call, const Player& player, PlayerData& record) {
    std::set<std::pair<std::string, int>> shown;
    for (const Campaign* campaign : presentCampaigns()) {
        // Arenas show team 0 of their defence type, whether or not they also rank.
        if (campaign->isArena()) shown.emplace(campaign->defenceTeamType, 0);
        if (!campaign->canRank) continue;
        const Ranking entry = rankingOf(call, *campaign, player);
        record.ranking[campaign->type] = {entry};
        shown.emplace(entry.team_type, entry.team_id);
    }
    for (const Team& team : player.team)
        if (shown.contains({team.GetTeamType(), team.id})) record.teams.push_back(team);
}

// Reads record.teams, so it must run after addRankingsAndTeams.
void addCardsOnShow(const Player& player, PlayerData& record) {
    std::set<std::string> shown;
    for (const auto& [occasion, assetID] : player.userdata.reference) shown.insert(assetID);
    for (const Team& team : record.teams) {
        shown.insert(team.member.begin(), team.member.end());
        shown.insert(team.memoryCard.begin(), team.memoryCard.end());
    }
    shown.erase("");
    for (const auto& card : player.card)
        if (shown.contains(card->assetID)) record.cards.push_back(card);
    for (const auto& [assetID, piece] : player.asset)
        if (shown.contains(piece->bindingAssetID)) record.assets.push_back(piece);
}

// Those that add to the stats of the player's cards.
std::vector<Item> titlesAndCharms(const Player& player) {
    std::vector<Item> items = player.item;
    std::erase_if(items, [](const Item& item) {
        const Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
        return !info || (info->usage != ItemUsageType::Title && info->usage != ItemUsageType::AbilityItem);
    });
    return items;
}

// A player may ask the sender for friendship and the sender's guild for a place, each with a message.
const Messages* messagesOfList(Call& call, const std::string& list) {
    if (ParseSocialType(list) == SocialListType::confirmlist)
        return &friendshipsOf(call, call.player()).applicants;
    const Guild* guild = guildOf(call, call.player());
    const bool isOfGuild = guild && list == ConfigStringData::GetConfig("2_lobby_knight_list_applies");
    // Lists other than these two have no messages, and their records go out without one.
    return isOfGuild ? &guild->applicants : nullptr;
}

PlayerData recordOf(Call& call, const std::string& uid) {
    const Player& player = *call.viewPlayer(uid);
    PlayerData record;
    record.profile = publicProfile(player);
    if (const Guild* guild = guildOf(call, player))
        record.knightInfo = std::make_shared<KnightInfo>(seenFromOutside(call, *guild));
    addRankingsAndTeams(call, player, record);
    addCardsOnShow(player, record);
    record.items = titlesAndCharms(player);
    // Taken from the sender's own friendships: when the sender borrowed from this player.
    if (const engine::DateTime* borrowed = friendshipsOf(call, call.player()).borrowedAt.get(uid))
        record.lastupdate[engine::enumName(SupportTime::represents_battle_normal)] = *borrowed;
    return record;
}

}  // namespace

UIDs keysOf(const Messages& messages) {
    UIDs uids;
    for (const auto& [uid, message] : messages) uids.push_back(uid);
    return uids;
}

std::vector<const Player*> everybody(Call& call) {
    settleResidents(call);
    std::vector<const Player*> players;
    // Accounts without a player or an avatar are left out; the sender isn't.
    for (const auto& [publicID, uid] : accounts(call).uidOfPublicID)
        if (const Player* player = call.viewPlayer(uid); player && player->hasAvatar())
            players.push_back(player);
    return players;
}

Player& otherPlayer(Call& call, const std::string& alias) {
    const std::string* uid = alias.starts_with(aliasPrefix)
                                 ? accounts(call).uidOfPublicID.get(alias.substr(aliasPrefix.size()))
                                 : nullptr;
    // The sender's own alias counts as unknown, so a command for other players can't be turned on
    // its sender.
    Player* player = uid && *uid != call.senderUID ? call.findPlayer(*uid) : nullptr;
    require(player && player->hasAvatar(), "server_unknownPlayer");
    return *player;
}

std::vector<Player*> serveEach(Call& call, const std::string& parameter,
                               const std::function<void(Player&)>& serve) {
    // One refused player doesn't stop the others. What `serve` has changed before it refuses stays
    // changed, so it has to check first and change afterwards.
    std::vector<Player*> served;
    std::optional<Refusal> firstRefusal;
    for (const std::string& alias : call.get<UIDs>(parameter)) {
        try {
            Player& player = otherPlayer(call, alias);
            // A player named twice is served once.
            if (isAmong(&player, served)) continue;
            serve(player);
            served.push_back(&player);
        } catch (const Refusal& refusal) {
            if (!firstRefusal) firstRefusal = refusal;
        }
    }
    // The first refusal is passed on only if nobody was served. Past this line, an empty result
    // means that the list itself was empty.
    if (served.empty() && firstRefusal) throw *firstRefusal;
    requireValid(!served.empty());
    return served;
}

// In one pass, however many accounts there are.
void sendPublicText(Call& call, const std::string& key, const std::string& json) {
    // The views point into the account table, which mustn't change while this runs. The sender is
    // left out and so keeps the internal id.
    std::unordered_map<std::string_view, std::string_view> publicIDs;
    for (const auto& [publicID, uid] : accounts(call).uidOfPublicID)
        if (uid != call.senderUID) publicIDs[uid] = publicID;

    const std::string_view text = json;
    std::string told;
    size_t end = 0;
    for (size_t at = text.find('u'); at != text.npos; at = text.find('u', at + 1)) {
        // Takes in all the digits, so "u12" isn't found inside "u123". At the end of the text,
        // npos becomes its size.
        const size_t next = std::min(text.find_first_not_of("0123456789", at + 1), text.size());
        const auto found = publicIDs.find(text.substr(at, next - at));
        // Not the id of another player: `end` stays where it is, and the passage is copied with
        // the next piece.
        if (found == publicIDs.end()) continue;
        // If "u12" has the public id 345, the text since the last match is copied and "p345"
        // follows it.
        told.append(text.substr(end, at - end)).append(aliasPrefix).append(found->second);
        end = next;
    }
    told.append(text.substr(end));
    engine::readJson(told, call.reply[key] = {});
}

void sendPlayerLists(Call& call, const engine::Dictionary<std::string, UIDs>& lists) {
    engine::Dictionary<std::string, std::vector<PlayerData>> records;
    for (const auto& [name, uids] : lists) {
        // Made for a list without players too, so the client learns that it is empty.
        std::vector<PlayerData>& list = records[name];
        const Messages* messages = messagesOfList(call, name);
        for (const std::string& uid : uids) {
            list.push_back(recordOf(call, uid));
            if (const std::string* message = messages ? messages->get(uid) : nullptr)
                list.back().applyMsg = *message;
        }
    }
    sendPublic(call, "socialList", records);
}

void sendProfiles(Call& call, const UIDs& uids) {
    engine::Dictionary<std::string, PlayerData> records;
    for (const std::string& uid : uids)
        if (!records.contains(uid)) records[uid] = recordOf(call, uid);
    sendPublic(call, "chatProfile", records);
}

const std::string& fitting(const std::string& text, const std::string& sizeKey) {
    // Counts UTF-16 units, so most emoji take two. A text of exactly the limit still fits.
    require(std::cmp_less_equal(engine::utf16Length(text), ConfigIntData::GetLimit(sizeKey)),
            "server_textTooLong");
    requireValid(!hasControls(text));
    // This is the argument itself, not a copy, so the reference lasts no longer than the text
    // passed in.
    return text;
}

}  // namespace server
