#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"

// Asks the domain proxy, before anything else, where the game's files and its configuration are. The
// endpoints and keys are the settings "proxy".
namespace ProxyHandler {

// All empty if the lookup gave nothing; its users then go by their own defaults.
struct Information {
    std::string fileDomain;    // a host, without port
    std::string area;          // "cn" or ""
    std::string configPath;    // a whole address
    std::string configSuffix;  // tells the endpoint, unless it was the first

    bool isInitialized() const { return !fileDomain.empty() && !configPath.empty(); }
    void Clear() { *this = {}; }
};

struct ProxyResult {
    int code = 0;  // 1: success
    std::string msg;

    FIELDS(ProxyResult, void, code, msg)
};

struct ProxyDomain {
    std::string domain_path;  // enciphered
    int is_active = 0;

    FIELDS(ProxyDomain, void, domain_path, is_active)
};

struct ProxyData {
    int count = 0;
    std::string area;
    std::vector<ProxyDomain> domain_proxy;

    FIELDS(ProxyData, void, count, area, domain_proxy)
};

struct ProxyResponse {
    std::optional<ProxyResult> result;
    std::optional<ProxyData> data;

    FIELDS(ProxyResponse, void, result, data)
};

// Calls back once, however the lookup ends.
void GetProxyInformation(engine::Handler<> callback);
Information& GetInformation();

void ParseResponse(const std::optional<ProxyResponse>& response);

// The address in a `domain_path`; none if that is forged or no URL-safe Base64.
std::optional<std::string> Decrypt_AES_GCM(std::string_view EncryptedText);
std::string Pad(std::string text);  // with "=" to a multiple of four

}  // namespace ProxyHandler
