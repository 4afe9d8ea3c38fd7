/*
 * Reads and writes files in temporary folders, checks names that come from outside, and finds
 * resources by name. Reading a missing file gives an empty optional, while other trouble is thrown
 * as filesystem_error. The last test turns to the log, whose handler is replaced from within
 * itself.
 */
#include "engine/base/Files.h"

#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"

using namespace engine;
namespace fs = std::filesystem;

TEST(Files, MissingDiffersFromEmptyAndTheMarkIsSkipped) {
    TemporaryFolder folder;
    // Neither a nor b exists yet, so writeFile has to make them.
    const auto path = folder.path / "a/b/text";
    EXPECT_EQ(readText(path), std::nullopt);
    writeFile(path, "");
    EXPECT_EQ(readText(path), "");
    // These three bytes are the UTF-8 byte order mark, dropped by readText and kept by readBytes.
    writeFile(path, "\xEF\xBB\xBFx");
    EXPECT_EQ(readText(path), "x");
    EXPECT_EQ(readBytes(path), "\xEF\xBB\xBFx");
}

TEST(Files, TheOldContentStandsUntilTheNewOneIsWhole) {
    TemporaryFolder folder;
    const auto path = folder.path / "text";
    writeFile(path, "old");
    {
        // The writer goes out of scope without being finished, which must discard its half text
        // together with the temporary file.
        FileWriter writer(path);
        writer.write("half");
        EXPECT_EQ(readText(path), "old");
    }
    EXPECT_EQ(readText(path), "old");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1) << "a temporary file is left";
}

TEST(Files, TroubleReachesTheCaller) {
    TemporaryFolder folder;
    writeFile(folder.path / "file", "x");
    EXPECT_THROW(writeFile(folder.path / "file/below", "x"), fs::filesystem_error);
    EXPECT_THROW(writeFile(folder.path, "x"), fs::filesystem_error);
    // A folder is there but can't be read, which is an error and not the same as missing.
    EXPECT_THROW(readBytes(folder.path), fs::filesystem_error);
}

TEST(Files, NamesFromOutsideStayInsideTheirFolder) {
    // Dots are harmless unless a whole part of the path is "..".
    for (const char* name : {"a", "Map/90000.json", "a..b", ".hidden", "..."})
        EXPECT_TRUE(isSafeName(name)) << name;
    // The last name states its length because the zero byte would otherwise end it after the a.
    const std::string_view unsafe[] = {"", "/etc", "..", "../a", "a/../b", "a/..", "a\\b", {"a\0b", 3}};
    for (auto name : unsafe) EXPECT_FALSE(isSafeName(name)) << name;
}

TEST(Files, ResourcesAreFoundWithoutExtension) {
    TemporaryFolder folder;
    // The device is shared by the whole process, so its folder is put back at the end.
    const auto before = std::exchange(device().assetFolder, folder.path / "assets");
    writeFile(folder.path / "assets/BGM/Title.ogg", "");
    writeFile(folder.path / "secret.txt", "");
    EXPECT_EQ(findResource("BGM/Title"), folder.path / "assets/BGM/Title.ogg");
    // The beginning of a name, a folder and an existing file outside the asset folder all count as
    // not found.
    for (const char* name : {"BGM/Titl", "CV/Title", "BGM", "../secret"})
        EXPECT_EQ(findResource(name), std::nullopt);
    device().assetFolder = before;
}

TEST(Log, TheHandlerMayLogAndReplaceItself) {
    LogRecorder recorder;
    // Putting in an empty handler is only a way to get hold of the recorder's own, which is
    // returned.
    auto before = setLogHandler({});
    setLogHandler([&](LogKind, std::string_view text) {
        // This must come before logging, or the warning would enter this handler again without
        // end. So "a" arrives as the warning "a!", and "b" goes straight to the recorder.
        setLogHandler(before);
        logWarning(std::string(text) + "!");
    });
    logException("a");
    logInfo("b");
    EXPECT_THAT(recorder.lines, testing::ElementsAre("a!", "b"));
    EXPECT_THAT(recorder.kinds, testing::ElementsAre(LogKind::Warning, LogKind::Information));
}
