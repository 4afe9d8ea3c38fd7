/*
 * Carries a call from its parameters to its final outcome. RESTCall adds the common parameters,
 * sees to a session, posts, and has the answer judged; the verdict ends the call, sends it again
 * after a pause, or renews the session first. Each wait also watches the epoch, so that a call
 * begun for an earlier client state ends as abandoned. The token counter lives in the state of the
 * runtime and is shared by all calls.
 */
#include "game/net/ServerUtil.h"

#include <algorithm>
#include <climits>
#include <fmt/format.h>

#include "engine/base/Device.h"
#include "engine/base/Http.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/net/NetHooks.h"
#include "game/net/ResendPause.h"
#include "game/net/UICaptcha.h"
#include "game/net/apidata/LocalDataCacheObject.h"

namespace {

// The first eleven refusals of a session in one call lead to a renewal, the twelfth ends the call.
// Resends are not counted.
constexpr int mostRenewals = 11;

// Compared with whole parameter names. A new parameter that carries a credential must be added, or
// LogRequest writes it out.
constexpr std::string_view secretKeys[] = {
    "password",  "loginCode",  "jwt", "thirdPartyData_user_id", "thirdPartyData_token",
    "userCache", "transferID", "UID"};

std::string Configured(std::string_view key) {
    const std::string* value = SystemConfig::instance().global().get(key);
    return value ? *value : "";
}

void AddCommonParams(std::string_view functionName, Params& param) {
    // Before the first login there is no identity, and the request goes out without "UID".
    if (const auto* identity = netHooks.account.myLocalDataCache()) param.Add({"UID", identity->seqID});
    param.Add({"platform", ServerUtil::platform});
    param.Add({"device_platform", engine::device().platformNumber});
    param.Add({"device_os", engine::device().systemText});
    param.Add({"game_version", Configured("game_version")});
    if (functionName != "CreateSession") param.Add({"system_language", LangMaintainData::GetLangTag()});
    param.Add({"symbol", ProjectConfig::GetSymbolForServer()});
}

engine::HttpHeaders HeadersOf(std::string_view functionName, const Params& param) {
    engine::HttpHeaders headers = {
        {"X-Parse-Application-Id", engine::settings().text("server.sid")},
        {"X-Parse-REST-API-Key", engine::settings().text("server.rest_id")},
        {"Content-Type", "application/json;charset=utf-8"},
        {"Access-Control-Allow-Origin", "*"},
        {"Access-Control-Allow-Headers", "*"},
        {"Access-Control-Allow-Methods", "*"},
        {"Access-Control-Request-Header", "Origin, X-Requested-With, content-Type, Accept, Authorization"}};
    for (auto& header : netHooks.platform.GetSDKAPIHeader()) headers.push_back(std::move(header));
    // Read from the parameters, so AddCommonParams must have run before.
    headers.emplace_back("uid", param.Text("UID"));
    if (Wire::IsHandshake(functionName)) headers.emplace_back("captcha", param.Text("captcha"));
    return headers;
}

// Without anything by which a reader of the log could log in.
void LogRequest(const std::string& address, const Params& param) {
    const auto block = netHooks.platform.GetPlatformAPIParam();
    const std::string shown = param.Json([&](std::string_view key) {
        return key.starts_with("deviceID") || (block && key == block->key) ||
               std::ranges::find(secretKeys, key) != std::end(secretKeys);
    });
    engine::logInfo(fmt::format("Request url:{}\nparam:{}", address, shown));
}

std::shared_ptr<engine::HttpRequest> Post(const std::string& host, const std::string& functionName,
                                          const Params& param, const ServerUtil::Session& session) {
    LogRequest(host + functionName, param);
    return engine::httpPost(host + functionName, HeadersOf(functionName, param),
                            Wire::WriteRequest(ServerUtil::JsonBuilder(param), session.ID, session.Key));
}

// In the form of a refusal, which callers know how to show.
ServerResponseObject TooManyRenewals() {
    // As JSON the caption brings its own quotes and escapes, so the format adds none: `Try later`
    // gives `{"errorCode":-1, "result":"Try later"}`.
    const std::string text = engine::writeJson(Caption::Get("ui_retryTooManyTimes"));
    return ServerResponseObject::Failure(fmt::format(R"({{"errorCode":-1, "result":{}}})", text));
}

}  // namespace

ServerUtil::State& ServerUtil::state() {
    return engine::Runtime::current().part<State>();
}

engine::Routine<ServerResponseObject> ServerUtil::RESTCall(std::string functionName, Params param) {
    // Tested before anything is sent. The outcome keeps IsFailed at its default of true, and
    // IsPassDay tells callers that a re-login is under way.
    if (IsStoppedByDayChange(functionName)) {
        ForceReLogin("CrossDays");
        ServerResponseObject output;
        output.IsPassDay = true;
        co_return output;
    }
    co_return co_await RESTCall(GetDefaultGateWay(), std::move(functionName), std::move(param));
}

engine::Routine<ServerResponseObject> ServerUtil::RESTCall(std::string host, std::string functionName,
                                                           Params param) {
    const Epoch epoch;
    // Done once, before the loop, so every post of this call carries the same values.
    AddCommonParams(functionName, param);
    ResendPause pause;
    int retryTimes = 0;
    bool isResent = false;

    while (!epoch.IsOver()) {
        if (NeedCreateSession(functionName)) {
            RemoveSession(host);
            // An outcome here means that no session could be had, and it becomes the outcome of
            // the call.
            if (auto ended = co_await CreateSession(host)) co_return std::move(*ended);
        }
        // Added on the first round only: a resend must carry the same token, or the server would
        // take it for a new request.
        if (!param.Contains("token")) param.Add({"token", GenToken()});

        // Keeps the session with which this post goes out, as another call may replace the stored
        // one during the wait.
        const Attempt attempt{host, functionName, GetSession(host)};
        const auto request = Post(host, functionName, param, attempt.session());
        co_await engine::until([&] { return request->isDone() || epoch.IsOver(); });
        if (epoch.IsOver()) break;

        Verdict verdict = request->error().empty() ? JudgeBody(attempt, request->text())
                                                   : JudgeTransportError(attempt, request->error());
        // Still false on the first post; set below, it marks the outcomes of all later ones.
        verdict.output.IsResent = isResent;
        if (verdict.next == Verdict::Next::End) co_return std::move(verdict.output);
        if (verdict.next == Verdict::Next::Resend) {
            isResent = true;
            // There is no limit here: resending goes on until a verdict ends the call or the epoch
            // is over.
            co_await pause.Next();
            continue;
        }
        if (++retryTimes > mostRenewals) co_return TooManyRenewals();
        if (auto ended = co_await RenewSession(attempt)) co_return std::move(*ended);
    }
    co_return ServerResponseObject::Abandoned();
}

std::string ServerUtil::GetDefaultGateWay() {
    // Ends with a slash, because Post appends the function name directly.
    return fmt::format("{}://{}:{}/", GetServerProtocol(), Configured("game_server_address"),
                       Configured("game_server_port"));
}

std::string ServerUtil::GetServerProtocol() {
    // Anything but exactly "https", a missing setting included, gives "http".
    return Configured("game_server_protocol") == "https" ? "https" : "http";
}

int ServerUtil::GenToken() {
    int& TOKEN = state().TOKEN;
    // Zero means that no token was given yet, so the count starts at a random number; after 41
    // comes 42. At INT_MAX it starts anew, since adding one would overflow.
    TOKEN = TOKEN == 0 || TOKEN == INT_MAX ? engine::generalRandom().range(0, INT_MAX) : TOKEN + 1;
    return TOKEN;
}

void ServerUtil::ForceReLogin(const std::string& reason) {
    // The puzzle is reset first, while its scene is still there.
    if (UICaptcha::IsOpen()) UICaptcha::instance->Reset();
    netHooks.scenes.ForceReLogin(reason);
}
