/*
 * Checks that text saved under a name in the data folder comes back, plain or enciphered. Load
 * keeps two cases apart: a missing file reads as empty text, a damaged one as nullopt.
 */
#include "game/foundation/LocalFileHandler.h"

#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "tests/game/foundation/DataFolder.h"

TEST(LocalFileHandler, TextComesBackPlainAndEnciphered) {
    DataFolder folder;
    auto& files = LocalFileHandler::instance();
    for (const bool enciphered : {false, true})
        for (const std::string text : {"", "{\"name\":\"小米\"}", "not JSON"}) {
            files.Save(text, "sub/store", enciphered);
            EXPECT_EQ(files.Load("sub/store", enciphered), text);
        }
    EXPECT_EQ(files.Load("missing", true), "");
    EXPECT_FALSE(files.FileExsist("missing"));
    // A name that leads out of the data folder throws.
    EXPECT_THROW(files.Save("x", "../outside", false), std::invalid_argument);
}

TEST(LocalFileHandler, PlainJsonOfAnOlderBuildIsEnciphered) {
    DataFolder folder;
    auto& files = LocalFileHandler::instance();
    files.Save("{\"a\":1}", "store", false);
    // Reading plain JSON as enciphered returns it and also rewrites the file, as the plain load
    // below shows.
    EXPECT_EQ(files.Load("store", true), "{\"a\":1}");
    EXPECT_EQ(files.Load("store", false), "CYHUHfP02b4HLp0xkqqRFg==");
    EXPECT_EQ(files.Load("store", true), "{\"a\":1}");
}

TEST(LocalFileHandler, DamagedFileReadsAsNothing) {
    DataFolder folder;
    LocalFileHandler::instance().Save("no Base64", "store", false);
    EXPECT_EQ(LocalFileHandler::instance().Load("store", true), std::nullopt);
}

TEST(LocalFileHandler, FailedEncipheringLeavesTheFileAlone) {
    DataFolder folder;
    auto& files = LocalFileHandler::instance();
    files.Save("old", "store", true);
    const std::string key = engine::settings().text("keys.cryptKey");
    // With an unusable key, Save must give up before it touches the file. The settings outlive
    // this test, so the key is put back before reading.
    engine::settings().set("keys.cryptKey", "too short");
    files.Save("new", "store", true);
    engine::settings().set("keys.cryptKey", key);
    EXPECT_EQ(files.Load("store", true), "old");
}
