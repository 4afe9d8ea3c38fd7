/*
 * Compares the keys written in the game's sources with the tables that have to hold them.
 * textsAfter searches the .cpp files for string literals behind a given piece of code, contentsOf
 * reads a configuration table into a map, and the first two tests check that nothing is lacking.
 * Keys put together at run time escape this search, apart from those of FailureDialog, whose
 * endings are added here. The last two tests look at contents alone: the counters of hints have to
 * differ, and some captions must be exact formats.
 */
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
        // emplace keeps the first content when a key comes twice, so a duplicate is reported but
        // doesn't change the map.
        EXPECT_TRUE(contents.emplace(row.text("key"), row.text("content")).second)
            << "twice: " << row.where();
    });
    return contents;
}

// The sources of the game, without its headers.
const std::vector<std::string>& sources() {
    // Read once per run, since each search goes through all the texts again.
    static const std::vector<std::string> texts = [] {
        std::vector<std::string> read;
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(SampleWorldFolder() / "../game"))
            if (file.path().extension() == ".cpp") read.push_back(engine::readText(file.path()).value_or(""));
        return read;
    }();
    return texts;
}

// The texts that directly follow a piece of code, unless they are only part of a key.
std::set<std::string> textsAfter(std::string_view code) {
    std::set<std::string> found;
    for (const std::string& source : sources())
        for (size_t at = source.find(code); at != source.npos; at = source.find(code, at + 1)) {
            // Skips blanks and line breaks, so that a key wrapped onto the next line is found too.
            // A call that begins with a variable is passed over.
            const size_t open = source.find_first_not_of(" \n", at + code.size());
            if (source[open] != '"') continue;
            const size_t close = source.find('"', open + 1);
            const std::string text = source.substr(open + 1, close - open - 1);
            // In Get("a") a bracket follows the text, so it is whole. In Get("a_" + kind) a blank
            // follows, so "a_" is taken for the beginning of a key and left out.
            const bool isWhole = std::string_view(",)};").find(source[close + 1]) != source.npos;
            if (isWhole && text.find('@') == text.npos) found.insert(text);
        }
    return found;
}

}  // namespace

// A missing integer reads -1 and changes the game without a word.
TEST(Configuration, HasEveryKeyThatTheGameReads) {
    const std::set<std::string> unused = {"2_tutorial_useExpAmount",   // this edition teaches no feeding
                                          "2_lobby_fullBody_URL",      // no card has such a picture
                                          "2_lobby_cv_home_sp_time"};  // nor lines for a special time
    for (const std::string table : {"ConfigInt", "ConfigDouble", "ConfigString"}) {
        const auto contents = contentsOf(table);
        const auto keys = textsAfter(table + "Data::GetConfig(");
        // Without this, the loop would pass with nothing to check if the function were renamed.
        EXPECT_FALSE(keys.empty());
        for (const std::string& key : keys)
            EXPECT_TRUE(contents.contains(key) || unused.contains(key))
                << "world/tables/" << table << ".json lacks " << key;
    }
}

TEST(Configuration, HasEveryCaptionThatTheGameNames) {
    engine::JsonValue captions;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables/LanguageClient.json"), captions);
    const auto expectCaption = [&](const std::string& key) {
        EXPECT_TRUE(captions.member(key)) << "world/tables/LanguageClient.json lacks the caption " << key;
    };
    for (const char* code :
         {"Caption::Get(", ".lost = ", ".refused = ", ".title = ", "EventScreens::Failure("}) {
        const auto keys = textsAfter(code);
        EXPECT_FALSE(keys.empty()) << code;
        for (const std::string& key : keys) expectCaption(key);
    }
    // FailureDialog completes these keys.
    for (const std::string& key : textsAfter("FailureDialog::Captioned("))
        for (const char* ending : {"", "Failed"}) expectCaption(key + ending);
    // For example, "x" needs the captions 2_lobby_x and 2_lobby_x_failed.
    for (const std::string& key : textsAfter("FailureDialog::Usual("))
        for (const char* ending : {"", "_failed"}) expectCaption("2_lobby_" + key + ending);
}

TEST(Configuration, NoTwoHintsShareACounter) {
    const std::regex hint(".*(HintKey|hintKey|freeHint|UpdatedHint|Hint_format|category_format|TabKey).*");
    std::set<std::string> counters;
    for (const auto& [key, counter] : contentsOf("ConfigString")) {
        if (!std::regex_match(key, hint)) continue;
        // The counter is the content of the row, not its key: two hints with the same content fail
        // here.
        EXPECT_TRUE(counters.insert(counter).second) << key;
        // Checked both ways: a counter with shopUpdated needs such a key, and such a key needs
        // that counter.
        EXPECT_EQ(counter.find("shopUpdated") != counter.npos, key.starts_with("2_lobby_shop_Updated"))
            << key;
    }
    EXPECT_GT(counters.size(), 20u);
}

TEST(Configuration, CaptionsHoldTheFormatsThatRulesLeanOn) {
    engine::JsonValue captions;
    engine::readJson(ReadTable(SampleWorldFolder() / "tables/LanguageClient.json"), captions);
    for (const auto& [key, format] : {std::pair("2_lobby_sort_format_8_8", "{0:00000000.00}_{1:00000000}"),
                                      {"2_lobby_sort_format_5+id", "{0:00000}"},
                                      {"ui_banner_formatOrder", "{0:000}"},
                                      {"2_lobby_build_hasTag", "{0}"}}) {
        ASSERT_TRUE(captions.member(key)) << key;
        // Formats aren't to be translated: each language has to repeat the same one.
        for (const auto& [language, text] : *captions.member(key)->members()) EXPECT_EQ(text.text(), format);
    }
}
