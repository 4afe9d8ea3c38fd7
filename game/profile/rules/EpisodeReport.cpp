/*
 * Reports a watched episode in a fixed chain: Enter, Exit, the verdict on the exit, a fetch of the
 * changed user data, and at last `accepted`. The steps are static and take the report as a shared
 * pointer, which each pending callback holds. No other owner exists, so the report is gone as soon
 * as the chain ends, wherever that is.
 */
#include "game/profile/rules/EpisodeReport.h"

#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/EpisodeCommands.h"
#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/Request.h"

namespace {

// The first try is made at once: the server knows one battle at a time, so no other may slip in between an
// episode's entry and exit.
engine::Routine<> SendWhenFree(decltype(&ServerAPI::EnterEpisode) command, int episodeID,
                               ServerAPI::callback_sro cb) {
    while (!command(episodeID, cb)) co_await engine::nextFrame();
}

}  // namespace

// The caller gets a weak pointer: it can see whether the report is still under way, but doesn't
// keep it alive. The local `self` ends with this call, so from then on the pending request holds
// the report.
std::weak_ptr<EpisodeReport> EpisodeReport::Send(int episodeID, Accepted accepted) {
    const auto self = std::make_shared<EpisodeReport>();
    self->episodeID = episodeID;
    self->accepted = std::move(accepted);
    Enter(self);
    return self;
}

void EpisodeReport::Enter(const Self& self) {
    const FailureDialog failure{.lost = "2_lobby_quest_enterBattle", .refused = "2_lobby_quest_enterBattle"};
    const auto entered = [self, failure](APIData::EnterBattleResult& reply) {
        // A reply can arrive and still be a refusal: any text in `result` is shown as a warning,
        // and the chain stops before Exit.
        if (!reply.result.empty())
            return failure.Show(ServerAPI::WARNING, LanguageLoader::ProcessString(reply.result));
        Exit(self);
    };
    CoRoutineHub::GetInstance()->start(
        SendWhenFree(ServerAPI::EnterEpisode, self->episodeID,
                     Request(nullptr, failure).WithoutOverlay().Read<APIData::EnterBattleResult>(entered)));
}

void EpisodeReport::Exit(const Self& self) {
    // The exit takes the raw response, without the Request wrapper that Enter uses, because
    // ExitBattleCB judges failures itself.
    const auto exited = [self](const ServerResponseObject& response) { ExitBattleCB(self, response); };
    CoRoutineHub::GetInstance()->start(SendWhenFree(ServerAPI::ExitEpisode, self->episodeID, exited));
}

void EpisodeReport::ExitBattleCB(const Self& self, const ServerResponseObject& response) {
    const ExitBattleVerdict verdict = JudgeExitBattle(response);
    // Neither accepted nor refused leaves the outcome open. Once the message is answered, just the
    // exit is sent again, as the entry has already been accepted.
    if (!verdict.IsAccepted() && verdict.kind != ExitBattleVerdict::Kind::Refused) {
        const engine::Handler<> again = [self] { Exit(self); };
        return ServerAPI::ShowSystemMessage(verdict.message, AwaitedAnswer(again).Then(again));
    }
    if (!verdict.IsAccepted()) return ServerAPI::ShowSystemMessage(verdict.message, {});
    // Holds the report and the reply until the fetch below is done, as `accepted` is a member of
    // the report.
    const auto finish = [self, reply = verdict.reply] { self->accepted(reply); };
    const std::vector<std::string> changed = verdict.reply->updateList.value_or(std::vector<std::string>());
    // A missing update list counts as an empty one. There is nothing to fetch then, so `accepted`
    // runs at once.
    if (changed.empty()) return finish();
    ServerAPI::GetUserData(changed, true, true, finish);
}
