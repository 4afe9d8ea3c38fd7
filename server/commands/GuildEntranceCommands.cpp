// For players without a guild: finding one, applying, answering invitations, founding one.
#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "server/accounts/Profile.h"
#include "server/accounts/Residents.h"
#include "server/game/Commands.h"
#include "server/rules/Guilds.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

using Recruit = KnightInfo::Recruit;

// Serves as three limits: the guilds shown in a tab, the applications one player may have open,
// and the applicants one guild may have waiting.
constexpr size_t longestGuildList = 30;

// The profile tells the screen that the player has been admitted meanwhile.
void sendTab(Call& call, const std::string& tab, const std::function<bool(const Guild&)>& fits) {
    welcomeWithInvitation(call);
    std::vector<Guild*> guilds = allGuilds(call);
    // Sorted out before the list is cut, so a tab shows up to 30 guilds that fit, not those that
    // fit among the first 30.
    std::erase_if(guilds, [&](const Guild* guild) { return !fits(*guild); });
    // The minimum keeps a short list as it is: resizing 12 guilds to 30 would append 18 null
    // pointers.
    guilds.resize(std::min(guilds.size(), longestGuildList));
    sendGuildList(call, "tab_knight_" + tab, guilds);
    call.sendOwn({"userdata"});
}

void sendRecommended(Call& call) {
    // Guilds the player has already applied to are left out, as they appear under "apply". The
    // spelling of the tab is part of the key that is sent.
    sendTab(call, "recommand", [&](const Guild& guild) {
        return guild.info.recruitment.isOpening && hasRoom(guild) &&
               !guild.applicants.contains(call.senderUID);
    });
}

void sendInvitations(Call& call) {
    sendTab(call, "invite", [&](const Guild& guild) { return guild.hasInvited(call.senderUID); });
}

void sendApplications(Call& call) {
    sendTab(call, "apply", [&](const Guild& guild) { return guild.applicants.contains(call.senderUID); });
}

// One action can move a guild between tabs, as applying takes it from the recommended ones to the
// applications, so all three are sent again. The guild itself follows only if the player is now a
// member.
void sendAfterChange(Call& call) {
    sendRecommended(call);
    sendInvitations(call);
    sendApplications(call);
    if (const Guild* guild = guildOf(call, call.player()))
        call.send("myKnightInfo", seenFromInside(call, *guild));
}

void searchGuilds(Call& call) {
    // Each criterion that is left out lets every guild pass: an empty list of ids, an empty name,
    // which is found in any string, and a mode or policy that is not set. Names match in part and
    // without regard to ASCII case, so " rose " finds "Red Roses".
    const auto ids = call.get<std::vector<std::string>>("knightUID");
    const std::string name = engine::toLowerAscii(engine::trim(call.text("name")));
    const auto mode = call.get<std::optional<Recruit::Mode>>("mode");
    const auto policy = call.get<std::optional<Recruit::Policy>>("policy");
    sendTab(call, "search", [&](const Guild& guild) {
        const Recruit& recruitment = guild.info.recruitment;
        return (ids.empty() || std::ranges::count(ids, guild.id()) > 0) &&
               engine::toLowerAscii(guild.info.name).find(name) != std::string::npos &&
               (!mode || mode == recruitment.mode) && (!policy || policy == recruitment.policy);
    });
}

void replyToInvitation(Call& call) {
    Guild& guild = findGuild(call, call.text("knightUID"));
    if (call.get<bool>("agree")) {
        // Checked only when the player agrees; declining an invitation that has been withdrawn
        // changes nothing.
        requireStill(guild.hasInvited(call.senderUID), "server_requestGone");
        admit(call, guild, call.player());
    }
    // Done for either answer, so an accepted invitation does not stay open.
    std::erase(guild.invited, call.senderUID);
    sendAfterChange(call);
}

void leaveApplication(Call& call, Guild& guild) {
    // Counts the player's open applications over all guilds. With 29 open another one passes, with
    // 30 it is refused, and the guild's own queue is held to the same number.
    const auto pending = std::ranges::count_if(
        allGuilds(call), [&](const Guild* any) { return any->applicants.contains(call.senderUID); });
    requireStill(!guild.applicants.contains(call.senderUID), "server_alreadyAsked");
    // The count is signed and the limit unsigned; std::cmp_less compares them by value without
    // converting.
    require(std::cmp_less(pending, longestGuildList) && guild.applicants.size() < longestGuildList,
            "server_tooManyRequests");
    guild.applicants[call.senderUID] = fitting(call.text("applyMsg"), "2_lobby_knight_apply_msgSize");
}

void applyToGuild(Call& call) {
    Guild& guild = findGuild(call, call.text("knightUID"));
    // An invitation outweighs the guild's settings: the player gets in even if recruitment is
    // closed or the mode is not Auto. Without one, a closed guild refuses and an open one admits
    // at once only in Auto mode.
    const bool isInvited = guild.hasInvited(call.senderUID);
    requireStill(!guildOf(call, call.player()), "server_alreadyInGuild");
    requireStill(isInvited || guild.info.recruitment.isOpening, "server_guildClosed");
    if (isInvited || guild.info.recruitment.mode == Recruit::Mode::Auto)
        admit(call, guild, call.player());
    else
        leaveApplication(call, guild);
    sendAfterChange(call);
}

void cancelApplication(Call& call) {
    // Does nothing if the application is already gone; the tabs are sent again all the same.
    findGuild(call, call.text("knightUID")).applicants.erase(call.senderUID);
    sendAfterChange(call);
}

// Returns the name without spaces at its ends, so they cannot tell two guilds apart.
std::string freeName(Call& call) {
    const std::string name(engine::trim(call.text("name")));
    requireName(fitting(name, "2_lobby_knight_nameSize"));
    // Compared in lower case, so "Rose" is taken once there is a "rose".
    for (const Guild* guild : allGuilds(call))
        require(engine::toLowerAscii(guild->info.name) != engine::toLowerAscii(name),
                "server_guildNameTaken");
    return name;
}

void payForFounding(Call& call) {
    // The experience is a threshold and is not spent; the price is what the loop below takes.
    require(call.player().userdata.experience >=
                ConfigIntData::GetConfig("2_lobby_knight_createCondition_totalExp"),
            "server_locked");
    // The settings are numbered from 0: with a count of 2, the ids and amounts ending in 0 and 1
    // are read and paid one after the other.
    for (int i = 0; i < ConfigIntData::GetConfig("2_lobby_knight_createCondition_count"); ++i)
        pay(call, ConfigIntData::GetConfig(engine::compose("2_lobby_knight_createCond_id_{0}", i)),
            ConfigIntData::GetConfig(engine::compose("2_lobby_knight_createCond_amount_{0}", i)));
}

void createGuild(Call& call) {
    KnightInfo info;
    // Must run before foundGuild: freeName goes through all guilds, and the new one would collide
    // with its own name. Filling in the rest first also means that a refused entry leaves no guild
    // behind.
    info.name = freeName(call);
    setRecruitment(info, call.get<Recruit>("recruitment"));
    setFlag(info, call.get<KnightInfo::Flag>("flag"));
    setBulletinBoard(info, call.text("bulletinBoard"));
    Guild& guild = foundGuild(call, info);
    admit(call, guild, call.player(), KnightPosition::President);
    welcomeNewGuild(call, guild);
    payForFounding(call);
    call.player().userdata.lastupdate["knight_create"] = call.now;
    call.sendOwn({"item"});
    sendAfterChange(call);
}

const Commands guildEntranceCommands{
    {"GetRecommandOfKnightList", sendRecommended},  {"GetInvitationOfKnightList", sendInvitations},
    {"GetApplyOfKnightList", sendApplications},     {"SearchKnight", searchGuilds},
    {"ReplyInvitationOfKnight", replyToInvitation}, {"SendKnightApply", applyToGuild},
    {"CancelKnightApply", cancelApplication},       {"CreateKnight", createGuild}};

}  // namespace

}  // namespace server
