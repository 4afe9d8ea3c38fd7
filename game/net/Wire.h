// The format in which commands and replies travel, for both ends of the wire. A request is
// {"sessionID": …, "param": enciphered parameters}. An answer is an envelope whose `result` is an enciphered
// JSON object, whose `output` in turn is the reply in Base64.
//
// Wherever a session key is asked for, "" stands for a request without a session. The other keys come from
// the settings "server" and "proxy".
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"

namespace Wire {

// -- Commands --

bool NeedsSession(std::string_view command);
bool IsHandshake(std::string_view command);  // one of the two commands by which a session is got

// -- Requests --

struct Request {
    std::string sessionID;
    std::string param;  // enciphered

    FIELDS(Request, void, sessionID, param)
};

std::string WriteRequest(std::string_view paramJson, const std::string& sessionID,
                         std::string_view sessionKey);
std::optional<Request> ReadRequest(std::string_view body);
std::optional<std::string> DecipherParam(std::string_view param, std::string_view sessionKey);

// -- Answers --

// The envelope.
struct RESTResponse {
    struct Result {
        std::string output;      // Base64
        std::string sessionID;   // Base64; of "CreateSession", like the key
        std::string sessionKey;  // plain

        FIELDS(Result, void, output, sessionID, sessionKey)
    };

    std::string result;
    engine::JsonValue code;
    std::optional<std::string> error;

    FIELDS(RESTResponse, void, result, code, error)
};

// In place of a session's id. Its key is then the place of the puzzle's gap, or one of the two refusals.
inline constexpr auto CAPTCHA_DEMAND = "DoCaptcha";
inline constexpr auto CAPTCHA_NOT_PASSED = "NotPass";
inline constexpr auto CAPTCHA_EXPIRED = "Expire";

// The whole body of an answer.
std::string WriteReply(std::string_view command, std::string_view reply, std::string_view sessionKey);
std::string WriteSession(std::string_view sessionID, const std::string& sessionKey);
std::string WriteError(const std::string& error);

std::optional<RESTResponse> ReadEnvelope(std::string_view body);
// What the envelope's `result` holds, with `output` and `sessionID` decoded.
std::optional<RESTResponse::Result> ReadResult(std::string_view command, std::string_view result,
                                               std::string_view sessionKey);

// -- Maintenance --

// A reply that holds one of these is a maintenance notice.
inline constexpr std::string_view MAINTENANCE_KEYWORDS[] = {"伺服器維修中", "伺服器維護中"};

// The form in which a notice stands in `error` or `result`, whatever the command and session.
std::string EncodeNotice(std::string_view reply);
std::string DecodeNotice(std::string_view text);  // "" for any other text

// -- Domain proxy --

std::string EncipherDomain(std::string_view address);  // for ProxyHandler::Decrypt_AES_GCM

}  // namespace Wire
