// Who is whose friend, and the cards that friends and guild mates lend to each other.
#pragma once

#include "server/rules/OtherPlayers.h"
#include "server/rules/Quests.h"

namespace server {

struct Friendships {
    UIDs friends;
    UIDs asked;  // they have the player among their applicants
    Messages applicants;

    engine::DateTime dayOfGifts;
    UIDs giftsTo, giftsFrom;  // of that day
    int unopenedGifts = 0;

    std::string supporter;  // of the battle that was entered last
    engine::Dictionary<std::string, engine::DateTime> borrowedAt;

    bool hasFriend(const Player& other) const { return std::ranges::count(friends, other.uid()) > 0; }

    FIELDS(Friendships, void, friends, asked, applicants, dayOfGifts, giftsTo, giftsFrom, unopenedGifts,
           supporter, borrowedAt)
};

Friendships& friendshipsOf(Call& call, const Player& player);
void makeFriends(Call& call, Player& one, Player& other);
void countFriends(Call& call, Player& player);  // for the profile, after the list has changed

// At the entry of a battle: refuses a "supporterUID" that the sender may not borrow from now.
void borrowSupporter(Call& call, const Quest& quest);
// After a victory the borrowed card rests. False if there was none.
bool restSupporter(Call& call);

}  // namespace server
