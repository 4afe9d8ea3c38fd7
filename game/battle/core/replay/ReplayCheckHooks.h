#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/battle/core/replay/ReplayCheckFailed.h"

// What the replay checker asks of the server and of the client state.
struct ReplayCheckHooks {
    using Reply = std::optional<std::string>;  // none: the call failed
    using Answer = std::function<void(const Reply&)>;

    // game/net
    std::function<void(std::function<void()> ended)> FindServer = [](const auto& ended) { ended(); };
    std::function<void(Answer)> DownloadClientInfo = [](const Answer& answer) { answer(std::nullopt); };
    std::function<void()> GetServerTime = [] {};
    std::function<void(const std::string& action, int hasCompletedQuery, int conditionKey, Answer)>
        QueryBattleReplay = [](const std::string&, int, int, const Answer&) {};
    std::function<void(const std::vector<ReplayCheckFailed>& failures, int allReplayCount,
                       const std::string& spendTime, Answer)>
        SaveProblemReplay = [](const auto&, int, const std::string&, const Answer&) {};

    // game/userdata
    std::function<void()> ResetClientData = [] {};
    // Keeps the reply to "GetClientInfo" and gives the address of the server's files; none if it is a refusal
    // or can't be read.
    std::function<std::optional<std::string>(const std::string& reply)> StoreClientInfo =
        [](const std::string&) { return std::nullopt; };
};

inline ReplayCheckHooks replayCheckHooks;
