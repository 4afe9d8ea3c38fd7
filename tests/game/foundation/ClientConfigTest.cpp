/*
 * Checks the client settings, which are kept in separate stores and files for booleans, numbers
 * and strings. Set changes a value and normally writes its store, while a further argument of true
 * delays the writing. ForceReset plays the part of a restart, so a Get after it has to rely on the
 * files. Time, zone, language and client information come in through foundationHooks, which the
 * tests replace.
 */
#include "game/foundation/ClientConfig.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "game/foundation/FoundationHooks.h"
#include "tests/game/foundation/DataFolder.h"

using engine::DateTime;

namespace {

class ClientConfigTest : public testing::Test {
  protected:
    // The settings are static and would carry over between tests. The folder is a member, so it is
    // in place before this reset and still there during the one in TearDown.
    void SetUp() override { ClientConfig::ForceReset(); }
    void TearDown() override {
        ClientConfig::ForceReset();
        foundationHooks = {};
    }

    std::string FileText(const std::string& name, bool enciphered) {
        // A failed load becomes "nothing", which can be told from an empty file.
        return LocalFileHandler::instance().Load(name, enciphered).value_or("nothing");
    }

    DataFolder folder;
};

}  // namespace

TEST_F(ClientConfigTest, FirstStartWritesTheDefaults) {
    foundationHooks.defaultLanguageID = [] { return 3; };
    EXPECT_TRUE(ClientConfig::Get<bool>("system_playEventWhenMainStory"));
    EXPECT_FALSE(ClientConfig::Get<bool>("battle_autoMode"));
    EXPECT_EQ(ClientConfig::Get<int>("system_language"), 3);
    // Integers and floats share one number store; reading 0.8 as an integer rounds it to 1 instead
    // of cutting it to 0.
    EXPECT_EQ(ClientConfig::Get<int>("volumn_bgm"), 1);
    EXPECT_EQ(ClientConfig::Get<float>("volumn_bgm"), 0.8f);
    // Numbers are written as doubles: 3 becomes 3.0, and 0.8f shows the digits it gains when
    // widened.
    EXPECT_EQ(
        FileText("clientSetting_number", true),
        R"({"system_language":3.0,"volumn_bgm":0.800000011920929,"volumn_sfx":0.800000011920929,"volumn_cv":1.0})");
    EXPECT_EQ(FileText("clientSetting_string", false),
              R"({"lastUpdate_announcement":"","lastUpdate_lobbyPopUp":""})");
}

TEST_F(ClientConfigTest, SettingsSurviveARestart) {
    ClientConfig::Set("battle_autoMode", true);
    ClientConfig::Set("battle_speed", 2);
    ClientConfig::Set("favoriteCardList", "[1,2]", true);
    EXPECT_EQ(ClientConfig::Get<std::string>("favoriteCardList"), "[1,2]");
    // The delayed value can be read at once but is not in the file yet.
    EXPECT_EQ(FileText("clientSetting_string", false).find("favorite"), std::string::npos);
    ClientConfig::Set("gem_log_list", std::string("x"));  // carries the delayed change along

    ClientConfig::ForceReset();
    EXPECT_TRUE(ClientConfig::Get<bool>("battle_autoMode"));
    EXPECT_EQ(ClientConfig::Get<int>("battle_speed"), 2);
    EXPECT_EQ(ClientConfig::Get<std::string>("favoriteCardList"), "[1,2]");
}

TEST_F(ClientConfigTest, DamagedOrOldFilesStartFromTheDefaults) {
    // The number store holds no cipher text and the string store breaks off in the middle of its
    // JSON. The plain boolean store does parse, yet its true must give way to the default false.
    LocalFileHandler::instance().Save("no cipher text", "clientSetting_number", false);
    LocalFileHandler::instance().Save(R"({"volumn_cv":)", "clientSetting_string", false);
    LocalFileHandler::instance().Save(R"({"battle_autoMode":true})", "clientSetting_bool", false);
    ClientConfig::PreCheckFile();
    EXPECT_FALSE(ClientConfig::Get<bool>("battle_autoMode"));
    EXPECT_EQ(ClientConfig::Get<float>("volumn_cv"), 1);
    EXPECT_EQ(ClientConfig::Get<std::string>("lastUpdate_announcement"), "");
}

TEST_F(ClientConfigTest, ShadowModeNeedsTheClientInformation) {
    ClientConfig::Set("system_shadowMode", true);
    // The stored true is held back, not lost: it shows without a second Set once the hook answers
    // true.
    EXPECT_FALSE(ClientConfig::Get<bool>("system_shadowMode"));
    foundationHooks.hasClientInfo = [] { return true; };
    EXPECT_TRUE(ClientConfig::Get<bool>("system_shadowMode"));
}

TEST_F(ClientConfigTest, WatchedInThePresentDayWeekOrMonth) {
    foundationHooks.serverTime = [] { return DateTime::of(2024, 5, 19, 15); };  // a Sunday
    EXPECT_FALSE(ClientConfig::AlreadyWatched("shop"));

    // Monday the 13th lies in the same week and month as Sunday the 19th, but on another day. Only
    // the date is stored, without the hour.
    ClientConfig::SetWatched("shop", DateTime::of(2024, 5, 13, 20));
    EXPECT_EQ(ClientConfig::Get<std::string>("shop"), "2024/05/13");
    EXPECT_FALSE(ClientConfig::AlreadyWatched("shop", EndTimeType::NextDay));
    EXPECT_TRUE(ClientConfig::AlreadyWatched("shop", EndTimeType::NextWeek));
    EXPECT_TRUE(ClientConfig::AlreadyWatched("shop", EndTimeType::NextMonth));

    // Eight hours on, 15:00 is 23:00 of the same day, while 17:00 is already 01:00 on the 20th.
    foundationHooks.inGamesZone = [](DateTime time) {
        return time.onDevice() + engine::TimeSpan::fromHours(8);
    };
    ClientConfig::SetWatched("shop", DateTime::of(2024, 5, 19, 15));
    EXPECT_TRUE(ClientConfig::AlreadyWatched("shop"));
    foundationHooks.serverTime = [] { return DateTime::of(2024, 5, 19, 17); };  // the game's day has begun
    EXPECT_FALSE(ClientConfig::AlreadyWatched("shop"));

    // Text that is no date counts as not watched.
    ClientConfig::Set("shop", "19.5.2024 in another region");
    EXPECT_FALSE(ClientConfig::AlreadyWatched("shop"));
}

TEST_F(ClientConfigTest, CustomStoreHasAFileOfItsOwn) {
    ClientConfig::CustomStore<int> teams;
    EXPECT_EQ(ClientConfig::CustomGet(teams, "teamTypeIndex", "normal"), 0);
    ClientConfig::CustomSet(teams, "teamTypeIndex", "normal", 4);
    // The delayed entry stays out of the file, which holds only "normal" below.
    ClientConfig::CustomSet(teams, "teamTypeIndex", "worldboss", 1, true);
    EXPECT_EQ(FileText("clientSetting_teamTypeIndex", false), R"({"normal":4})");

    ClientConfig::CustomStore<int> readAgain;
    EXPECT_EQ(ClientConfig::CustomGet(readAgain, "teamTypeIndex", "normal"), 4);
}

TEST_F(ClientConfigTest, SettingsSurviveAProcessKilledWhileSaving) {
    const std::string longText(400'000, 'x');  // so that writing takes a while
    ClientConfig::Set("note", longText);
    // The long text is a value in the string store and a key in the number store, so both files
    // are slow to write.
    ClientConfig::Set(longText, 7);
    for (int round = 0; round < 20; ++round) {
        const pid_t saver = fork();
        ASSERT_NE(saver, -1);
        if (saver == 0) {
            engine::setLogHandler([](engine::LogKind, std::string_view) {});
            alarm(10);  // should the test itself die first
            for (int count = 0;; ++count) {
                // An integer and a string under one name rewrite both files in turn.
                ClientConfig::Set("count", count);
                ClientConfig::Set("count", std::to_string(count));
            }
        }
        // The wait grows from 2 ms to 26.7 ms over the rounds, so the kill strikes at different
        // moments of the writing.
        usleep(2000 + round * 1300);
        kill(saver, SIGKILL);
        waitpid(saver, nullptr, 0);

        // Without this the parent would answer from its own memory and not from the files the
        // child left.
        ClientConfig::ForceReset();
        // Compared inside ASSERT_TRUE, which keeps 400,000 characters out of a failure message.
        ASSERT_TRUE(ClientConfig::Get<std::string>("note") == longText);
        ASSERT_EQ(ClientConfig::Get<int>(longText), 7);
    }
}
