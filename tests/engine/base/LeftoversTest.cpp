/*
 * Checks that writeFile clears away temporary files whose writer no longer runs, and that a zip
 * archive with a false size in its directory is refused.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "tests/engine/base/TemporaryFolder.h"

TEST(Leftovers, TemporaryFilesOfDeadWritersAreRemoved) {
    const TemporaryFolder before, after;
    const std::string orphan = "save.999999999-1.tmp", inUse = "save." + std::to_string(getpid()) + "-0.tmp";
    // The files are moved in by rename, because writing them there could already clear the folder.
    for (const std::string& name : {orphan, inUse}) {
        engine::writeFile(before.path / name, "half");
        std::filesystem::rename(before.path / name, after.path / name);
    }
    engine::writeFile(after.path / "save", "whole");
    EXPECT_FALSE(exists(after.path / orphan));
    EXPECT_TRUE(exists(after.path / inUse));
}

TEST(Leftovers, AnArchiveThatClaimsTooMuchOrTooLittleIsDamaged) {
    const TemporaryFolder folder;
    const auto path = folder.path / "a.zip";
    engine::writeZip(path, {{"zeros", std::string(1 << 20, '\0')}});
    std::string bytes = engine::readBytes(path).value();
    const auto claim = [&](uint32_t size) {
        constexpr size_t sizeInDirectoryEntry = 24;
        bytes.replace(bytes.rfind("PK\1\2") + sizeInDirectoryEntry, 4, reinterpret_cast<char*>(&size), 4);
        engine::writeFile(path, bytes);
        return engine::ZipArchive::open(path);
    };
    // The too large size is refused on opening. With 1000 the archive opens, but reading fails, as
    // the data unpacks to 1048576 bytes.
    EXPECT_FALSE(claim(2'000'000'000));
    EXPECT_FALSE(claim(1000).value().read(0));
    EXPECT_TRUE(claim(1 << 20).value().read(0));
}
