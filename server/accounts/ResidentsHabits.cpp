/*
 * Turns a player's first steps towards company into requests from the residents. The three welcome
 * methods share one pattern: a flag in the player's Welcome is set before anything else, then
 * forEachWith walks the residents of one habit and writes the request into the friendship or guild
 * records. The flag stays set even if no resident had anything to offer.
 */
#include "server/accounts/Residents.h"

#include <utility>

#include "server/rules/Friends.h"
#include "server/rules/Guilds.h"

// What the residents do for the sender, so that a lone player sees requests that wait for an answer.

namespace server {

namespace {

void forEachWith(Call& call, Habit habit,
                 const std::function<void(const Player& resident, const std::string& message)>& act) {
    for (const auto& [uid, manner] : settleResidents(call).mannerByUID)
        if (manner.habit == habit) act(*call.findPlayer(uid), manner.message);
}

}  // namespace

bool answersAtOnce(Call& call, const Player& player) {
    const Residents& residents = settleResidents(call);
    const Residents::Manner* manner = residents.mannerByUID.get(player.uid());
    // A resident without a manner still agrees at once; only an explicit Silent holds back. Having
    // starting points is what marks a resident here.
    return residents.pointsByUID.contains(player.uid()) && !(manner && manner->habit == Habit::Silent);
}

Welcome& welcomeOf(Call& call, const Player& player) {
    return call.of<Welcome>(player, "welcome");
}

void welcomeAsFriend(Call& call) {
    if (std::exchange(welcomeOf(call, call.player()).friendship, true)) return;
    forEachWith(call, Habit::AsksForFriendship, [&](const Player& resident, const std::string& message) {
        Friendships& own = friendshipsOf(call, call.player());
        if (own.hasFriend(resident)) return;
        own.applicants[resident.uid()] = message;
        // A request has two ends: the message under the sender's applicants, and the sender's uid
        // in the resident's asked.
        friendshipsOf(call, resident).asked.push_back(call.senderUID);
    });
}

void welcomeWithInvitation(Call& call) {
    // The guild is checked first, so a player who is in one keeps the flag unset and can still be
    // invited later.
    if (guildOf(call, call.player()) || std::exchange(welcomeOf(call, call.player()).invitation, true))
        return;
    forEachWith(call, Habit::InvitesToGuild, [&](const Player& resident, const std::string&) {
        if (Guild* guild = guildOf(call, resident)) guild->invited.push_back(call.senderUID);
    });
}

void welcomeNewGuild(Call& call, Guild& guild) {
    if (std::exchange(welcomeOf(call, call.player()).application, true)) return;
    forEachWith(call, Habit::AppliesToNewGuilds, [&](const Player& resident, const std::string& message) {
        if (!guildOf(call, resident)) guild.applicants[resident.uid()] = message;
    });
}

}  // namespace server
