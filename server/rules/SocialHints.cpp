/*
 * Turns friend requests, unopened gifts, guild invitations and guild applicants into the counters
 * that the hub and its tabs show.
 */
#include "server/rules/SocialHints.h"

#include "server/rules/Friends.h"
#include "server/rules/Guilds.h"
#include "server/rules/Hints.h"

namespace server {

namespace {

// Those of the player's guild, if the player may admit them.
int applicantsToAnswer(Call& call) {
    const Player& player = call.player();
    // The permission comes first: a member who may not admit applicants gets 0, just like a player
    // without a guild.
    if (!KnightJobData::CheckPermission(player.userdata.knightPosition, KnightJob::UpdateKnightApply))
        return 0;
    const Guild* guild = guildOf(call, player);
    return guild ? static_cast<int>(guild->applicants.size()) : 0;
}

}  // namespace

void countSocialHints(Call& call) {
    Player& player = call.player();
    const Friendships& own = friendshipsOf(call, player);
    const int requests = static_cast<int>(own.applicants.size());
    const int invitations = countInvitations(call, player), applicants = applicantsToAnswer(call);
    // The button adds up what its tabs hold: 2 requests and 3 unopened gifts make 5 here, but 2 on
    // the list of requests.
    setHint(player, "friend", requests + own.unopenedGifts);
    setHint(player, "social_confirmlist", requests);
    setHint(player, "knight", invitations + applicants);
    setHint(player, "knight_tab_knight_invite", invitations);
    setHint(player, "knight_tab_knight_applies", applicants);
}

}  // namespace server
