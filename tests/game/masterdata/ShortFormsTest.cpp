/*
 * Expands abbreviated JSON tables into plain rows and compares the written result as text. That
 * makes the order of rows and keys part of the expectation, and also the spelling of numbers such
 * as 0.10.
 */
#include "game/masterdata/archive/ShortForms.h"

#include <gtest/gtest.h>

namespace {

// Parsing is expected to succeed even for the refused tables, so their exception has to come from
// the expansion.
std::string expanded(const std::string& text) {
    engine::JsonValue table;
    EXPECT_TRUE(engine::readJson(text, table).hasValue()) << text;
    return engine::writeJson(ExpandShortForms(table));
}

}  // namespace

TEST(ShortForms, AreWrittenOut) {
    // Nested rows take over the outer fields and may replace them: a is 0.10 in the first and 2 in
    // the second. Lists under $each advance together, so a range without an end takes its length
    // from the list beside it: 5, then 15. In a key pattern each brace is a choice, and $1 is what
    // the first brace chose, empty or "b", while a plain {0} stays.
    const std::pair<const char*, const char*> cases[] = {
        {R"([{"$note":"x","a":0.10,"$rows":[{"b":1},{"a":2,"$rows":[{"b":3}]}]}])",
         R"([{"a":0.10,"b":1},{"a":2,"b":3}])"},
        {R"([{"$each":{"a":{"from":5,"step":10},"b":[1,2]}}])", R"([{"a":5,"b":1},{"a":15,"b":2}])"},
        {R"([{"points":[{"$each":{"x":{"from":0,"to":1}}},7]}])", R"([{"points":[{"x":0},{"x":1},7]}])"},
        {R"-([{"name":{"en":"No. $(n)"},"ids":["8$(n)"],"$each":{"$n":[4]}}])-",
         R"([{"name":{"en":"No. 4"},"ids":["84"]}])"},
        {R"([{"$keys":{"a{,b}_{c}":"$1{0}"}}])",
         R"([{"key":"a_c","content":"{0}"},{"key":"ab_c","content":"b{0}"}])"},
        {R"([{"bundle":"ui","$screens":["p:card"]}])",
         R"([{"key":"p_uiBundle_card","content":"ui"},{"key":"p_uiAsset_card","content":"p_card"}])"},
        {R"([{"bundle":"ui","$screens":{"p":"P"}}])",
         R"([{"key":"p_uiBundle","content":"ui"},{"key":"p_uiAsset","content":"P"}])"},
    };
    for (const auto& [text, rows] : cases) EXPECT_EQ(expanded(text), rows);
}

TEST(ShortForms, MistakesAreRefused) {
    // Among these are a misspelled key, a row that is no object, an unknown name, lists of
    // different lengths, and a range with nothing to end it.
    for (const char* text :
         {R"([{"$row":[{}]}])", R"([{"$rows":[1]}])", R"-([{"a":"$(unknown)"}])-",
          R"([{"$each":{"a":[1],"b":[1,2]}}])", R"([{"$each":{"a":{"from":1}}}])", R"([{"$screens":["a"]}])"})
        EXPECT_THROW(expanded(text), std::runtime_error) << text;
}
