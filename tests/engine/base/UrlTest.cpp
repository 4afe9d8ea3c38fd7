/*
 * Checks that parseUrl takes an address apart, gives nothing for a text without a scheme, and
 * reads back what encodeUrlText has written.
 */
#include "engine/base/Url.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::Pair;

TEST(Url, IsTakenApart) {
    // The query is split before it is decoded, so %26 becomes an & inside the value. Repeated
    // names keep their order, a lone = gives an empty pair, and nothing between two & gives none.
    const auto url = parseUrl("HTTPS://h:81/p/q?a=1%262&openbrowser=true&a=x+y&empty&=&&#part");
    ASSERT_TRUE(url);
    EXPECT_EQ(url->scheme, "https");
    EXPECT_EQ(url->host, "h");
    EXPECT_EQ(url->page, "https://h:81/p/q");
    EXPECT_EQ(url->fragment, "part");
    EXPECT_THAT(url->query, ElementsAre(Pair("a", "1&2"), Pair("openbrowser", "true"), Pair("a", "x y"),
                                        Pair("empty", ""), Pair("", "")));
    EXPECT_EQ(parseUrl("market://details?id=a")->scheme, "market");
    for (const char* text : {"", "h/p", "/p", "{\"en\":\"x\"}"}) EXPECT_FALSE(parseUrl(text)) << text;
}

TEST(Url, EncodedTextReadsBack) {
    const std::string text = "a&b=c d/é?#%+";
    EXPECT_EQ(encodeUrlText("a&b c"), "a%26b%20c");
    EXPECT_EQ(encodeUrlText(""), "");
    EXPECT_THAT(parseUrl("https://h/?t=" + encodeUrlText(text))->query, ElementsAre(Pair("t", text)));
}
