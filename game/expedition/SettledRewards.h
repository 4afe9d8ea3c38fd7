#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"

class BattleResult;

// Presents what a settlement has brought: the list of finds, then the experience, each in its turn of the
// pop-up queue. The lobby's duties follow when the queue is empty.
struct SettledRewards {
    std::shared_ptr<BattleResult> rewards;
    std::string listKey = "IdleGameRewardResult";
    std::string experienceKey = "IdleGameRewardSettleUI";
    engine::Handler<> listClosed = {};

    void ShowRewardResult() const;  // reveals each find first
    void ReceiveRewardEnd() const;

    // The dialog for a settlement that brought nothing; by default OK runs the lobby's duties.
    static void SayEmpty(engine::Handler<> ok = &RunLobbyDuties);
    static void RunLobbyDuties();
};
