/*
 * Checks how a caption key or a server text becomes words in the player's language, and how tagged
 * passages are kept or cut. LoadCaptions enciphers a caption table, puts it in the archive and
 * steps the setup routine to its end, after which Caption::Get answers from the loaded tables.
 * PlayersLanguage must be set before captions are read, since the same key answers differently for
 * each language. LogRecorder catches the complaints about broken or missing captions.
 */
#include "game/masterdata/language/Caption.h"

#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/DeEncode.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/HTMLlikeParser.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/masterdata/PlayersLanguage.h"

namespace {

// Runs the loading of the tables with these captions in the archive.
void LoadCaptions(const std::string& captions) {
    LocalDatabase::AddTable("LanguageClient.json",
                            *DeEncode::EncryptString(captions, DeEncode::cryptKey(), DeEncode::cryptIV()));
    engine::Runtime runtime;
    const auto setup = CoRoutineHub::GetInstance()->start(MasterDataManager::Setup());
    // Setup needs five steps: it must still run before each of them and be finished after the
    // last.
    for (int i = 0; i < 5; ++i) {
        EXPECT_TRUE(setup.isRunning());
        runtime.step(0.1);
    }
    EXPECT_FALSE(setup.isRunning());
    // The loaded captions outlive this, so tests read them after the archive has been emptied
    // again.
    LocalDatabase::ClearTable();
}

}  // namespace

TEST(Caption, BuiltInCaptionsAnswerUntilTheTablesAreLoaded) {
    PlayersLanguage english("en");
    // Loaded tables are shared by the whole process, so an earlier test's captions would otherwise
    // answer here.
    MasterDataManager::ForgetSetup();
    EXPECT_EQ(Caption::Get("ui_yes"), "OK");
    EXPECT_EQ(Caption::Get("2_lobby_system_ContactUs@"), "Support");
    EXPECT_EQ(Caption::Get("ui_tryAgain"), "Try again");
    EXPECT_EQ(Caption::Get("only_in_archive"), "\"only_in_archive\"");

    LoadCaptions(R"({"only_in_archive":{"en":"here"},"3_gacha_free":{"en":"Gratis"}})");
    EXPECT_TRUE(MasterDataManager::IsSetup());
    EXPECT_EQ(Caption::Get("only_in_archive"), "here");
    EXPECT_EQ(Caption::Get("3_gacha_free"), "Gratis");
    EXPECT_EQ(Caption::Get("ui_tryAgain"), "Try again") << "tables may leave it out";
    // Unlike ui_tryAgain, this built-in caption stops answering once tables without it are loaded.
    // The key in quotes then marks it as missing, and IsEmptyCaption recognises that form.
    EXPECT_EQ(Caption::Get("ui_yes"), "\"ui_yes\"");
    EXPECT_TRUE(LanguageLoader::IsEmptyCaption("ui_yes"));
    EXPECT_TRUE(LanguageLoader::IsEmptyCaption("ui_yes", Caption::Get("ui_yes")));
}

TEST(Caption, ParametersOfOneDigitAreFilledIn) {
    PlayersLanguage english("en");
    LoadCaptions(
        R"({"places":{"en":"A{0}B{1}C{12}"},"patterns":{"en":"{0:00}: {0:0.#}% {0:"},"other":{"en":"{1}-{0}"}})");
    // {1} has no parameter and becomes empty, while {12} has two digits and is left as text.
    EXPECT_EQ(Caption::Get("places", "x"), "AxBC{12}");
    EXPECT_EQ(Caption::Get("places", 7), "A7BC{12}");
    // 7.25 gives 07 for the format 00 and 7.3 for 0.#; the unclosed {0: stays.
    EXPECT_EQ(Caption::Get("patterns", 7.25), "07: 7.3% {0:");
    // The text put in for {0} is itself {1}, and it is not filled a second time.
    EXPECT_EQ(Caption::Get("other", {"{1}", "b"}), "b-{1}");
}

TEST(Caption, ABrokenOneDropsNoOther) {
    PlayersLanguage english("en");
    LogRecorder log;
    // An array and a bare string stand where an object by language is expected.
    LoadCaptions(R"({"before":{"en":"B"},"list":["en","L"],"plain":"P","after":{"en":"A"}})");
    EXPECT_EQ(Caption::Get("before") + Caption::Get("after"), "BA");
    EXPECT_EQ(Caption::Get("list") + Caption::Get("plain"), "\"list\"\"plain\"");
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("caption list")));
}

TEST(Caption, AnotherLanguageStandsInForAMissingOne) {
    PlayersLanguage chinese("tw");
    LogRecorder log;
    // The raw string holds a backslash and an n, which come out as a real line break.
    EXPECT_EQ(LanguageLoader::GetCaption({{"tw", R"(一\n二)"}, {"en", "one"}}), "一\n二");
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(LanguageLoader::GetCaption({{"en", "one"}}), "one");
    EXPECT_EQ(log.lines, std::vector<std::string>{"Leak language: (tw)"});
    // Only English stands in; with neither tw nor en the caption is empty.
    EXPECT_EQ(LanguageLoader::GetCaption({{"jp", "x"}}), "");
}

TEST(Caption, TextsOfTheServer) {
    PlayersLanguage english("en");
    LoadCaptions(R"({"hello":{"en":"Hello"}})");
    // A # leads to a caption key and @{ to JSON by language. JSON that cannot be read gives an
    // empty text, but an @ without a brace is plain text.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},     {"plain", "plain"}, {"#hello", "Hello"}, {R"(@{"en":"Hi"})", "Hi"},
        {"@{Hi", ""}, {"@Hi", "@Hi"},
    };
    for (const auto& [value, expected] : cases)
        EXPECT_EQ(LanguageLoader::ProcessString(value), expected) << value;
}

TEST(Caption, UnknownLanguageIsTheFirst) {
    PlayersLanguage english("en");
    ClientConfig::Set("system_language", 99);
    EXPECT_EQ(LangMaintainData::GetLangTag(), LangMaintainData::GetTable().front()->tag);
}

TEST(HTMLlikeParser, PassagesAreKeptOrCut) {
    ConfigStringData::SetDataInfo(
        R"([{"key":"x_HTMLlike_tagStart","content":"<{0}>"},{"key":"x_HTMLlike_tagEnd","content":"</{0}>"}])");
    using namespace HTMLlikeParser;
    EXPECT_EQ(KeepContent("a<t>b</t>c<u>d</u>", "t"), "abc<u>d</u>");
    EXPECT_EQ(RemoveContent("a<t>b</t>c<t></t>", "t"), "ac");
    EXPECT_EQ(RemoveContent("<t>1</t><t>2</t>", "t", "-"), "--");
    EXPECT_EQ(RemoveContent("a</t>b<t>c", "t"), "a</t>b<t>c");
    EXPECT_EQ(RemoveContent("a<t>b", "t"), "a<t>b");
    // The replacement holds the same tags, so searching it again would never end.
    EXPECT_EQ(RemoveContent("<t>b</t>", "t", "<t></t>"), "<t></t>");
}
