#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>

#include "engine/base/Files.h"
#include "game/masterdata/BuiltinText.h"
#include "tests/world/SampleTables.h"

namespace {

std::map<std::string, std::string> contentsOf(const std::string& table) {
    std::map<std::string, std::string> contents;
    forEachRow(table, [&](const SampleRow& row) {
        EXPECT_TRUE(contents.emplace(row.text("key"), row.text("content")).second)
            << "twice: " << row.where();
    });
    return contents;
}

// Calls that name a whole key, as (table, key).
std::set<std::pair<std::string, std::string>> keysThatTheGameReads() {
    const std::regex call(R"-(^(Config(?:Int|Double|String))Data::GetConfig\("([^"@]+)"[,)])-");
    std::set<std::pair<std::string, std::string>> keys;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SampleWorldFolder() / "../game")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string code = engine::readText(file.path()).value();
        for (size_t at = code.find("Data::GetConfig("); at != code.npos;
             at = code.find("Data::GetConfig(", at + 1)) {
            const std::string text = code.substr(code.rfind("Config", at), 120);
            if (std::smatch found; std::regex_search(text, found, call)) keys.emplace(found[1], found[2]);
        }
    }
    return keys;
}

}  // namespace

// A missing integer reads -1 and changes the game without a word.
TEST(Configuration, HasEveryKeyThatTheGameReads) {
    const std::set<std::string> unused = {"2_lobby_fullBody_URL",      // no card has such a picture
                                          "2_lobby_cv_home_sp_time"};  // nor lines for a special time
    std::map<std::string, std::map<std::string, std::string>> tables;
    for (const char* table : {"ConfigInt", "ConfigDouble", "ConfigString"}) tables[table] = contentsOf(table);
    const auto keys = keysThatTheGameReads();
    EXPECT_GT(keys.size(), 10u);
    for (const auto& [table, key] : keys)
        EXPECT_TRUE(tables[table].contains(key) || unused.contains(key)) << table << " lacks " << key;
}

TEST(Configuration, NoTwoHintsShareACounter) {
    const std::regex hint(".*(HintKey|hintKey|freeHint|UpdatedHint|Hint_format|category_format|TabKey).*");
    std::set<std::string> counters;
    for (const auto& [key, counter] : contentsOf("ConfigString")) {
        if (!std::regex_match(key, hint)) continue;
        EXPECT_TRUE(counters.insert(counter).second) << key;
        EXPECT_EQ(counter.find("shopUpdated") != counter.npos, key.starts_with("2_lobby_shop_Updated"))
            << key;
    }
    EXPECT_GT(counters.size(), 20u);
}

TEST(Configuration, CaptionsAreInBothLanguagesAndHoldTheFormatsThatRulesLeanOn) {
    engine::JsonValue downloaded, builtin;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables/LanguageClient.json"), downloaded);
    engine::readJson(BuiltinText("StaticData/LanguageSystem"), builtin);
    for (const auto* captions : {downloaded.members(), builtin.members()}) {
        ASSERT_TRUE(captions);
        for (const auto& [key, texts] : *captions)
            EXPECT_TRUE(texts.member("en") && texts.member("tw")) << key;
    }
    for (const auto& [key, format] : {std::pair("2_lobby_sort_format_8_8", "{0:00000000}_{1:00000000}"),
                                      {"2_lobby_sort_format_5+id", "{0:00000}"},
                                      {"ui_banner_formatOrder", "{0:000}"},
                                      {"2_lobby_build_hasTag", "{0}"}}) {
        ASSERT_TRUE(downloaded.member(key)) << key;
        for (const auto& [language, text] : *downloaded.member(key)->members())
            EXPECT_EQ(text.text(), format);
    }
}
