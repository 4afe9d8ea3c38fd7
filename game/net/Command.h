// The road that all commands of ServerAPI share; for its sources only.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "game/net/Gate.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"

namespace ServerAPI {

// What lasts from one command to the next, as long as the runtime.
struct State {
    Gate busy;
    std::map<std::string, Gate> apiLocker;
    Gate timeSynchronizing;
    Gate settingFlag;
    Gate catchingUp;
    std::shared_ptr<void> changing =
        std::make_shared<char>();  // also held by each command that may change the player
    int changes = 0;               // answers to commands that may have changed the player, lost ones included

    struct WaitingFlag {
        std::string flag;
        callback_sro cb;
    };
    std::deque<WaitingFlag> flagQueue;
    int retryGetUserDataCount = 0;  // successes don't lower it
    double nextFetchRetry = 0;      // in real time
};
State& state();

// A command on its way and back. In the lobby a lost answer comes back only after the catch-up: so the screen
// that waits for it shows what the player has now, whatever it does about the failure.
engine::Routine<ServerResponseObject> Call(std::string command, Params param);
bool MayChangePlayer(std::string_view command);
void CatchUpLater();  // with the next "GetUserData"

// Whether the callback runs although a re-login was forced. An abandoned call never calls back.
enum class CallsBack { UnlessStopped, AfterDayChangeToo, Always };

struct Manner {
    CallsBack callsBack = CallsBack::UnlessStopped;
    double delay = 0;      // in seconds of game time
    Gate::Hold hold = {};  // let go before the callback
};

void Send(std::string command, Params param, callback_sro cb, Manner manner = {});
// Both drop the command, and give false, while the gate is taken. A lock is the gate of one command.
bool SendGated(std::string command, Params param, callback_sro cb, Manner manner = {});
bool SendLocked(std::string command, Params param, callback_sro cb, Manner manner = {});

// For parameters that are null where there is nothing to tell.
inline std::optional<std::string> NullIfEmpty(const std::string& text) {
    return text.empty() ? std::nullopt : std::optional(text);
}

std::string OwnUID();  // of the cached identity; "" without one

}  // namespace ServerAPI
