/*
 * Checks that keepFile remembers a text it could not write, so that readKeptFile still gives the
 * newest one, and that a later successful keepFile also writes what was waiting.
 */
#include "engine/base/KeptFile.h"

#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"

using namespace engine;

TEST(KeptFile, WhatCannotBeWrittenIsRememberedUntilItCan) {
    const TemporaryFolder folder;
    const LogRecorder log;
    const auto file = folder.path / "settings/sound";
    // A plain file named settings stands where the folder should be, so settings/sound cannot be
    // created.
    writeFile(folder.path / "settings", "in the folder's place");
    for (const char* text : {"1", "2"}) {
        EXPECT_FALSE(keepFile(file, text));
        EXPECT_EQ(readKeptFile(file), text);
    }
    // Two failures in a row are logged once.
    EXPECT_EQ(log.lines.size(), 1u);

    std::filesystem::remove(folder.path / "settings");
    EXPECT_TRUE(keepFile(folder.path / "another", "3"));
    EXPECT_EQ(readText(file), "2") << "there is room for it now";
    // Once the text is written, the file counts again and not the remembered text.
    writeFile(file, "4");
    EXPECT_EQ(readKeptFile(file), "4");
}

// A folder stands for a file that the program has no right to read.
TEST(KeptFile, WhatCannotBeReadIsNotReplaced) {
    const TemporaryFolder folder;
    const LogRecorder log;
    const auto file = folder.path / "account";
    std::filesystem::create_directory(file);
    EXPECT_EQ(readKeptFile(file), std::nullopt);
    EXPECT_FALSE(keepFile(file, "a new account"));
    EXPECT_TRUE(std::filesystem::is_directory(file));
    EXPECT_EQ(readKeptFile(file), "a new account");
}
