/*
 * Keeps friendships on both sides and lends out supporters. borrowSupporter checks the lender and
 * notes the choice for a battle; restSupporter later starts the lender's rest, which is kept per
 * borrower and holds up nobody else.
 */
#include "server/rules/Friends.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"

namespace server {

namespace {

bool mayLendToSender(Call& call, const Player& lender) {
    const std::string& guild = call.player().userdata.knightUID;
    // Two players without a guild have equal knightUIDs too, so an empty one mustn't count as a
    // shared guild.
    const bool isGuildMate = !guild.empty() && guild == lender.userdata.knightUID;
    return friendshipsOf(call, call.player()).hasFriend(lender) ||
           (isGuildMate && ConfigIntData::GetConfig("2_lobby_support_knightMemberCanUse") == 1);
}

}  // namespace

Friendships& friendshipsOf(Call& call, const Player& player) {
    return call.of<Friendships>(player, "friends");
}

void makeFriends(Call& call, Player& one, Player& other) {
    friendshipsOf(call, one).friends.push_back(other.uid());
    friendshipsOf(call, other).friends.push_back(one.uid());
    countFriends(call, one);
    countFriends(call, other);
}

void countFriends(Call& call, Player& player) {
    player.userdata.attribute[AttributeKey::Account::friend_] =
        static_cast<int>(friendshipsOf(call, player).friends.size());
}

void borrowSupporter(Call& call, const Quest& quest) {
    Friendships& own = friendshipsOf(call, call.player());
    // Cleared before any return or refusal, so that restSupporter can't charge this battle with
    // the supporter of the last.
    own.supporter.clear();
    if (!quest.canSupport || call.text("supporterUID").empty()) return;

    const Player& lender = otherPlayer(call, call.text("supporterUID"));
    require(mayLendToSender(call, lender), "server_notAFriend");
    const engine::DateTime* borrowed = own.borrowedAt.get(lender.uid());
    const int secondsOfRest = ConfigIntData::GetConfig("5_represents_battle_normal_supportCDsec");
    // A lender never borrowed before is free at once. With a rest of 3600 seconds, the next loan
    // is possible exactly 3600 seconds after restSupporter.
    require(!borrowed || (call.now - *borrowed).totalSeconds() >= secondsOfRest, "server_supporterRests");
    own.supporter = lender.uid();
}

bool restSupporter(Call& call) {
    Friendships& own = friendshipsOf(call, call.player());
    if (own.supporter.empty()) return false;
    own.borrowedAt[own.supporter] = call.now;
    return true;
}

}  // namespace server
