#include "game/profile/rules/EpisodeReport.h"

#include "game/battle/client/result/ExitBattleVerdict.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/Request.h"

namespace {

engine::Wait OpenGate() {
    return engine::until([] { return !ServerAPI::IsDoingAPI(); });
}

}  // namespace

std::weak_ptr<EpisodeReport> EpisodeReport::Send(int episodeID, Accepted accepted) {
    const auto self = std::make_shared<EpisodeReport>();
    self->episodeID = episodeID;
    self->accepted = std::move(accepted);
    CoRoutineHub::GetInstance()->start(Enter(self));
    return self;
}

// Both commands read it, and screens that the player opens meanwhile may clear it.
void EpisodeReport::FillBattleData() const {
    BattleDataCache::areaID = episodeID;
    BattleDataCache::questID = 0;
    BattleDataCache::teamID = -1;
    BattleDataCache::SetType("branch");
    BattleDataCache::randomSeed = randomSeed;
    BattleDataCache::starType = {0};
    BattleDataCache::result = BATTLE_RESULT::WIN;
}

engine::Routine<> EpisodeReport::Enter(Self self) {
    co_await OpenGate();
    self->FillBattleData();
    const FailureDialog failure{.lost = "2_lobby_quest_enterBattle", .refused = "2_lobby_quest_enterBattle"};
    const auto entered = [self, failure](APIData::EnterBattleResult& reply) {
        if (!reply.result.empty()) {
            BattleDataCache::ClearSetting();
            return failure.Show(ServerAPI::WARNING, LanguageLoader::ProcessString(reply.result));
        }
        self->randomSeed = reply.randomSeed;
        CoRoutineHub::GetInstance()->start(Exit(self));
    };
    ServerAPI::EnterBattle(Request(nullptr, failure)
                               .WithoutOverlay()
                               .OnFailure([](int, const std::string&) { BattleDataCache::ClearSetting(); })
                               .Read<APIData::EnterBattleResult>(entered));
}

engine::Routine<> EpisodeReport::Exit(Self self) {
    co_await OpenGate();
    self->FillBattleData();
    ServerAPI::ExitBattle([self](const ServerResponseObject& response) { ExitBattleCB(self, response); });
}

void EpisodeReport::ExitBattleCB(const Self& self, const ServerResponseObject& response) {
    if (response.IsAbandoned) return;
    const ExitBattleVerdict verdict = JudgeExitBattle(response);
    if (!verdict.IsAccepted() && verdict.kind != ExitBattleVerdict::Kind::Refused) {
        const engine::Handler<> again = [self] { CoRoutineHub::GetInstance()->start(Exit(self)); };
        return ServerAPI::ShowSystemMessage(verdict.message, AwaitedAnswer(again).Then(again));
    }
    BattleDataCache::ClearSetting();
    if (!verdict.IsAccepted()) return ServerAPI::ShowSystemMessage(verdict.message, {});
    const auto finish = [self, reply = verdict.reply] { self->accepted(reply); };
    const std::vector<std::string> changed = verdict.reply->updateList.value_or(std::vector<std::string>());
    if (changed.empty()) return finish();
    ServerAPI::GetUserData(changed, true, true, finish);
}
