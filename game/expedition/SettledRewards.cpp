/*
 * Leads from a settlement's rewards to the pop-ups that present them. ShowRewardResult() reveals
 * the finds and continues with ReceiveRewardEnd(), which queues the list and, if there is any, the
 * experience. Without a lobby neither does anything.
 */
#include "game/expedition/SettledRewards.h"

#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/PopUpTurn.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/BattleResult.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr auto REWARDS_TITLE = "2_lobby_btSettle_expd_title";

std::vector<Stuff> LootsOf(const BattleResult& rewards) {
    return {rewards.loots.begin(), rewards.loots.end()};
}

}  // namespace

void SettledRewards::ShowRewardResult() const {
    // The callback holds a copy of this struct and so shares the rewards, which stay alive even if
    // the caller's struct is gone by then.
    if (LobbyMode* lobby = LobbyMode::instance())
        lobby->rewards.RevealRewards(LootsOf(*rewards), [self = *this] { self.ReceiveRewardEnd(); });
}

void SettledRewards::ReceiveRewardEnd() const {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return;
    PopUpTurn::Queue(lobby, listKey, [lobby, self = *this](engine::Handler<> done) {
        // Closing the list runs listClosed first, then ends the turn with done, then plays the
        // gathering. Both callbacks of the result screen get this same handler.
        const engine::Handler<> closed = AwaitedAnswer().Then({lobby, [=] {
                                                                   self.listClosed();
                                                                   done();
                                                                   lobby->rewards.PlayIdleGameGather();
                                                               }});
        // Set when the turn comes and not when it is queued, just before the screen opens.
        ClientData::instance().rewardList = LootsOf(*self.rewards);
        return lobby->rewards.ShowRewardResult(REWARDS_TITLE, 0, closed, closed, true);
    });
    if (rewards->HasAnyExp())
        PopUpTurn::Queue(lobby, experienceKey, [lobby, rewards = rewards](engine::Handler<> done) {
            return lobby->rewards.OpenRewardSettleUI(REWARDS_TITLE, rewards, "onlyExp_", done);
        });
    // Comes last, when the experience already stands in the queue behind the list.
    PopUpTurn::Pass(listKey);
}

void SettledRewards::SayEmpty(engine::Handler<> ok) {
    UIPopUp_::Open(Caption::Get("2_lobby_expedition_subTitle"),
                   Caption::Get("2_lobby_expedition_settleResultEmpty"), std::move(ok));
}

void SettledRewards::RunLobbyDuties() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->MustTriggerAfterEveryGetUserData();
}
