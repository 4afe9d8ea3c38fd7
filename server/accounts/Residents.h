#pragma once

#include <string>

#include "server/game/Call.h"

// The players and the guilds that the world comes with, so that a lone player meets somebody: see
// world/server/Residents.json. Their accounts are ordinary ones, but no key opens them and no client ever
// learns their user ids.

namespace server {

struct Guild;

// What a resident does of their own accord. Unless silent, each agrees to a friendship at once.
enum class Habit { None, AsksForFriendship, InvitesToGuild, AppliesToNewGuilds, Silent };

struct Residents {
    struct Manner {
        Habit habit = Habit::None;
        std::string message;  // that goes with a request

        FIELDS(Manner, void, habit, message)
    };

    engine::Dictionary<std::string, int> pointsByUID;  // with which each begins in a ranking
    engine::Dictionary<std::string, Manner> mannerByUID;

    FIELDS(Residents, void, pointsByUID, mannerByUID)
};

// Which of the residents' requests a player has had; each comes once.
struct Welcome {
    bool friendship = false, invitation = false, application = false;

    FIELDS(Welcome, void, friendship, invitation, application)
};

// They move in when somebody first looks for company.
const Residents& settleResidents(Call& call);
bool answersAtOnce(Call& call, const Player& player);

Welcome& welcomeOf(Call& call, const Player& player);
void welcomeAsFriend(Call& call);
void welcomeWithInvitation(Call& call);
void welcomeNewGuild(Call& call, Guild& guild);

}  // namespace server
