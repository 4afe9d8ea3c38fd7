#include "server/game/Game.h"

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/TableArchive.h"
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

constexpr double minutesAnswersAreKept = 10;
constexpr size_t mostKeptAnswers = 12;

bool isOld(const KeptAnswer& answer) {
    return (now() - answer.time).totalMinutes() > minutesAnswersAreKept;
}

const KeptAnswer* findAnswer(const Player& player, std::string_view command, const std::string& token) {
    for (const KeptAnswer& answer : player.answers)
        if (answer.command == command && answer.token == token && !isOld(answer)) return &answer;
    return nullptr;
}

void keepAnswer(Player& player, KeptAnswer answer) {
    std::erase_if(player.answers, isOld);
    if (player.answers.size() == mostKeptAnswers) player.answers.erase(player.answers.begin());
    player.answers.push_back(std::move(answer));
}

// The answer is kept in the player's file, so that it is there exactly when the work is.
void workOnce(Call& call, const Command& command) {
    Player& player = call.player();
    require(player.hasAvatar(), "server_unknownPlayer");
    const std::string token = call.get<engine::JsonValue>("token").text();
    if (const KeptAnswer* answer = findAnswer(player, command.name, token)) {
        call.reply = answer->reply;
        return;
    }
    const RulesView view(player);
    keepUp(call);
    const std::vector<Item> itemsBefore = player.item;
    command.work(call);
    sumUpAccount(player);
    countTaskHints(call);
    countSocialHints(call);
    countGiftHint(call);
    updateBenefits(call);
    recordGemChanges(call, command.name, itemsBefore);
    call.addCollectionsToReply();
    tellTaskDeadlines(call);
    if (!token.empty() && call.store.hasChanges())
        keepAnswer(player, {std::string(command.name), token, call.now, call.reply});
}

}  // namespace

void loadWorld(const std::filesystem::path& world) {
    StartMasterData();
    foundationHooks.serverTime = now;
    LoadTablesFrom(world / "tables");
    worldFolder() = world;
}

Outcome work(const Deployment& deployment, const Command& command, JsonObject params,
             const std::string& senderUID) {
    Call call(deployment, std::move(params), senderUID);
    try {
        command.sender == Sender::Player ? workOnce(call, command) : command.work(call);
    } catch (const Refusal& refusal) {
        return {refusalReply(static_cast<int>(refusal.code), "#" + refusal.caption, refusal.cdTimeSec),
                senderUID, true};
    }
    call.store.commit();
    return {call.plainReply ? *call.plainReply : writeReply(call.reply), call.senderUID};
}

std::string writeReply(const JsonObject& own) {
    JsonObject reply{{"errorCode", toJson(0)}, {"result", toJson(std::string())}};
    for (const auto& [key, value] : own) reply[key] = value;
    reply["timeTicks"] = toJson(unixMilliseconds(now()));
    return engine::writeJson(reply);
}

std::string refusalReply(int errorCode, const std::string& result, int cdTimeSec) {
    return writeReply(
        {{"errorCode", toJson(errorCode)}, {"result", toJson(result)}, {"cdTimeSec", toJson(cdTimeSec)}});
}

}  // namespace server
