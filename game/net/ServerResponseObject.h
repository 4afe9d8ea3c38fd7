#pragma once

#include <optional>
#include <string>

#include "game/net/Wire.h"

// How one call to the server has ended.
class ServerResponseObject {
  public:
    std::string Result;  // the reply's JSON text or, after a failure, an error text
    bool IsFailed = true;
    std::optional<Wire::RESTResponse> Status;  // of a server's error and of a reply that can't be read
    bool IsDisconnect = false;                 // no answer came
    bool IsDuplicateLogin = false;             // a code of the server or the transport has forced a re-login
    bool IsPassDay = false;                    // not sent: a new day has forced a re-login
    bool IsMaintenance = false;                // `Result` is a maintenance notice, in whatever language
    bool IsAbandoned = false;                  // the client state for which it was sent is gone
    bool IsResent = false;  // it was sent more than once, and the server may have worked the first request

    static ServerResponseObject Reply(std::string text) {
        ServerResponseObject output;
        output.Result = std::move(text);
        output.IsFailed = false;
        return output;
    }
    static ServerResponseObject Failure(std::string error) {
        ServerResponseObject output;
        output.Result = std::move(error);
        return output;
    }
    static ServerResponseObject Abandoned() {
        ServerResponseObject output;
        output.IsAbandoned = true;
        return output;
    }

    // Another scene has taken over, and whoever waited for the reply is gone.
    bool IsStopped() const { return IsDuplicateLogin || IsPassDay || IsAbandoned; }

    void Init() {
        Result.clear();
        IsFailed = true;
        Status.reset();
        IsDisconnect = false;
        IsMaintenance = false;
    }
};
