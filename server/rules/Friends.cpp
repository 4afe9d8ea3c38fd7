#include "server/rules/Friends.h"

#include "game/masterdata/config/ConfigIntData.h"

namespace server {

namespace {

bool mayLendToSender(Call& call, const Player& lender) {
    const std::string& guild = call.player().userdata.knightUID;
    const bool isGuildMate = !guild.empty() && guild == lender.userdata.knightUID;
    return friendshipsOf(call, call.player()).hasFriend(lender) ||
           (isGuildMate && ConfigIntData::GetConfig("2_lobby_support_knightMemberCanUse") == 1);
}

}  // namespace

Friendships& friendshipsOf(Call& call, const Player& player) {
    return call.of<Friendships>(player, "friends");
}

void borrowSupporter(Call& call, const Quest& quest) {
    Friendships& own = friendshipsOf(call, call.player());
    own.supporter.clear();
    if (!quest.canSupport || call.text("supporterUID").empty()) return;

    const Player& lender = otherPlayer(call, call.text("supporterUID"));
    require(mayLendToSender(call, lender), "server_notAFriend");
    const engine::DateTime* borrowed = own.borrowedAt.get(lender.uid());
    const int secondsOfRest = ConfigIntData::GetConfig("5_represents_battle_normal_supportCDsec");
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
