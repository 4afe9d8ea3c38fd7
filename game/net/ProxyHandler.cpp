/*
 * Looks up the file domain over HTTP and keeps the outcome in one shared Information.
 * GetProxyInformation starts a routine that asks the configured endpoints in turn; the reply that
 * ends the search goes through TakeAnswer to ParseResponse, which checks it, deciphers the address
 * and fills in the fields. Until then readers find them empty, so they should wait for the
 * callback.
 */
#include "game/net/ProxyHandler.h"

#include "engine/base/Cipher.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "game/foundation/CoRoutineHub.h"

namespace ProxyHandler {
namespace {

using engine::settings;

constexpr int retriesAtFirstEndpoint = 4;

Information information;

// "" if the answer names a domain.
std::string FaultOf(const std::optional<ProxyResponse>& response) {
    if (!response) return "Empty Response";
    if (!response->result) return "Empty Response Result";
    if (response->result->code != 1) return "Response Error: " + response->result->msg;
    if (!response->data) return "Empty Response data";
    // The emptiness test must come before the front() below, whatever `count` says.
    if (response->data->count == 0 || response->data->domain_proxy.empty())
        return "Empty Response domainData";
    // Only the first domain is judged and used; later ones are not tried if it is inactive.
    if (response->data->domain_proxy.front().is_active != 1) return "not active";
    return "";
}

std::shared_ptr<engine::HttpRequest> Ask(const std::string& endpoint) {
    return engine::httpGet(endpoint + "?category=" + settings().text("proxy.category"),
                           {{"Authorization", "Bearer " + settings().text("proxy.token")},
                            {"tavrin-dadazaz", settings().text("server.platformHeader")}});
}

void TakeAnswer(const std::string& endpoint, const engine::HttpRequest& request) {
    // Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole endpoint is the
    // name.
    const std::string name = endpoint.substr(endpoint.rfind('/') + 1);
    switch (request.outcome()) {
        case engine::HttpOutcome::Success:
            break;
        case engine::HttpOutcome::ConnectionError:
            return engine::logError(name + ": Connection Error: " + request.error());
        case engine::HttpOutcome::ProtocolError:
            return engine::logError(name + ": HTTP Error: " + request.error());
        default:
            return engine::logError(name + ": Error: " + request.error());
    }
    engine::logInfo(name + ":\nReceived: " + std::string(request.text()));
    std::optional<ProxyResponse> response;
    // A failed read may have filled in a part, so that is thrown away and reported as an empty
    // response.
    if (engine::readJson(request.text(), response).failed()) response.reset();
    ParseResponse(response);
}

// Only a failed connection is tried again: some times at the first endpoint, then once at each of the others.
engine::Routine<> LookUp(engine::Handler<> callback) {
    information.Clear();
    std::vector<std::string> proxyPath;
    engine::readJson(settings().text("proxy.proxyPath"), proxyPath);

    int retryTimes = 0;
    for (size_t proxyIndex = 0; proxyIndex < proxyPath.size();) {
        const auto request = Ask(proxyPath[proxyIndex]);
        co_await engine::until([&] { return request->isDone(); });

        // Counts over all endpoints. With three of them, requests 1 to 5 go to the first, since
        // the fifth finds retryTimes at 4 and moves on; request 6 goes to the second and 7 to the
        // third. There the last chance is used up, and even a connection error goes to TakeAnswer,
        // which logs it.
        const bool mayRetry = retryTimes++ < retriesAtFirstEndpoint;
        const bool isLastChance = !mayRetry && proxyIndex + 1 == proxyPath.size();
        if (request->outcome() != engine::HttpOutcome::ConnectionError || isLastChance) {
            TakeAnswer(proxyPath[proxyIndex], *request);
            // Must follow TakeAnswer, because ParseResponse clears the whole Information. The
            // second endpoint gives "_1".
            if (proxyIndex > 0) information.configSuffix = "_" + std::to_string(proxyIndex);
            break;
        }
        if (!mayRetry) ++proxyIndex;
    }
    callback();
}

}  // namespace

void GetProxyInformation(engine::Handler<> callback) {
    CoRoutineHub::GetInstance()->start(LookUp(std::move(callback)));
}

Information& GetInformation() {
    return information;
}

void ParseResponse(const std::optional<ProxyResponse>& response) {
    information.Clear();
    // Past this check `result`, `data` and the first domain exist, so the code below may use them
    // untested.
    if (const std::string fault = FaultOf(response); !fault.empty())
        return engine::logError("[Proxy] " + fault);

    const auto address = Decrypt_AES_GCM(response->data->domain_proxy.front().domain_path);
    const auto url = address ? engine::parseUrl(*address) : std::nullopt;
    if (!url || url->host.empty()) return engine::logError("[Proxy] Empty Response domainData");

    // Nothing is filled in before the address has proved to be a URL with a host, so a failure
    // leaves all fields empty.
    information.fileDomain = url->host;
    information.configPath = *address + "/config/";
    information.area = engine::toLowerAscii(response->data->area) == "cn" ? "cn" : "";
}

std::optional<std::string> Decrypt_AES_GCM(std::string_view EncryptedText) {
    std::string text = Pad(std::string(EncryptedText));
    // Turns the URL-safe alphabet into the standard one before decoding.
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    const auto cipher = engine::base64Decode(text);
    if (!cipher) return std::nullopt;
    return engine::aesGcmDecrypt(*cipher, settings().text("proxy.aesHash"), settings().text("proxy.aesIV"));
}

std::string Pad(std::string text) {
    // The outer remainder turns 4 into 0: a length of 10 gets two signs, a length of 8 none.
    text.append((4 - text.size() % 4) % 4, '=');
    return text;
}

}  // namespace ProxyHandler
