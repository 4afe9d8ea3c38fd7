/*
 * Looks up a content domain at a local proxy server and checks what is kept of the answer. Each
 * lookup sets the served text, writes the endpoints into the settings as JSON and runs frames
 * until the handler calls back. The result is global and read through one reference, so it has to
 * be cleared after each test, as the settings have to be restored.
 */
#include "game/net/ProxyHandler.h"

#include "engine/base/Settings.h"
#include "game/net/apidata/ClientInfo.h"
#include "tests/game/net/NetTest.h"

namespace {

// Nothing is expected to listen on this port, so a connection fails at once.
constexpr auto nobodyThere = "http://127.0.0.1:1/v1/domain-proxy";

// Doubled braces are literal ones for the formatter. The address goes in enciphered, as the
// handler expects it.
std::string Answer(const std::string& address, const std::string& area = "tw", int isActive = 1) {
    return fmt::format(R"({{"result":{{"code":1}},"data":{{"count":1,"area":"{}","domain_proxy":[)"
                       R"({{"id":3,"domain_path":"{}","is_active":{}}}]}}}})",
                       area, Wire::EncipherDomain(address), isActive);
}

class DomainProxy : public NetTest {
  public:
    DomainProxy() {
        proxy.Get("/v1/domain-proxy", [this](const httplib::Request& request, httplib::Response& response) {
            const bool isAllowed =
                request.get_param_value("category") == engine::settings().text("proxy.category") &&
                request.get_header_value("Authorization") ==
                    "Bearer " + engine::settings().text("proxy.token");
            // The handler runs on the server's thread while the test may be replacing the answer.
            const std::lock_guard lock(mutex);
            response.status = isAllowed ? 200 : 401;
            response.set_content(answer, "application/json");
        });
        proxy.start();
    }
    ~DomainProxy() override {
        engine::settings().set("proxy.proxyPath", pathsBefore);
        found.Clear();
    }

    void lookUp(const std::vector<std::string>& endpoints, const std::string& text) {
        {
            const std::lock_guard lock(mutex);
            answer = text;
        }
        engine::settings().set("proxy.proxyPath", engine::writeJson(endpoints));
        bool hasEnded = false;
        ProxyHandler::GetProxyInformation([&] { hasEnded = true; });
        runUntil([&] { return hasEnded; });
    }

    // Read before the first lookup overwrites the setting, so the destructor can put it back.
    const std::string pathsBefore = engine::settings().text("proxy.proxyPath");
    ProxyHandler::Information& found = ProxyHandler::GetInformation();
    std::mutex mutex;
    std::string answer;
    // Declared after the mutex and the answer, so that it is destroyed first and no request can
    // find them gone.
    TestServer proxy;
    const std::string endpoint = proxy.address("/v1/domain-proxy");
};

TEST_F(DomainProxy, ItsDomainGoesIntoTheContentAddresses) {
    APIData::ClientInfo info;
    engine::readJson(R"({"CDNDomain":"own","fileurl":"http://[cdn]:8081/","cdnurl":"//[cdn]/[cdn]"})", info);
    EXPECT_EQ(info.cdnurl(), "//own/own");

    lookUp({endpoint}, Answer("http://127.0.0.1:8090", "CN"));
    // The area "CN" is kept in lower case, and the suffix is empty because the first endpoint
    // answered.
    EXPECT_EQ(found.configPath + " " + found.area + found.configSuffix, "http://127.0.0.1:8090/config/ cn");
    // The domain's host replaces the placeholder but its port does not: 8081 stays, not 8090. The
    // other address was read before the lookup and keeps its value.
    EXPECT_EQ(info.fileurl(), "http://127.0.0.1:8081/");
    EXPECT_EQ(info.cdnurl(), "//own/own");
}

TEST_F(DomainProxy, OnlyAFailedConnectionLeadsToTheNextEndpoint) {
    // The suffix is the index of the endpoint that was reached last: 1 here, and 2 when all three
    // refuse. The area "tw" is kept as an empty text.
    lookUp({nobodyThere, endpoint, nobodyThere}, Answer("https://files.test"));
    EXPECT_EQ(found.fileDomain + found.area + found.configSuffix, "files.test_1");

    lookUp({nobodyThere, nobodyThere, nobodyThere}, "");
    EXPECT_EQ(found.fileDomain + found.configSuffix, "_2");

    // An HTTP error is still an answer, so the second endpoint is not asked and nothing is found.
    lookUp({proxy.address("/missing"), endpoint}, Answer("https://files.test"));
    EXPECT_EQ(found.fileDomain + found.configSuffix, "");
    EXPECT_EQ(log.lines.back(), "missing: HTTP Error: 404 Not Found");
}

TEST_F(DomainProxy, AnUnfitAnswerLeavesItEmptyAndStillCallsBack) {
    const std::pair<std::string, std::string> cases[] = {
        {"<html>", "Empty Response"},
        {"{}", "Empty Response Result"},
        {R"({"result":{"code":0,"msg":"closed"}})", "Response Error: closed"},
        {R"({"result":{"code":1}})", "Empty Response data"},
        {R"({"result":{"code":1},"data":{"count":2}})", "Empty Response domainData"},
        {Answer("https://files.test", "", 0), "not active"},
        {Answer("/no/host"), "Empty Response domainData"}};
    for (const auto& [text, complaint] : cases) {
        // That this returns at all shows that the callback came in spite of the unfit answer.
        lookUp({endpoint}, text);
        EXPECT_FALSE(found.isInitialized());
        EXPECT_EQ(log.lines.back(), "[Proxy] " + complaint);
    }
}

}  // namespace
