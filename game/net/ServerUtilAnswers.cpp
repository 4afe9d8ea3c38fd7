/*
 * Turns the outcome of one attempt at a request into a verdict: either an output for the caller or
 * a next step, which is to send again or to renew the session. A failure of the connection enters
 * at JudgeTransportError, a received body at JudgeBody, which opens the envelope and passes it on
 * to JudgeServerError or ReadResult. Maintenance is looked for in the error, in the raw result and
 * in the deciphered output, since a notice can stand in each of them. Where the player has to log
 * in again, GiveUpSession also drops the stored session of the host.
 */
#include "game/net/ServerUtil.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/apidata/Response.h"

namespace {

// Compared with the first three characters of the transport's error text, so "429 Too Many
// Requests" matches "429".
constexpr std::string_view transportReLoginCodes[] = {"410", "429", "502", "403"};
constexpr std::string_view serverReLoginCodes[] = {"800", "801", "404", "429", "502", "403", "410"};

// With its text in the player's language, which may well lack the keyword.
ServerResponseObject MaintenanceNotice(std::string reply) {
    APIData::Response notice;
    // An unreadable notice is still handed out as it came and still counts as maintenance; only
    // the translation is lost.
    if (const auto read = engine::readJson(reply, notice); read.failed()) {
        engine::logError("The maintenance notice can't be read: " + read.message);
    } else if (notice.result.starts_with("@{")) {
        // The JSON is written anew only for a result that was translated; otherwise the reply
        // keeps its exact text.
        notice.result = LanguageLoader::ProcessString(notice.result);
        reply = engine::writeJson(notice);
    }
    auto output = ServerResponseObject::Reply(std::move(reply));
    output.IsMaintenance = true;
    return output;
}

ServerResponseObject Failure(std::string error, Wire::RESTResponse envelope) {
    auto output = ServerResponseObject::Failure(std::move(error));
    // The whole envelope goes along, so that the caller can also see `code` and `result` beside
    // the error text.
    output.Status = std::move(envelope);
    return output;
}

}  // namespace

ServerUtil::Verdict ServerUtil::JudgeTransportError(const Attempt& attempt, const std::string& error) {
    const std::string code = error.substr(0, 3);
    if (std::ranges::count(transportReLoginCodes, code))
        return {.output = GiveUpSession(attempt, code, true)};
    // The only transport error that is answered by sending again; the rest end the request as a
    // lost connection.
    if (error == "Unknown Error") {
        engine::logWarning("Retry request again, cause Curl error 65: necessary data rewind wasn't possible");
        return {Verdict::Next::Resend};
    }
    engine::logError(attempt.host + "\nerr:" + error);
    auto output = ServerResponseObject::Failure("error_connectFail");
    // Tells a lost connection from a refusal by the server; the captcha screen, for one, then lets
    // the player try again.
    output.IsDisconnect = true;
    return {.output = std::move(output)};
}

ServerUtil::Verdict ServerUtil::JudgeBody(const Attempt& attempt, std::string_view body) {
    auto envelope = Wire::ReadEnvelope(body);
    // An empty body and one that is no envelope are treated alike: the request is sent again, and
    // at most the first 1000 UTF-16 units are logged.
    if (!envelope) {
        engine::logError(fmt::format("ServerUtil response {}[{}]. Check done[True], progress[1]",
                                     body.empty() ? "empty" : "null", engine::utf16Prefix(body, 1000)));
        return {Verdict::Next::Resend};
    }
    // An error goes first: if the envelope also has a `result`, that is not read here.
    if (envelope->error) return JudgeServerError(attempt, std::move(*envelope));
    return {.output = ReadResult(attempt, std::move(*envelope))};
}

ServerUtil::Verdict ServerUtil::JudgeServerError(const Attempt& attempt, Wire::RESTResponse envelope) {
    // A copy, because the envelope is moved away in the last return while the text is still needed
    // as an argument of its own.
    const std::string error = *envelope.error;
    engine::logInfo("error:" + error);
    // A handshake is part of a renewal itself, and would wait for its own end.
    if (error == "401" && !Wire::IsHandshake(attempt.functionName)) return {Verdict::Next::RenewSession};
    // A "401" to a handshake arrives here too. It is not in the list, so unless it is taken for
    // maintenance it ends as a plain failure.
    if (std::ranges::count(serverReLoginCodes, error))
        return {.output = GiveUpSession(attempt, error, false)};
    if (IsInMaintenance(error)) return {.output = MaintenanceNotice(GetMaintenaceFakeResponse(error))};
    return {.output = Failure(error, std::move(envelope))};
}

ServerResponseObject ServerUtil::ReadResult(const Attempt& attempt, Wire::RESTResponse envelope) {
    // Must come before deciphering, because a notice in this place is not enciphered with the
    // session's key.
    if (IsInMaintenance(envelope.result))
        return MaintenanceNotice(GetMaintenaceFakeResponse(envelope.result));
    // An empty result is a valid reply without text, not one that failed to be read.
    if (envelope.result.empty()) return ServerResponseObject::Reply("");

    auto result = Wire::ReadResult(attempt.functionName, envelope.result, attempt.session().Key);
    // Catches a notice that was enciphered like an ordinary reply and shows its keyword only now.
    if (result && IsInMaintenance(result->output)) return MaintenanceNotice(std::move(result->output));
    if (result && attempt.functionName != "CreateSession")
        return ServerResponseObject::Reply(std::move(result->output));
    // The id and key are packed as a Session, which CreateSessionRESTCall reads back and completes
    // with the host's name. A captcha demand takes the same way, with the demand as the id. If
    // either part is empty, the reply counts as unreadable.
    if (result && !result->sessionID.empty() && !result->sessionKey.empty())
        return ServerResponseObject::Reply(
            engine::writeJson(Session{result->sessionID, result->sessionKey, engine::time().now(), ""}));

    engine::logError(fmt::format("The reply to {} can't be read", attempt.functionName));
    // Removes the session only if it is still the one this attempt began with; one that another
    // call has renewed meanwhile must stay.
    if (GetSession(attempt.host) == attempt.stored) RemoveSession(attempt.host);
    return Failure("error_jsonParse", std::move(envelope));
}

ServerResponseObject ServerUtil::GiveUpSession(const Attempt& attempt, const std::string& code,
                                               bool isFailed) {
    ForceReLogin(code);
    RemoveSession(attempt.host);
    ServerResponseObject output;
    // True after a transport error, false after an error in the envelope; IsDuplicateLogin is set
    // for both.
    output.IsFailed = isFailed;
    output.IsDuplicateLogin = true;
    return output;
}

bool ServerUtil::CheckMaintenanceKeyword(std::string_view key) {
    return std::ranges::any_of(Wire::MAINTENANCE_KEYWORDS,
                               [&](std::string_view keyword) { return key.find(keyword) != key.npos; });
}

bool ServerUtil::IsInMaintenance(std::string_view response) {
    // The text is tried as it stands and again in its decoded form, so callers may pass a raw
    // `error` or `result`.
    return CheckMaintenanceKeyword(response) || CheckMaintenanceKeyword(GetMaintenaceFakeResponse(response));
}
