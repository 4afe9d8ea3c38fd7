/*
 * Checks that readArguments takes the settings file out of the command line and returns the other
 * words, and that expectArguments throws a usage error for words that do not fit.
 */
#include "engine/device/Arguments.h"

#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "tests/engine/base/TemporaryFolder.h"

using namespace engine;

TEST(Arguments, NameASettingsFile) {
    const TemporaryFolder folder;
    std::string file = folder.path / "own.json", option = "--settings", other = "other", program = "game";
    writeFile(file, R"({"device": {"model": "M7"}})");
    const Settings before = settings();

    char* arguments[] = {program.data(), option.data(), file.data(), other.data(), option.data()};
    // A count of 4 hides the last --settings; with 5 it is seen, but no file name follows it.
    EXPECT_THAT(readArguments(4, arguments), testing::ElementsAre("other"));
    EXPECT_EQ(device().model, "M7");
    EXPECT_THROW(readArguments(5, arguments), std::runtime_error);

    // Both are shared by the whole program. The device is made from the settings, so they go back
    // first.
    settings() = before;
    device() = Device(settings());
}

TEST(Arguments, TellTheUsageOfWhatIsNotUnderstood) {
    expectArguments({"a", "b"}, 1, 2, "");
    // An unknown option throws even where the number of words is right.
    for (const std::vector<std::string>& words :
         {{}, {"a", "b", "c"}, {"--help"}, std::vector<std::string>{"a", "-x"}})
        EXPECT_THROW(expectArguments(words, 1, 2, "program FOLDER"), std::runtime_error);
}
