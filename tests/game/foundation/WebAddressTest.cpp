/*
 * Checks how web addresses are extended, rebuilt and recognised, and how the client's version
 * compares with the server's. The functions ask the global foundationHooks for language, player
 * and server data, so each test sets the hooks it needs and TearDown empties them.
 */
#include "game/foundation/WebAddress.h"

#include <gtest/gtest.h>

#include "engine/base/Url.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/SystemConfig.h"

using namespace MiscUtilities;

namespace {

class WebAddressTest : public testing::Test {
  protected:
    void TearDown() override { foundationHooks = {}; }
};

// The address must parse, as the result is used unchecked. Values come out decoded, and of
// parameters with one name the last stays.
QueryTexts QueryOf(const std::string& address) {
    const auto url = engine::parseUrl(address);
    QueryTexts query;
    for (const auto& [name, value] : url->query) query[name] = value;
    return query;
}

}  // namespace

TEST_F(WebAddressTest, SeparatorOfAFurtherParameter) {
    EXPECT_EQ(CheckPrepos("https://h/p"), "?");
    EXPECT_EQ(CheckPrepos("https://h/p?"), "");
    EXPECT_EQ(CheckPrepos("https://h/p?a=1"), "&");
}

TEST_F(WebAddressTest, RebuiltAddressKeepsItsValuesAsTheyWere) {
    // The value decodes to 1&2, so it has to be encoded again or it would split into two
    // parameters. The openbrowser parameter is dropped.
    EXPECT_EQ(RebuildURL("https://h/p?a=1%262&openbrowser=true"), "https://h/p?a=1%262");
    // The given b replaces the old one and comes first, the first a wins over the second, and the
    // fragment is lost.
    EXPECT_EQ(RebuildURL("https://h/p?a=1&b=2&a=3#part", {{"b", "x y"}}), "https://h/p?b=x%20y&a=1");
    EXPECT_EQ(RebuildURL("no address"), "no address");

    // The checks inside the callback would pass unnoticed if it were not called, hence the count.
    int answers = 0;
    ProcessingURL("https://h/p?openbrowser=true&a=1", [&](const std::string& url, const QueryTexts& query) {
        ++answers;
        EXPECT_EQ(url, "https://h/p?a=1");
        EXPECT_EQ(query, (QueryTexts{{"openbrowser", "true"}, {"a", "1"}}));
    });
    EXPECT_EQ(answers, 1);
}

TEST_F(WebAddressTest, ContextIsAddedWhereItIsMissing) {
    foundationHooks.languageTag = [] { return "tw"; };
    foundationHooks.playerIDs = [] { return FoundationHooks::PlayerIDs{"12", "a&b", "12345678"}; };
    // New parameters have to go in before the fragment, and a lang already present wins over the
    // hook's tw.
    const std::string address = AppendNeededURL("https://h/p?lang=en&hostserver=1#part");
    EXPECT_TRUE(address.ends_with("#part"));

    const QueryTexts query = QueryOf(address);
    EXPECT_EQ(query.at("lang"), "en");
    EXPECT_TRUE(query.contains("server"));  // "hostserver" is another name
    EXPECT_EQ(query.at("uid"), "12");
    EXPECT_EQ(query.at("publicid"), "a&b");
    EXPECT_EQ(query.at("im"), "");  // eight characters are too few to give away the first eight
    EXPECT_EQ(query.at("symbol"), "ZavoZividu");
    EXPECT_EQ(query.at("isAdult"), "1");
    EXPECT_EQ(AppendNeededURL(""), "");
}

TEST_F(WebAddressTest, LinkIsAnAddressOrOnePerLanguage) {
    foundationHooks.captionOfTexts = [](const auto& texts) { return texts.at("en"); };
    std::string address;
    EXPECT_TRUE(IsWebviewURL("https://h/p", address));
    EXPECT_EQ(address, "https://h/p");
    EXPECT_TRUE(IsWebviewURL(R"({"en":"http://e"})", address));
    EXPECT_EQ(address, "http://e");
    // A text chosen from the JSON is handed out even when it is no web address; a plain word
    // leaves the output empty.
    EXPECT_FALSE(IsWebviewURL(R"({"en":"lobby"})", address));
    EXPECT_EQ(address, "lobby");
    for (const char* other : {"", "{}", "lobby", "[1]"}) {
        EXPECT_FALSE(IsWebviewURL(other, address));
        EXPECT_EQ(address, "");
    }
}

TEST_F(WebAddressTest, VersionsAreComparedByPlace) {
    const std::string client = SystemConfig::instance().global().at("game_version");
    ASSERT_EQ(client, "1.0.0");
    // The asked numbers are the accepted results: -1 for a client below the server, 0 for equal, 1
    // for above. The first differing place decides, so 1.0.0 is above 0.9.12 despite the 9. A
    // server version of two places matches none of the results asked here.
    const struct {
        const char* server;
        std::vector<int> asked;
        bool expected;
    } cases[] = {
        {"1.10.0", {-1}, true}, {"1.0.0", {-1, 0}, true}, {"0.9.12", {-1, 0}, false},
        {"0.9.12", {1}, true},  {"1.0", {0}, false},      {"1.0", {1, -1}, false},
    };
    for (const auto& [server, asked, expected] : cases) {
        foundationHooks.serverVersion = [server] { return server; };
        EXPECT_EQ(CheckClientVersionIs(asked), expected) << server;
    }
}
