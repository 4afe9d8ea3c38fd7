#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>

#include "engine/base/Files.h"
#include "game/masterdata/language/BuiltinText.h"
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

// What a pattern finds in the game's sources, on each line that holds the mark: its two groups.
std::set<std::pair<std::string, std::string>> findInSources(const char* mark, const std::regex& pattern) {
    std::set<std::pair<std::string, std::string>> found;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SampleWorldFolder() / "../game")) {
        if (file.path().extension() != ".cpp") continue;
        std::ifstream code(file.path());
        for (std::string line; std::getline(code, line);) {
            if (line.find(mark) == line.npos) continue;
            for (std::sregex_iterator call(line.begin(), line.end(), pattern), end; call != end; ++call)
                found.emplace((*call)[1], (*call)[2]);
        }
    }
    return found;
}

}  // namespace

// A missing integer reads -1 and changes the game without a word.
TEST(Configuration, HasEveryKeyThatTheGameReads) {
    const std::set<std::string> unused = {"2_tutorial_useExpAmount",  // this edition teaches no feeding
"2_lobby_fullBody_URL",      // no card has such a picture
                                          "2_lobby_cv_home_sp_time"};  // nor lines for a special time
    std::map<std::string, std::map<std::string, std::string>> tables;
    for (const char* table : {"ConfigInt", "ConfigDouble", "ConfigString"}) tables[table] = contentsOf(table);
    const auto keys = findInSources(
        "Data::GetConfig(", std::regex(R"-((Config(?:Int|Double|String))Data::GetConfig\("([^"@]+)"[,)])-"));
    EXPECT_GT(keys.size(), 10u);
    for (const auto& [table, key] : keys)
        EXPECT_TRUE(tables[table].contains(key) || unused.contains(key)) << table << " lacks " << key;
}

TEST(Configuration, HasEveryCaptionThatTheGameNames) {
    engine::JsonValue captions;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables/LanguageClient.json"), captions);
    const auto calls = findInSources("Caption::Get(", std::regex(R"-((Caption::Get)\("([^"@]+)"[,)])-"));
    EXPECT_GT(calls.size(), 10u);
    for (const auto& [call, key] : calls) EXPECT_TRUE(captions.member(key)) << "no caption " << key;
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
