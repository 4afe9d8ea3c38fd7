// For the members of a guild. What each position may do stands in the table KnightJob.
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/things/RefineData.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Guilds.h"
#include "server/rules/Owning.h"
#include "server/rules/Points.h"
#include "server/rules/Rankings.h"

namespace server {

namespace {

// The numbers are those the client sends as "changeType", so they must not be renumbered.
enum class SkillChange { Learn = 0, ForgetAll = 1 };

// The position is kept in the member's profile, not in the guild. A smaller value is a higher
// position; membersBelowSender and successorIn both rely on that order of the enumeration.
KnightPosition& positionOf(Player& member) {
    return member.userdata.knightPosition;
}

// Sends nothing for a player without a guild, since it also serves the collection "KnightData",
// where no membership has been checked before.
void sendKnightData(Call& call) {
    if (const Guild* guild = guildOf(call, call.player()))
        call.send("myKnightInfo", seenFromInside(call, *guild));
}

// To one who is no member any more, the profile alone says so.
void sendGuild(Call& call) {
    // Comes before the early return, so that a player who has just lost the guild gets the profile
    // too.
    call.sendOwn({"userdata"});
    const Guild* guild = guildOf(call, call.player());
    if (!guild) return;
    sendKnightData(call);
    sendGuildRankings(call);
    sendPublic(call, "knightActionLog", guild->log);
    // Applicants are kept as a map from player to message, hence the keys; members and invited are
    // plain lists of uids.
    sendPlayerLists(call,
                    {{ConfigStringData::GetConfig("2_lobby_knight_list_members"), guild->members},
                     {ConfigStringData::GetConfig("2_lobby_knight_list_applies"), keysOf(guild->applicants)},
                     {ConfigStringData::GetConfig("2_lobby_knight_list_invitations"), guild->invited}});
}

// The sender invites, whoever "inviterUID" names. One who has applied is admitted at once.
void invite(Call& call) {
    Guild& guild = ownGuild(call, KnightJob::SendKnightInvitation);
    Player& guest = otherPlayer(call, call.text("inviteeUID"));
    requireStill(!guildOf(call, guest), "server_alreadyInGuild");
    requireStill(!guild.hasInvited(guest.uid()), "server_alreadyAsked");
    // Compared before the new entry is added: with a limit of 20, the twentieth invitation still
    // passes and the next one is refused.
    require(std::ssize(guild.invited) < ConfigIntData::GetLimit("2_lobby_social_invitationMax"),
            "server_tooManyRequests");
    guild.invited.push_back(guest.uid());
    if (guild.applicants.contains(guest.uid())) admit(call, guild, guest);
    sendGuild(call);
}

void cancelInvitations(Call& call) {
    Guild& guild = ownGuild(call, KnightJob::SendKnightInvitation);
    // Erasing an invitation that is not there does nothing, so cancelling one that has already
    // been answered is no error.
    serveEach(call, "inviteeUIDs", [&](const Player& guest) { std::erase(guild.invited, guest.uid()); });
    sendGuild(call);
}

void replyToApplications(Call& call) {
    Guild& guild = ownGuild(call, KnightJob::UpdateKnightApply);
    const bool agrees = call.get<bool>("agree");
    serveEach(call, "senderUIDs", [&](Player& applicant) {
        // Turning someone down needs no check, as erasing a missing application changes nothing.
        // Agreeing does need it, or a player who has withdrawn would become a member unasked.
        if (!agrees) return void(guild.applicants.erase(applicant.uid()));
        requireStill(guild.applicants.contains(applicant.uid()), "server_requestGone");
        admit(call, guild, applicant);
    });
    sendGuild(call);
}

// Nobody has a say about an equal or a superior.
std::vector<Player*> membersBelowSender(Call& call, const Guild& guild, const std::string& parameter) {
    return serveEach(call, parameter, [&](Player& member) {
        // Membership is checked first, because the position of someone from another guild says
        // nothing about the rank in this one.
        requireStill(member.userdata.knightUID == guild.id(), "server_notAMember");
        // Strictly greater means strictly lower in rank. A vice president can therefore touch
        // neither the president nor another vice president, and no one can name themselves.
        requireStill(positionOf(member) > positionOf(call.player()), "server_noRight");
    });
}

void kickOut(Call& call) {
    Guild& guild = ownGuild(call, KnightJob::KickOutFromKnight);
    // The whole list is checked before the first member is dismissed, so one name that is refused
    // stops the command before anyone has gone.
    const std::vector<Player*> members = membersBelowSender(call, guild, "kickedUIDs");
    for (Player* member : members) dismiss(guild, *member);
    logAction(call, guild, "kick", call.player(), members);
    sendGuild(call);
}

// Each position has its own right, so a guild rank may be allowed to appoint some positions and
// not others. The default also catches numbers from the request that match none of the positions
// above.
KnightJob jobOfAppointing(KnightPosition position) {
    switch (position) {
        case KnightPosition::President:
            return KnightJob::ChangeKnightPresident;
        case KnightPosition::VicePresident:
            return KnightJob::ChangeKnightVicePresident;
        case KnightPosition::Member1:
            return KnightJob::ChangeKnightMember1;
        case KnightPosition::Member2:
            return KnightJob::ChangeKnightMember2;
        case KnightPosition::Member3:
            return KnightJob::ChangeKnightMember3;
        default:
            return KnightJob::Undefined;
    }
}

// However many members are appointed, one log entry is written. logAction hands that entry back,
// and the new position is filled in afterwards.
void appoint(Call& call, Guild& guild, const std::vector<Player*>& members, KnightPosition position) {
    for (Player* member : members) positionOf(*member) = position;
    logAction(call, guild, "position", call.player(), members).knightPosition = position;
}

// A president who hands over becomes a vice president.
void changePositions(Call& call) {
    const auto position = static_cast<KnightPosition>(call.integer("knightPosition"));
    Guild& guild = ownGuild(call, jobOfAppointing(position));
    // The members must be compared with the sender's present position, so this has to run before a
    // president steps down below.
    const std::vector<Player*> members = membersBelowSender(call, guild, "changedUIDs");
    appoint(call, guild, members, position);
    if (position == KnightPosition::President) {
        // With an empty list the sender would step down and leave the guild without a president.
        requireValid(members.size() == 1);
        positionOf(call.player()) = KnightPosition::VicePresident;
    }
    sendGuild(call);
}

void changeRecruitment(Call& call) {
    // Taken without naming a right, because the right depends on which parts the request holds.
    // Parts that are absent stay as they are and ask for no right.
    KnightInfo& info = ownGuild(call).info;
    const auto recruitment = call.get<std::optional<KnightInfo::Recruit>>("recruitment");
    const auto flag = call.get<std::optional<KnightInfo::Flag>>("flag");
    // Recruitment and flag share one right and are checked once, before either is changed; the
    // bulletin board has its own.
    if (recruitment || flag) requireRight(call, KnightJob::ChangeRecruitment);
    if (recruitment) setRecruitment(info, *recruitment);
    if (flag) setFlag(info, *flag);
    if (const auto board = call.get<std::optional<std::string>>("bulletinBoard")) {
        requireRight(call, KnightJob::ChangeBulletinBoard);
        setBulletinBoard(info, *board);
    }
    sendKnightData(call);
}

// Of the members in the highest position, the one who came first.
Player* successorIn(Call& call, const Guild& guild) {
    // Each member is looked up and used without a check, so the list must hold only players that
    // can be found.
    const auto position = [&](const std::string& uid) { return positionOf(*call.findPlayer(uid)); };
    // Among equals min_element takes the first, which is the longest-serving member as long as
    // newcomers are added at the end. The list must not be empty, since the result is
    // dereferenced; leave checks that beforehand.
    return call.findPlayer(*std::ranges::min_element(guild.members, {}, position));
}

void leave(Call& call) {
    Guild& guild = ownGuild(call);
    // Noted before the dismissal, which takes the player out of the guild.
    const bool wasPresident = positionOf(call.player()) == KnightPosition::President;
    dismiss(guild, call.player());
    // The last member takes the guild along. Nothing may use `guild` after this, so no entry is
    // logged.
    if (guild.members.empty()) return dissolve(call, guild);
    // The successor is chosen only now, so that the one who is leaving cannot be picked again.
    if (wasPresident) appoint(call, guild, {successorIn(call, guild)}, KnightPosition::President);
    logAction(call, guild, "leave", call.player());
}

// The screen works out the price from the donations that are left, which the profile holds as points.
void donate(Call& call) {
    static const auto thanks = readWorldFile<std::vector<Stuff>>("DonationReward.json");
    Guild& guild = ownGuild(call);
    buyOnce(call, DefPointType::sp_knightcontribute);
    // Takes one from the donations that are left; the name of the enumerator serves as the key of
    // the points.
    addPoints(call.player(), engine::enumName(DefPointType::sp_knightcontribute), -1);

    const int amount = ConfigIntData::GetConfig("2_lobby_knight_donate_addContribute");
    // The same amount is added to the guild's total, to the member's own and to the log entry.
    // With 10 a donation, a guild at 100 goes to 110 and the member's share rises by 10.
    guild.info.SetContribution(guild.info.GetContribution() + amount);
    call.player().userdata.knightContribution += amount;
    logAction(call, guild, "donate", call.player()).contribution = amount;
    call.sendGrants(grant(call, thanks));
    sendKnightData(call);
    sendPlayerLists(call, {{ConfigStringData::GetConfig("2_lobby_knight_list_members"), guild.members}});
}

// Each level learnt adds the id once more to `knightSkills`, so a skill learnt three times stands
// there three times. All conditions are checked before the price is paid, and the id is added
// last.
void learnSkill(Call& call, KnightInfo& guild, int id) {
    const Rows<BuffInformation> skills = BuffData::GetKnightSkills();
    const auto found = std::ranges::find_if(skills, [&](const auto& skill) { return skill->id == id; });
    require(found != skills.end(), "server_unknownThing");
    const BuffInformation& skill = **found;
    require(guild.GetKnightSkillLevel(id) < skill.levelMax, "server_limitReached");
    // Only compared: no points are subtracted here, and the added id is the single change to the
    // guild.
    require(guild.GetRestKnightPoint(-1) >= skill.learnPoint, "server_notEnoughPoints");
    // Skills with a refine type of 0 or less cost no materials, only the points have to suffice.
    if (skill.learnRefineType > 0) pay(call, RefineData::GetRefineRequire(skill, skill.learnRefineType, 0));
    guild.knightSkills.push_back(id);
}

void forgetSkills(Call& call, KnightInfo& guild) {
    // Otherwise a guild without skills would pay for forgetting nothing.
    requireValid(!guild.knightSkills.empty());
    // If the table has no such row, forgetting is free.
    if (const auto price =
            RefineData::GetDataInfo(ConfigIntData::GetConfig("knight_skill_forgetRefine"), 0, false))
        pay(call, price->GetAllRequire());
    guild.knightSkills.clear();
}

void changeSkills(Call& call) {
    KnightInfo& guild = ownGuild(call).info;
    // Tied to the president's position itself, unlike the other commands, which ask for a
    // KnightJob.
    requireStill(positionOf(call.player()) == KnightPosition::President, "server_noRight");
    const auto change = static_cast<SkillChange>(call.integer("changeType"));
    // The cast lets any number through, and the choice below takes everything but Learn for
    // ForgetAll. Without this check a stray 2 would wipe all skills.
    requireValid(change == SkillChange::Learn || change == SkillChange::ForgetAll);
    change == SkillChange::Learn ? learnSkill(call, guild, call.integer("skillID"))
                                 : forgetSkills(call, guild);
    call.sendOwn({"item"});
    sendKnightData(call);
}

const ComputedCollection knightData("KnightData", sendKnightData);

// Three of the requests share sendGuild: whichever part the client asks for, it gets the whole
// state of the guild.
const Commands guildCommands{{"GetMyKnightInfo", sendGuild},
                             {"GetKnightApplyAndInvitationOfPlayers", sendGuild},
                             {"GetActionLogOfKnight", sendGuild},
                             {"SendKnightInvitation", invite},
                             {"CancelKnightInvitation", cancelInvitations},
                             {"ReplyApplyOfKnight", replyToApplications},
                             {"KickOutFromKnight", kickOut},
                             {"ChangePositionOfKnight", changePositions},
                             {"ChangeRecruitmentOfKnight", changeRecruitment},
                             {"LeaveKnight", leave},
                             {"DonateKnight", donate},
                             {"ChangeKnightSkill", changeSkills}};

}  // namespace

}  // namespace server
