#include <gtest/gtest.h>
#include <map>
#include <regex>

#include "engine/base/Files.h"
#include "tests/world/SampleTables.h"

namespace {

namespace fs = std::filesystem;
using engine::JsonValue;

// In UTF-8 the characters from U+4E00 on take three bytes.
const std::string CHINESE = "(?:[\xE4-\xE9][\x80-\xBF][\x80-\xBF])";
const std::string COUNTED = "(?:級|次(?!數)|個|天|位|張|點|秒|分|小時|星|抽|倍|名|頁|場|波|階|層|項|則|人|回合)";

std::string withoutMarkup(const std::string& text) {
    return std::regex_replace(text, std::regex(R"(\[[0-9A-F]{6}\]|\[-\]|<[^>]*>)"), "");
}

void checkChinese(const std::string& written, const std::string& where) {
    static const std::vector<std::pair<std::regex, const char*>> faults = {
        {std::regex(CHINESE + "[,;:!?()]|[,;:!?()]" + CHINESE), "half-width signs"},
        {std::regex(CHINESE + "[0-9]|[0-9]" + CHINESE + "|\\}" + COUNTED + "|第\\{"), "a number without its space"}};
    const std::string text = withoutMarkup(written);
    for (const auto& [fault, name] : faults) EXPECT_FALSE(std::regex_search(text, fault)) << name << ": " << where;
}

void checkTexts(const JsonValue& value, const std::string& file) {
    if (const JsonValue *english = value.member("en"), *chinese = value.member("tw"); english && chinese) {
        const std::string where = file + ": " + value.text();
        checkChinese(chinese->text(), where);
        EXPECT_EQ(value.text().find("..."), std::string::npos) << "… is one sign: " << where;
    }
    if (value.list())
        for (const JsonValue& entry : *value.list()) checkTexts(entry, file);
    if (value.members())
        for (const auto& [name, member] : *value.members()) checkTexts(member, file);
}

void forEachFile(const fs::path& folder, const std::function<void(const fs::path&, const JsonValue&)>& visit) {
    for (const auto& file : fs::recursive_directory_iterator(SampleWorldFolder() / folder)) {
        if (file.path().extension() != ".json" || !file.is_regular_file()) continue;
        JsonValue content;
        engine::readJson(engine::readBytes(file.path()).value(), content);
        visit(file.path(), content);
    }
}

}  // namespace

TEST(Words, AreSetAsTheReadmeSays) {
    for (const char* folder : {"tables", "server", "builtin/StaticData"})
        forEachFile(folder, [](const fs::path& file, const JsonValue& content) { checkTexts(content, file.filename()); });
}

// The client's own captions must do until the tables are there, so they stand in both of its files.
TEST(Words, ACaptionIsGivenOnce) {
    std::map<std::string, std::string> files;
    forEachFile("tables/LanguageClient.json", [&](const fs::path& file, const JsonValue& captions) {
        for (const auto& [key, texts] : *captions.members())
            EXPECT_TRUE(files.emplace(key, file.filename()).second) << key << " in " << file.filename() << " and " << files[key];
    });
    EXPECT_GT(files.size(), 1000u);
}
