/*
 * Checks the lookups of numbers, texts and hidden buttons by key. Each test loads its own rows
 * through SetDataInfo, which replaces the former ones, and then reads them through the static
 * getters. The texts also depend on the player's language and on the address that a hook gives.
 */
#include <gtest/gtest.h>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/InvisibleButtonData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/masterdata/PlayersLanguage.h"

TEST(ConfigData, NumbersFallBackToTheDefault) {
    // Key a occurs twice and the first row wins, so 5 is found and not 6.
    ConfigIntData::SetDataInfo(
        R"([{"key":"a","content":5},{"key":"a","content":6},{"key":"c","content":-1}])");
    ConfigDoubleData::SetDataInfo(R"([{"key":"a","content":0.5}])");
    LogRecorder log;
    EXPECT_EQ(ConfigIntData::GetConfig("a", 7), 5);
    EXPECT_EQ(ConfigIntData::GetConfig("b", 7), 7);
    // GetValidConfig treats -1 like a missing row, whereas GetLimit answers a missing row with a
    // number too large to be reached.
    EXPECT_EQ(ConfigIntData::GetValidConfig("c", 7), 7);
    EXPECT_EQ(ConfigIntData::GetLimit("a"), 5);
    EXPECT_GT(ConfigIntData::GetLimit("b"), 1'000'000);
    EXPECT_EQ(ConfigIntData::GetLimit("c", 7), 7);
    // The whole numbers fall back silently; the one line logged below comes from ConfigDoubleData.
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(ConfigDoubleData::GetConfig("a", 7), 0.5);
    EXPECT_EQ(ConfigDoubleData::GetConfig("b", 7), 7);
    EXPECT_EQ(log.lines, std::vector<std::string>{"Cannot find config: b"});
}

TEST(ConfigData, PlaceholdersAreReplacedOncePerLoad) {
    masterDataHooks.GetCDNDomain = [] { return "http://cdn"; };
    // Both rows could answer for page@, and the one with the longer key is preferred.
    const char* rows =
        R"([{"key":"page@ZavoZividu","content":"[cdn]/[lang]/p"},{"key":"page@","content":"no"}])";
    ConfigStringData::SetDataInfo(rows);
    {
        PlayersLanguage chinese("tw");
        EXPECT_EQ(ConfigStringData::GetConfig("page@"), "http://cdn/tw/p");
    }
    PlayersLanguage english("en");
    // The first reading stored the filled text, so it still says tw for an English player until
    // the rows are loaded again.
    EXPECT_EQ(ConfigStringData::GetConfig("page@"), "http://cdn/tw/p");
    ConfigStringData::SetDataInfo(rows);
    EXPECT_EQ(ConfigStringData::GetConfig("page@"), "http://cdn/en/p");
    masterDataHooks = {};
}

TEST(ConfigData, ListsAndNumbersByLanguage) {
    ConfigStringData::SetDataInfo(
        R"([{"key":"good","content":"1,2,3"},{"key":"bad","content":"1,,2"},{"key":"size","content":"{\"en\":12}"}])");
    EXPECT_EQ(ConfigStringData::GetList<int>("good"), (std::vector{1, 2, 3}));
    // One empty element discards the whole list, not just that element.
    EXPECT_TRUE(ConfigStringData::GetList<int>("bad").empty());
    EXPECT_TRUE(ConfigStringData::GetList<int>("missing").empty());

    PlayersLanguage chinese("tw");
    EXPECT_EQ(ConfigStringData::GetConfigIntByLang("size"), 12);  // English stands in
    EXPECT_EQ(ConfigStringData::GetConfigIntByLang("missing"), -1);
    // The content 1,2,3 is no object by language, so it answers like a missing key.
    EXPECT_EQ(ConfigStringData::GetConfigIntByLang("good"), -1);
}

TEST(InvisibleButtonData, KeysDifferByEditionAndPlatform) {
    InvisibleButtonData::SetDataInfo(
        R"([{"key":"gift","invisible":true},{"key":"$Android_shop@ZavoZividu"}])");
    EXPECT_TRUE(InvisibleButtonData::GetDataInfo("gift")->invisible);
    // The key is asked for without the platform after the $ and without the edition after the @,
    // yet it finds the row that has both.
    EXPECT_TRUE(InvisibleButtonData::GetDataInfo("$_shop@"));
    EXPECT_FALSE(InvisibleButtonData::GetDataInfo("shop"));
}
