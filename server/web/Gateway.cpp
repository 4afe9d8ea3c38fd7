/*
 * Takes encoded requests apart, has their commands worked and encodes the answers. read finds the
 * session, deciphers the parameters with its key and notes an error code in the request instead of
 * throwing. answer expects such a request: it sends back a noted error, handles sessions and
 * captchas itself and leaves other commands to the game. The captcha's gap and token are members
 * of the gateway, so they are shared by all requests and not tied to one session.
 */
#include "server/web/Gateway.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "game/net/Wire.h"
#include "server/accounts/Accounts.h"
#include "server/game/Game.h"

namespace server {

namespace {

constexpr auto unreadableRequest = "400";
constexpr auto unknownSession = "401";
constexpr auto serverFailure = "500";
constexpr auto unknownCommand = "501";
constexpr auto duplicateLogin = "800";

constexpr double captchaTolerance = 20;  // in units of the puzzle's picture

enum class CaptchaState { Wrong = 0, Passed = 1, Expired = 2 };

// The title shows the announcements before there is a session.
bool mayComeWithoutSession(const std::string& command) {
    return !Wire::NeedsSession(command) || command == "GetAnnouncement";
}

}  // namespace

std::string Gateway::Request::text(const std::string& key) const {
    const engine::JsonValue* value = params.get(key);
    return value ? value->text() : "";
}

Gateway::Request Gateway::read(const std::string& command, const std::string& body) const {
    Request request{command, {}, {}, {}};
    // Stores the code and returns the request as read so far, so even a refused one keeps its
    // command.
    const auto refused = [&](const char* error) { return request.error = error, request; };

    const std::optional<Wire::Request> sent = Wire::ReadRequest(body);
    if (!sent) return refused(unreadableRequest);
    // An empty session id is let through for now, since some commands come before there is a
    // session; an id that isn't found is refused at once.
    if (const Session* session = sessions.find(sent->sessionID))
        request.session = *session;
    else if (!sent->sessionID.empty())
        return refused(unknownSession);

    // Without a session the parameters are deciphered with an empty key.
    const auto params = Wire::DecipherParam(sent->param, request.session ? request.session->key : "");
    if (!params) return refused(unreadableRequest);
    request.params = readObject(*params);
    if (!request.session && !mayComeWithoutSession(command)) return refused(unknownSession);
    // An ousted session is refused last, when its parameters have been read, and with a code of
    // its own that tells it from an unknown one.
    return request.session && request.session->isOusted ? refused(duplicateLogin) : request;
}

std::string Gateway::answer(const Request& request) {
    if (!request.error.empty()) return Wire::WriteError(request.error);
    if (request.command == "CreateSession") return createSession(request);
    if (request.command == "CheckCaptcha") return checkCaptcha(request);
    try {
        return workCommand(request);
    } catch (const std::exception& error) {
        // The reason goes to the log, and the client gets just the code.
        engine::logError(request.command + ": " + error.what());
        return Wire::WriteError(serverFailure);
    }
}

std::string Gateway::reply(const Request& request, const std::string& text) {
    return Wire::WriteReply(request.command, text, request.session ? request.session->key : "");
}

std::string Gateway::workCommand(const Request& request) {
    const Command* command = findCommand(request.command);
    if (!command) return Wire::WriteError(unknownCommand);
    const Outcome outcome =
        work(deployment, *command, request.params, request.session ? request.session->uid : "");
    // Both follow-ups need the outcome: the UID to log in or to oust is known when the command has
    // been worked, and a refused command must leave the sessions alone.
    if (request.command == "Login" && !outcome.isRefused)
        sessions.logIn(request.session->id, outcome.senderUID);
    if (request.command == "UseTransferID" && !outcome.isRefused) sessions.oust(outcome.senderUID);
    return reply(request, outcome.reply);
}

std::string Gateway::createSession(const Request& request) {
    const std::string token = request.text("captcha");
    // The exchange empties the stored token whenever one is presented, so a token serves once and
    // a wrong one uses up the stored one too. A request without a token gets its session directly.
    if (!token.empty() && token != std::exchange(captchaToken, {}))
        return demandCaptcha(Wire::CAPTCHA_NOT_PASSED);
    const Session& session = sessions.create(request.text("UID"));
    return Wire::WriteSession(session.id, session.key);
}

std::string Gateway::demandCaptcha(const std::string& gapOrRefusal) {
    // A text that isn't a number leaves no gap, and checkCaptcha then answers Expired.
    captchaGap = engine::parseDouble(gapOrRefusal);
    return Wire::WriteSession(Wire::CAPTCHA_DEMAND, gapOrRefusal);
}

std::string Gateway::checkCaptcha(const Request& request) {
    const std::optional<double> place = engine::parseDouble(request.text("captcha"));
    CaptchaState state = captchaGap ? CaptchaState::Wrong : CaptchaState::Expired;
    // With the gap at 130, a place of 112 passes, being 18 off, and 155 fails, being 25 off. A
    // failure keeps the gap for another try; passing removes it and makes the token that
    // createSession will ask for.
    if (captchaGap && place && std::abs(*place - *captchaGap) <= captchaTolerance) {
        state = CaptchaState::Passed;
        captchaGap.reset();
        captchaToken = secretDigits(24);
    }
    const std::string token = state == CaptchaState::Passed ? captchaToken : "";
    return reply(request, writeReply({{"state", toJson(state)}, {"token", toJson(token)}}));
}

}  // namespace server
