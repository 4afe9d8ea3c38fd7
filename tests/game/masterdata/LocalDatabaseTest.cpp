/*
 * Checks how LocalDatabase reads a table: from those added in memory first, otherwise from the
 * localcache folder, and deciphered in both cases. The fixture points the data folder to a
 * temporary one and clears the added tables afterwards, as they are static and would reach the
 * next test.
 */
#include "game/masterdata/archive/LocalDatabase.h"

#include <gmock/gmock.h>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "game/foundation/DeEncode.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"

namespace {

std::string Encipher(const std::string& text) {
    return DeEncode::EncryptString(text, DeEncode::cryptKey(), DeEncode::cryptIV()).value();
}

class LocalDatabaseTest : public testing::Test {
  protected:
    TemporaryFolder folder;
    std::filesystem::path before = std::exchange(engine::device().dataFolder, folder.path);
    LogRecorder log;

    ~LocalDatabaseTest() override {
        engine::device().dataFolder = before;
        LocalDatabase::ClearTable();
    }
};

}  // namespace

TEST_F(LocalDatabaseTest, TablesAreDecipheredAndOverridden) {
    // A missing file gives an empty text and a line in the log. That differs from the nullopt
    // below, which means that the content could not be deciphered.
    EXPECT_EQ(LocalDatabase::GetTable("Map/Area.json"), "");
    EXPECT_THAT(log.lines, testing::ElementsAre(testing::EndsWith("localcache/Map/Area.json load nothing.")));

    engine::writeFile(folder.path / "localcache/Map/Area.json", Encipher("[1]"));
    EXPECT_EQ(LocalDatabase::GetTable("Map/Area.json"), "[1]");

    LocalDatabase::AddTable("Map/Area.json", Encipher("[2]"));
    LocalDatabase::AddTable("Tips.json", "[3]");
    EXPECT_EQ(LocalDatabase::GetTable("Map/Area.json"), "[2]");
    EXPECT_EQ(LocalDatabase::GetTable("Tips.json"), std::nullopt) << "not enciphered";
    LocalDatabase::ClearTable();
    EXPECT_EQ(LocalDatabase::GetTable("Map/Area.json"), "[1]");
    // The path leads back to a file that exists, yet a name that climbs out of the cache folder is
    // not followed.
    EXPECT_EQ(LocalDatabase::GetTable("../localcache/Map/Area.json"), "");
}
