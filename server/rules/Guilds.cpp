/*
 * Keeps the world's guilds in one stored record and changes who belongs to them. Membership stands
 * in two places, the guild's members and the player's profile, and admit and dismiss change both
 * together. A new guild comes out of foundGuild without members, so its founder has to be admitted
 * next. What clients see is a copy of the guild's info, with rank, member count and president
 * worked out anew.
 */
#include "server/rules/Guilds.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/features/KnightFlagData.h"
#include "game/masterdata/language/LanguageDictionary.h"
#include "server/accounts/Profile.h"
#include "server/accounts/Residents.h"

namespace server {

namespace {

constexpr size_t linesInALog = 50;

struct Guilds {
    int lastSerial = 0;
    engine::Dictionary<std::string, Guild> byID;

    FIELDS(Guilds, void, lastSerial, byID)
};

Guilds& guilds(Call& call) {
    return call.store.open<Guilds>("guilds");
}

// What the world's guilds say is there in every language ("@" and an object), what players write in one.
std::string inSendersLanguage(Call& call, const std::string& text) {
    LanguageDictionary texts;
    // A player's text may start with "@" too; if no filled object follows, it is shown as written.
    if (!text.starts_with('@') || !engine::readJson(text.substr(1), texts).hasValue() || texts.empty())
        return text;
    const std::string* own = texts.get(call.text("system_language"));
    const std::string& shown = own ? *own : texts.begin()->second;
    // JSON escapes become control characters only on reading, after fitting has checked the raw
    // text. Such a text is shown unread.
    return hasControls(shown) ? text : shown;
}

}  // namespace

std::vector<Guild*> allGuilds(Call& call) {
    settleResidents(call);
    std::vector<Guild*> all;
    for (auto& [id, guild] : guilds(call).byID) all.push_back(&guild);
    // Stable, so guilds with equal contributions keep the order that they have in byID.
    std::ranges::stable_sort(all, std::greater(), [](Guild* guild) { return guild->info.GetContribution(); });
    return all;
}

Guild& findGuild(Call& call, const std::string& id) {
    Guild* guild = guilds(call).byID.get(id);
    requireStill(guild, "server_unknownGuild");
    return *guild;
}

// Gives nullptr too when the profile names a guild that has been dissolved.
Guild* guildOf(Call& call, const Player& player) {
    return guilds(call).byID.get(player.userdata.knightUID);
}

Guild& ownGuild(Call& call) {
    Guild* guild = guildOf(call, call.player());
    const std::string claimed = call.text("knightUID");
    requireStill(guild && (claimed.empty() || claimed == guild->id()), "server_notInGuild");
    return *guild;
}

Guild& ownGuild(Call& call, KnightJob job) {
    // Membership is checked first: someone without a guild is refused with "server_notInGuild",
    // not for the missing right.
    Guild& guild = ownGuild(call);
    requireRight(call, job);
    return guild;
}

void requireRight(Call& call, KnightJob job) {
    requireStill(KnightJobData::CheckPermission(call.player().userdata.knightPosition, job),
                 "server_noRight");
}

int countInvitations(Call& call, const Player& player) {
    return static_cast<int>(std::ranges::count_if(
        guilds(call).byID, [&](const auto& entry) { return entry.second.hasInvited(player.uid()); }));
}

KnightInfo seenFromInside(Call& call, const Guild& guild) {
    KnightInfo info = guild.info;
    const std::vector<Guild*> all = allGuilds(call);
    // Compares addresses, so `guild` must be the stored one: among three guilds a copy would rank
    // fourth.
    info.rank = static_cast<int>(std::ranges::find(all, &guild) - all.begin()) + 1;
    info.memberCount = static_cast<int>(guild.members.size());
    for (const std::string& uid : guild.members)
        if (const UserInfo& member = call.viewPlayer(uid)->userdata;
            member.knightPosition == KnightPosition::President)
            info.presidentName = member.name;
    for (std::string* text : {&info.recruitment.message, &info.bulletinBoard})
        *text = inSendersLanguage(call, *text);
    return info;
}

KnightInfo seenFromOutside(Call& call, const Guild& guild) {
    KnightInfo info = seenFromInside(call, guild);
    info.bulletinBoard.clear();
    return info;
}

void sendGuildList(Call& call, const std::string& key, const std::vector<Guild*>& guilds) {
    engine::Dictionary<std::string, std::vector<KnightInfo>> lists;
    // Starts from what the reply already holds, so lists under several keys go out together, and a
    // second call with the same key adds to its list.
    if (const engine::JsonValue* sent = call.reply.get("knightFreeList")) fromJson(*sent, lists);
    std::vector<KnightInfo>& list = lists[key];
    for (const Guild* guild : guilds) list.push_back(seenFromOutside(call, *guild));
    call.send("knightFreeList", lists);
}

void setRecruitment(KnightInfo& guild, const KnightInfo::Recruit& wanted) {
    using Mode = KnightInfo::Recruit::Mode;
    using Policy = KnightInfo::Recruit::Policy;
    // None and Max are the bounds of the enums, not choices. The checks come before the
    // assignment, so a refusal leaves the guild as it was.
    requireValid(wanted.mode > Mode::None && wanted.mode < Mode::Max && wanted.policy > Policy::None &&
                 wanted.policy < Policy::Max);
    fitting(wanted.message, "2_lobby_knight_hireBoardSize");
    guild.recruitment = wanted;
}

void setFlag(KnightInfo& guild, const KnightInfo::Flag& wanted) {
    requireValid(KnightFlagData::GetDataInfo(wanted.iconID, KnightFlagType::main) &&
                 KnightFlagData::GetDataInfo(wanted.backgroundID, KnightFlagType::background));
    guild.flag = wanted;
}

void setBulletinBoard(KnightInfo& guild, const std::string& wanted) {
    guild.bulletinBoard = fitting(wanted, "2_lobby_knight_bulletinBoardSize");
}

Guild& foundGuild(Call& call, const KnightInfo& info) {
    // The serial only goes up, so "k7" isn't given again after its guild is dissolved, and a
    // profile that still names it doesn't end up in a new guild.
    const std::string id = "k" + std::to_string(++guilds(call).lastSerial);
    Guild& guild = guilds(call).byID[id];
    guild.info = info;
    guild.info.knightUID = id;
    guild.info.SetContribution(info.GetContribution());  // works out the level
    return guild;
}

// With a param of 30 the 30th member still gets in and the 31st doesn't. A level without a row has
// no room.
bool hasRoom(const Guild& guild) {
    const Row<CurveInformation> places =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("2_lobby_knight_memberCurve"), guild.info.level());
    return places && std::ssize(guild.members) < places->param;
}

void admit(Call& call, Guild& guild, Player& player, KnightPosition position) {
    UserInfo& profile = player.userdata;
    // Both refusals stand before the first change, so a refused player keeps the applications and
    // invitations.
    requireStill(profile.knightUID.empty(), "server_alreadyInGuild");
    require(hasRoom(guild), "server_guildFull");
    for (auto& [id, any] : guilds(call).byID) {
        any.applicants.erase(player.uid());
        std::erase(any.invited, player.uid());
    }
    // Comes before the push_back, since an empty member list is what tells the founding from a
    // joining.
    logAction(call, guild, guild.members.empty() ? "create" : "join", player);
    guild.members.push_back(player.uid());
    profile.knightUID = guild.id();
    profile.knightName = guild.info.name;
    profile.knightPosition = position;
    profile.lastupdate["knight_join"] = call.now;
}

void dismiss(Guild& guild, Player& member) {
    std::erase(guild.members, member.uid());
    UserInfo& profile = member.userdata;
    profile.knightUID.clear();
    profile.knightName.clear();
    profile.knightPosition = KnightPosition::Undefined;
    profile.knightContribution = 0;
}

void dissolve(Call& call, const Guild& guild) {
    // Copies the id, since the original is destroyed along with the entry. The members' profiles
    // aren't touched here; dismiss clears those.
    guilds(call).byID.erase(std::string(guild.id()));
}

KnightActionLog& logAction(Call& call, Guild& guild, const std::string& action, const Player& actor,
                           const std::vector<Player*>& targets) {
    // Clients know a line by its second, so no two may share one.
    const engine::DateTime earliest =
        guild.log.empty() ? call.now : guild.log.back().createdAt + engine::TimeSpan::fromSeconds(1);
    if (guild.log.size() >= linesInALog) guild.log.erase(guild.log.begin());
    KnightActionLog& line = guild.log.emplace_back();
    line.actionType = action;
    // Three actions at 12:00:00 are logged at 12:00:00, 12:00:01 and 12:00:02.
    line.createdAt = std::max(call.now, earliest);
    line.UID = actor.uid();
    // The line carries the names as they are now, so it doesn't depend on the profiles later.
    line.nameLibrary[actor.uid()] = actor.userdata.name;
    for (const Player* target : targets) {
        line.targetUIDList.push_back(target->uid());
        line.nameLibrary[target->uid()] = target->userdata.name;
    }
    return line;
}

}  // namespace server
