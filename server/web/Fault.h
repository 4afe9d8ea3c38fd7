#pragma once

#include <string>

#include "engine/base/Json.h"
#include "server/accounts/HeadStart.h"

namespace server {

// Something that the server is told to do wrong.
struct Fault {
    enum class Kind {
        Error,        // `text` stands in the envelope: "401", "800" …
        Refusal,      // a reply with the error code `number` and the result `text`
        Reply,        // `text` is the whole reply, in a sound envelope: "", "null", "{" …
        Maintenance,  // a notice in the encoded form
        Empty,        // body
        Unreadable,   // body
        Silence,      // no answer until the faults are cleared; then the connection closes
        Close,        // the connection
        Status,       // `number` is the HTTP status
        Delay,        // the right answer, `number` milliseconds late
        Captcha       // for "CreateSession": `text` is the place of the gap, "NotPass" or "Expire"
    };

    std::string at;  // a command, "*" for any, or a part of a file's path: "domain-proxy", "clientData.zip"
    Kind kind = Kind::Close;
    std::string text = {};
    int number = 0;
    int times = 1;
    bool afterWork = false;  // the command is worked, and only its answer goes wrong

    std::string kindName() const;
    void setKindName(const std::string& name);

    FIELDS(Fault, void, at, (kind, kindName, setKindName), text, number, times, afterWork)
};
ENUM_NAMES(Fault::Kind, Error, Refusal, Reply, Maintenance, Empty, Unreadable, Silence, Close, Status, Delay,
           Captcha)

// What is posted to /control. Members that are left out change nothing.
struct Orders {
    bool clear = false;  // faults and the list of requests
    std::vector<Fault> faults = {};
    std::string now = {};
    std::optional<double> seconds = {};  // so many pass, before `now` is set; then the clock stands
    std::optional<int> seed = {};
    std::string clientVersion = {};
    std::optional<HeadStart> headStart = {};  // of the players who begin from now on

    FIELDS(Orders, void, clear, faults, now, seconds, seed, clientVersion, headStart)
};

// /control answers with the latest of these.
struct SeenRequest {
    std::string at;  // the command, or the file's path
    std::string token;

    bool isAt(const std::string& commandOrPart) const {
        return at.starts_with('/') ? at.find(commandOrPart) != std::string::npos : at == commandOrPart;
    }

    FIELDS(SeenRequest, void, at, token)
};

}  // namespace server
