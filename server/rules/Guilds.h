// Guilds and who belongs to them. A member's position and contribution stand in the member's profile.
#pragma once

#include "game/masterdata/features/KnightJobData.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/net/apidata/KnightActionLog.h"
#include "server/rules/OtherPlayers.h"

namespace server {

struct Guild {
    KnightInfo info;
    UIDs members;  // in the order in which they came
    Messages applicants;
    UIDs invited;
    std::vector<KnightActionLog> log;

    const std::string& id() const { return info.knightUID; }
    bool hasInvited(const std::string& uid) const { return std::ranges::count(invited, uid) > 0; }

    FIELDS(Guild, void, info, members, applicants, invited, log)
};

std::vector<Guild*> allGuilds(Call& call);            // the greatest contribution first
Guild& findGuild(Call& call, const std::string& id);  // refuses an unknown one
Guild* guildOf(Call& call, const Player& player);     // nullptr without one
Guild& ownGuild(Call& call);                          // refuses without one, or if "knightUID" names another
Guild& ownGuild(Call& call, KnightJob job);           // also unless the sender's position may do that
void requireRight(Call& call, KnightJob job);
int countInvitations(Call& call, const Player& player);

KnightInfo seenFromInside(Call& call, const Guild& guild);
KnightInfo seenFromOutside(Call& call, const Guild& guild);  // without the bulletin board
void sendGuildList(Call& call, const std::string& key, const std::vector<Guild*>& guilds);

// What founders and officers choose, checked.
void setRecruitment(KnightInfo& guild, const KnightInfo::Recruit& wanted);
void setFlag(KnightInfo& guild, const KnightInfo::Flag& wanted);
void setBulletinBoard(KnightInfo& guild, const std::string& wanted);

Guild& foundGuild(Call& call, const KnightInfo& info);  // the first to be admitted is logged as its founder
bool hasRoom(const Guild& guild);

// Ends the player's applications and invitations everywhere. Refuses if the guild is full.
void admit(Call& call, Guild& guild, Player& player, KnightPosition position = KnightPosition::Member3);
void dismiss(Guild& guild, Player& member);
void dissolve(Call& call, const Guild& guild);

// `action` ends the caption key "2_lobby_knight_log_".
KnightActionLog& logAction(Call& call, Guild& guild, const std::string& action, const Player& actor,
                           const std::vector<Player*>& targets = {});

}  // namespace server
