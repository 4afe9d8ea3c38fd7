/*
 * Checks the words of the sample world: how they are set, who speaks in which manner, and whether
 * captions are complete and given once. Most tests walk the JSON files of a folder and hand each
 * one, parsed, to a function that goes down to its texts; others take the rows of a single table.
 * The rules of style are regular expressions that describe what must not occur. They work on the
 * bytes of UTF-8, which is why a Chinese character is spelled as three of them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <map>
#include <regex>

#include "engine/base/Files.h"
#include "game/masterdata/language/BuiltinText.h"
#include "tests/world/SampleTables.h"

namespace {

namespace fs = std::filesystem;
using engine::JsonValue;

// In UTF-8 the characters from U+4E00 on take three bytes.
const std::string CHINESE = "(?:[\xE4-\xE9][\x80-\xBF][\x80-\xBF])";
// Words that follow a number and need a space before them. The lookahead spares a longer word:
// "{0}次" is a fault, but "{0}次數" is not.
const std::string COUNTED =
    "(?:級|次(?!數)|個|天|位|張|點|秒|分|小時|星|抽|倍|名|頁|場|波|階|層|項|則|人|回合)";

void checkText(const std::string& written, const std::string& file) {
    // Colours and tags are taken out before the search. Otherwise their digits and signs would
    // raise false alarms, and "[FF0000]3[-]次" would hide that "3次" lacks its space.
    static const std::regex markup(R"(\[[0-9A-F]{6}\]|\[-\]|<[^>]*>)");
    // Each pattern finds a fault, and the name beside it goes into the message. The one for "x"
    // wants no letter before it, so "x3" is caught and "max 3" is not.
    static const std::pair<std::regex, const char*> faults[] = {
        {std::regex(CHINESE + "[,;:!?()]|[,;:!?()]" + CHINESE), "half-width signs"},
        {std::regex(CHINESE + "[0-9]|[0-9]" + CHINESE + "|\\}" + COUNTED + "|第\\{"),
         "a number without its space"},
        {std::regex("\\.\\.\\."), "three dots for one …"},
        {std::regex("(^|[^a-zA-Z])x ?[0-9{]"), "x for ×"},
        {std::regex(
             "體力|絕招|特典|有償|略過|重設|閒談|引繼|禮物盒|[Aa]ction points|[Mm]op up|[Hh]it points"),
         "a name that the README's glossary has replaced"}};
    const std::string text = std::regex_replace(written, markup, "");
    for (const auto& [fault, name] : faults)
        EXPECT_FALSE(std::regex_search(text, fault)) << name << " in " << file << ": " << written;
}

// Goes down through lists and objects to the single values. The names of members are not checked,
// only what they hold.
void checkTexts(const JsonValue& value, const std::string& file) {
    if (value.list())
        for (const JsonValue& entry : *value.list()) checkTexts(entry, file);
    else if (value.members())
        for (const auto& [name, member] : *value.members()) checkTexts(member, file);
    else
        checkText(value.text(), file);
}

void forEachFile(const fs::path& folder,
                 const std::function<void(const fs::path&, const JsonValue&)>& visit) {
    for (const auto& file : fs::recursive_directory_iterator(SampleWorldFolder() / folder)) {
        if (file.path().extension() != ".json" || !file.is_regular_file()) continue;
        JsonValue content;
        engine::readJson(engine::readBytes(file.path()).value(), content);
        visit(file.path(), content);
    }
}

// As STORIES.md has it: three speak without contractions, the others with them. Monsters do as they like.
void checkVoice(int speaker, const std::string& line) {
    // An 's counts only after words like "it", "that" or "who", where it stands for "is" or "us".
    // After other words it may show possession, as in "the guild's hall".
    static const std::regex contraction(
        "[A-Za-z]'(m|re|ve|ll|d|t)\\b|\\b([Ii]t|[Tt]hat|[Tt]here|[Ww]h[a-z]+|[Ll]et)'s\\b");
    static const std::regex fullForm(
        "\\b(I (am|will|had better)|[Ww]ho is|[Ll]et us|cannot|(do|does|did|is|are|will|has|have) not)\\b");
    const bool isFormal = speaker == 21001 || speaker == 21003 || speaker == 21007;
    if (speaker > 20000 && speaker < 22000)
        EXPECT_FALSE(std::regex_search(line, isFormal ? contraction : fullForm)) << speaker << ": " << line;
}

}  // namespace

TEST(Words, AreSetAsTheReadmeSays) {
    for (const char* folder :
         {"tables", "server", "builtin/StaticData", "bundles/event_en", "bundles/event_tw"})
        forEachFile(folder, [](const fs::path& file, const JsonValue& content) {
            checkTexts(content, file.filename());
        });
}

TEST(Words, EachCharacterKeepsOneMannerOfSpeaking) {
    forEachRow("CharLines", [](const SampleRow& row) {
        const JsonValue* lines = row.json.member("lines");
        if (lines) checkVoice(row.number("id"), lines->member("en")->text());
    });
    // Only the English stories are read, as the patterns know only English. Nodes without a face
    // or a message have no speaker to judge.
    forEachFile("bundles/event_en", [](const fs::path&, const JsonValue& story) {
        for (const JsonValue& node : *story.list())
            if (node.member("faceID") && node.member("message"))
                checkVoice(std::stoi(node.member("faceID")->text()), node.member("message")->text());
    });
}

// Notes for each companion the tag that its lines must contain, then strikes out those that are
// found. What remains was never said.
TEST(Words, EachCompanionSaysTheNicknameThatItWasTold) {
    std::map<int, std::string> unsaid;  // by the companions' lines
    forEachRow("Card", [&](const SampleRow& card) {
        // Whole division keeps the dialogs from 21000 to 21999. Cards with the same dialog share
        // one entry, and the last of them sets the tag.
        if (card.number("dialog") / 1000 == 21)
            unsaid[card.number("dialog")] = "<nickname_" + card.text("originIDBind") + ">";
    });
    // Without this an empty map would pass the test below.
    EXPECT_GE(unsaid.size(), 8u);
    forEachRow("CharLines", [&](const SampleRow& row) {
        const auto companion = unsaid.find(row.number("id"));
        if (companion != unsaid.end() && row.text("lines").find(companion->second) != std::string::npos)
            unsaid.erase(companion);
    });
    EXPECT_THAT(unsaid, testing::IsEmpty());
}

TEST(Words, ACaptionIsATextInEachLanguage) {
    for (const char* folder : {"tables/LanguageClient.json", "builtin/StaticData"})
        forEachFile(folder, [](const fs::path& file, const JsonValue& captions) {
            // Leaves only the visit to this file; the next one is still read.
            if (captions.list()) return;  // of languages
            ASSERT_TRUE(captions.members()) << file << " can't be read";
            for (const auto& [key, texts] : *captions.members())
                EXPECT_TRUE(texts.member("en") && texts.member("tw"))
                    << "the caption " << key << " in " << file;
        });
}

TEST(Words, ACaptionIsGivenOnce) {
    // Searches the raw text, since a parsed object need not show that a key was given twice. The
    // pattern relies on the layout: a line break and exactly two spaces before the key, which
    // leaves out the keys nested deeper.
    static const std::regex keys(R"-(\n  "([^"]+)":)-");
    std::map<std::string, std::string> files;
    forEachFile("tables/LanguageClient.json", [&](const fs::path& file, const JsonValue&) {
        const std::string text = engine::readBytes(file).value();
        for (std::sregex_iterator key(text.begin(), text.end(), keys), end; key != end; ++key) {
            // The first file with a key keeps its place in the map, so the message can name both.
            const auto [place, isNew] = files.emplace((*key)[1], file.filename());
            EXPECT_TRUE(isNew) << (*key)[1] << " in " << file.filename() << " and " << place->second;
        }
    });
    // Should the layout of the files change, the pattern would find nothing and no key could
    // clash; this notices it.
    EXPECT_GT(files.size(), 1000u);
}

// Until the tables are there, the client has two files of its own, for the title and for failures.
TEST(Words, TheClientsOwnCaptionsAgree) {
    JsonValue ofFailures, ofTitle;
    engine::readJson(BuiltinText("StaticData/LanguageClient"), ofFailures);
    engine::readJson(BuiltinText("StaticData/LanguageSystem"), ofTitle);
    // Goes one way only: the file for the title may have captions that the one for failures lacks.
    for (const auto& [key, texts] : *ofFailures.members()) {
        ASSERT_TRUE(ofTitle.member(key)) << key;
        EXPECT_EQ(texts, *ofTitle.member(key)) << key;
    }
}
