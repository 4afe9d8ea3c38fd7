#pragma once

#include <memory>
#include <string>

#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/BattleReplies.h"

// What the answer to "ExitBattle" means.
struct ExitBattleVerdict {
    enum class Kind {
        Accepted,
        Unanswered,  // lost, empty or unreadable: the report may be sent again
        TryAgain,    // code -1
        GiveUp,      // code -2
        Refused      // any other code below 0
    };

    Kind kind = Kind::Unanswered;
    std::string message;                               // for a dialog, unless it was accepted
    std::shared_ptr<APIData::ExitBattleResult> reply;  // none if unanswered

    bool IsAccepted() const { return kind == Kind::Accepted; }
};

ExitBattleVerdict JudgeExitBattle(const ServerResponseObject& response);
