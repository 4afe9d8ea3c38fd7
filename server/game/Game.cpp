/*
 * Takes one command from its parameters to the text of its reply. work() runs it directly or, for
 * senders with an avatar, through workOnce(), which gives a kept answer again or lets workNow()
 * run the command between the account's upkeep and its summing up. Changes gather in the call's
 * store and reach the files only with the commit at the end, which a Refusal skips. loadWorld()
 * has to come before any of this, as the rules read its tables.
 */
#include "server/game/Game.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/TableArchive.h"
#include "server/game/Answers.h"
#include "server/game/WorldFiles.h"
#include "server/rules/AccountAttributes.h"
#include "server/rules/Benefits.h"
#include "server/rules/Gifts.h"
#include "server/rules/History.h"
#include "server/rules/RulesView.h"
#include "server/rules/SocialHints.h"
#include "server/rules/TaskHints.h"
#include "server/rules/Upkeep.h"

namespace server {

namespace {

Answer workNow(Call& call, const Command& command) {
    Player& player = call.player();
    keepUp(call);
    // A copy from after keepUp(), so that the gem record covers the command and the steps behind
    // it but not the upkeep.
    const std::vector<Item> itemsBefore = player.item;
    command.work(call);
    sumUpAccount(player);
    sendGiftsOfNewVIPLevels(call);
    bringPassesOfVIPLevel(player);
    countTaskHints(call);
    countSocialHints(call);
    countGiftHint(call);
    // After the passes of the VIP level, since a pass brought just now can grant benefits.
    updateBenefits(call);
    recordGemChanges(call, command.name, itemsBefore);
    return {call.reply, call.collectionsToSend()};
}

void workOnce(Call& call, const Command& command) {
    const Player& player = call.player();
    require(player.hasAvatar(), "server_unknownPlayer");
    const RulesView view(player);
    const std::string document = documentOfAnswer(call, command.name);
    const bool isWorked = call.store.exists(document);
    const Answer answer = isWorked ? call.store.open<Answer>(document) : workNow(call, command);
    // A command that has left the store unchanged needs no kept answer: its repeat is simply
    // worked again.
    if (!isWorked && !document.empty() && call.store.hasChanges()) keepAnswer(call, document, answer);
    call.reply = answer.own;
    call.addToReply(answer.collections);
    // After the answer is kept, so deadlines are no part of it and a repeated request is told them
    // afresh.
    tellTaskDeadlines(call);
}

}  // namespace

void loadWorld(const std::filesystem::path& world) {
    StartMasterData();
    foundationHooks.serverTime = now;
    foundationHooks.inGamesZone = inServerZone;
    LoadTablesFrom(world / "tables");
    // readWorldFile() looks below this folder, so nothing may read a world file before this.
    worldFolder() = world;
}

Outcome work(const Deployment& deployment, const Command& command, JsonObject params,
             const std::string& senderUID) {
    Call call(deployment, std::move(params), senderUID);
    try {
        command.sender == Sender::Player ? workOnce(call, command) : command.work(call);
    } catch (const Refusal& refusal) {
        // Leaves before the commit, and with the sender's UID as it came in, not one that the
        // command may have put into the call.
        return {refusalReply(static_cast<int>(refusal.code), "#" + refusal.caption, refusal.cdTimeSec),
                senderUID, true};
    }
    // Outside the try: a failure to write is no refusal but goes on to the caller, and no reply is
    // made.
    call.store.commit();
    return {call.plainReply ? *call.plainReply : writeReply(call.reply), call.senderUID};
}

std::string writeReply(const JsonObject& own) {
    JsonObject reply{{"errorCode", toJson(0)}, {"result", toJson(std::string())}};
    // The command's members replace the defaults, which is how refusalReply() sets its own
    // errorCode and result. timeTicks comes afterwards and can't be replaced.
    for (const auto& [key, value] : own) reply[key] = value;
    reply["timeTicks"] = toJson(unixMilliseconds(now()));
    return engine::writeJson(reply);
}

std::string refusalReply(int errorCode, const std::string& result, int cdTimeSec) {
    return writeReply(
        {{"errorCode", toJson(errorCode)}, {"result", toJson(result)}, {"cdTimeSec", toJson(cdTimeSec)}});
}

}  // namespace server
