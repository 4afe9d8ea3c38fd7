/*
 * Puts the commands for friends, guilds, rankings and chat into the form the server expects. Each
 * function pairs its arguments with the server's parameter names and hands them, with the caller's
 * callback, to Send or SendGated; nothing is kept between calls. What concerns the player's own
 * guild or chat is read from the account at the moment of the call, so the account has to be up to
 * date by then.
 */
#include "game/net/Command.h"
#include "game/net/NetHooks.h"

namespace ServerAPI {
namespace {

// Shared by the commands that act on the player's own guild, so that callers need not pass its
// UID. Commands aimed at another guild take a "knightUID" argument instead.
Params::Entry OwnGuild() {
    return {"knightUID", netHooks.account.knightUID()};
}

}  // namespace

void GetFriendList(const std::string& type, callback_sro cb) {
    // Wraps the single type in a list, so that "type" has the same JSON shape from both forms: "a"
    // is sent as ["a"].
    GetFriendList(Texts{type}, cb);
}

void GetFriendList(const Texts& type, callback_sro cb) {
    Send("GetFriendList", {{"type", type}}, cb);
}

void DeleteFriend(const std::string& targetUID, const std::string& type, callback_sro cb) {
    Send("DeleteFriend", {{"targetUID", targetUID}, {"type", type}}, cb);
}

void SearchFriend(const std::string& content, callback_sro cb) {
    Send("SearchFriend", {{"searchContent", content}}, cb);
}

void AddFriend(const std::string& targetUID, const std::string& applyMsg, const std::string& nowType,
               callback_sro cb) {
    // `nowType` travels as "type", the same name that DeleteFriend and GetFriendList use.
    Send("AddFriend", {{"targetUID", targetUID}, {"applyMsg", applyMsg}, {"type", nowType}}, cb);
}

void SendFriendsGift(const Texts& targetUIDs, callback_sro cb) {
    Send("SendFriendsGift", {{"targetUIDs", targetUIDs}}, cb);
}

void GetRecommandOfKnightList(callback_sro cb) {
    Send("GetRecommandOfKnightList", {}, cb);
}

void GetInvitationOfKnightList(callback_sro cb) {
    Send("GetInvitationOfKnightList", {}, cb);
}

void GetApplyOfKnightList(callback_sro cb) {
    Send("GetApplyOfKnightList", {OwnGuild()}, cb);
}

void SearchKnight(const std::optional<Texts>& knightUID, const std::string& knightName,
                  KnightInfo::Recruit::Mode mode, KnightInfo::Recruit::Policy policy, callback_sro cb) {
    // Built step by step, because the filters below may be left out; these two entries are added
    // in any case.
    Params param{{"knightUID", knightUID}, {"name", knightName}};
    // None stands for "no filter" and is not sent as a value. With mode None and a real policy,
    // the request holds "knightUID", "name" and "policy".
    if (mode != KnightInfo::Recruit::Mode::None) param.Add({"mode", mode});
    if (policy != KnightInfo::Recruit::Policy::None) param.Add({"policy", policy});
    Send("SearchKnight", param, cb);
}

void ReplyInvitationOfKnight(const std::string& knightUID, bool agree, callback_sro cb) {
    Send("ReplyInvitationOfKnight", {{"knightUID", knightUID}, {"agree", agree}}, cb);
}

void SendKnightApply(const std::string& knightUID, const std::string& applyMsg, callback_sro cb) {
    Send("SendKnightApply", {{"knightUID", knightUID}, {"applyMsg", applyMsg}}, cb);
}

void CancelKnightApply(const std::string& knightUID, callback_sro cb) {
    Send("CancelKnightApply", {{"knightUID", knightUID}}, cb);
}

void CreateKnight(const std::string& name, const KnightInfo::Recruit& recruitment,
                  const KnightInfo::Flag& flag, const std::string& bulletinBoard, callback_sro cb) {
    Send("CreateKnight",
         {{"name", name}, {"recruitment", recruitment}, {"flag", flag}, {"bulletinBoard", bulletinBoard}},
         cb);
}

void GetMyKnightInfo(callback_sro cb) {
    Send("GetMyKnightInfo", {OwnGuild()}, cb);
}

void SendKnightInvitation(const std::string& inviteeUID, callback_sro cb) {
    // The inviter is the player, whatever screen the call comes from; only the invitee is the
    // caller's choice.
    Send("SendKnightInvitation", {{"inviterUID", OwnUID()}, {"inviteeUID", inviteeUID}, OwnGuild()}, cb);
}

void CancelKnightInvitation(const Texts& inviteeUIDs, callback_sro cb) {
    Send("CancelKnightInvitation", {OwnGuild(), {"inviteeUIDs", inviteeUIDs}}, cb);
}

void GetKnightApplyAndInvitationOfPlayers(callback_sro cb) {
    Send("GetKnightApplyAndInvitationOfPlayers", {OwnGuild()}, cb);
}

void ReplyApplyOfKnight(const Texts& senderUIDs, bool agree, callback_sro cb) {
    // One answer holds for the whole list, so accepting some applicants and refusing others takes
    // two calls.
    Send("ReplyApplyOfKnight", {{"senderUIDs", senderUIDs}, {"agree", agree}, OwnGuild()}, cb);
}

void KickOutFromKnight(const Texts& kickedUIDs, callback_sro cb) {
    Send("KickOutFromKnight", {{"kickedUIDs", kickedUIDs}, OwnGuild()}, cb);
}

void LeaveKnight(callback_sro cb) {
    Send("LeaveKnight", {OwnGuild()}, cb);
}

void DonateKnight(callback_sro cb) {
    // The only Send here with options of its own: CallsBack::Always replaces the default rule for
    // calling `cb`. It also names no guild in its parameters.
    Send("DonateKnight", {}, cb, {CallsBack::Always});
}

void ChangePositionOfKnight(const Texts& changedUIDs, KnightPosition position, callback_sro cb) {
    Send("ChangePositionOfKnight", {{"changedUIDs", changedUIDs}, OwnGuild(), {"knightPosition", position}},
         cb);
}

// Sends just the parts that are to change. With no recruit, a flag and the present bulletin text,
// the request holds "knightUID" and "flag".
void ChangeRecruitmentOfKnight(const std::optional<KnightInfo::Recruit>& recruit,
                               const std::optional<KnightInfo::Flag>& flag, const std::string& bulletinBoard,
                               callback_sro cb) {
    Params param{OwnGuild()};
    if (recruit) param.Add({"recruitment", recruit});
    if (flag) param.Add({"flag", flag});
    // Compared with the account's text rather than tested for emptiness, so that a text can also
    // be cleared: "" is sent if the present one is not empty.
    if (bulletinBoard != netHooks.account.bulletinBoard()) param.Add({"bulletinBoard", bulletinBoard});
    Send("ChangeRecruitmentOfKnight", param, cb);
}

void ChangeRecruitmentOfKnight(const std::optional<KnightInfo::Recruit>& recruit,
                               const std::optional<KnightInfo::Flag>& flag, callback_sro cb) {
    // Hands in the account's present text, which the comparison in the long form finds equal and
    // therefore leaves out.
    ChangeRecruitmentOfKnight(recruit, flag, netHooks.account.bulletinBoard(), cb);
}

void GetActionLogOfKnight(callback_sro cb) {
    Send("GetActionLogOfKnight", {OwnGuild()}, cb);
}

bool ChangeKnightSkill(int changeType, int skillID, callback_sro cb) {
    // The answer of SendGated goes back to the caller, unlike with the commands that use Send and
    // return nothing.
    return SendGated("ChangeKnightSkill", {{"changeType", changeType}, {"skillID", skillID}}, cb);
}

bool ChangeGuildSkill(int changeType, int skillID, callback_sro cb) {
    return SendGated("ChangeGuildSkill", {{"changeType", changeType}, {"skillID", skillID}}, cb);
}

void GetRankingList(const std::string& type, int id, bool isPlayer, callback_sro cb) {
    Send("GetRankingList", {{"type", type}, {"id", id}, {"isPlayer", isPlayer}}, cb);
}

void UpdateChat(ChatType type, const std::string& tag, const std::string& uid, const std::string& msg,
                callback_sro cb) {
    Send("UpdateChat",
         {{"talkID", netHooks.account.talkID(GetTalkIDKey(type, uid))},
          {"chatType", engine::enumName(type)},
          {"target", uid},
          {"msg", msg},
          {"tag", tag}},
         cb);
}

}  // namespace ServerAPI
