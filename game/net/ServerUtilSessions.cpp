/*
 * Keeps one session for each host in the shared state and creates or renews it by coroutines.
 * CreateSession counts itself as running and leaves the work to CreateSessionRESTCall, which asks
 * the server, lets the player solve a captcha if one is demanded, and then asks again with the
 * token. RenewSession serves calls whose session was refused, and waits as long as a creation runs
 * or a puzzle is open. Since the state can change during a wait, an Epoch is used to notice that
 * the waiting call has become obsolete.
 */
#include "game/net/ServerUtil.h"

#include <memory>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/foundation/ProjectConfig.h"
#include "game/net/UICaptcha.h"

namespace {

// Counts a creation for as long as it runs. Logins always make their own, so there may be several.
class RunningCreation {
  public:
    explicit RunningCreation(int& count) : count(++count) {}
    // A copy would lower the count a second time for a single creation, and RenewSession would
    // wait for a count of zero that has already been passed.
    RunningCreation(const RunningCreation&) = delete;
    ~RunningCreation() { --count; }

  private:
    int& count;
};

bool IsGranted(const ServerResponseObject& creation) {
    return !creation.IsFailed && !creation.IsStopped() && !creation.IsMaintenance;
}

// The token that proves a human player; none if a re-login was forced or the puzzle went away.
engine::Routine<std::optional<std::string>> MeetCaptchaDemand(std::string demand, ServerUtil::Epoch epoch) {
    // Whoever is asked in a scene without the puzzle must go to the title, which has it.
    const engine::Ref<UICaptcha> screen = UICaptcha::instance;
    if (demand == Wire::CAPTCHA_NOT_PASSED || demand == Wire::CAPTCHA_EXPIRED || !screen) {
        // A missing screen is reported like an expired puzzle; only the explicit refusal gives
        // "CaptchaFail".
        ServerUtil::ForceReLogin(demand == Wire::CAPTCHA_NOT_PASSED ? "CaptchaFail" : "CaptchaExpire");
        co_return std::nullopt;
    }
    // Shared with the receiver, because the screen may keep that one after this routine has ended
    // through the epoch.
    const auto token = std::make_shared<std::optional<std::string>>();
    screen->Open(demand, [token](const std::string& given) { *token = given; });
    // Ends with a token, with the screen's destruction, with a puzzle closed without a token, or
    // with the epoch. The screen must be tested before it is asked whether it is checking.
    co_await engine::until([&] { return *token || !screen || !screen->isChecking() || epoch.IsOver(); });
    co_return *token;
}

}  // namespace

std::optional<ServerUtil::Session> ServerUtil::GetSession(const std::string& host) {
    const auto found = state().sessions.find(host);
    if (found == state().sessions.end()) return std::nullopt;
    // A copy, which stays valid when the entry is replaced or removed during a later wait.
    return found->second;
}

void ServerUtil::SetSession(Session session) {
    // The entry is looked up in a statement of its own, because the move below takes the name away
    // that serves as the key.
    Session& stored = state().sessions[session.name];
    stored = std::move(session);
}

void ServerUtil::RemoveSession(const std::string& host) {
    state().sessions.erase(host);
}

bool ServerUtil::IsLogin() {
    const auto session = GetSession(GetDefaultGateWay());
    return session && !session->ID.empty();
}

bool ServerUtil::NeedCreateSession(std::string_view functionName) {
    return functionName.starts_with("Login") || functionName == "CreateAvatar" ||
           (functionName == "GetUserData" && transferAccountBySDK && !ProjectConfig::SYMBOL.empty());
}

engine::Routine<ServerResponseObject> ServerUtil::CreateSessionRESTCall(std::string host,
                                                                        std::string captcha) {
    const Epoch epoch;
    // NeedCreateSession reads this for "GetUserData", so the request for a new session is used up
    // here.
    transferAccountBySDK = false;
    while (true) {
        // The first round sends the empty `captcha` given by CreateSession; later ones send the
        // token of the solved puzzle.
        ServerResponseObject output = co_await RESTCall(host, "CreateSession", {{"captcha", captcha}});
        if (!IsGranted(output)) co_return output;

        Session session;
        if (!engine::readJson(output.Result, session).hasValue()) co_return ServerResponseObject();
        if (session.ID != Wire::CAPTCHA_DEMAND) {
            // The host's name must be set before storing, as ReadResult left it empty and
            // SetSession files the session under it.
            session.StartTime = engine::time().now();
            session.name = host;
            SetSession(std::move(session));
            co_return output;
        }

        const auto token = co_await MeetCaptchaDemand(session.Key, epoch);
        // Tested before the token, so that one which arrives after the epoch's end is not sent any
        // more.
        if (epoch.IsOver()) co_return ServerResponseObject::Abandoned();
        if (!token) co_return ServerResponseObject();
        captcha = *token;
    }
}

engine::Routine<std::optional<ServerResponseObject>> ServerUtil::CreateSession(std::string host) {
    // Lives until the coroutine ends, puzzle included, so the count also falls after a failed
    // creation.
    const RunningCreation running(state().runningCreations);
    ServerResponseObject creation = co_await CreateSessionRESTCall(std::move(host), "");
    // Nothing returned means success; otherwise the caller gets the response that explains the
    // failure.
    if (IsGranted(creation)) co_return std::nullopt;
    co_return creation;
}

// One creation serves all calls that were refused with the old session, however late they hear of it.
engine::Routine<std::optional<ServerResponseObject>> ServerUtil::RenewSession(Attempt refused) {
    const auto isFree = [] { return state().runningCreations == 0 && !UICaptcha::IsOpen(); };
    if (!isFree()) {
        co_await engine::until([isFree, epoch = Epoch()] { return isFree() || epoch.IsOver(); });
        // The outcome of the other creation is not examined here; nothing returned only means that
        // this call has no failure of its own to report.
        co_return std::nullopt;
    }
    const auto present = GetSession(refused.host);
    // If calls A and B were refused with session 1 and A has already stored session 2, B finds a
    // session unlike its own and creates no third.
    if (present && present != refused.stored) co_return std::nullopt;
    co_return co_await CreateSession(refused.host);
}
